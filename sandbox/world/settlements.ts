import type { SysAttachment } from '../../src/api/records/attachment.ts'
import type { Forfeits, ReverseTaxes } from '../../src/api/records/settlement.ts'
import { refuse } from '../contract.ts'
import { amountOf, findById, newId, now, total } from './basics.ts'
import { type Deal, dealsOf, writeLog } from './deals.ts'
import { keepPicture } from './files.ts'
import { later } from './later.ts'
import { tellCompany } from './messages.ts'
import { type Item, type Order, orders } from './orders.ts'
import { type Person, staffOf } from './people.ts'
import { openOf, PICK_UP_STATUS, type PickUp, type PickUpLine, pickUpsOf } from './pickUps.ts'

/**
 * A settlement: the seller settles the signed goods, and the buyer confirms it. All lists and pages use these records.
 */
export interface Settlement extends Deal {
  id: number
  settlementNo: string
  order: Order
  /** of `settleStatusOpts` */
  status: number
  settleTime: number
  buzUser: string
  lines: SettledGoods[]
  files: SysAttachment[]
  /** the latest first */
  changes: SettlementChange[]
}

/** Goods of one line of the order that were signed for together. */
export interface SignedGoods {
  /** the id that the forms use */
  id: number
  item: Item
  signed: { pickUp: PickUp; line: PickUpLine }[]
}

export interface SettledGoods extends SignedGoods {
  terms: Terms
}

/** The terms at which goods are settled. */
export interface Terms extends Partial<Forfeits & ReverseTaxes> {
  breed: string
  spec: string
  weight: number
  price: number
  amount: number
  cinderWeight?: number
  handAmount?: number
}

interface Version {
  lines: SettledGoods[]
  files: SysAttachment[]
}

export interface SettlementChange {
  /** 0 waits for the buyer, 1 accepted, 2 refused */
  status: number
  time: number
  before: Version
  after: Version
  /** the order's status before the change */
  orderStatus: number
}

export const SETTLEMENT_STATUS = { waits: 0, confirmed: 1, changeWaits: 3, void: 9 } as const

export const settlements: Settlement[] = []

export const settlementsOf = (order: Order): Settlement[] =>
  settlements.filter(settlement => settlement.order === order)

export const findSettlement = (user: Person, id: unknown): Settlement =>
  findById(dealsOf(settlements, user), id, '结算单不存在')

/** The signed goods that are not settled yet, one by one or merged by the lines of the order. */
export function waitingGoods(order: Order, merged = false): SignedGoods[] {
  const settled = settlementsOf(order)
    .filter(({ status }) => status !== SETTLEMENT_STATUS.void)
    .flatMap(({ lines }) => lines)
    .flatMap(({ signed }) => signed)
  const waiting = pickUpsOf(order)
    .filter(({ status }) => status === PICK_UP_STATUS.signed)
    .flatMap(pickUp => pickUp.lines.map(line => ({ pickUp, line })))
    .filter(({ line }) => (line.signNum || line.signWeight) && !settled.some(each => each.line === line))
  if (!merged) return waiting.map(each => ({ id: each.line.id, item: each.line.item, signed: [each] }))
  return order.orderItemAOList
    .map(item => ({ id: item.id, item, signed: waiting.filter(({ line }) => line.item === item) }))
    .filter(({ signed }) => signed.length)
}

/** Settles goods at the signed weight and the order's price. */
const agreed = (goods: SignedGoods): SettledGoods => {
  const { breed, spec, price = 0 } = goods.item
  const lines = goods.signed.map(({ line }) => line)
  // Machines without a weight are settled by their number.
  const weight = total(lines, 'signWeight') || total(lines, 'signNum')
  return { ...goods, terms: { breed, spec, weight, price, amount: amountOf(weight, price) } }
}

/** Ends the pick-up of an order. Now the seller can settle it. */
export function endPickUp(order: Order): void {
  order.orderStatus = 4
  if (!waitingGoods(order).length) return
  if (!staffOf(order.seller).length) settleByItself(order)
  tellCompany(order.seller, {
    msgType: '订单结算',
    simpleContent: `订单${order.orderCode}有物资待结算`,
    appJumpUrl: `/pages/market/OrderSettlement?id=${order.orderId}&orderUserType=1&invoiceReverseFlag=${order.invoiceReverseFlag ?? 0}`,
    closed: () => (order.orderStatus === 4 && waitingGoods(order).length ? undefined : '该订单没有待结算的物资'),
  })
}

/**
 * Settles for sellers as whom nobody can log in. Waits a moment, so that the buyer can still correct the signed
 * amounts.
 */
function settleByItself(order: Order): void {
  later(30_000, () => {
    const waiting = waitingGoods(order)
    if (order.orderStatus === 4 && waiting.length) askBuyer(settle(order, waiting.map(agreed), [], '结算员'))
  })
}

export function askBuyer({ id, order }: Settlement): void {
  const { orderId, orderCode, orderStatus } = order
  tellCompany(order.buyer, {
    msgType: '结算确认',
    simpleContent: `订单${orderCode}的结算${orderStatus === 42 ? '变更' : ''}待您确认`,
    appJumpUrl: `/pages/sellerCenter/settlementMange/settleConfirm?id=${orderId}&settlementId=${id}&orderStatus=${orderStatus}`,
    closed: () => (order.orderStatus === orderStatus ? undefined : '该结算已处理'),
  })
}

/** Ends the pick-up of an order if all its goods have been signed for, or if the buyer has finished it. */
export function endPickUpIfSigned(order: Order): void {
  if (!orders.includes(order)) return
  const isOnItsWay = pickUpsOf(order).some(
    ({ status }) => status !== PICK_UP_STATUS.signed && status !== PICK_UP_STATUS.void,
  )
  const isOpen = order.orderItemAOList.some(item => openOf(order, item).weight > 0)
  if (order.orderStatus === 4 || ([3, 31].includes(order.orderStatus) && !isOnItsWay && !isOpen)) endPickUp(order)
}

export function settle(order: Order, lines: SettledGoods[], files: SysAttachment[], buzUser: string): Settlement {
  const { buyer, seller, log } = order
  const settlement: Settlement = {
    id: newId(),
    settlementNo: `JS${order.orderCode.slice(2)}${String(settlementsOf(order).length + 1).padStart(2, '0')}`,
    order,
    buyer,
    seller,
    log,
    status: SETTLEMENT_STATUS.waits,
    settleTime: now(),
    buzUser,
    lines,
    files,
    changes: [],
  }
  settlements.unshift(settlement)
  order.files = { ...order.files, settleAttachList: [...(order.files.settleAttachList ?? []), ...files] }
  order.orderStatus = 41
  writeLog(order, buzUser, '订单结算')
  return settlement
}

/** Accepts or refuses a settlement. Refused goods have to be settled again. */
export function judge(settlement: Settlement, accepted: boolean, by: string): void {
  const { order } = settlement
  if (settlement.status !== SETTLEMENT_STATUS.waits) throw refuse('该结算已处理，请勿重复操作')
  settlement.status = accepted ? SETTLEMENT_STATUS.confirmed : SETTLEMENT_STATUS.void
  writeLog(order, by, '结算确认', accepted ? '通过' : '驳回')
  if (waitingGoods(order).length) endPickUp(order)
  else order.orderStatus = 5
}

/** Proposes a change, which takes effect when the buyer accepts it. */
export function change(settlement: Settlement, after: Version, by: string): void {
  const { order, lines, files } = settlement
  if (settlement.status !== SETTLEMENT_STATUS.confirmed) throw refuse('结算单当前状态不可修改')
  settlement.changes.unshift({
    status: 0,
    time: now(),
    before: { lines, files },
    after,
    orderStatus: order.orderStatus,
  })
  settlement.status = SETTLEMENT_STATUS.changeWaits
  order.orderStatus = 42
  writeLog(order, by, '修改结算')
}

export function judgeChange(settlement: Settlement, accepted: boolean, by: string): void {
  const {
    order,
    changes: [latest],
  } = settlement
  if (settlement.status !== SETTLEMENT_STATUS.changeWaits) throw refuse('该结算变更已处理，请勿重复操作')
  Object.assign(settlement, { status: SETTLEMENT_STATUS.confirmed, ...(accepted && latest.after) })
  latest.status = accepted ? 1 : 2
  order.orderStatus = latest.orderStatus
  writeLog(order, by, '结算变更确认', accepted ? '通过' : '驳回')
}

/** Makes a settlement that exists from the start. The order keeps its status. */
export function carryOutSettlement(order: Order, { seller, buyer }: { seller: string; buyer: string }): void {
  const { orderStatus, createTime } = order
  const files = [keepPicture('磅单.png')]
  const settlement = settle(order, waitingGoods(order).map(agreed), files, seller)
  settlement.settleTime = createTime
  if (orderStatus !== 41) {
    judge(settlement, true, buyer)
    // A change that makes the first line cheaper. If the order has gone on, a second change has restored the price.
    const { lines } = settlement
    const [{ terms }] = lines
    const price = terms.price - 20
    const cheaper = [
      { ...lines[0], terms: { ...terms, price, amount: amountOf(terms.weight, price) } },
      ...lines.slice(1),
    ]
    for (const version of orderStatus === 42 ? [cheaper] : [cheaper, lines]) {
      change(settlement, { lines: version, files }, seller)
      if (orderStatus !== 42) judgeChange(settlement, true, buyer)
    }
    for (const each of settlement.changes) each.time = createTime
  }
  order.orderStatus = orderStatus
}
