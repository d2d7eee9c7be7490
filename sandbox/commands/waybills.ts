/*
 * Lists waybills and shows their details, and lets users revoke, close or claim a breach on them.
 * A quote and its bill are one waybill object with two ids, so the commands differ in which id
 * they look up. A breach claim remembers the former status and the claiming side on the waybill,
 * and revoking the claim reads both. In searches a waybill without an end time counts as having
 * the time 0.
 */
import type { Commands } from '../../src/api/commandName.ts'
import type { RowQuery } from '../../src/api/commands/freight.ts'
import { type Handlers, refuse } from '../contract.ts'
import { flag, holds, isWithin, pageOf } from '../world/basics.ts'
import { dealsOf, sideOf, tellOtherSide } from '../world/deals.ts'
import '../world/firstFreight.ts'
import {
  findBill,
  findBillByCode,
  findQuote,
  rowOf,
  step,
  type Waybill,
  WAYBILL_STATUS,
  waybillRecord,
  waybills as allWaybills,
} from '../world/freight.ts'
import { freightBooksOf, openFreightOf } from '../world/freightMoney.ts'
import type { Person } from '../world/people.ts'

/** The lists of quotes and waybills, and their buttons. */

const {
  unsigned,
  signing,
  waitsForVehicles,
  dispatched,
  changed,
  underWay,
  receipts,
  delivered,
  settled,
  resettled,
  inBreach,
} = WAYBILL_STATUS
/**
 * Used both for the button flag and for the step that claims a breach, so the button shows exactly
 * when the status allows a claim. Being in breach is not in the list, which rules out a second
 * claim on top of the first.
 */
const MAY_BREACH = [waitsForVehicles, dispatched, changed, underWay, receipts, delivered, settled, resettled]

/** The waybills of the user's company on this side that fit a filter. */
export const search = (query: RowQuery, user: Person, side: 0 | 1): Waybill[] =>
  dealsOf(allWaybills, user, side).filter(
    waybill =>
      query.statusList.includes(waybill.status) &&
      holds(waybill.billCode, query.billCodeLike) &&
      holds(waybill.seller.name, query.quoteCompanyNameLike) &&
      isWithin(waybill.createTime, query.createTimeBegin, query.createTimeEnd) &&
      isWithin(waybill.terms.endTime ?? 0, query.endTimeBegin, query.endTimeEnd),
  )

/** The flags that say what a side can do. */
export const flagsOf = ({ status, claimedBy }: Waybill, side: 0 | 1) => ({
  showMountedBreach: flag(MAY_BREACH.includes(status)),
  showRevokeBreach: flag(status === inBreach && claimedBy === side),
})

export const waybills = {
  // Waybills that have no bill id yet are left out. In the rows id is the bill's and quoteId the
  // waybill's own, set after the spreads so that they win. Paying is offered while freight is
  // open; confirming the payment also needs at least one bond entry for side 0.
  page_dlvy_bill_list: (query, user) =>
    pageOf(
      search(query, user, 0)
        .filter(({ billId }) => billId)
        .map(waybill => ({
          ...rowOf(waybill),
          ...flagsOf(waybill, 0),
          id: waybill.billId!,
          quoteId: waybill.id,
          quoteCompanyName: waybill.seller.name,
          showPayBtn: flag(openFreightOf(waybill) > 0),
          showPayConfirm: flag(openFreightOf(waybill) > 0 && freightBooksOf(waybill).bonds[0].length > 0),
        })),
      query,
    ),

  // The requested id is passed along because the waybill itself has two, and this command and the
  // next ask by different ones.
  query_dlvy_bill_detail: ({ id }, user) => waybillRecord(findBill(user, id), Number(id)),
  query_dlvy_quote_detail: ({ id }, user) => waybillRecord(findQuote(user, id), Number(id)),

  create_bill_check(_, user) {
    if (!user.company?.certified) throw refuse('请先完成企业认证')
  },
  // Possible only while the waybill is still in the created status, before the provider has
  // decided on it.
  revoke_bill: ({ billId }, user) =>
    step(findBill(user, billId), WAYBILL_STATUS.created, WAYBILL_STATUS.void, user, '撤销运单'),
  // Two starting statuses are accepted, so a quote can be closed until it moves on to waiting for
  // vehicles.
  close_dlvy_quote: ({ id }, user) =>
    step(findQuote(user, id), [unsigned, signing], WAYBILL_STATUS.void, user, '关闭订单'),

  mounted_bill_breach({ billCode }, user) {
    const waybill = findBillByCode(user, billCode)
    // Must be read before the step, which changes the status; afterwards it would be the breach
    // itself.
    const statusBefore = waybill.status
    step(waybill, MAY_BREACH, inBreach, user, '发起违约')
    // Stored only after the step has gone through, so a refused claim does not overwrite the
    // status remembered from an earlier one.
    waybill.statusBefore = statusBefore
    waybill.claimedBy = sideOf(waybill, user)
    // The message goes to the side that did not claim, so the link is chosen by the claimant's
    // side to open the recipient's own list.
    tellOtherSide(waybill, user, {
      msgType: '违约提醒',
      simpleContent: `运单${billCode}已被发起违约`,
      appJumpUrl: sideOf(waybill, user)
        ? '/pages/waybill/index?tabIndex=3'
        : '/pages/myLogistics/quotationIndex?tabIndex=3',
    })
  },
  revoke_bill_breach({ billCode }, user) {
    const waybill = findBillByCode(user, billCode)
    // Only the side that made the claim may take it back, the same rule that showRevokeBreach
    // follows for the button.
    if (waybill.status !== inBreach || waybill.claimedBy !== sideOf(waybill, user))
      throw refuse('该运单没有贵公司发起的违约')
    // A claim made on a delivered waybill returns it to delivered. If no former status was
    // remembered, it goes back to waiting for vehicles.
    step(waybill, inBreach, waybill.statusBefore ?? waitsForVehicles, user, '撤销违约')
  },
} satisfies Handlers<Commands>
