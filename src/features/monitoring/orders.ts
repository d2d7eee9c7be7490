import type { MonitoringOrder } from '@/api/records/monitoring'
import { options } from '@/config/option'
import type { PageLink } from '@/shell/pageLinks'

/** The two kinds of orders: for whole years, or for one waybill. */
export const subTypes = options(['包车订阅', 0], ['按单计价', 1])
export const monitorInvoiceStatus = options(['未开票', 0], ['开票中', 1], ['已开票', 2])

/** What an order was for: subscriptions, or a waybill with the number that the user's side knows. */
export function detailOf(
  { subType, buzId, buzCode, buzSecondId, buzSecondCode }: MonitoringOrder,
  isProvider: boolean,
): PageLink {
  if (subType === 0) return { page: 'pages/onLineMonitor/mySubscriptions' }
  const [type, id, quoteCode] = isProvider ? [2, buzSecondId, buzSecondCode] : [1, buzId, buzCode]
  return { page: 'pages/waybill/detail', query: { type, id: id ?? 0, quoteCode: quoteCode ?? '' } }
}
