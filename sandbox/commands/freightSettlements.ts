/*
 * Takes a provider's settlement of a waybill to the shipper's decision, and does the same for
 * later changes to it. Sent forms go through `versionOf`, which ties each row to a known vehicle
 * or settled row and checks its sums; the functions of `freightMoney` then store the version or
 * move the state. After each such step by one side that needs an answer, or gives one, the other
 * side gets a message. The remaining commands only read: they shape settlements, changes and
 * payments for the shipper's and the provider's pages.
 */
import type { Commands } from '../../src/api/commandName.ts'
import type { FreightToSettle } from '../../src/api/commands/freightConfirmations.ts'
import type { FreightPayments, SettlementChangeRecord, SettlementRecord } from '../../src/api/records/freight.ts'
import { found, type Handlers, need, refuse } from '../contract.ts'
import { add, amountOf, findById, newId, total } from '../world/basics.ts'
import { dealsOf, tellOtherSide } from '../world/deals.ts'
import { filesOf } from '../world/files.ts'
import '../world/firstFreight.ts'
import {
  cardAddress,
  findBill,
  findQuote,
  type SettledRow,
  untilDone,
  type Waybill,
  WAYBILL_STATUS,
  waybillRecord,
  waybills,
} from '../world/freight.ts'
import { invoicesOf } from '../world/freightInvoices.ts'
import {
  acceptSettlement,
  changeSettlement,
  dropSettlement,
  endChange,
  freightBooksOf,
  freightSettlementsOf,
  latestSettlement,
  openFreightOf,
  settledFreightOf,
  settleFreight,
  SETTLEMENT,
} from '../world/freightMoney.ts'
import { feeOf } from '../world/papers.ts'
import type { Person } from '../world/people.ts'

/** The settlements of waybills: the provider settles, and the shipper decides. */

/** A row of the form. Refuses if its sums don't fit the typed numbers. */
function settledAt({
  id,
  vechicleId: _vehicle,
  settleItemId: _settled,
  ...row
}: FreightToSettle['itemList'][number]): Omit<SettledRow, 'id'> {
  // A missing deposit fare counts as 0, and so does a missing total price; the other figures are
  // expected from the form.
  const figures = {
    settleWeight: Number(row.settleWeight),
    settlePrice: Number(row.settlePrice),
    settleAmount: Number(row.settleAmount),
    depositFare: Number(row.depositFare ?? 0),
    settleTotalAmount: Number(row.settleTotalAmount),
    settleTotalPrice: Number(row.settleTotalPrice ?? 0),
  }
  // The total must be the freight plus the deposit fare: 1,200 and 50 need a total of 1,250. The
  // form's own `id` has to be empty, since the caller gives the row its id.
  if (id !== '' || add(figures.settleAmount, figures.depositFare) !== figures.settleTotalAmount)
    throw new Error('结算明细不正确')
  // The figures come last so that they replace the typed values of the same name.
  return { ...row, ...figures }
}

/**
 * Builds one version of a settlement from the form. For a first settlement `known` holds the
 * waybill's vehicles and `key` is 'vechicleId'; for a change it holds the rows of the latest
 * settlement and `key` is 'settleItemId'.
 */
function versionOf(
  { itemList, attachmentIds }: FreightToSettle,
  known: { id: number }[],
  key: 'vechicleId' | 'settleItemId',
) {
  // A settlement covers the whole waybill, so with three known vehicles a form of two rows is
  // refused.
  if (itemList.length !== known.length) throw refuse('请结算全部车辆')
  const files = filesOf(attachmentIds)
  // Attachments belong to rows by position: the first file goes to the first row, and so on. With
  // three rows and two files, the third row gets an empty list, because `slice` past the end
  // yields nothing.
  return {
    files,
    rows: itemList.map((row, index) => {
      const { id } = findById(known, row[key], '车辆不存在，请刷新后重试')
      // A row that is only changed stays the same row.
      return {
        ...settledAt(row),
        id: key === 'settleItemId' ? id : newId(),
        settleAttachmentList: files.slice(index, index + 1),
      }
    }),
  }
}

/**
 * Used for a first settlement and for a change; `page` decides which confirmation page the message
 * opens. `untilDone` supplies the check that closes the message.
 */
const askShipper = (
  waybill: Waybill,
  user: Person,
  page: 'settleConfirm' | 'settleUpdateConfirm',
  text: string,
): void =>
  tellOtherSide(waybill, user, {
    msgType: '结算确认',
    simpleContent: `运单${waybill.billCode}${text}，请确认`,
    appJumpUrl: `/pages/waybill/${page}?id=${waybill.billId}`,
    closed: untilDone(waybill),
  })

/**
 * Reports a decision that has been made, so unlike the request to the shipper it carries no
 * `closed` check.
 */
const answerProvider = (waybill: Waybill, user: Person, text: string): void =>
  tellOtherSide(waybill, user, {
    msgType: '结算确认',
    simpleContent: `运单${waybill.billCode}的${text}`,
    appJumpUrl: cardAddress(waybill, 1, 4),
  })

/**
 * The sums aren't read from the settlement but totalled from its rows on each call, so they can't
 * drift away from the rows shown beside them.
 */
const settlementRecord = ({
  id,
  settleCode,
  status,
  settleTime,
  rows,
}: ReturnType<typeof latestSettlement>): SettlementRecord => ({
  id,
  settleCode,
  status,
  settleTime,
  settleWeight: total(rows, 'settleWeight'),
  settleAmount: total(rows, 'settleAmount'),
  depositFare: total(rows, 'depositFare'),
  settleTotalAmount: total(rows, 'settleTotalAmount'),
  dlvySettleItemList: rows,
})

/**
 * Lists the changes of all the waybill's settlements, each with the code of the settlement it
 * belongs to. Both amount sums use `settleTotalAmount`, so they include the deposit fare. Rows are
 * paired by index, which needs the old and the new version to keep their rows in the same order.
 */
const changesOf = (waybill: Waybill): SettlementChangeRecord[] =>
  freightSettlementsOf(waybill).flatMap(({ settleCode, changes }) =>
    changes.map(({ id, time, statusStr, before, after }) => ({
      id,
      settleCode,
      statusStr,
      updateTime: time,
      beforeSettleWeightSum: total(before.rows, 'settleWeight'),
      beforeSettleAmountSum: total(before.rows, 'settleTotalAmount'),
      afterSettleWeightSum: total(after.rows, 'settleWeight'),
      afterSettleAmountSum: total(after.rows, 'settleTotalAmount'),
      dlvySettleUpdateItemVOList: before.rows.map((row, index) => ({
        beforeDlvySettleItem: row,
        afterDlvySettleItem: after.rows[index],
      })),
    })),
  )

/**
 * Side 0 gives the shipper's view and side 1 the provider's. The amounts are the same for both;
 * the field names differ, and the side also picks the list of payments and bonds from `moved` and
 * `bonds`, where index 0 is the shipper's.
 */
function paymentsOf(waybill: Waybill, side: 0 | 1): FreightPayments {
  const { moved, bonds } = freightBooksOf(waybill)
  const [freight, open] = [settledFreightOf(waybill), openFreightOf(waybill)]
  const [billBond, quoteBond] = bonds.map(each => total(each, 'amount'))
  const [before, after] = [amountOf(freight, 0.001), feeOf(freight)]
  // `performanceStatus` adds 1 for a shipper's bond and 2 for a provider's, so 0 means neither,
  // and 3 means both.
  return {
    settleAmount: freight,
    performanceBillAmount: billBond,
    performanceQuoteAmount: quoteBond,
    performanceStatus: (billBond ? 1 : 0) + (quoteBond ? 2 : 0),
    ...(side
      ? {
          receivableAmount: freight,
          receivedAmount: waybill.paid,
          waitReceivableAmount: open,
          quoteServiceDiscountRate: 80,
          quotePayServiceAmountBefore: before,
          sellerPayServiceAmount: after,
          receiveItemList: moved[1],
          receiveDepositItemList: bonds[1],
        }
      : {
          payAmount: freight,
          paidAmount: waybill.paid,
          waitPayAmount: open,
          billServiceDiscountRate: 80,
          billPayServiceAmountBefore: before,
          buyerPayServiceAmount: after,
          itemList: moved[0],
          depositItemList: bonds[0],
        }),
  }
}

export const freightSettlements = {
  settle_dlvy_bill(form, user) {
    const waybill = findQuote(user, form.quoteId, 1)
    // The settlement is stored before the shipper is asked, so a refused form sends no message.
    settleFreight(waybill, versionOf(form, waybill.vehicles, 'vechicleId'), user)
    askShipper(waybill, user, 'settleConfirm', '已结算')
  },
  // Withdrawing and the shipper's rejection share `dropSettlement`; the status passed in tells
  // them apart.
  settle_dlvy_bill_revoke: ({ billId }, user) =>
    dropSettlement(findBill(user, billId, 1), SETTLEMENT.void, user, '撤回结算'),

  query_dlvy_settle_detail({ quoteId }, user) {
    const waybill = findQuote(user, quoteId)
    const { id, rows, files } = latestSettlement(waybill)
    return {
      ...waybillRecord(waybill, id),
      quoteId: waybill.id,
      orderCode: waybill.billCode,
      dlvySettleItemList: rows,
      settleAttachmentList: files,
      dlvyInvoiceInfos: invoicesOf(waybill).map(({ sysAttachmentList, ...invoice }) => ({
        ...invoice,
        sysAttachment: sysAttachmentList?.[0],
      })),
    }
  },
  settle_dlvy_bill_update(form, user) {
    const waybill = findQuote(user, form.quoteId, 1)
    const { id, rows } = latestSettlement(waybill)
    // A form opened before another settlement took its place carries the old id. It is refused
    // here, as its row ids refer to rows that are no longer the latest.
    if (form.id !== id) throw refuse('结算单已变更，请刷新后重试')
    changeSettlement(waybill, versionOf(form, rows, 'settleItemId'), user)
    askShipper(waybill, user, 'settleUpdateConfirm', '的结算有变更')
  },
  settle_dlvy_bill_update_revoke: ({ billId }, user) => endChange(findBill(user, billId, 1), '已撤回', user),

  query_dlvy_settle_confirm({ billId }, user) {
    const waybill = findBill(user, billId)
    // Checked before the settlement is read: the confirmation page is only for a waybill whose
    // settlement awaits a decision.
    if (waybill.status !== WAYBILL_STATUS.settled) throw refuse('该运单没有待确认的结算')
    return { ...waybillRecord(waybill, Number(billId)), dlvySettleItemList: latestSettlement(waybill).rows }
  },
  confirm_dlvy_settle(decision, user) {
    need(decision, 'billId', 'status', 'approvalOpinion')
    const waybill = findBill(user, decision.billId, 0)
    // Any truthy status accepts. The provider is told afterwards, so a decision that fails sends
    // no message.
    if (decision.status) acceptSettlement(waybill, user)
    else dropSettlement(waybill, SETTLEMENT.refused, user, '结算驳回')
    answerProvider(waybill, user, decision.status ? '结算已确认' : `结算被驳回：${decision.approvalOpinion}`)
  },
  query_settle_update_confirm_info({ billId }, user) {
    const waybill = findBill(user, billId)
    // `change` is undefined when the settlement has no changes. That does no harm, as the status
    // check comes before its fields are read.
    const [change] = latestSettlement(waybill).changes
    if (waybill.status !== WAYBILL_STATUS.resettled) throw refuse('该运单没有待确认的结算变更')
    return {
      ...waybillRecord(waybill, Number(billId)),
      settleUpdateId: change.id,
      beforeItem: { dlvySettleItemList: change.before.rows },
      afterItem: { dlvySettleItemList: change.after.rows },
    }
  },
  settle_dlvy_bill_update_confirm(decision, user) {
    // This check has to come first. A waybill without changes yields undefined in the search
    // below, and a missing `settleUpdateId` would be equal to it.
    need(decision, 'settleUpdateId', 'status', 'approvalOpinion')
    // The form names the change but not the waybill, so the user's waybills are searched for it.
    // Only the first change of the first settlement is compared, so an id of any other change ends
    // in the refusal below.
    const ofChange = dealsOf(waybills, user, 0).find(
      each => freightSettlementsOf(each)[0]?.changes[0]?.id === decision.settleUpdateId,
    )
    const waybill = found(ofChange, '结算变更不存在')
    endChange(waybill, decision.status ? '已确认' : '已驳回', user)
    answerProvider(waybill, user, decision.status ? '结算变更已确认' : `结算变更被驳回：${decision.approvalOpinion}`)
  },

  query_bill_pay_info_detail: ({ id }, user) => paymentsOf(findBill(user, id), 0),
  query_quote_pay_info_detail: ({ id }, user) => paymentsOf(findQuote(user, id), 1),
  query_bill_settle_detail: ({ id }, user) => freightSettlementsOf(findBill(user, id)).map(settlementRecord),
  query_quote_settle_detail: ({ id }, user) => freightSettlementsOf(findQuote(user, id)).map(settlementRecord),
  query_bill_settle_update_detail: ({ id }, user) => changesOf(findBill(user, id)),
  query_quote_settle_update_detail: ({ id }, user) => changesOf(findQuote(user, id)),
} satisfies Handlers<Commands>
