import type { OrderFiles } from '@/api/commands/orders'
import { addedFiles, type FileGroup, filesByKind } from '@/components/fileGroups'

/** Files of the order from other steps of the trade. */
const KINDS: readonly [keyof Omit<OrderFiles, 'orderAttachList'>, string][] = [
  ['deliveryAttachList', '提货凭证'],
  ['transportAttachList', '签收凭证'],
  ['invoceAttachList', '发票凭证'],
  ['receiveAttachList', '收款凭证'],
  ['settleAttachList', '结算凭证'],
  ['contractAttachment', '交易合同'],
  ['qualityCheckAttachList', '质检凭证'],
  ['backBillLAttachmentList', '回单凭证'],
]

/** An order's files for its card: first those that were added there, a group for each time, then the others by kind. */
export const fileGroups = (lists: OrderFiles): FileGroup[] => [
  ...(lists.orderAttachList ?? []).map(addedFiles),
  ...filesByKind(lists, KINDS),
]
