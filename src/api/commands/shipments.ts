import type { Untyped } from '../commandModule'
import type { PickUpDetail, PickUpRow, SignForDetail, SignForRow } from '../records/delivery'

interface Paged { pageNo: number; pageSize: number; orderUserType: number | '' }

/** What the lists of pick-ups are filtered by; each side leaves the other's fields out. Dates are texts. */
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

/** Pick-ups, shipments, the buyer's dispatch and transport capacity. */
export interface ShipmentCommands extends Untyped<
  | 'delivery_send_goods_detail'
  | 'delivery_send_goods_submit'
  | 'update_delivery_send_goods_detail'
  | 'update_delivery_send_goods_submit'
  | 'page_dlvy_quote_vehicle_list'
  | 'page_tranship_ment_4customer'
  | 'get_tranship_ment_detail_4customer'
  | 'page_delivery_dispatch_4customer'
  | 'query_delivery_detail_4customer'
  | 'save_deliver_dispatch_4_customer'
  | 'save_deliver_dispatch_back_bill'
  | 'delivery_capacity_select_list_4customer'
  | 'page_delivery_capacity_4customer'
  | 'save_deliver_capity_4_customer'
  | 'edit_deliver_capity_4_customer'
  | 'enable_or_disable_deliver_capity_4_customer'
  | 'delete_deliver_capity_4_customer'
> {
  page_deliver_admin: { data: PickUpQuery; answer: { list: PickUpRow[]; isLastPage: boolean } | null }
  query_delivery_detail_admin: { data: { deliveryId: number | string }; answer: PickUpDetail | null }
  cancel_delivery: { data: { deliveryId: number }; answer: unknown }
  page_transport_admin: { data: SignForQuery; answer: { list: SignForRow[]; isLastPage: boolean } | null }
  /** The id is the pick-up's while it waits (`tabType` 0), else the sign-for's. */
  query_transport_detail_admin: { data: { transportId: number | string; tabType?: string }; answer: SignForDetail | null }
}
