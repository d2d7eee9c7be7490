/**
 * A line of goods in an order that the user makes without a listing. Typed values are texts. Lines copied from another
 * order have numbers and epoch milliseconds, and all their other fields too. The platform may have left out amounts.
 */
export interface OwnOrderLine {
  breed: string
  material: string
  spec: string
  num?: number | string
  numUnit: string
  weight?: number | string
  weightUnit: string
  /** goods to the railway's standard: 0 no, 1 yes */
  isRailway: number
  isRailwayName: string
  warehouseId?: number | string
  warehouseIdName: string
  /** a day as "YYYY-MM-DD" */
  itemDeliveryDate: number | string
  remark?: string
  /** of one piece */
  curWeight?: number | string
  /** in yuan; only copied lines have them */
  price?: number
  amount?: number
  /** for the platform: only lines that were recognised or copied have one */
  keyId?: string
}

/**
 * An order that the user makes without a listing. Each chosen code has its name beside it. A copy also has the other
 * fields of the order that it was made from.
 */
export interface OwnOrder {
  deliveryType: number | ''
  deliveryTypeName: string
  transportMode: number | ''
  transportModeName: string
  priceSetId: number | ''
  priceSetName: string
  /** where the goods go, under two names */
  transportCity: string
  transportCityName: string
  contacts: string
  contactsMobile: string
  /** both as they are shown together */
  contactsText: string
  /** in the address book; empty for somebody else */
  contactId: number | ''
  deliveryTemplateId: number | ''
  deliveryTemplateName: string
  transportDemandMessage: string
  remark: string
  confirmDeliveryType: number | ''
  confirmDeliveryTypeName: string
  sumNum: number
  weight: number
  /** in yuan, where the lines have their amounts */
  sumAmt?: number
  /** The lines twice: with their days as the form holds them, and in epoch milliseconds. */
  resourceList: OwnOrderLine[]
  itemList: (OwnOrderLine & { itemDeliveryDate: number })[]
}

/** What the platform has read from a pasted text. */
export interface ParsedOrder {
  contacts?: string
  contactsMobile?: string
  transportCity?: string
  transportDemandMessage?: string
  remark?: string
  itemList?: ParsedGoods[]
}

export interface ParsedGoods {
  breed?: string
  material?: string
  spec?: string
  num?: number
}

/** Own contract orders. */
export interface OwnOrderCommands {
  save_self_order_4customer: { data: OwnOrder; answer: { code: string } | null }
  parse_orderdto_by_text: { data: { text: string }; answer: ParsedOrder | null }
  /** The weights of one piece of such goods, each written as "breed,material,spec,isRailway". */
  match_goods_list: { data: string[]; answer: { value?: number }[] | null }
  close_order: { data: { id: number; orderUserType: number }; answer: unknown }
}
