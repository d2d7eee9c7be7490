import { ignoreRefusal } from '@/api/httpRequest'
import { orderFlowApi } from '@/api/orderFlowApi'
import type { Attachments } from '@/composables/useAttachments'

/**
 * Removes files from the order's own list, after a saved record has taken them over. Not awaited, because the record is
 * already saved.
 */
export function releaseOrderFiles(orderId: number, attachments: Attachments): void {
  const attachmentIds = attachments.items
    .filter(({ fromDialog }) => fromDialog)
    .map(({ id }) => id)
    .join(',')
  if (attachmentIds) orderFlowApi.logic_remove_order_files({ id: orderId, attachmentIds }).catch(ignoreRefusal)
}
