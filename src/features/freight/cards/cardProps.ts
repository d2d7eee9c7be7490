import { portalApi } from '@/api/portalApi'
import type { TermsLine } from '../facts'

/** The props of all cards of a waybill. */
export interface WaybillCardProps {
  /** Trap: the waybill's id for the shipper, the quote's id for the provider */
  id: number
  /** the user is 1 the shipper, 2 the provider */
  type: number
  /** for its log */
  quoteCode: string
}

export const isShipper = ({ type }: Pick<WaybillCardProps, 'type'>): boolean => type === 1

export const loadWaybill = ({ id, type }: WaybillCardProps) =>
  portalApi[isShipper({ type }) ? 'query_dlvy_bill_detail' : 'query_dlvy_quote_detail']({ id })

/** The lines about the waybill itself. */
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
