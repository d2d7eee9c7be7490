import type { OrderFiles } from '@/api/commands/orders'
import type { SysAttachment } from '@/api/records/attachment'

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

export interface FileGroup { kind: string; files: SysAttachment[]; removable: boolean }

/** An order's files as its card lists them. Only those that were added to the order itself can be removed. */
export const fileGroups = (lists: OrderFiles): FileGroup[] => [
  ...(lists.orderAttachList ?? []).map(files => ({ kind: '其他凭证', files, removable: true })),
  ...KINDS.map(([list, kind]) => ({ kind, files: lists[list] ?? [], removable: false })).filter(({ files }) => files.length),
]
