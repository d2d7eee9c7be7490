import type { SysAttachment } from './attachment'

/**
 * Goods that a seller offers (a resource) or a buyer wants (a purchase demand), and on which terms. Trade bounds and
 * the price are counted in `weightUnit`, or in `minTradeWeightUnit` where that is "不限量".
 */
export interface ListingTerms {
  breed: string
  spec: string
  /** of a demand: what is taken off for slag, and what is not accepted */
  baseCinderRetention?: string
  unqualifiedMaterialType?: string
  /** where a demand's goods go: the buyer's yard and its address */
  buyerMaterialName?: string
  transportCity?: string
  /** where a resource lies: the seller's yard and its address */
  sellerMaterialName?: string
  deliveryCity?: string
  /** pieces: empty where they are not counted, 0 where `numUnit` is "不限量" */
  num?: number
  numUnit?: string
  /** 0 where `weightUnit` is "不限量" */
  weight?: number
  weightUnit?: string
  minTradeWeightUnit?: string
  /** the least and the most of one trade */
  minTradeWeight?: number
  maxTradeWeight?: number
  /** yuan */
  price: number
  /** 0 fetched by the buyer, 1 brought by the seller */
  deliveryType: number
  /** the last days of delivery and of inspection */
  deliveryEndTime: number
  transportEndTime: number
  /** per cent. Trap: in the demand hall's list it is a fraction. */
  taxRate: number
  remark?: string
}

type TypedField =
  'num' | 'weight' | 'price' | 'minTradeWeight' | 'maxTradeWeight' | 'deliveryEndTime' | 'transportEndTime' | 'taxRate'

/** The same as its owner types it. Days are "YYYY-MM-DD". */
export type TypedTerms = Omit<ListingTerms, TypedField> & Record<TypedField, string>

/** A resource or a purchase demand as the platform keeps it. */
export interface Listing extends ListingTerms {
  id: number
  resourceCode: string
  /** the first and the last day */
  startTime: number
  endTime: number
  /** 1 while it is published, 0 before */
  status: number
  /** 1 once it has expired */
  disabled?: number
  /** pieces are not counted */
  numNull?: boolean
  deliveryTypeStr?: string
  /** what has been traded of it */
  lockNum?: number
  lockWeight?: number
  /** whose it is, and whom to call there */
  companyId: number
  companyName: string
  contacts?: string
  phone?: string
  shopId?: number
  attachments?: SysAttachment[]
  /** a description, as HTML */
  content?: string
}
