import { refuse } from '../contract.ts'
import { newId, now } from './basics.ts'
import { writeLog } from './deals.ts'
import { later } from './later.ts'
import { sendMessage, tellCompany } from './messages.ts'
import type { Order } from './orders.ts'
import { booksOf, orderPriceOf, owes } from './papers.ts'
import { type Person, staffOf } from './people.ts'

/** The invoices of a settled order: who issues them enters them, and the buyer checks those of the seller. */

const [WAITS_FOR_INVOICE, WAITS_FOR_CHECK, PAYMENT_DUE, DONE] = [5, 6, 8, 10]

/** The company that issues the invoices: the seller, or the buyer for the seller. */
const issuerOf = ({ invoiceReverseFlag, buyer, seller }: Order) =>
  invoiceReverseFlag ? { company: buyer, side: 0, verb: '收票' } : { company: seller, side: 1, verb: '开票' }

/** Orders whose invoices were refused and have to be changed. */
const refused = new WeakSet<Order>()

export function mayInvoice(order: Order, isChange = false): void {
  if (order.orderStatus !== WAITS_FOR_INVOICE) throw refuse('订单当前状态不可开票')
  if (refused.has(order) && !isChange) throw refuse('发票已被驳回，请修改')
}

export function askForInvoices(order: Order, staff?: Person[]): void {
  const { company, side, verb } = issuerOf(order)
  for (const person of staff ?? staffOf(company)) {
    sendMessage(person, {
      msgType: `订单${verb}`,
      simpleContent: `订单${order.orderCode}已结算，待${verb}`,
      appJumpUrl: `/pages/market/OrderInvoice?id=${order.orderId}&orderUserType=${side}`,
      closed: () => (order.orderStatus === WAITS_FOR_INVOICE && !refused.has(order) ? undefined : `该订单已${verb}`),
    })
  }
  if (!staffOf(company).length) invoiceByItself(order)
}

/** Issues the invoices of sellers as whom nobody can log in. */
function invoiceByItself(order: Order): void {
  later(30_000, () => {
    if (order.orderStatus !== WAITS_FOR_INVOICE) return
    const { invoices } = booksOf(order)
    const invoiceNo = `2634${String(newId()).padStart(16, '0')}`
    invoices.push({
      invoiceId: newId(),
      invoiceNo,
      invoiceTime: now(),
      invoiceNum: order.weight,
      invoiceAmount: orderPriceOf(order),
      sysAttachmentList: [],
    })
    endInvoicing(order, { userName: '开票员', company: order.seller })
  })
}

/** Ends the invoicing. The buyer has to check the invoices, unless the buyer has issued them. */
export function endInvoicing(order: Order, by: Pick<Person, 'userName' | 'company'>): void {
  writeLog(order, by.userName, '开票完成')
  if (by.company === order.buyer) return close(order)
  order.orderStatus = WAITS_FOR_CHECK
  tellCompany(order.buyer, {
    msgType: '订单验票',
    simpleContent: `订单${order.orderCode}的发票待您核对`,
    appJumpUrl: `/pages/market/OrderInvoiceCheck?id=${order.orderId}&orderUserType=0`,
    closed: () => (order.orderStatus === WAITS_FOR_CHECK ? undefined : '该订单的发票已核对'),
  })
}

/** Refuses the invoices if there is a reason, otherwise accepts them. */
export function judgeInvoices(order: Order, { userName }: Person, reason?: string): void {
  if (order.orderStatus !== WAITS_FOR_CHECK) throw refuse('该订单的发票已核对，请勿重复操作')
  writeLog(order, userName, '订单验票', reason ? '驳回' : '通过')
  if (!reason) return close(order)
  order.orderStatus = WAITS_FOR_INVOICE
  refused.add(order)
  tellCompany(order.seller, {
    msgType: '修改发票',
    simpleContent: `订单${order.orderCode}的发票被驳回：${reason}`,
    appJumpUrl: `/pages/market/OrderInvoiceModify?id=${order.orderId}&orderUserType=1`,
    closed: () => (order.orderStatus === WAITS_FOR_INVOICE ? undefined : '该订单的发票已修改'),
  })
}

/** Ends the order, or waits for the last payment. */
function close(order: Order): void {
  order.orderStatus = owes(order) ? PAYMENT_DUE : DONE
}
