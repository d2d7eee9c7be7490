/*
 * Describes two ways to enter invoices for a settled quote: adding to the stored ones, and
 * changing those. Both spread the object made by `ofQuote`, whose `load` fetches the settlement
 * and sums its rows. `issuing` wraps that `load`, while `changingInvoices` uses it as it is. On
 * sending, the settlement comes in beside the entered rows, since it holds the order code and the
 * stored invoices' fields.
 */
import dayjs from 'dayjs'
import { numberIn } from '@/api/inForm'
import { portalApi } from '@/api/portalApi'
import type { FreightSettlement } from '@/api/records/freight'
import { enteredInvoice, type InvoiceRow, invoiceToSend } from '@/features/invoices/rows'
import type { InvoiceWay } from '@/features/invoices/ways'
import { endWaiting, toast } from '@/shell/feedback'
import { lookAt, replacePage } from '@/shell/stack'
import { bigAdd, totalOf } from '@/util/bigNumberHelpers'

/** The invoices as they are sent. Stored ones keep all fields that they were loaded with. */
export const freightInvoicesToSend = (
  quoteId: string,
  { orderCode = '', dlvyInvoiceInfos }: Pick<FreightSettlement, 'orderCode' | 'dlvyInvoiceInfos'> = {},
  invoices: InvoiceRow[],
) =>
  invoices.map(invoice => ({
    ...invoiceToSend(invoice, dlvyInvoiceInfos),
    invoiceTime: dayjs(invoice.invoiceTime).valueOf(),
    quoteId,
    orderCode,
  }))

const ofQuote = (quoteId: string, quoteCode: string) => ({
  heading: '运单开票',
  missing: '至少有一条发票明细！',
  missingNum: '请输入发票数量',
  missingCode: '请输入发票代码',
  // Without a settlement `data` stays empty and the rest of the answer passes through. The amount
  // includes deposits: rows of 100 and 50 with a `depositFare` of 10 and 0 come to 160.
  async load() {
    const answer = await portalApi.query_dlvy_settle_detail({ quoteId })
    const { data: subject } = answer
    const rows = subject?.dlvySettleItemList ?? []
    return {
      ...answer,
      data: subject && {
        subject,
        settled: {
          num: totalOf(rows, 'settleWeight'),
          amount: bigAdd(totalOf(rows, 'settleAmount'), totalOf(rows, 'depositFare')),
        },
        invoices: (subject.dlvyInvoiceInfos ?? []).map(enteredInvoice),
        issued: [],
      },
    }
  },
  leave: () => replacePage('/pages/waybill/detail', { id: numberIn(quoteId), type: 2, quoteCode }),
  list: { name: '运单发票', look: () => lookAt('/pages/myLogistics/logisticsInvoiceIndex') },
})

/** Adds invoices to those that the quote may have already. */
export function issuing(quoteId: string, quoteCode: string): InvoiceWay<FreightSettlement> {
  // Kept in a variable, because the `load` below overrides the spread one and still calls it.
  const quote = ofQuote(quoteId, quoteCode)
  return {
    ...quote,
    endings: [
      { text: '确认开票', complete: 0 },
      { text: '开票并完成', complete: 1 },
    ],
    quantity: String,
    question: '是否确认开票？',
    done: '开票成功',
    // Stored invoices move to `issued` and the entry list starts empty, so that they are not
    // entered a second time.
    async load() {
      const answer = await quote.load()
      const { data } = answer
      return { ...answer, data: data && { ...data, invoices: [], issued: data.subject.dlvyInvoiceInfos ?? [] } }
    },
    // The totals cover the invoices passed in, without those issued before.
    send(invoices, settlement, complete) {
      // Meanwhile the provider may go on reading, or leave.
      endWaiting()
      toast('正在提交...')
      return portalApi.save_dlvy_invoice({
        invoiceNum: totalOf(invoices, 'invoiceNum'),
        invoiceAmount: totalOf(invoices, 'invoiceAmount'),
        quoteId,
        complete,
        items: freightInvoicesToSend(quoteId, settlement, invoices),
      })
    },
  }
}

export const changingInvoices = (quoteId: string, quoteCode: string): InvoiceWay<FreightSettlement> => ({
  ...ofQuote(quoteId, quoteCode),
  replaces: true,
  endings: [{ text: '提交', complete: 0 }],
  question: '是否确认修改发票？',
  done: '开票修改成功',
  // Needs a loaded settlement for its `billId`. `issuing` can do without one: there the order code
  // falls back to an empty text.
  send: (invoices, settlement) =>
    portalApi.edit_dlvy_invoice({
      billId: settlement!.billId,
      quoteId,
      dlvyInvoiceInfos: freightInvoicesToSend(quoteId, settlement, invoices),
    }),
})
