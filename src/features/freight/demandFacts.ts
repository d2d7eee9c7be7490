import type { DlvyQuote } from '@/api/records/freight'
import type { TermsLine } from './facts'
import { waybillStatus } from './status'

/** What a shipper reads of his demand and of the quotes for it. */

/** Until somebody quotes it can be changed; from then on the shipper chooses, until he has enough. */
export const demandStatus = { draft: 0, open: 1, quoted: 2 } as const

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

const { quoted, refused, withdrawn } = waybillStatus
const undecided: Record<number, string> = { [quoted]: '报价待确认', [refused]: '已驳回', [withdrawn]: '已撤销' }

/** However far its waybill is: the quote has been accepted. */
export const quoteStatusText = ({ status }: Pick<DlvyQuote, 'status'>): string =>
  status ? (undecided[status] ?? '已确认') : ''
