/*
 * Records payments and refunds that the two parties of an order made outside the platform. Buyer
 * and seller each keep their own account of the same order, with side 0 for the buyer and side 1
 * for the seller. The amounts shown are derived from the order price and what is still open on a
 * side, where a negative open amount means that too much was paid. Both save handlers check the
 * form first, then enter the money and then write the log.
 */
import type { Commands } from '../../src/api/commandName.ts'
import type { SentMoney } from '../../src/api/records/payment.ts'
import { type Handlers, need, refuse } from '../contract.ts'
import { add } from '../world/basics.ts'
import { companyRecordOf } from '../world/certifications.ts'
import type { Company } from '../world/companies.ts'
import { sideOf, writeLog } from '../world/deals.ts'
import { filesOf } from '../world/files.ts'
import { findOrder, findOrderByCode, type Order } from '../world/orders.ts'
import { enterPayment, enterRefund, openOn, orderPriceOf } from '../world/papers.ts'
import type { Person } from '../world/people.ts'

/** The payments of an order on one side: total, done and open. */
function accountOf(order: Order, side: number) {
  // What has moved is the price less the open amount. With a price of 100, an open amount of 30
  // gives 70 moved, and an open amount of -20 gives 120.
  const [price, open] = [orderPriceOf(order), openOn(order, side)]
  return { price, moved: add(price, -open), open }
}

/**
 * The bank card is that of the receiver, which is the seller for a payment and the buyer for a
 * refund.
 */
const headOf = ({ orderType, buyer, seller }: Order, receiver: Company) => ({
  orderType,
  companyName: buyer.name,
  resourceCompanyName: seller.name,
  bankCardNo: companyRecordOf(receiver)?.companyBankNo,
})

/** A payment from the form. Refuses one for the other side. */
function entryOf(order: Order, form: SentMoney & { receiveTime: Date | string }, { company, userName }: Person) {
  need(form, 'amount', 'payMethod', 'receiveTime')
  if (form.payMethod === '网银') need(form, 'receiveAccount')
  // orderUserType is the index into this pair, so the user's company must be the party whose
  // account the form changes.
  if ([order.buyer, order.seller][form.orderUserType] !== company) throw refuse('无权操作该订单')
  return {
    amount: Number(form.amount),
    creator: userName,
    receiveTime: new Date(form.receiveTime).getTime(),
    sysAttachmentList: filesOf(form.attachmentIds),
  }
}

/** Payments made outside the platform, which both sides enter by hand. */
export const orderMoney = {
  order_pay({ orderId }, user) {
    const order = findOrder(user, orderId)
    // Both accounts are shown to either party, so that they can compare them.
    const [paid, received] = [accountOf(order, 0), accountOf(order, 1)]
    return {
      ...headOf(order, order.seller),
      orderCode: order.orderCode,
      payAmount: paid.price,
      paidAmount: paid.moved,
      waitPayAmount: Math.max(paid.open, 0),
      receivableAmount: received.price,
      receivedAmount: received.moved,
      waitReceiveAmount: Math.max(received.open, 0),
    }
  },
  save_order_receive(form, user) {
    const order = findOrder(user, form.orderId)
    // entryOf runs before enterPayment is called, so a refused form enters nothing and leaves no
    // log line.
    enterPayment(order, form.orderUserType, entryOf(order, form, user))
    writeLog(order, user.userName, ['登记付款', '登记收款'][form.orderUserType])
  },
  get_order_refund_pay_info({ relationCode }, user) {
    const order = findOrderByCode(user, relationCode)
    // Unlike order_pay, this shows only the account of the user's own side.
    const { price, moved, open } = accountOf(order, sideOf(order, user))
    return {
      ...headOf(order, order.buyer),
      orderId: order.orderId,
      relationCode,
      orderAmount: price,
      receiveAmount: moved,
      refundAmount: Math.max(-open, 0),
    }
  },
  // Follows the same path as save_order_receive, but the log text is the same for both sides.
  save_order_refund(form, user) {
    const order = findOrder(user, form.orderId)
    enterRefund(order, form.orderUserType, entryOf(order, form, user))
    writeLog(order, user.userName, '登记退款')
  },
} satisfies Handlers<Commands>
