import type { OrderInvoice } from '@/api/records/payment'
import { tradeApi } from '@/api/tradeApi'
import type { Action } from '@/components/records'
import { useSubmit } from '@/composables/useSubmit'
import { openDocument } from '@/shell/documents'

/** An invoice of an order or a waybill. The platform has its document, or only pictures of it. */
type Invoice = Pick<OrderInvoice, 'invoiceId' | 'showViewBtn'>

/** The platform's codes for the kinds of invoices. */
export const buzType = { order: 0, freight: 1 } as const

export const hasDocument = ({ showViewBtn }: Invoice): boolean => showViewBtn === 'Y'

/**
 * The button that opens an invoice's document. Calls `reload` afterwards. If the document can't be loaded or opened,
 * the user is told.
 */
export const useInvoiceDocument = (reload: () => unknown, type: number = buzType.order): Action<Invoice> => ({
  text: '预览发票',
  shown: hasDocument,
  run: useSubmit({
    send: ({ invoiceId }: Invoice) => tradeApi.query_invoice({ invoiceId, buzType: type }),
    open: ({ data }) => openDocument(data?.path ?? ''),
    after: reload,
    lost: 'harmless',
  }),
})
