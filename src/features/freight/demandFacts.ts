import type { Numeric } from '@/util/bigNumberHelpers'
import type { TermsLine } from './facts'
import { waybillStatus } from './status'

/** What a shipper reads of his demand and of the quotes for it. */

/** Until somebody quotes it can be changed; from then on the shipper chooses, until he has enough. */
export const demandStatus = { draft: 0, open: 1, quoted: 2, done: 3, void: 99 } as const

/** No more quotes are wanted. Some records have the status as a text. */
export const isOver = ({ status }: { status?: Numeric }): boolean =>
  [demandStatus.done, demandStatus.void].some(code => Number(status) === code)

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
export const quoteStatusText = ({ status }: { status?: Numeric }): string =>
  Number(status) ? (fates[Number(status)] ?? '已确认') : ''
