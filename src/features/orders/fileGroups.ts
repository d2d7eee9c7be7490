import type { OrderFiles } from '@/api/commands/orders'
import { addedFiles, type FileGroup, filesByKind } from '@/components/fileGroups'

/** The files that other steps of the trade have left on the order. */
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

/** An order's files as its card lists them: what was added to it, a group for each time, and the rest by kind. */
export const fileGroups = (lists: OrderFiles): FileGroup[] => [
  ...(lists.orderAttachList ?? []).map(addedFiles),
  ...filesByKind(lists, KINDS),
]
