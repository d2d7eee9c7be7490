import type { TermsLine } from './facts'
import { waybillStatus } from './status'

/** Facts about a demand and its quotes, for the shipper. */

/**
 * `status` of a demand. It can be changed until the first quote comes. It is done when the shipper has accepted enough.
 */
export const demandStatus = { draft: 0, open: 1, quoted: 2, done: 3, void: 99 } as const

/** Whether the demand takes no more quotes. */
export const takesNoQuotes = ({ status }: { status?: number }): boolean =>
  status === demandStatus.done || status === demandStatus.void

export const demandLines: readonly TermsLine[] = [
  'demandCode',
  'goodsName',
  'deliveryTime',
  'endTime',
  'startAddress',
  'endAddress',
  'num',
  'deliveryPerson',
  'deliveryPhone',
  'receivePerson',
  'receivePhone',
  'settleType',
  'amount',
  'carRemark',
  'remark',
  'competeType',
  'transportType',
]

const { quoted, refused, withdrawn, void: closed, broken } = waybillStatus
const fates: Record<number, string> = {
  [quoted]: '报价待确认',
  [refused]: '已驳回',
  [withdrawn]: '已撤销',
  [closed]: '已作废',
  [broken]: '已违约',
}

/** Any other status is one of the waybill that the quote has become: it was accepted. */
export const quoteStatusText = ({ status }: { status?: number }): string => (status ? (fates[status] ?? '已确认') : '')
