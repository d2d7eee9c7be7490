import type { Numeric } from '@/util/bigNumberHelpers'
import type { SysAttachment } from './attachment'
import type { DeliveryVehicle } from './delivery'

/** A buyer's vehicle to fetch goods, with its driver. Trap: it isn't one of the company's fleet. */
export interface Capacity {
  id: number
  vehicleNo: string
  /** of `vehicleColours` */
  vehicleColor?: string
  driverName?: string
  driverMobile?: string
  driverIdCard?: string
  companyId: number
  creator?: string
  createTime: number
  /** -1 waits for approval, 1 in use, 0 disabled, 99 refused */
  status: number
}

/** Goods that changed owner before they were fetched. */
export interface Transfer {
  id: number
  transhipmentCode: string
  orderCode: string
  channelName?: string
  deliveryType: number
  fromOwnerName?: string
  toOwnerName?: string
  creator?: string
  applyTime?: number
  /** 0 waits for registration, 1 registered, 3 void */
  status: number
  /** of `settleSubStatusList` */
  settleStatus: number
  num?: number
  weight?: number
  settleNum?: number
  settleWeight?: number
  /** whether pick-up can be applied for; a dispatch has "Y" for that */
  showDeliveryBtn: boolean
  transhipmentItemList?: TransferItem[]
}

export interface TransferItem {
  breed?: string
  material?: string
  spec?: string
  factory?: string
  warehouseName?: string
  storageArea?: string
  num?: number
  numUnit?: string
  weight?: number
  weightUnit?: string
  transportMode?: number
  /** of `ironMarkOpts` */
  isRailway?: number
  settleNum?: number
  settleWeight?: number
}

interface DispatchRow {
  originAddress?: string
  targetAddress?: string
  deliveryType: number
  transportMode: number
  orderType: number
  creator?: string
  applyTime: number
  numUnit?: string
  weightUnit?: string
  /** sent to be fetched: all in all of a pick-up, or with one plan */
  dispatchedNum?: number
  dispatchedWeight?: number
}

/** A pick-up that waits for vehicles. */
export interface PickUpToDispatch extends DispatchRow {
  /** the pick-up's */
  id: number
  deliveryNo: string
  orderCode: string
  deliveryNum?: number
  deliveryWeight?: number
  toDispatchNum?: number
  toDispatchWeight?: number
  /** "Y" where a plan may be made */
  showDispatchBtn?: string
}

/** A vehicle that has been sent for goods. */
export interface DispatchPlanRow extends DispatchRow {
  /** the plan's */
  id: number
  dispatchCode: string
  /** 0 sent, 1 loaded, 2 void */
  vehicleStatus: number
  vehicleNo?: string
  vehicleColor?: string
  outStockNum?: number
  outStockWeight?: number
}

/** A line of a pick-up, as a plan is made for it or has been. */
export interface DispatchItem {
  id: number
  deliveryNo?: string
  orderCode?: string
  breed?: string
  spec?: string
  material?: string
  factory?: string
  warehouseName?: string
  price?: number
  num?: number
  weight?: number
  numUnit?: string
  weightUnit?: string
  itemDeliveryDate?: number
  remark?: string
  /** of one piece */
  curWeight?: number
  /** still without a vehicle */
  toDispatchNum?: number
  toDispatchWeight?: number
  /** on this plan */
  dispatchNum?: Numeric
  dispatchWeight?: Numeric
  outStockNum?: number
  outStockWeight?: number
}

/** Forms and lists call the plate's colour `vehicleColor`, a plan that has been made `vehicleColour`. */
export interface DispatchVehicle extends Omit<DeliveryVehicle, 'deliveryTime'> {
  vehicleId?: number | ''
  vehicleColor?: string
  vehicleColorStr?: string
  deliveryTime?: number | '' | null
}

/** A pick-up as it is opened to send a vehicle, or the plan of one that has been sent. */
export interface Dispatch {
  deliveryType: number
  applyTime?: number
  startAddress?: string
  endAddress?: string
  transportMode: number
  companyName?: string
  saleChannelName?: string
  deliveryItemList?: DispatchItem[]
  vehicleInfoList?: DispatchVehicle[]
  /** of a plan */
  dispatchCode?: string
  /** the receipts; the spelling is the platform's */
  backBillLAttachmentList?: SysAttachment[]
  /** of a pick-up, to go back with the plan as they came */
  deliveryIds?: unknown[]
  orderIdList?: unknown[]
  orderCodeList?: string[]
}

/** A vehicle of a waybill that has been carried out, with its papers. */
export interface WaybillVehicle {
  id?: number
  billCode?: string
  vehicleNo?: string
  vehicleColor?: string
  /** of the store's `carTypeMap` */
  carType?: number
  driver?: string
  phone?: string
  cardNumber?: string
  startAddress?: string
  endAddress?: string
  carHeadPhotoAttach?: SysAttachment | null
  drivingLicensePhotoAttach?: SysAttachment | null
  roadTransportAttach?: SysAttachment | null
  driverLicensePhotoAttach?: SysAttachment | null
  idCardEmblemPhotoAttach?: SysAttachment | null
  idCardPersonPhotoAttach?: SysAttachment | null
  roadTransportPermitPhotoAttach?: SysAttachment | null
}
