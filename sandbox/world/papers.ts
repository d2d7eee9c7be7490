import type { MoneyMovement, OrderInvoice, OrderPayments, PaymentResult } from '../../src/api/records/payment.ts'
import { found, refuse } from '../contract.ts'
import { add, amountOf, DAY, flag, newId, now, total, weightOf } from './basics.ts'
import { buyer, seller } from './companies.ts'
import { accountBehind, free, freezeIn, pay } from './custody.ts'
import { dealsOf, sideOf } from './deals.ts'
import { keepPicture } from './files.ts'
import './firstSettlements.ts'
import { allGoods } from './goods.ts'
import { sendMessage, tellCompany } from './messages.ts'
import { addOrder, type Order, orders } from './orders.ts'
import { findPerson, type Person, staffOf } from './people.ts'
import { carryOutPickUp } from './pickUps.ts'
import { carryOutSettlement, SETTLEMENT_STATUS, settlementsOf, waitingGoods } from './settlements.ts'

/** An invoice. `path` is the address of its document, if the platform has one. */
export type Invoice = OrderInvoice & Record<'invoiceNum' | 'invoiceAmount', number> & { path?: string; remark?: string }

/** Frozen money, until its owner confirms the payment. */
interface Guarantee extends MoneyMovement {
  feeType: 3 | 4
  paymentId: number
  flowNo: string
}

/** The payments, frozen money and invoices of an order. */
interface Books {
  moved: [buyer: MoneyMovement[], seller: MoneyMovement[]]
  frozen: [buyer: Guarantee[], seller: Guarantee[]]
  invoices: Invoice[]
  /** the part of the seller's fee that is paid */
  sellerFee: number
}

const [RECEIVED, PAID, FROZEN] = [0, 1, 2]
const [BOND, BALANCE] = [3, 4] as const
const [BALANCE_CONFIRMED, BOND_PAID, BALANCE_PAID] = [7, 8, 9]
const [DAMAGES_RECEIVED, REFUND_PAID, REFUND_RECEIVED, GOODS_RECEIVED, GOODS_PAID] = [6, 10, 11, 101, 102]

const books = new Map<Order, Books>()

/** Orders that are settled and paid from the start. */
const paidBefore = new Set(orders.filter(({ orderStatus }) => orderStatus === 5))

/**
 * Makes the books of an order. If it is invoiced already, it was so from the start, and gets its payments and invoices
 * here.
 */
function openBooks(order: Order): Books {
  const { orderCode, orderStatus, sumAmt, weight, createTime, buzUser } = order
  const move = (
    paymentType: number,
    feeType: number,
    amount: number,
    more: Partial<MoneyMovement> = {},
  ): MoneyMovement => ({
    creator: buzUser,
    receiveTime: createTime,
    paymentType,
    feeType,
    amount,
    sysAttachmentList: [],
    ...more,
  })
  const isInvoiced = [8, 10].includes(orderStatus)
  const isPaid = isInvoiced || paidBefore.has(order)
  const half = amountOf(sumAmt, 0.5)
  const invoice = (count: number, invoiceAmount: number, about: Partial<Invoice>): Invoice => ({
    invoiceId: newId(),
    invoiceNo: `2632200018274${orderCode.slice(-6)}${count}`,
    invoiceCode: '3200264130',
    invoiceTime: createTime,
    invoiceNum: weightOf(weight, 0.5),
    invoiceAmount,
    ...about,
  })
  return {
    moved: isPaid
      ? [
          [move(PAID, GOODS_PAID, sumAmt, { sysAttachmentList: [keepPicture('付款回单.png')] })],
          [move(RECEIVED, GOODS_RECEIVED, sumAmt, { creator: '周强' })],
        ]
      : [[], []],
    frozen: [[], []],
    sellerFee: 0,
    invoices: isInvoiced
      ? [
          invoice(1, half, { showViewBtn: 'Y', path: keepPicture('发票.png').path }),
          invoice(2, add(sumAmt, -half), {
            sysAttachmentList: [keepPicture('发票第一联.png'), keepPicture('发票第二联.png')],
          }),
        ]
      : [],
  }
}

export function booksOf(order: Order): Books {
  const known = books.get(order) ?? openBooks(order)
  books.set(order, known)
  return known
}

/** The books of all orders of the user's company. */
export const booksFor = (user: Person): Books[] => dealsOf(orders, user).map(booksOf)

/** The price of the goods: as settled, or before that as ordered. */
export function orderPriceOf(order: Order): number {
  const settled = settlementsOf(order).filter(({ status }) => status !== SETTLEMENT_STATUS.void)
  const isSettled =
    settled.length && settled.every(({ status }) => status !== SETTLEMENT_STATUS.waits) && !waitingGoods(order).length
  return isSettled
    ? total(
        settled.flatMap(({ lines }) => lines.map(({ terms }) => terms)),
        'amount',
      )
    : order.sumAmt
}

/** The amount that the buyer still has to pay, or the seller to receive. Negative if it was too much. */
export const openOn = (order: Order, side: number): number =>
  add(
    orderPriceOf(order),
    ...booksOf(order).moved[side].map(({ paymentType, amount }) =>
      paymentType === [PAID, RECEIVED][side] ? -amount : amount,
    ),
  )

/**
 * Whether a payment is missing: the buyer has not paid, or the seller has not entered a payment or has to return money.
 */
export const owes = (order: Order): boolean => openOn(order, 0) > 0 || openOn(order, 1) !== 0

/** Freezes money in the account of one side, and enters it into the order's books. */
export function guarantee(
  order: Order,
  side: number,
  { businessCode = '', transamt = 0 }: PaymentResult,
  creator: string,
  feeType: Guarantee['feeType'] = BOND,
): void {
  booksOf(order).frozen[side].unshift({
    creator,
    receiveTime: now(),
    paymentType: FROZEN,
    feeType,
    amount: transamt / 100,
    sysAttachmentList: [],
    showPayCancel: 'Y',
    paymentId: newId(),
    flowNo: businessCode,
  })
}

const POTS = { [BOND]: 'lyjamount', [BALANCE]: 'wkamount' } as const

function takeOut(order: Order, side: number, paymentId: unknown): Guarantee {
  const guarantees = booksOf(order).frozen[side]
  const taken = found(
    guarantees.find(each => each.paymentId === paymentId),
    '该担保已处理',
  )
  guarantees.splice(guarantees.indexOf(taken), 1)
  return taken
}

function release(order: Order, side: number, paymentId: unknown): void {
  const { feeType, amount } = takeOut(order, side, paymentId)
  free(accountBehind([order.buyer, order.seller][side]), POTS[feeType], amount, order.orderCode)
}

export function cancelGuarantee(user: Person, paymentId: unknown): void {
  const secured = dealsOf(orders, user).find(order =>
    booksOf(order).frozen[sideOf(order, user)].some(each => each.paymentId === paymentId),
  )
  const order = found(secured, '该担保已取消')
  release(order, sideOf(order, user), paymentId)
}

/** Releases all frozen money of a failed order. */
export function releaseAll(order: Order): void {
  for (const side of [0, 1])
    for (const { paymentId } of [...booksOf(order).frozen[side]]) release(order, side, paymentId)
}

/** Pays money from one side to the other, through the bank. */
function moveOn(order: Order, side: number, amount: number, creator: string, feeType: number): void {
  const movement = { creator, receiveTime: now(), amount, sysAttachmentList: [] }
  enter(order, side, { ...movement, paymentType: PAID, feeType })
  enter(order, 1 - side, { ...movement, paymentType: RECEIVED, feeType: side ? DAMAGES_RECEIVED : GOODS_RECEIVED })
}

/** Releases frozen money to the other side. */
export function confirmGuarantee(order: Order, side: number, paymentId: unknown, { userName }: Person): void {
  const { feeType, amount } = takeOut(order, side, paymentId)
  const [payer, receiver] = side ? [order.seller, order.buyer] : [order.buyer, order.seller]
  const about = { transtype: feeType === BOND ? 43 : 45, relationCode: order.orderCode }
  pay(accountBehind(payer), accountBehind(receiver), amount, about, POTS[feeType])
  moveOn(order, side, amount, userName, feeType === BOND ? BOND_PAID : BALANCE_CONFIRMED)
}

/** The platform's fee for a payment, after the discount. */
export const feeOf = (amount: number): number => amountOf(amount, 0.0008)

/** The amount that the buyer has neither paid nor frozen yet, or the seller's open fee. */
export function balanceOf(order: Order, side: number): number {
  const { frozen, sellerFee } = booksOf(order)
  return side
    ? add(feeOf(orderPriceOf(order)), -sellerFee)
    : Math.max(add(openOn(order, 0), -total(frozen[0], 'amount')), 0)
}

/** Freezes a part of the price for the seller. */
export function freezeBalance(order: Order, amount: number, { userName }: Person): PaymentResult {
  const result = freezeIn(accountBehind(order.buyer), 'wkamount', amount, order.orderCode)
  guarantee(order, 0, result, userName, BALANCE)
  askForConfirmation(order, 0)
  return result
}

/** The buyer pays the seller, the seller the platform. */
export function payBalance(order: Order, side: number, amount: number, { userName }: Person): PaymentResult {
  const [payer, receiver] = side
    ? [accountBehind(order.seller)]
    : [accountBehind(order.buyer), accountBehind(order.seller)]
  const result = pay(payer, receiver, amount, {
    transtype: side ? 49 : 45,
    relationCode: order.orderCode,
    businessType: side ? 18 : 17,
  })
  if (side) booksOf(order).sellerFee = add(booksOf(order).sellerFee, amount)
  else moveOn(order, 0, amount, userName, BALANCE_PAID)
  return result
}

/** Asks a side to release its frozen money. */
export function askForConfirmation(
  order: Order,
  side: number,
  staff = staffOf([order.buyer, order.seller][side]),
): void {
  for (const person of staff)
    sendMessage(person, {
      msgType: '支付确认',
      simpleContent: `订单${order.orderCode}有已冻结的款项，请确认支付`,
      appJumpUrl: `/pages/sellerCenter/shopManage/paymentConfirm?type=${side}&info=${JSON.stringify({ orderId: order.orderId })}`,
      closed: () => (booksOf(order).frozen[side].length ? undefined : '该订单没有待确认的款项'),
    })
}

/** Asks both sides to enter payments made outside the platform. */
export function askForPayment(order: Order): void {
  const { orderId, orderCode, buyer, seller } = order
  for (const [side, company] of [buyer, seller].entries()) {
    const act = ['付款', '收款'][side]
    if (openOn(order, side) > 0)
      tellCompany(company, {
        msgType: `${act}登记`,
        simpleContent: `订单${orderCode}已结算，请登记${act}`,
        appJumpUrl: `/pages/market/OrderPayment?id=${orderId}&type=${side}`,
        closed: () => (openOn(order, side) > 0 ? undefined : `该订单已${act}`),
      })
  }
}

/** Asks a side to enter a refund, if too much was paid. */
export function askForRefund(order: Order, side: number): void {
  if (openOn(order, side) >= 0) return
  const { orderCode, buyer, seller } = order
  tellCompany([buyer, seller][side], {
    msgType: '退款登记',
    simpleContent: `订单${orderCode}${side ? '多收货款，请退款并登记' : '的卖家已退款，请登记'}`,
    appJumpUrl: `/pages/sellerCenter/shopManage/orderRefund?type=${side}&info=${JSON.stringify({ resourceCodeList: [orderCode] })}`,
    closed: () => (openOn(order, side) < 0 ? undefined : '该订单没有待退的款项'),
  })
}

type Entry = Pick<MoneyMovement, 'amount' | 'creator' | 'receiveTime' | 'sysAttachmentList'>

/** Enters a payment. If the seller has received too much, a refund is due. */
export function enterPayment(order: Order, side: number, entry: Entry): void {
  if (!(entry.amount > 0 && (side === 1 || entry.amount <= openOn(order, side)))) throw refuse('金额不能超过待付款金额')
  enter(order, side, { ...entry, paymentType: [PAID, RECEIVED][side], feeType: [GOODS_PAID, GOODS_RECEIVED][side] })
  if (side === 1) askForRefund(order, 1)
}

/** Enters a refund. After the seller, the buyer has to enter it too. */
export function enterRefund(order: Order, side: number, entry: Entry): void {
  if (!(entry.amount > 0 && entry.amount <= -openOn(order, side))) throw refuse('金额不能超过待退款金额')
  enter(order, side, { ...entry, paymentType: [RECEIVED, PAID][side], feeType: [REFUND_RECEIVED, REFUND_PAID][side] })
  if (side === 1) askForRefund(order, 0)
}

/** Adds a payment to the books. The last one ends the order, if its invoices have been accepted. */
function enter(order: Order, side: number, movement: MoneyMovement): void {
  booksOf(order).moved[side].unshift(movement)
  if (order.orderStatus === 8 && !owes(order)) order.orderStatus = 10
}

export function paymentsOf(order: Order, side: number): OrderPayments {
  const sumAmt = orderPriceOf(order)
  const { moved, frozen, sellerFee } = booksOf(order)
  const balance = openOn(order, side)
  const [done, open] = [add(sumAmt, -balance), Math.max(balance, 0)]
  const [bond, sellerBond] = frozen.map(guarantees =>
    total(
      guarantees.filter(({ feeType }) => feeType === BOND),
      'amount',
    ),
  )
  const [fee, discounted] = [amountOf(sumAmt, 0.001), feeOf(sumAmt)]
  return {
    goodsAmount: sumAmt,
    performanceAmount: bond,
    performanceSellerAmount: sellerBond,
    performanceStatus: (bond ? 1 : 0) + (sellerBond ? 2 : 0),
    ...(side
      ? {
          receivableAmount: sumAmt,
          receivabledAmount: done,
          waitReceivableAmount: open,
          showSellerPay: 'Y',
          payAmountSeller: discounted,
          payedAmountSeller: sellerFee,
          waitPayAmountSeller: balanceOf(order, 1),
          salerServiceFeeAmountBefore: fee,
          sellerServiceDiscountRate: 80,
          salerServiceFeeAmount: discounted,
          showPayConfirmSeller: flag(frozen[1].length > 0),
          sellerPaymentItemList: moved[1],
          sellerDepositItemList: frozen[1],
        }
      : {
          payAmount: sumAmt,
          payedAmount: done,
          waitPayAmount: open,
          buyerServiceFeeAmountBefore: fee,
          buyerServiceDiscountRate: 80,
          buyerServiceFeeAmount: discounted,
          showPayConfirm: flag(frozen[0].length > 0),
          buyerPaymentItemList: moved[0],
          buyerDepositItemList: frozen[0],
        }),
  }
}

/** An order of the day before, because today's are counted. */
export function addEarlier(
  orderStatus: number,
  num: number,
  about: { files?: Order['files']; number?: number } = {},
): Order {
  const { breed, spec, material, factory, curWeight, listPrice: price, warehouse } = allGoods[0]
  const weight = weightOf(num, curWeight)
  return addOrder({
    buyer,
    seller,
    orderStatus,
    createTime: now() - DAY,
    buzUser: '林晓',
    buzMobile: '13800000002',
    saleChannelName: '翠岚汇商城',
    transportCity: '江苏省南京市江宁区青禾路18号钢结构二厂',
    ...about,
    orderItemAOList: [
      {
        breed,
        spec,
        material,
        factory,
        num,
        curWeight,
        weight,
        price,
        amount: amountOf(weight, price),
        numUnit: '件',
        weightUnit: '吨',
        sellerMaterialName: warehouse.name,
        warehouseName: warehouse.name,
        itemDeliveryDate: now() + 2 * DAY,
      },
    ],
  })
}

/** It waits for its contract, and has been checked once. */
function addUnsigned(): void {
  const order = addEarlier(32, 18, { number: 16, files: { qualityCheckAttachList: [keepPicture('质保书.png')] } })
  const { orderId: id, orderCode } = order
  const pages = '/pages/sellerCenter'
  const [clerk, colleague] = [findPerson('13800000002')!, findPerson('13800000004')!]
  sendMessage(colleague, {
    msgType: '质检上传',
    simpleContent: `订单${orderCode}有质检凭证待补充`,
    appJumpUrl: `${pages}/orderManage/uploadCheck?id=${id}&orderUserType=1`,
  })
  sendMessage(colleague, {
    msgType: '合同上传',
    simpleContent: `订单${orderCode}待上传合同`,
    appJumpUrl: `${pages}/orderManage/contractUpload?id=${id}&orderUserType=1`,
    closed: () => (order.orderStatus === 32 ? undefined : '该订单合同已上传'),
  })
  sendMessage(clerk, {
    msgType: '违约处理',
    simpleContent: `订单${orderCode}卖方未按时发货，可发起违约`,
    appJumpUrl: `${pages}/breach?id=${id}&type=order`,
    closed: () => (order.orderStatus === 7 ? '该订单已发起违约' : undefined),
  })
  sendMessage(clerk, {
    msgType: '服务评价',
    simpleContent: `对订单${orderCode}不满意？可向平台投诉`,
    appJumpUrl: `${pages}/orderManage/components/complain?id=${id}&companyName=${seller.name}&orderCode=${orderCode}&orderUserType=0`,
  })
}

/** Invoiced and paid, part of it twice. */
function addOverpaid(): void {
  const order = addEarlier(8, 2, { number: 17 })
  carryOutPickUp(order, { userName: '林晓', mobile: '13800000002' })
  carryOutSettlement(order, { seller: '周强', buyer: '林晓' })
  for (const movements of booksOf(order).moved) movements.unshift({ ...movements[0], amount: 1288.5 })
  askForRefund(order, 1)
}

addUnsigned()
addOverpaid()
