import type { SysAttachment } from './attachment'

/** A vehicle that fetches or brings goods. Times are epoch ms. */
export interface DeliveryVehicle {
  vehicleNo?: string
  /** of `vehicleColours`, "-" for none */
  vehicleColour?: string
  driver?: string
  phone?: string
  idCard?: string
  startAddress?: string
  endAddress?: string
  startTime?: number | ''
  endTime?: number | ''
  deliveryTime?: number | ''
  sellerMaterialName?: string
  buyerMaterialName?: string
}

interface Goods {
  id: number
  breed: string
  spec: string
  material: string
  factory?: string
  /** the seller's yard, under one of these names */
  sellerMaterialName?: string
  warehouseName?: string
  price?: number
  numUnit?: string
  weightUnit?: string
  itemDeliveryDate?: number
  deliveryCity?: string
  transportCity?: string
  buyerMaterialName?: string
  baseCinderRetention?: string
  unqualifiedMaterialType?: string
}

/** A line of an order, with the amounts that can still be picked up. */
export interface OpenLine extends Goods {
  weightTypeStr?: string
  num?: number
  weight?: number
  /** of one piece */
  curWeight?: number
  itemAmt?: number
  amt?: number
  waitApplyNum?: number
  waitApplyWeight?: number
  materialName?: string
}

/** An order, or a transfer of goods, as it is opened to apply for pick-up. */
export interface OpenOrder {
  id: number
  orderCode: string
  orderType: number
  createTime?: number
  buzUser?: string
  buzMobile?: string
  companyName?: string
  resourceCompanyName?: string
  mobile?: string
  /** per cent */
  taxRate?: number
  remark?: string
  deliveryType: number
  saleChannelName?: string
  transportMode: number
  transportCity?: string
  originAddress?: string
  orderDeliveryApplyItemVOS?: OpenLine[]
}

/**
 * A line of a pick-up: applied for, shipped (`deliver…`) and signed for (`transport…`). In the seller's list what was
 * shipped may come as `transport…`.
 */
export interface PickUpItem extends Goods {
  num?: number
  weight?: number
  deliverNum?: number
  deliverWeight?: number
  tareWeight?: number
  grossWeight?: number
  transportNum?: number
  transportWeight?: number
  /** 是 or nothing */
  weightBack?: string
}

/** A pick-up in the lists of buyers and sellers, who call it a bill. Flags are "Y" for yes. */
export interface PickUpRow {
  id: number
  deliveryNo: string
  /** of `deliveryStatusOpts` to the buyer, of `getPickUpStatusList` to the seller */
  deliveryStatus: number
  orderCode: string
  orderType: number
  orderTypeStr?: string
  orderStatus: number
  lockStatus?: number
  orderBuyerCompanyName?: string
  orderSellerCompanyName?: string
  startAddress?: string
  endAddress?: string
  deliveryType: number
  deliveryTypeStr?: string
  transportMode: number
  vehicleNos?: string
  deliveryNum?: number
  deliveryWeight?: number
  outStockNum?: number
  outStockWeight?: number
  transportNum?: number
  transportWeight?: number
  buzUser?: string
  applyTime: number
  applyTimeStr?: string
  deliveryItemList?: PickUpItem[]
  showCancelBtn?: string
  showSignBtn?: string
  showSendGoodsBtn?: string
  showEditSendGoodsBtn?: string
}

export interface PickUpDetail extends PickUpRow {
  buzMobile?: string
  saleChannelName?: string
  originAddress?: string
  transportCity?: string
  remark?: string
  vehicleInfoList?: DeliveryVehicle[]
  sysAttachmentList?: SysAttachment[]
}

/**
 * Goods that have arrived. Trap: what was shipped has two names, `deliver…` and `outStock…`, and the seller may get only
 * what was signed for.
 */
export interface SignForItem extends Goods {
  deliveryNum?: number
  deliveryWeight?: number
  deliverNum?: number
  deliverWeight?: number
  outStockNum?: number
  outStockWeight?: number
  /** signed for */
  num?: number
  weight?: number
  /** of one piece */
  perWeight?: number
  /** 1 for goods without forfeits */
  type?: number
  tareWeight?: number
  grossWeight?: number
  cinderWeight?: number
  oveForfeit?: number
  thiForfeit?: number
  obtForfeit?: number
  othForfeit?: number
}

/** A delivery in the list of those to sign for, or signed for. */
export interface SignForRow {
  id: number
  deliveryNo?: string
  inventoryOutNo?: string
  /** 0 the receipt waits, 1 it is uploaded */
  backBillStatus: number
  transportNo?: string
  orderCode: string
  orderType: number
  orderTypeStr?: string
  orderStatus: number
  lockStatus?: number
  orderBuyerCompanyName?: string
  startAddress?: string
  endAddress?: string
  deliveryType: number
  transportMode: number
  vehicleNos?: string
  buzUser?: string
  deliveryNum?: number
  deliveryWeight?: number
  outStockNum?: number
  outStockWeight?: number
  num?: number
  weight?: number
  numUnit?: string
  weightUnit?: string
  deliveryApplyTimeStr?: string
  createTime?: number
  createTimeStr?: string
  transportItemList?: SignForItem[]
  showEditBtn?: string
}

export interface SignForDetail extends SignForRow {
  buzMobile?: string
  mobile?: string
  resourceMobile?: string
  remark?: string
  saleChannelName?: string
  deliveryApplyTime?: number
  /** the goods as they were shipped */
  deliveryItemVOS?: PickUpItem[]
  vehicleInfoList?: DeliveryVehicle[]
  sysAttachmentList?: SysAttachment[]
  /** the receipts; the spelling is the platform's */
  backBillLAttachmentList?: SysAttachment[]
}
