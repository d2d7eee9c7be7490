/*
 * Lets a shipper list, publish and withdraw freight demands and decide on the quotes that carriers
 * have made. A demand goes from draft to open, is quoted, and ends as done or void. Publishing may
 * wait for a deposit and accepting may wait for bonds; in both cases the handler returns the sum
 * to pay and the change follows the payment. accept and decline move a single quote and tell the
 * other side.
 */
import type { Commands } from '../../src/api/commandName.ts'
import { type Handlers, need, refuse } from '../contract.ts'
import { allows, findById, holds, isWithin, pageOf } from '../world/basics.ts'
import { owe } from '../world/custody.ts'
import { tellOtherSide } from '../world/deals.ts'
import '../world/firstFreight.ts'
import {
  askForContract,
  type Demand,
  DEMAND,
  demandOf,
  demandRecord,
  demands,
  depositFor,
  isUnquoted,
  quotesFor,
  step,
  type Waybill,
  WAYBILL_STATUS,
} from '../world/freight.ts'
import { keepBond } from '../world/freightMoney.ts'
import type { Person } from '../world/people.ts'

/** A shipper's demands, and the decision on their quotes. */

function accept(quote: Waybill, vehicles: number[], user: Person): void {
  // step is given the status to leave as well as the new one, since a quote is decided only while
  // it is still quoted.
  step(quote, WAYBILL_STATUS.quoted, WAYBILL_STATUS.unsigned, user, '报价确认', '通过')
  // Cut down to the vehicles the shipper chose before the contract is asked for, so that the quote
  // already holds the final choice.
  quote.vehicles = quote.vehicles.filter(({ id }) => vehicles.includes(id))
  askForContract(quote)
  tellOtherSide(quote, user, {
    msgType: '报价确认',
    simpleContent: `报价单${quote.quoteCode}已通过，请签署合同。`,
    appJumpUrl: '/pages/myLogistics/quotationIndex?tabIndex=2',
  })
}

function decline(quote: Waybill, user: Person): void {
  step(quote, WAYBILL_STATUS.quoted, WAYBILL_STATUS.refused, user, '报价确认', '驳回')
  tellOtherSide(quote, user, {
    msgType: '报价确认',
    simpleContent: `报价单${quote.quoteCode}已被驳回。`,
    appJumpUrl: '/pages/myLogistics/quotationIndex?tabIndex=8',
  })
}

/**
 * Reads the current statuses on each call, so quotes that have just been decided no longer appear.
 */
const waitingFor = (demand: Demand): Waybill[] =>
  quotesFor(demand).filter(({ status }) => status === WAYBILL_STATUS.quoted)

export const freightDemands = {
  page_dlvy_demand_apply_list: (query, user) =>
    pageOf(
      demands
        .filter(
          ({ shipper, status, demandCode, terms }) =>
            shipper === user.company &&
            allows(query.statusList, status) &&
            allows(query.businessTypeList, terms.businessType) &&
            holds(demandCode, query.demandCodeLike) &&
            isWithin(terms.publishDate ?? 0, query.publishDateBegin, query.publishDateEnd) &&
            isWithin(terms.endTime ?? 0, query.endTimeBegin, query.endTimeEnd),
        )
        .map(demand => demandRecord(demand)),
      query,
    ),

  // Only the shipper sees its quotes, and a draft.
  query_dlvy_demand_detail({ id, isQuote }, user) {
    // Another company's draft is left out of the search and therefore looks like a demand that
    // does not exist.
    const open = demands.filter(({ shipper, status }) => shipper === user.company || status !== DEMAND.draft)
    return isQuote ? demandRecord(demandOf(user, id), true) : demandRecord(findById(open, id, '物流需求不存在'))
  },

  publish_dlvy_demand_apply({ id }, user) {
    const demand = demandOf(user, id)
    if (demand.status !== DEMAND.draft) throw refuse('该需求已发布，请刷新后查看')
    // Published only when the deposit has been paid.
    if (demand.deposit) demand.isToPublish = true
    else demand.status = DEMAND.open
    // Returned in both cases, so the app learns what has to be paid before the demand opens.
    return depositFor(demand)
  },
  revoke_dlvy_demand_apply({ id }, user) {
    const demand = demandOf(user, id)
    if (!isUnquoted(demand)) throw refuse('该需求已有报价，不能撤销')
    // Also cancels its deposit.
    Object.assign(demand, { status: DEMAND.void, deposit: 0 })
  },

  confirm_dlvy_quote(choice, user) {
    need(choice, 'approvalOpinion')
    const { demandId, status, isEnd, quoteList } = choice
    const demand = demandOf(user, demandId)
    if (demand.status !== DEMAND.quoted) throw refuse('该需求已完成报价确认')
    // An empty choice is allowed only together with isEnd, which closes the demand and declines
    // the quotes still waiting.
    if (!quoteList.length && !isEnd) throw refuse('请选择报价')
    // All quotes are looked up before any is changed, so one that was already handled stops the
    // request while the others are untouched.
    const chosen = quoteList.map(({ quoteId, dlvyVehicleInfoIdList }) => ({
      quote: findById(waitingFor(demand), quoteId, '报价已处理，请刷新后重试'),
      vehicles: dlvyVehicleInfoIdList,
    }))

    // Kept as a function because it runs either at once or after payment. The chosen quotes come
    // first; with isEnd the rest is then declined, and as waitingFor looks again, accepted quotes
    // are not among them.
    const decide = () => {
      for (const { quote, vehicles } of chosen) {
        if (status) accept(quote, vehicles, user)
        else decline(quote, user)
      }
      if (!isEnd) return
      demand.status = DEMAND.done
      for (const quote of waitingFor(demand)) decline(quote, user)
    }

    // Declining costs nothing, so a bond is due only when the quotes are accepted.
    const amt = status ? demand.bonds.shipper : 0
    if (!amt || !chosen.length) {
      decide()
      return { amt: 0 }
    }
    // Accepted only when the bonds have been paid, all in one payment.
    chosen.forEach(({ quote }, index) =>
      owe(quote.quoteCode, (payer, bond) => {
        keepBond(quote, 0, amt, payer, bond)
        // One call decides on all chosen quotes, so only the first one's callback makes it. A
        // second call would try to move quotes that have already left the quoted status.
        if (!index) decide()
      }),
    )
    // The total and its parts must agree: two quotes with a bond of 500 give 1000 and two entries
    // of 500.
    return {
      amt: amt * chosen.length,
      resourceCodeDTOList: chosen.map(({ quote }) => ({ amt, resourceCodeList: [quote.quoteCode] })),
    }
  },
} satisfies Handlers<Commands>
