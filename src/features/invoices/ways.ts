import type { Answer } from '@/api/commandModule'
import { orderFlowApi } from '@/api/orderFlowApi'
import type { OrderToInvoice } from '@/api/records/invoice'
import { orderSide } from '@/config/orderTables'
import { totalOf } from '@/util/bigNumberHelpers'
import { type GoodsCard, goodsToInvoice } from './goods'
import { enteredInvoice, epochOf, type InvoiceRow, type InvoiceRules, invoiceToSend } from './rows'

/** What the form begins with. */
interface Draft { order: OrderToInvoice; goods: GoodsCard[]; invoices: InvoiceRow[] }

/** A button that sends the form. */
interface Ending {
  text: string
  /** 1: there are no more invoices */
  complete: 0 | 1
}

/** What differs between entering the invoices of an order and changing them. */
export interface Way extends InvoiceRules {
  title: string
  /** the main one last */
  endings: Ending[]
  totals?: boolean
  question: string
  done: string
  load: () => Promise<Answer<Draft | null>>
  send: (invoices: InvoiceRow[], order: OrderToInvoice, complete: 0 | 1) => Promise<Answer>
}

/** The invoices as the order's. Each keeps the time at which it was first entered. */
export const invoicesOf = (orderId: string, { orderCode }: Pick<OrderToInvoice, 'orderCode'>, invoices: InvoiceRow[]) => invoices.map(invoice => ({
  ...invoiceToSend(invoice), orderId, orderCode, startTime: epochOf(invoice.loaded?.startTime) ?? Date.now(),
}))

export function entering(orderId: string, orderUserType: number): Way {
  const verb = orderUserType === orderSide.seller ? '开票' : '收票'
  return {
    title: `订单${verb}`,
    missingNum: '请输入数量',
    endings: [{ text: `确认${verb}`, complete: 0 }, { text: `${verb}完成`, complete: 1 }],
    totals: true,
    question: `是否确认${verb}？`,
    done: `${verb}成功`,
    async load() {
      const answer = await orderFlowApi.settle_order({ orderId, orderUserType })
      const { data: order } = answer
      return { ...answer, data: order && { order, goods: goodsToInvoice(order.orderSettlementItemAOList), invoices: [] } }
    },
    send: (invoices, order, complete) => orderFlowApi.save_invoice({
      invoiceNum: totalOf(invoices, 'invoiceNum'), invoiceAmount: totalOf(invoices, 'invoiceAmount'), orderCode: order.orderCode, orderId,
      orderUserType, complete, items: invoicesOf(orderId, order, invoices),
    }),
  }
}

export const correcting = (orderId: string, orderUserType: number): Way => ({
  title: '修改发票',
  missingNum: '请输入发票数量',
  endings: [{ text: '提交', complete: 0 }],
  question: '是否确认修改发票？',
  done: '修改发票成功',
  async load() {
    const answer = await orderFlowApi.query_edit_settle_order({ orderId, orderUserType })
    const { data: order } = answer
    return {
      ...answer,
      data: order && {
        order, goods: goodsToInvoice(order.orderSettlementItemAOList, order.orderType), invoices: (order.invoiceInfos ?? []).map(enteredInvoice),
      },
    }
  },
  send: (invoices, order) => orderFlowApi.edit_invoice({ orderCode: order.orderCode, invoiceInfos: invoicesOf(orderId, order, invoices) }),
})
