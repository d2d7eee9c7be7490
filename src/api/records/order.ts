import type { SysAttachment } from './attachment'

/** One row of goods in an order. Weights are tons unless `weightUnit` says otherwise, amounts yuan. */
export interface OrderItem {
  breed: string
  spec: string
  material: string
  /** the works that made it */
  factory?: string
  /** the seller's yard that it ships from */
  sellerMaterialName?: string
  warehouseName?: string
  num?: number
  numUnit?: string
  /** of one piece */
  curWeight?: number
  weight?: number
  weightUnit?: string
  /** yuan for a unit of weight; 0 or none where it has no price */
  price?: number
  amount?: number
  itemDeliveryDate?: number
  /** goods to the railway's standard; 0 is no */
  isRailway?: number
  remark?: string
}

/** An order's head, with its goods. Times are epoch milliseconds. */
export interface OrderHead {
  orderCode: string
  /** `sourceEnum` of `orderTables` */
  orderType: number
  /** shown as the group of `orderStatusList` that holds it */
  orderStatus: number
  saleChannelName?: string
  priceSetId?: number | ''
  priceSetName?: string
  deliveryType: number
  deliveryTypeStr?: string
  transportMode: number
  createTime: number
  /** who made the order */
  buzUser?: string
  buzMobile?: string
  /** where the goods go, and where a self-created order's goods come from */
  transportCity?: string
  originAddress?: string
  /** per cent */
  taxRate?: number
  remark?: string
  sumNum?: number
  numUnit?: string
  weight?: number
  weightUnit?: string
  sumAmt?: number
  deliveryTemplateId?: number | ''
  /** who takes the goods, and how they are to be sent */
  contacts?: string
  contactsMobile?: string
  transportDemandMessage?: string
  qualityCheckAttachList?: SysAttachment[]
  orderItemAOList: OrderItem[]
}

/** An order in the order list. Codes and flags as in `orderTables` and `features/orders`. */
export interface OrderRow {
  orderId: number
  orderCode: string
  orderStatus: number
  orderType: number
  /** 1 and 2 lock the order */
  lockStatus?: number
  deliveryType: number
  transportMode: number
  orderSumNum?: number
  orderWeight?: number
  orderSignNum?: number
  orderSignWeight?: number
  orderSettleWeight?: number
  sumAmt?: number
  transportCity?: string
  buzUser?: string
  buzMobile?: string
  saleChannelName?: string
  /** What this user can do; only "Y" means yes. */
  showDelivery?: string
  showDeliveryCompute?: string
  showClose?: string
}
