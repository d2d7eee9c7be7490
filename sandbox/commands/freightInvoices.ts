/*
 * Stores the freight invoices that a provider enters for a waybill and shows them to both sides.
 * Sent rows pass through `invoiceOf`, which turns them into stored invoices, and `issue` then
 * receives the complete new list for the waybill. Saving adds to the invoices already there, while
 * editing replaces them. The detail queries compare the settled freight with the invoiced sums,
 * and the list query flattens the invoices of many waybills into pages.
 */
import type { Commands } from '../../src/api/commandName.ts'
import type { FreightInvoices } from '../../src/api/records/freight.ts'
import type { SentFreightInvoice } from '../../src/api/records/invoice.ts'
import { type Handlers, need, refuse } from '../contract.ts'
import { holds, isWithin, newId, pageOf, total } from '../world/basics.ts'
import { dealsOf } from '../world/deals.ts'
import { filesOf } from '../world/files.ts'
import '../world/firstFreight.ts'
import { findBill, findQuote, type Waybill, waybills } from '../world/freight.ts'
import { type FreightInvoice, invoicesOf, issue, settledWeight } from '../world/freightInvoices.ts'
import { settledFreightOf } from '../world/freightMoney.ts'
import type { Person } from '../world/people.ts'

/** The invoices of waybills, for both sides. */

/** Fields that a stored invoice keeps when it is changed. */
type Known = Partial<Pick<FreightInvoice, 'id' | 'invoiceId' | 'creator' | 'showViewBtn' | 'path'>>

/**
 * New invoices get fresh ids and the current user as creator. An edited one brings its own values,
 * which win over the defaults, so its ids and first creator survive the change.
 */
function invoiceOf(sent: SentFreightInvoice & Known, { userName }: Person): FreightInvoice {
  need(sent, 'invoiceNo', 'invoiceCode', 'invoiceNum', 'invoiceAmount', 'invoiceTime', 'attachmentIds', 'quoteId')
  const {
    id = newId(),
    invoiceId = newId(),
    creator = userName,
    invoiceNo,
    invoiceCode,
    invoiceTime,
    remark,
    showViewBtn,
    path,
  } = sent
  // The list query subtracts these times to sort, so a date sent as text must not get into the
  // store.
  if (typeof invoiceTime !== 'number') throw new Error('开票时间不正确')
  return {
    id,
    invoiceId,
    creator,
    invoiceNo,
    invoiceCode,
    invoiceTime,
    remark,
    showViewBtn,
    path,
    invoiceNum: Number(sent.invoiceNum),
    invoiceAmount: Number(sent.invoiceAmount),
    sysAttachmentList: filesOf(sent.attachmentIds ?? undefined),
  }
}

function summaryOf(waybill: Waybill): FreightInvoices {
  const itemList = invoicesOf(waybill)
  return {
    settleWeight: settledWeight(waybill),
    settleAmount: settledFreightOf(waybill),
    sumInvoiceNum: total(itemList, 'invoiceNum'),
    sumInvoiceAmount: total(itemList, 'invoiceAmount'),
    itemList,
  }
}

export const freightInvoices = {
  query_bill_invoice_detail: ({ id }, user) => summaryOf(findBill(user, id)),
  query_quote_invoice_detail: ({ id }, user) => summaryOf(findQuote(user, id)),

  save_dlvy_invoice({ quoteId, complete, invoiceNum, invoiceAmount, items }, user) {
    const waybill = findQuote(user, quoteId, 1)
    const invoices = items.map(item => invoiceOf(item, user))
    // The form's sums must equal the sums of its rows exactly: rows of 10 and 5 need an
    // `invoiceNum` of 15. Only the rows of this form count, not invoices entered earlier, and
    // nothing is stored on a mismatch.
    if (total(invoices, 'invoiceNum') !== invoiceNum || total(invoices, 'invoiceAmount') !== invoiceAmount)
      throw refuse('发票合计不一致')
    issue(waybill, [...invoicesOf(waybill), ...invoices], user, !!complete)
  },
  edit_dlvy_invoice({ billId, quoteId, dlvyInvoiceInfos }, user) {
    const waybill = findQuote(user, quoteId, 1)
    // The waybill is found by its quote id; the bill id sent along must belong to the same
    // waybill.
    if (waybill.billId !== billId) throw refuse('运单不存在')
    // The list is passed on as the whole new state, so an invoice left out of the form is no
    // longer in it.
    issue(
      waybill,
      dlvyInvoiceInfos.map(item => invoiceOf(item, user)),
      user,
    )
  },

  page_dlvy_invoice_list(query, user) {
    // Filters in two steps: conditions on the waybill come before its invoices are unfolded,
    // conditions on the invoice after.
    const rows = dealsOf(waybills, user, query.type)
      .filter(
        ({ billCode, buyer, seller }) =>
          holds(billCode, query.billCodeLike) &&
          holds(buyer.name, query.billCompanyNameLike) &&
          holds(seller.name, query.quoteCompanyNameLike),
      )
      .flatMap(waybill =>
        invoicesOf(waybill).map(invoice => ({
          ...invoice,
          billCode: waybill.billCode,
          billCompanyName: waybill.buyer.name,
          quoteCompanyName: waybill.seller.name,
        })),
      )
      .filter(
        ({ invoiceNo, invoiceCode, invoiceTime }) =>
          holds(invoiceNo, query.invoiceNoLike) &&
          holds(invoiceCode, query.invoiceCodeLike) &&
          isWithin(invoiceTime, query.invoiceTimeBegin, query.invoiceTimeEnd),
      )
    // Newest first, and sorted before the cut into pages, so that the order runs on from one page
    // to the next.
    return pageOf(
      rows.sort((a, b) => b.invoiceTime! - a.invoiceTime!),
      query,
    )
  },
} satisfies Handlers<Commands>
