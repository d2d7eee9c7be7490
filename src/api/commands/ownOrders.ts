/**
 * A line of goods in an order of the user's own making. What was typed is text; lines of an earlier order bring numbers
 * and epoch milliseconds, and all that the order had in them.
 */
export interface OwnOrderLine {
  breed: string
  material: string
  spec: string
  num: number | string
  numUnit: string
  weight: number | string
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
  curWeight: number | string
  /** in yuan; only lines of an earlier order have them, as they were there */
  price?: number
  amount?: number
  /** for the platform: only lines that were recognised or copied have one */
  keyId?: string
}

/**
 * An order of the user's own making, with the names of all that was chosen. Ordered again, it brings the rest of its
 * old head.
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

/** What a text says of an order. What it doesn't say is empty. */
export interface ParsedOrder {
  contacts?: string | null
  contactsMobile?: string | null
  transportCity?: string | null
  transportDemandMessage?: string | null
  remark?: string | null
  itemList?: ParsedGoods[] | null
}

export interface ParsedGoods {
  breed?: string | null
  material?: string | null
  spec?: string | null
  num?: number | string | null
}

/** Own contract orders. */
export interface OwnOrderCommands {
  save_self_order_4customer: { data: OwnOrder; answer: { code: string } }
  parse_orderdto_by_text: { data: { text: string }; answer: ParsedOrder | null }
  /** The weights of one piece of such goods, each written as "breed,material,spec,isRailway". */
  match_goods_list: { data: string[]; answer: { value?: number | string | null }[] | null }
  close_order: { data: { id: number; orderUserType: number }; answer: unknown }
}
