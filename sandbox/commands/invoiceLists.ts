/*
 * Lists invoices across a company's orders, page by page. It selects the orders, unfolds each into
 * its invoices with the order's code and company names added, and then filters the invoices
 * themselves.
 */
import type { Commands } from '../../src/api/commandName.ts'
import type { Handlers } from '../contract.ts'
import { allows, holds, isWithin, pageOf } from '../world/basics.ts'
import { dealsOf } from '../world/deals.ts'
import '../world/firstInvoices.ts'
import { orders, SOURCES } from '../world/orders.ts'
import { booksOf } from '../world/papers.ts'

/** The invoices that a company has received or issued, whatever order they belong to. */
export const invoiceLists = {
  page_invoice(query, user) {
    // `userType` picks the user's side of the deals. Orders that don't match are dropped before
    // their books are opened.
    const rows = dealsOf(orders, user, query.userType)
      .filter(
        ({ orderCode, orderType, buyer, seller }) =>
          holds(orderCode, query.orderCode) &&
          allows(query.orderTypeList, orderType) &&
          holds(buyer.name, query.receiverCustomer) &&
          holds(seller.name, query.resourceCompanyName),
      )
      .flatMap(order =>
        booksOf(order).invoices.map(invoice => ({
          ...invoice,
          orderCode: order.orderCode,
          orderTypeStr: SOURCES[order.orderType],
          receiverCustomer: order.buyer.name,
          resourceCompanyName: order.seller.name,
        })),
      )
      .filter(
        ({ invoiceNo, invoiceCode, invoiceTime }) =>
          holds(invoiceNo, query.invoiceNo) &&
          holds(invoiceCode, query.invoiceCode) &&
          isWithin(invoiceTime, query.beginTime, query.endTime),
      )
    // The sort changes `rows` in place, which is fine because the filter above made a new array.
    // Sorting before paging keeps the newest invoices on the first page.
    return pageOf(
      rows.sort((a, b) => b.invoiceTime! - a.invoiceTime!),
      query,
    )
  },
} satisfies Handlers<Commands>
