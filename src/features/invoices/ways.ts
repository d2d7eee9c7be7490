import type { Answer } from '@/api/answer'
import { quietly } from '@/api/commandModule'
import { ignoreRefusal } from '@/api/httpRequest'
import { orderFlowApi } from '@/api/orderFlowApi'
import type { InvoicedGoods, OrderToInvoice } from '@/api/records/invoice'
import { tradeApi } from '@/api/tradeApi'
import { orderSide } from '@/config/orderTables'
import { lookAt, replacePage } from '@/shell/stack'
import { totalOf } from '@/util/bigNumberHelpers'
import { toFixed } from '@/util/utils'
import { type GoodsCard, goodsToInvoice } from './goods'
import { enteredInvoice, epochOf, type InvoiceRow, type InvoiceRules, invoiceToSend, type IssuedInvoice } from './rows'

/** A button that sends the form. */
interface Ending {
  text: string
  /** 1: there are no more invoices */
  complete: 0 | 1
}

/** What a form begins with. */
export interface Draft<Subject> {
  /** what is invoiced */
  subject: Subject
  /** yuan that it was settled at, and that its invoices should come to */
  settled: number
  /** those that the form changes */
  invoices: InvoiceRow[]
  /** Those that are there besides, so that none is entered twice; left out where nobody knows. */
  issued?: readonly IssuedInvoice[]
}

/** What differs between the forms with invoices: those of an order or a freight, entered or changed. */
export interface Way<Subject> extends InvoiceRules {
  /** of the page, where both sides of a trade use it */
  title?: string
  /** stands above the invoices */
  heading: string
  /** what is said where there is none */
  missing: string
  /** the main one last */
  endings: Ending[]
  /** how the quantity of all invoices is written; where that is left out, there are no sums */
  quantity?: (num: number) => string
  question: string
  done: string
  load: () => Promise<Answer<Draft<Subject> | null>>
  send: (invoices: InvoiceRow[], subject: Subject, complete: 0 | 1) => Promise<Answer>
  leave: () => unknown
  /** where to look whether they have arrived */
  list: { name: string; look: () => unknown }
}

export interface OrderSubject {
  order: OrderToInvoice
  goods: GoodsCard[]
}

/** The invoices as the order's. Each keeps the time at which it was first entered. */
export const invoicesOf = (orderId: string, { orderCode }: Pick<OrderToInvoice, 'orderCode'>, invoices: InvoiceRow[]) =>
  invoices.map(invoice => ({
    ...invoiceToSend(invoice),
    orderId,
    orderCode,
    startTime: epochOf(invoice.loaded?.startTime) ?? Date.now(),
  }))

const settledAt = (goods: readonly InvoicedGoods[] | null | undefined) => totalOf(goods ?? [], 'settleAmount')

/** The order's own page has them, the form to enter more hasn't. */
async function issuedFor(orderId: string, orderUserType: number) {
  const order = { orderId: Number(orderId), orderUserType }
  try {
    return (await quietly(tradeApi).query_invoice_detail(order)).data?.orderInvoiceDetailList ?? []
  } catch (reason) {
    ignoreRefusal(reason)
  }
}

const ofOrder = (orderId: string, orderUserType: number) => ({
  heading: '发票明细',
  missing: '至少含有一条开票数据！',
  leave: () => replacePage('/pages/sellerCenter/orderManage/detail', { id: Number(orderId), orderUserType }),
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

export function entering(orderId: string, orderUserType: number): Way<OrderSubject> {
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
    send: (invoices, { order }, complete) =>
      orderFlowApi.save_invoice({
        invoiceNum: totalOf(invoices, 'invoiceNum'),
        invoiceAmount: totalOf(invoices, 'invoiceAmount'),
        orderCode: order.orderCode,
        orderId,
        orderUserType,
        complete,
        items: invoicesOf(orderId, order, invoices),
      }),
  }
}

export const correcting = (orderId: string, orderUserType: number): Way<OrderSubject> => ({
  ...ofOrder(orderId, orderUserType),
  missingNum: '请输入发票数量',
  endings: [{ text: '提交', complete: 0 }],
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
  send: (invoices, { order }) =>
    orderFlowApi.edit_invoice({ orderCode: order.orderCode, invoiceInfos: invoicesOf(orderId, order, invoices) }),
})
