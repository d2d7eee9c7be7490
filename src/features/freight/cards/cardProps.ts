import { portalApi } from '@/api/portalApi'
import type { TermsLine } from '../facts'

/** What every card of a waybill is given. */
export interface WaybillCardProps {
  /** of the waybill for the shipper, of its quote for the provider */
  id: number
  /** who looks at it: 1 the shipper, 2 the provider */
  type: number
  /** by which its log is found */
  quoteCode: string
}

export const isShipper = ({ type }: Pick<WaybillCardProps, 'type'>): boolean => type === 1

export const loadWaybill = ({ id, type }: WaybillCardProps) =>
  portalApi[isShipper({ type }) ? 'query_dlvy_bill_detail' : 'query_dlvy_quote_detail']({ id })

/** What its cards say of the waybill itself. */
export const waybillLines = (side: Pick<WaybillCardProps, 'type'>): readonly TermsLine[] => [
  'billCode',
  isShipper(side) ? 'provider' : 'shipper',
  'goodsName',
  'deliveryTime',
  'endTime',
  'deliveryPerson',
  'deliveryPhone',
  'receivePerson',
  'receivePhone',
  'settleType',
  'amount',
  'startAddress',
  'endAddress',
  'num',
  'carRemark',
  'competeType',
  'transportType',
  'demandPerson',
  'quotePerson',
  'remark',
]
