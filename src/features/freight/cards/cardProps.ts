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
