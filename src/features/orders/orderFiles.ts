import { ignoreRefusal } from '@/api/httpRequest'
import { orderFlowApi } from '@/api/orderFlowApi'
import type { Attachments } from '@/composables/useAttachments'

/**
 * Once a record has been saved, the files that it took from its order are its own, and leave the order's list. Nobody
 * waits for that: the record stands.
 */
export function releaseOrderFiles(orderId: number, attachments: Attachments): void {
  const attachmentIds = attachments.items
    .filter(({ fromDialog }) => fromDialog)
    .map(({ id }) => id)
    .join(',')
  if (attachmentIds) orderFlowApi.logic_remove_order_files({ id: orderId, attachmentIds }).catch(ignoreRefusal)
}
