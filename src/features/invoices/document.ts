import type { OrderInvoice } from '@/api/records/payment'
import { tradeApi } from '@/api/tradeApi'
import type { Action } from '@/components/records'
import { useSubmit } from '@/composables/useSubmit'
import { openDocument } from '@/shell/documents'

/** An invoice of an order or of a freight. The platform has its document, or else pictures that somebody took of it. */
type Invoice = Pick<OrderInvoice, 'invoiceId' | 'showViewBtn'>

/** What the invoice is for, as the platform numbers it. */
export const buzType = { order: 0, freight: 1 } as const

export const hasDocument = ({ showViewBtn }: Invoice): boolean => showViewBtn === 'Y'

/**
 * The button that shows an invoice's document. What it stands on loads again afterwards. If the document can't be
 * fetched or opened, the user is told.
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
