/*
 * Turns signed goods into settlements, lets the buyer confirm or reject them, and shows the
 * results. Goods wait until settledAt joins them with the terms of the form; from then on
 * settledLine shows each line with both its signed and its settled figures. A new or changed
 * settlement is put to the buyer by askBuyer, and the buyer's decision goes back to the seller
 * through tellSeller. Totals are added up from the lines each time they are shown, so the lines
 * are the one source of the figures.
 */
import type { Commands } from '../../src/api/commandName.ts'
import type { OrderSettlement, SettlementChange } from '../../src/api/commands/orders.ts'
import type {
  SentLine,
  SettledLine,
  SettledOrder,
  Settlement as SettlementDetail,
  SettlementRow,
  WaitingLine,
} from '../../src/api/records/settlement.ts'
import { found, type Handlers, need, refuse } from '../contract.ts'
import { allows, findById, flag, holds, isWithin, pageOf, total } from '../world/basics.ts'
import { dealsOf, tellOtherSide } from '../world/deals.ts'
import { filesOf } from '../world/files.ts'
import '../world/firstSettlements.ts'
import { askForInvoices } from '../world/invoices.ts'
import { findOrder, type Order } from '../world/orders.ts'
import { askForPayment, askForRefund } from '../world/papers.ts'
import { type Person, staffOf } from '../world/people.ts'
import {
  askBuyer,
  change,
  findSettlement,
  judge,
  judgeChange,
  settle,
  type SettledGoods,
  type Settlement,
  SETTLEMENT_STATUS,
  settlements as all,
  settlementsOf,
  type SignedGoods,
  waitingGoods,
} from '../world/settlements.ts'
import { platesOf } from './pickUps.ts'

/**
 * Adds up the agreed terms, not what was weighed at signing; the two can differ for the same
 * goods.
 */
const sumOf = (lines: SettledGoods[], figure: 'weight' | 'amount'): number =>
  total(
    lines.map(({ terms }) => terms),
    figure,
  )

/** The settled amounts of an order, for its card. */
export function settledOf(order: Order): { weight: number; amount: number; settlements: OrderSettlement[] } {
  // In this shape the signed figures are repeated under names of their own, which works because
  // settledLine leaves num and weight as they were at signing.
  const settlements = settlementsOf(order).map(({ settlementNo, status, settleTime, lines }) => ({
    settlementNo,
    status,
    createTime: settleTime,
    weight: sumOf(lines, 'weight'),
    amount: sumOf(lines, 'amount'),
    orderSettlementItemAOList: lines
      .map(settledLine)
      .map(line => ({ ...line, signNum: line.num, signWeight: line.weight })),
  }))
  // Void settlements stay in the list but not in the totals. With 10 tons void and 6 confirmed,
  // both are returned and the weight is 6.
  const valid = settlements.filter(({ status }) => status !== SETTLEMENT_STATUS.void)
  return { weight: total(valid, 'weight'), amount: total(valid, 'amount'), settlements }
}

/**
 * Lines before and after a change are paired by position, so a change must keep their number and
 * order. A line the form didn't touch still has the very same terms object and is left out by the
 * comparison. A line sent again with equal figures has a new object and does appear.
 */
export const changesOf = (order: Order): SettlementChange[] =>
  settlementsOf(order).flatMap(({ settlementNo, changes }) =>
    changes.map(({ status, time, before, after }) => ({
      settlementNo,
      status,
      changeTime: time,
      orderChangesItemList: before.lines
        .map((line, index) => ({ line, terms: line.terms, next: after.lines[index].terms }))
        .filter(({ terms, next }) => terms !== next)
        .map(({ line, terms, next }) => ({
          ...settledLine(line),
          deliveryCity: order.originAddress ?? line.item.sellerMaterialName,
          weight: terms.weight,
          weightChange: next.weight,
          weightUnitChange: line.item.weightUnit,
          price: terms.price,
          priceChange: next.price,
          amount: terms.amount,
          amountChange: next.amount,
        })),
    })),
  )

/** The weights of signed goods. */
function weighed({ item, signed }: SignedGoods) {
  // The times come from the first pick-up, even when goods from several were merged. This needs at
  // least one signed entry.
  const [{ pickUp }] = signed
  const lines = signed.map(({ line }) => line)
  return {
    breed: item.breed,
    spec: item.spec,
    carNum: [...new Set(signed.map(({ pickUp }) => platesOf(pickUp)))].join('、'),
    startDeliveryTime: pickUp.shipTime,
    deliveriedTime: pickUp.signTime,
    type: 0,
    transportWeightUnit: item.weightUnit,
    num: total(lines, 'signNum'),
    numUnit: item.numUnit,
    weight: total(lines, 'signWeight'),
    weightUnit: item.weightUnit,
    tareWeight: total(lines, 'tareWeight'),
    grossWeight: total(lines, 'grossWeight'),
  }
}

/**
 * The id is that of the goods, which settlement_order looks for when the form comes back.
 */
const waitingLine = (goods: SignedGoods): WaitingLine => ({ ...weighed(goods), id: goods.id, price: goods.item.price })

/** Settled lines have numbers of their own. */
const settledIdOf = ({ id }: SettledGoods) => 500_000 + id

function settledLine(goods: SettledGoods) {
  const {
    id,
    item,
    signed,
    terms: { weight, price, amount, ...terms },
  } = goods
  const lines = signed.map(({ line }) => line)
  const came = weighed(goods)
  // The terms are spread after the signed values, so breed and spec are those sent in the form.
  // Weight, price and amount were taken out of the terms first; otherwise the settled weight would
  // overwrite the signed one in the field weight.
  return {
    ...came,
    ...terms,
    id: settledIdOf(goods),
    transportItemId: id,
    transportNum: came.num,
    transportNumUnit: item.numUnit,
    transportWeight: came.weight,
    settleNum: came.num,
    settleWeight: weight,
    settleWeightUnit: item.weightUnit,
    settlePrice: price,
    settleAmount: amount,
    deliveryNo: signed.map(({ pickUp }) => pickUp.deliveryNo).join('、'),
    material: item.material,
    factory: item.factory,
    warehouseName: item.warehouseName ?? item.sellerMaterialName,
    perWeight: item.curWeight,
    applyNum: total(lines, 'num'),
    applyWeight: total(lines, 'weight'),
    orderItemPrice: item.price ?? 0,
    orderItemAmount: item.amount,
    outStockNum: total(lines, 'deliverNum'),
    outStockWeight: total(lines, 'deliverWeight'),
    waitSettleNum: came.num,
    waitSettleWeight: came.weight,
    itemDeliveryDate: item.itemDeliveryDate,
    remark: item.remark,
  } satisfies SettledLine
}

/**
 * The tax rate is stored as a percentage and sent as a fraction, so 13 becomes 0.13 and a missing
 * rate becomes 0. The seller's mobile is that of its first staff member, if it has one.
 */
export const headOf = (order: Order): SettledOrder => ({
  orderId: order.orderId,
  orderCode: order.orderCode,
  orderType: order.orderType,
  companyName: order.buyer.name,
  resourceCompanyName: order.seller.name,
  mobile: order.buzMobile,
  resourceMobile: staffOf(order.seller)[0]?.mobile,
  createTime: order.createTime,
  taxRate: (order.taxRate ?? 0) / 100,
  dishType: order.dishType,
  remark: order.remark,
  buyerShopId: order.buyer.shopId,
})

function detailOf({
  id,
  settlementNo,
  order,
  status,
  settleTime,
  buzUser,
  lines,
  files,
}: Settlement): SettlementDetail {
  // The count below comes from the signed pieces, since settling doesn't change how many there
  // are, while weight and amount come from the terms.
  const settled = lines.map(settledLine)
  return {
    ...headOf(order),
    settlementApplyId: id,
    settlementNo,
    settleNo: settlementNo,
    settleStatus: status,
    settleTime,
    buzUser,
    invoiceReverseFlag: order.invoiceReverseFlag ?? 0,
    num: total(settled, 'settleNum'),
    numUnit: '件',
    weight: sumOf(lines, 'weight'),
    weightUnit: '吨',
    amount: sumOf(lines, 'amount'),
    settleDetailVOList: settled,
    sysAttachmentList: files,
  }
}

function rowOf({ id, settlementNo, order, status, settleTime, buzUser, lines }: Settlement): SettlementRow {
  const settled = lines.map(settledLine)
  // Machines have no weight in tons.
  const weighed = settled.filter(({ settleWeightUnit = '吨' }) => settleWeightUnit === '吨')
  // Pieces and amounts cover all lines, weights only those in tons: 3 tons of steel and one
  // machine give a weight of 3 but the amount of both. A line without a unit counts as tons.
  // Changing is offered on a confirmed settlement while its order is in status 4 or 5.
  return {
    settlementApplyId: id,
    orderId: order.orderId,
    orderCode: order.orderCode,
    settlementNo,
    settleStatus: status,
    lockStatus: order.lockStatus,
    orderType: order.orderType,
    buzUser,
    orderBuyerCompanyName: order.buyer.name,
    orderSellerCompanyName: order.seller.name,
    outStockNum: total(settled, 'outStockNum'),
    outStockWeight: total(weighed, 'outStockWeight'),
    settleSumNum: total(settled, 'settleNum'),
    settleSumWeight: total(weighed, 'settleWeight'),
    settleSumAmount: sumOf(lines, 'amount'),
    numUnit: '件',
    weightUnit: '吨',
    settleTime,
    showUpdateSettle: flag(status === SETTLEMENT_STATUS.confirmed && [4, 5].includes(order.orderStatus)),
    pageSettleDetailVO: {},
  }
}

/**
 * These are copied from the form exactly as sent. Values that are calculated with, such as weight
 * and amount, are left out because settledAt turns them into numbers.
 */
const KEPT = [
  'breed',
  'spec',
  'oveForfeit',
  'thiForfeit',
  'obtForfeit',
  'othForfeit',
  'exclusiveTaxAmount',
  'vatPaid',
  'incomeTaxPaid',
  'surTaxPaid',
  'totalTaxPaid',
  'unVatPaid',
  'unIncomeTaxPaid',
  'unSurTaxPaid',
  'unTotalTaxPaid',
  'settlementPayment',
] as const

/** Settles goods with the values of the form. */
function settledAt(goods: SignedGoods, line: SentLine): SettledGoods {
  // The pairs are built from names, so the compiler loses their types and the cast restores them.
  // A field missing from the form is kept as undefined.
  const kept = Object.fromEntries(KEPT.map(name => [name, line[name]])) as Pick<SentLine, (typeof KEPT)[number]>
  const [weight, price, amount, cinderWeight] = [line.weight, line.price, line.amount, line.cinderWeight].map(Number)
  // Zero, or text that isn't a number, ends up as undefined, so a stored handAmount is never 0.
  const handAmount = Number(line.handAmount) || undefined
  // A new object is returned and the goods passed in stay as they were. A change relies on this:
  // its earlier lines must keep their old terms to be compared with the new ones.
  return { ...goods, terms: { ...kept, weight, price, amount, cinderWeight, handAmount } }
}

/**
 * The text follows straight after the order's code, so callers pass the rest of a sentence.
 */
const tellSeller = ({ id, order }: Settlement, user: Person, text: string): void =>
  tellOtherSide(order, user, {
    msgType: '结算确认',
    simpleContent: `订单${order.orderCode}${text}`,
    appJumpUrl: `/pages/sellerCenter/settlementMange/detail?id=${id}&orderUserType=1`,
  })

export const settlements = {
  query_wait_settle({ orderId }, user) {
    const order = findOrder(user, orderId)
    return { ...headOf(order), transportItemList: waitingGoods(order).map(waitingLine) }
  },
  // The merged list must be settled with isMerge set to 1, so that settlement_order looks up the
  // ids in the same kind of list.
  query_wait_settle_merge({ orderId }, user) {
    const order = findOrder(user, orderId)
    return { ...headOf(order), transportItemList: waitingGoods(order, true).map(waitingLine) }
  },
  // The amount and weight of the whole form must be present but aren't passed on; what counts are
  // the figures of the lines.
  settlement_order(form, user) {
    need(form, 'orderId', 'amount', 'weight', 'settleTime', 'itemDTOS')
    const order = findOrder(user, form.orderId)
    if (order.orderStatus !== 4) throw refuse('订单当前状态不可结算')
    // The waiting goods are worked out afresh here, not taken from the page the user saw. Goods
    // settled in the meantime are no longer among them, and that lookup fails with the message
    // about submitting twice.
    const waiting = waitingGoods(order, form.isMerge === 1)
    const lines = form.itemDTOS.map(line =>
      settledAt(findById(waiting, line.transportItemId, '物资已结算，请勿重复提交'), line),
    )
    // All lines have been found by now, so one bad line means that no settlement is made at all.
    askBuyer(settle(order, lines, filesOf(form.attachmentIds), user.userName))
  },
  query_settle_detail_update: ({ settlementApplyId }, user) => detailOf(findSettlement(user, settlementApplyId)),
  update_settlement(form, user) {
    need(form, 'settlementApplyId', 'orderId', 'amount', 'weight', 'settleTime', 'itemDTOS')
    const settlement = findSettlement(user, form.settlementApplyId)
    // Lines are matched by their settled number, such as 500012, not by the goods' id. A line that
    // wasn't sent stays the same object, and the order of the lines is kept; changesOf depends on
    // both.
    const lines = settlement.lines.map(line => {
      const sent = form.itemDTOS.find(({ settlementApplyItemId }) => settlementApplyItemId === settledIdOf(line))
      return sent ? settledAt(line, sent) : line
    })
    // The files are replaced as a whole by those in the form, unlike the lines, where missing ones
    // are kept.
    change(settlement, { lines, files: filesOf(form.attachmentIds) }, user.userName)
    askBuyer(settlement)
  },

  page_settle(query, user) {
    const side = query.userType === '' ? undefined : query.userType
    // Buyers are filtered before rowOf because a row holds the buyer's name but not the id. The
    // other filters read the finished row. The newest settlement comes first, and paging is last
    // so that it counts matches alone.
    return pageOf(
      dealsOf(all, user, side)
        .filter(({ buyer }) => allows(query.buyerIdList, buyer.id))
        .map(rowOf)
        .sort((a, b) => b.settleTime! - a.settleTime!)
        .filter(
          row =>
            holds(row.orderCode, query.orderCode) &&
            holds(row.settlementNo, query.settlementNo) &&
            isWithin(row.settleTime, query.beginTime, query.endTime) &&
            allows(query.settleStatus, row.settleStatus) &&
            allows(query.orderTypeList, row.orderType) &&
            holds(row.orderSellerCompanyName, query.orderSellerCompanyName) &&
            holds(row.orderBuyerCompanyName, query.orderBuyerCompanyName),
        ),
      query,
    )
  },
  query_settle_detail: ({ settlementApplyId }, user) => detailOf(findSettlement(user, settlementApplyId)),
  query_settle_confirm({ orderId, settlementId }, user) {
    // Without a settlement id, the order's waiting settlement is used, and the call fails if there
    // is none.
    const settlement = settlementId ? findSettlement(user, settlementId) : waitingOf(findOrder(user, orderId))
    const detail = detailOf(settlement)
    // A first settlement is shown as a plain list to confirm. Only a waiting change gets the
    // comparison of old and new below.
    if (settlement.status !== SETTLEMENT_STATUS.changeWaits)
      return { ...detail, waitConfirmList: detail.settleDetailVOList }
    // Index 0 is taken as the change now waiting; its two sides hold full sets of lines and files,
    // so both totals can be summed directly.
    const { before, after } = settlement.changes[0]
    return {
      ...detail,
      waitUpdateConfirmVO: {
        beforeWeight: sumOf(before.lines, 'weight'),
        beforeAmount: sumOf(before.lines, 'amount'),
        beforeSettleList: before.lines.map(settledLine),
        beforeAttachList: before.files,
        afterWeight: sumOf(after.lines, 'weight'),
        afterAmount: sumOf(after.lines, 'amount'),
        afterSettleList: after.lines.map(settledLine),
        afterAttachList: after.files,
      },
    }
  },
  // Here the decision's id is the order's, while in update_settlement_confirm it is the
  // settlement's. Status 0 confirms and any other value rejects.
  settlement_order_confirm(decision, user) {
    need(decision, 'id', 'approvalOpinion')
    const order = findOrder(user, decision.id)
    const settlement = decision.settlementId ? findSettlement(user, decision.settlementId) : waitingOf(order)
    // Order and settlement come from separate ids, so they must be shown to belong together. Only
    // the buyer decides; the seller gets the same answer as for a settlement that doesn't exist.
    if (settlement.order !== order || order.buyer !== user.company) throw refuse('结算单不存在')
    judge(settlement, decision.status === 0, user.userName)
    // The status is read after judge, so a move to 5 made by this decision counts at once. In any
    // other status, neither payment nor invoices are asked for yet.
    if (order.orderStatus === 5) {
      askForPayment(order)
      askForInvoices(order)
    }
    tellSeller(settlement, user, decision.status === 0 ? '的结算已确认' : `的结算被驳回：${decision.approvalOpinion}`)
  },
  update_settlement_confirm(decision, user) {
    need(decision, 'id', 'approvalOpinion')
    const settlement = findSettlement(user, decision.id)
    if (settlement.buyer !== user.company) throw refuse('结算单不存在')
    judgeChange(settlement, decision.status === 0, user.userName)
    // This runs after the decision, so it works with the figures that now hold, and it runs for a
    // rejection too.
    askForRefund(settlement.order, 1)
    tellSeller(
      settlement,
      user,
      decision.status === 0 ? '的结算变更已确认' : `的结算变更被驳回：${decision.approvalOpinion}`,
    )
  },
} satisfies Handlers<Commands>

/**
 * Covers both a first settlement and a change that wait for the buyer. If several wait, the first
 * one found is taken.
 */
const waitingOf = (order: Order): Settlement =>
  found(
    settlementsOf(order).find(
      ({ status }) => status === SETTLEMENT_STATUS.waits || status === SETTLEMENT_STATUS.changeWaits,
    ),
    '该订单没有待确认的结算',
  )
