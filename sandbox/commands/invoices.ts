/*
 * Lets a seller enter and correct the invoices of an order, and the buyer check, confirm or refuse
 * them. The invoices live in the order's books, where `invoiceOf` puts sent rows into stored form.
 * `mayInvoice` guards writing, `endInvoicing` closes the entry, and `judgeInvoices` records the
 * buyer's answer. The goods shown beside the invoices come from the order's settlements.
 */
import type { Commands } from '../../src/api/commandName.ts'
import type { InvoicedGoods, OrderToCorrect, SentInvoice } from '../../src/api/records/invoice.ts'
import { type Handlers, need, refuse } from '../contract.ts'
import { newId, total } from '../world/basics.ts'
import { filesOf } from '../world/files.ts'
import '../world/firstUninvoiced.ts'
import { endInvoicing, judgeInvoices, mayInvoice } from '../world/invoices.ts'
import { findOrder, findOrderByCode, type Order } from '../world/orders.ts'
import { booksOf, type Invoice } from '../world/papers.ts'
import type { Person } from '../world/people.ts'
import { SETTLEMENT_STATUS } from '../world/settlements.ts'
import { headOf, settledOf } from './settlements.ts'

/**
 * Collects the goods of all settlements that aren't void into one flat list. The delivery city
 * falls back to the order's transport city when no origin address is set.
 */
const goodsOf = (order: Order): InvoicedGoods[] =>
  settledOf(order)
    .settlements.filter(({ status }) => status !== SETTLEMENT_STATUS.void)
    .flatMap(({ orderSettlementItemAOList }) => orderSettlementItemAOList)
    .map(goods => ({
      ...goods,
      deliveryCity: order.originAddress ?? order.transportCity,
      signNumUnit: goods.numUnit,
      signWeightUnit: goods.weightUnit,
    }))

const toInvoice = (order: Order): OrderToCorrect => ({ ...headOf(order), orderSettlementItemAOList: goodsOf(order) })

/**
 * An invoice that is edited brings its `invoiceId` and keeps it; a new one gets a fresh id. The
 * time is stored as milliseconds, which the invoice list needs for sorting by subtraction.
 */
function invoiceOf(sent: SentInvoice & Partial<Pick<Invoice, 'invoiceId' | 'showViewBtn' | 'path'>>): Invoice {
  need(sent, 'invoiceNo', 'invoiceNum', 'invoiceAmount', 'invoiceTime', 'attachmentIds', 'orderId', 'startTime')
  const { invoiceNo, invoiceCode, invoiceTime, remark, attachmentIds } = sent
  return {
    invoiceId: sent.invoiceId ?? newId(),
    invoiceNo,
    invoiceCode,
    invoiceNum: Number(sent.invoiceNum),
    invoiceAmount: Number(sent.invoiceAmount),
    invoiceTime: new Date(invoiceTime).getTime(),
    remark,
    sysAttachmentList: filesOf(attachmentIds),
    showViewBtn: sent.showViewBtn,
    path: sent.path,
  }
}

/**
 * Narrows the search to the buyer. A user of the selling company may find the order elsewhere, but
 * here is told that it doesn't exist.
 */
function orderToCheck(user: Person, orderId: string): Order {
  const order = findOrder(user, orderId)
  if (order.buyer !== user.company) throw refuse('订单不存在')
  return order
}

export const invoices = {
  settle_order: ({ orderId }, user) => toInvoice(findOrder(user, orderId)),
  save_invoice(form, user) {
    need(form, 'orderId', 'orderUserType', 'complete', 'invoiceNum', 'invoiceAmount', 'items')
    const order = findOrder(user, form.orderId)
    mayInvoice(order)
    const items = form.items.map(invoiceOf)
    // Compared before anything is pushed, so a refused form leaves the books untouched. Only the
    // amounts are compared: rows of 300 and 200 need a form total of 500.
    if (total(items, 'invoiceAmount') !== form.invoiceAmount) throw refuse('发票金额合计不一致')
    booksOf(order).invoices.push(...items)
    // Without `complete` the invoices are stored, but invoicing isn't ended.
    if (form.complete) endInvoicing(order, user)
  },
  query_edit_settle_order({ orderId }, user) {
    const order = findOrder(user, orderId)
    // The edit form shows one attachment per invoice, so only the first is handed out.
    const entered = booksOf(order).invoices.map(({ sysAttachmentList, ...invoice }) => ({
      ...invoice,
      sysAttachment: sysAttachmentList?.[0],
    }))
    return { ...toInvoice(order), invoiceInfos: entered }
  },
  edit_invoice({ orderCode, invoiceInfos }, user) {
    const order = findOrderByCode(user, orderCode)
    mayInvoice(order, true)
    // Replaces the whole list, so invoices missing from the form disappear. Unlike saving, an edit
    // ends invoicing every time.
    booksOf(order).invoices = invoiceInfos.map(invoiceOf)
    endInvoicing(order, user)
  },

  check_invoice({ orderId }, user) {
    const order = orderToCheck(user, orderId)
    const { invoices } = booksOf(order)
    return {
      ...headOf(order),
      taxRate: order.taxRate,
      settleVOS: goodsOf(order).map(
        ({ signNum, signWeight, settleWeight, settlePrice, settleAmount, signNumUnit, ...goods }) => ({
          ...goods,
          transportNum: signNum,
          numUnit: signNumUnit,
          transportWeight: signWeight,
          weight: settleWeight,
          price: settlePrice,
          amount: settleAmount,
        }),
      ),
      invoiceInfos: invoices.map(({ sysAttachmentList, ...invoice }) => ({
        ...invoice,
        attachmentIds: sysAttachmentList?.[0]?.id,
      })),
      sysAttachments: invoices.flatMap(({ sysAttachmentList }) => sysAttachmentList ?? []),
    }
  },
  confirm_invoice({ orderId, invoiceAmount }, user) {
    const order = orderToCheck(user, orderId)
    // The buyer sends back the total that was on the page. If the invoices have changed since, the
    // sums differ and the page must be loaded again.
    if (total(booksOf(order).invoices, 'invoiceAmount') !== invoiceAmount) throw refuse('发票有变更，请重新核对')
    judgeInvoices(order, user)
  },
  refuse_invoice({ orderId, msg }, user) {
    // The text is what marks a refusal, as confirming makes the same call without one. So it is
    // required before the order is touched.
    need({ msg }, 'msg')
    judgeInvoices(orderToCheck(user, orderId), user, msg)
  },
} satisfies Handlers<Commands>
