import type { Numeric } from '@/util/bigNumberHelpers'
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
  num?: Numeric
  numUnit?: string
  /** 0 where `weightUnit` is "不限量" */
  weight: Numeric
  weightUnit?: string
  minTradeWeightUnit?: string
  /** the least and the most of one trade */
  minTradeWeight: Numeric
  maxTradeWeight: Numeric
  /** yuan */
  price: Numeric
  /** 0 fetched by the buyer, 1 brought by the seller */
  deliveryType: number
  /** the last days of delivery and of inspection: epoch ms, or a date as text */
  deliveryEndTime: Numeric
  transportEndTime: Numeric
  /** per cent. Trap: in the demand hall's list it is a fraction. */
  taxRate: Numeric
  remark?: string | null
}

/** A resource or a purchase demand as the platform keeps it. */
export interface Listing extends ListingTerms {
  id: number
  resourceCode: string
  /** the first and the last day, as texts to show */
  startTime: string
  endTime: string
  /** 1 while it is published, 0 before */
  status: number
  /** 1 once it has expired */
  disabled?: number
  /** pieces are not counted */
  numNull?: boolean
  deliveryTypeStr?: string
  /** what has been traded of it */
  lockNum?: Numeric
  lockWeight?: Numeric
  /** whose it is, and whom to call there */
  companyId: number
  companyName: string
  contacts?: string
  phone?: string
  shopId?: number
  attachments?: SysAttachment[] | null
  /** a description, as HTML */
  content?: string | null
}
