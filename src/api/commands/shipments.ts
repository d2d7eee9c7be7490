import type { RowPage } from '../answer'
import type {
  DeliveryVehicle,
  PickUpDetail,
  PickUpItem,
  PickUpRow,
  SignForDetail,
  SignForRow,
} from '../records/delivery'

interface Paged {
  pageNo: number
  pageSize: number
  orderUserType: number | ''
}

/** The filter of the lists of pick-ups. Each side leaves out the other's fields. Dates are texts. */
export interface PickUpQuery extends Paged {
  deliveryNo: string
  orderCode: string
  rangeTime: [string, string] | ''
  beginTime: string
  endTime: string
  deliveryStatusList: number[]
  buzUserIdList?: number[]
  deliveryTypeList?: number[]
  transportModeList?: number[]
  orderTypeList?: number[]
  orderSellerCompanyName?: string
  orderBuyerCompanyName?: string
}

/** What came, as the buyer signs for it (`tabType` 0 waits, 1 is signed for), and as the seller follows it. */
export interface SignForQuery extends Paged {
  deliveryNo: string
  orderCode: string
  tabType?: 0 | 1
  backBillStatus?: number | ''
  buzUserNameLike?: string
  beginTime?: number | ''
  endTime?: number | ''
  signTimeBegin?: number | ''
  signTimeEnd?: number | ''
  deliveryTypeList?: number[]
  transportModeList?: number[]
  rangeTime?: [string, string] | ''
  beginTimeTransport?: string
  endTimeTransport?: string
  orderTypeList?: number[]
  orderSellerCompanyName?: string
  orderBuyerCompanyName?: string
}

/** A bill with what the seller has shipped of it, or will. */
export interface BillToShip extends Pick<PickUpDetail, 'deliveryNo' | 'orderCode' | 'orderType' | 'vehicleNos'> {
  /** the buyer */
  companyName?: string
  mobile?: string
  /** the seller */
  resourceCompanyName?: string
  resourceMobile?: string
  applyTime?: number
  deliveryItemList?: PickUpItem[]
  vehicleInfoList?: DeliveryVehicle[]
}

/** Lines and vehicles go back with every field that they came with. */
export interface Shipment {
  id: string
  orderUserType: number
  deliveryItemList: PickUpItem[]
  vehicleInfoList: DeliveryVehicle[]
}

/** Pick-ups and shipments. */
export interface ShipmentCommands {
  page_deliver_admin: { data: PickUpQuery; answer: RowPage<PickUpRow> | null }
  query_delivery_detail_admin: { data: { deliveryId: number | string }; answer: PickUpDetail | null }
  cancel_delivery: { data: { deliveryId: number }; answer: unknown }
  page_transport_admin: { data: SignForQuery; answer: RowPage<SignForRow> | null }
  /** The id is the pick-up's while it waits (`tabType` 0), else the sign-for's. */
  query_transport_detail_admin: {
    data: { transportId: number | string; tabType?: string }
    answer: SignForDetail | null
  }
  delivery_send_goods_detail: { data: { id: string }; answer: BillToShip | null }
  delivery_send_goods_submit: { data: Shipment; answer: unknown }
  update_delivery_send_goods_detail: { data: { id: string }; answer: BillToShip | null }
  update_delivery_send_goods_submit: { data: Shipment; answer: unknown }
}
