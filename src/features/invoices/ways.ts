import type { Answer } from '@/api/answer'
import { quietly } from '@/api/commandModule'
import { ignoreRefusal } from '@/api/httpRequest'
import { numberIn } from '@/api/inForm'
import { orderFlowApi } from '@/api/orderFlowApi'
import type { EnteredInvoice, InvoicedGoods, OrderToCorrect } from '@/api/records/invoice'
import { tradeApi } from '@/api/tradeApi'
import { orderSide } from '@/config/orderTables'
import { lookAt, replacePage } from '@/shell/stack'
import { totalOf } from '@/util/bigNumberHelpers'
import { platformNow } from '@/util/platformTime'
import { toFixed } from '@/util/utils'
import { type GoodsCard, goodsToInvoice } from './goods'
import { enteredInvoice, type InvoiceRow, type InvoiceRules, invoiceToSend, type Sums } from './rows'

/** A button that sends the form. */
interface Ending {
  text: string
  /** 1: there are no more invoices */
  complete: 0 | 1
}

/** The first content of a form. */
export interface InvoiceDraft<Subject> {
  /** the order or waybill to invoice */
  subject: Subject
  /** what was settled, which the invoices should add up to */
  settled: Sums
  /** the invoices on the form */
  invoices: InvoiceRow[]
  /** Other invoices of the same order, so that none is entered twice. Missing if they are unknown. */
  issued?: readonly (Pick<EnteredInvoice, 'invoiceNo' | 'invoiceCode'> & Partial<EnteredInvoice>)[]
}

/** The differences between the four forms: invoices of an order or a waybill, new or changed. */
export interface InvoiceWay<Subject> extends InvoiceRules {
  /** the page's title, if both sides use the page */
  title?: string
  /** the heading above the invoices */
  heading: string
  /** the message if there is no invoice */
  missing: string
  /** the buttons; if there are several, the last one ends the invoicing */
  endings: Ending[]
  /** They replace all that are stored. */
  replaces?: true
  /** after these no invoices can follow */
  isLast?: true
  /** formats the total quantity; without it no sums are shown */
  quantity?: (num: number) => string
  question: string
  done: string
  load: () => Promise<Answer<InvoiceDraft<Subject> | null>>
  /** The order or waybill is missing if it couldn't be loaded. */
  send: (invoices: InvoiceRow[], subject: Subject | undefined, complete: 0 | 1) => Promise<Answer>
  leave: () => unknown
  /** the list where the user can look after a lost answer */
  list: { name: string; look: () => unknown }
}

export interface OrderSubject {
  order: OrderToCorrect
  goods: GoodsCard[]
}

/** The invoices of an order, as they are sent. Each keeps the time when it was first entered. */
export const orderInvoicesToSend = (
  orderId: string,
  { orderCode = '', invoiceInfos }: Partial<Pick<OrderToCorrect, 'orderCode' | 'invoiceInfos'>> = {},
  invoices: InvoiceRow[],
) =>
  invoices.map(invoice => {
    const sent = invoiceToSend(invoice, invoiceInfos)
    return { ...sent, startTime: sent.startTime || platformNow(), orderId, orderCode }
  })

const settledAt = (goods: readonly InvoicedGoods[] | null | undefined): Sums => ({
  num: totalOf(goods ?? [], 'settleWeight'),
  amount: totalOf(goods ?? [], 'settleAmount'),
})

/**
 * The invoices of an order so far. The command for the form doesn't return them, but that for the order's page does.
 */
async function issuedFor(orderId: string, orderUserType: number) {
  const order = { orderId: numberIn(orderId), orderUserType }
  try {
    return (await quietly(tradeApi).query_invoice_detail(order)).data?.orderInvoiceDetailList ?? []
  } catch (reason) {
    ignoreRefusal(reason)
  }
}

const ofOrder = (orderId: string, orderUserType: number) => ({
  heading: '发票明细',
  missing: '至少含有一条开票数据！',
  leave: () => replacePage('/pages/sellerCenter/orderManage/detail', { id: numberIn(orderId), orderUserType }),
  list: {
    name: '我的发票',
    look: () =>
      lookAt(
        orderUserType === orderSide.seller
          ? '/pages/sellerCenter/invoiceManage/index'
          : '/pages/buyerCenter/invoiceManage/index',
      ),
  },
})

export function entering(orderId: string, orderUserType: number): InvoiceWay<OrderSubject> {
  const verb = orderUserType === orderSide.seller ? '开票' : '收票'
  return {
    ...ofOrder(orderId, orderUserType),
    title: `订单${verb}`,
    missingNum: '请输入数量',
    endings: [
      { text: `确认${verb}`, complete: 0 },
      { text: `${verb}完成`, complete: 1 },
    ],
    quantity: num => toFixed(num, 4),
    question: `是否确认${verb}？`,
    done: `${verb}成功`,
    async load() {
      const [answer, issued] = await Promise.all([
        orderFlowApi.settle_order({ orderId, orderUserType }),
        issuedFor(orderId, orderUserType),
      ])
      const { data: order } = answer
      const goods = order?.orderSettlementItemAOList
      return {
        ...answer,
        data: order && {
          subject: { order, goods: goodsToInvoice(goods) },
          settled: settledAt(goods),
          invoices: [],
          issued,
        },
      }
    },
    send: (invoices, subject, complete) =>
      orderFlowApi.save_invoice({
        invoiceNum: totalOf(invoices, 'invoiceNum'),
        invoiceAmount: totalOf(invoices, 'invoiceAmount'),
        orderCode: subject?.order.orderCode ?? '',
        orderId,
        orderUserType,
        complete,
        items: orderInvoicesToSend(orderId, subject?.order, invoices),
      }),
  }
}

export const correcting = (orderId: string, orderUserType: number): InvoiceWay<OrderSubject> => ({
  ...ofOrder(orderId, orderUserType),
  missingNum: '请输入发票数量',
  endings: [{ text: '提交', complete: 0 }],
  replaces: true,
  isLast: true,
  question: '是否确认修改发票？',
  done: '修改发票成功',
  async load() {
    const answer = await orderFlowApi.query_edit_settle_order({ orderId, orderUserType })
    const { data: order } = answer
    const goods = order?.orderSettlementItemAOList
    return {
      ...answer,
      data: order && {
        subject: { order, goods: goodsToInvoice(goods, order.orderType) },
        settled: settledAt(goods),
        invoices: (order.invoiceInfos ?? []).map(enteredInvoice),
        issued: [],
      },
    }
  },
  send: (invoices, subject) =>
    orderFlowApi.edit_invoice({
      orderCode: subject!.order.orderCode,
      invoiceInfos: orderInvoicesToSend(orderId, subject!.order, invoices),
    }),
})
