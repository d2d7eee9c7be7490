import type { DeliveryVehicle, OpenOrder, SignForDetail, SignForItem } from '../records/delivery'

/** One line of an application for pick-up. */
export interface ApplicationItem {
  amt: number
  /** a `Date` is sent as its ISO text */
  applyTime: Date | string
  breed: string
  spec: string
  num: number | string
  weight: number | string
  orderId: string
  /** the order's line */
  orderItemId: number
  price: 0
  numUnit?: string
  weightUnit?: string
  weightBack?: string
}

export interface Application {
  deliveryNum: number
  deliveryWeight: number
  orderId: string
  applyTime: number
  /** ids joined by "," */
  attachmentIds: string
  itemDTOList: ApplicationItem[]
  vehicleInfoDTOS: DeliveryVehicle[]
}

/** The vehicle of a booking. Trap: its first two times are sent as texts. */
export interface BookedVehicle extends Omit<DeliveryVehicle, 'startTime' | 'endTime' | 'deliveryTime'> {
  isChecked: 1
  startTime: string
  endTime: string
  deliveryTime: number
  orderId: string
  orderCode: string
  orderType: number
}

/** Sent to sign for goods, and to change that. Lines and vehicles keep all fields that they were loaded with. */
export interface SignFor<Item = object> {
  num: number
  weight: number
  signTime: number
  orderUserType: number
  remark: string
  attachmentIds: string
  items: (Omit<SignForItem, 'num' | 'weight' | 'price'> & {
    num: number | string
    weight: number | string
    price: string
    type: 0
    sendTime: number
  } & Item)[]
  vehicleInfoDTOs: DeliveryVehicle[]
}

/** Pick-up, delivery booking and sign-for. */
export interface PickUpCommands {
  /** removes files from the order's own list, after another record has got them */
  logic_remove_order_files: { data: { id: number; attachmentIds: string }; answer: unknown }
  query_order_deliver_apply: { data: { id: string }; answer: OpenOrder | null }
  /** the same for goods that changed owner; the order list asks so too, with an order's id */
  query_order_deliver_apply_by_transhipment: { data: { id: string }; answer: OpenOrder | null }
  save_delivery: { data: Application & { transhipmentId: string; orderCode: string }; answer: unknown }
  save_delivery_seller: {
    data: Omit<Application, 'vehicleInfoDTOS'> & { vehicleInfoDTOS: BookedVehicle[] }
    answer: unknown
  }
  cancel_delivery_seller: { data: { deliveryId: number }; answer: unknown }
  query_deliver_sign_apply: { data: { deliveryId: string }; answer: SignForApplication | null }
  save_transport: {
    data: SignFor<{ deliveryItemId: number }> & {
      deliveryId: string
      complete: 1
      oveForfeit: 0
      obtForfeit: 0
      thiForfeit: 0
      othForfeit: 0
      tareWeight: 0
      grossWeight: 0
      cinderWeight: 0
    }
    answer: unknown
  }
  update_transport: { data: SignFor<{ transportItemId: number }> & { transportId: string }; answer: unknown }
}

/** A shipment that is not signed for yet. */
export interface SignForApplication extends Pick<
  SignForDetail,
  | 'deliveryNo'
  | 'orderCode'
  | 'startAddress'
  | 'endAddress'
  | 'vehicleNos'
  | 'deliveryType'
  | 'saleChannelName'
  | 'transportMode'
  | 'vehicleInfoList'
  | 'backBillLAttachmentList'
> {
  applyTime?: number
  deliveryStatus: number
  unSignApplyItemVOList?: SignForItem[]
}
