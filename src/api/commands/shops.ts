import type { RowPage } from '../answer'
import type { Booking, ProxyCompany } from '../records/booking'
import type {
  FollowedShop,
  FreightPrice,
  ReceiptPrice,
  SentFreightPrice,
  SentReceiptPrice,
  ShopFlow,
  ShopInfo,
  ShopSettings,
} from '../records/shops'

/** Shops, follows, price lists and supply booking. */
export interface ShopCommands {
  /** Without a shop there is no data. */
  shop_info_detail: { data: { id?: number }; answer: ShopInfo | null }
  /** Changes the shop of the user's company. */
  shop_info_perfect: { data: ShopSettings; answer: unknown }
  /** The shops that a shop's company follows; with type 1 those of logistics providers. */
  shop_info_my_follow: { data: { id?: number; type?: '1' | 1 | null }; answer: FollowedShop[] | null }
  shop_info_follow: { data: { id: number; flowCompanyId: number; flowCompanyName: string }; answer: unknown }
  shop_info_cancel_follow: { data: { id: number }; answer: unknown }
  /** -1 all, 0 those that wait, 1 those that were decided on */
  page_shop_flow: {
    data: { auditStatus: number; pageSize: number; pageNo: number }
    answer: RowPage<ShopFlow> | null
  }
  /** 1 approves, 2 refuses. */
  audit_operation: { data: { id: number; auditStatus: 1 | 2; auditType: number }; answer: unknown }
  /** The companies that settle by the simple levy for natural persons who sell to this company. */
  list_simple_proxy_user: { data: { companyId: string }; answer: ProxyCompany[] | null }
  /** Books a supply at the price of a buyer's shop. */
  save_delivery_contract: { data: Booking; answer: unknown }
  query_receipt_price: { data: { shopId: number }; answer: { data?: ReceiptPrice[] } | null }
  receipt_price_submit: {
    data: { addReceiptPriceReqDTOList: SentReceiptPrice[]; deleteIds: number[]; shopId: number }
    answer: unknown
  }
  query_transportation_price: { data: { shopId: number }; answer: { data?: FreightPrice[] } | null }
  transportation_price_submit: {
    data: { addTransportationPriceReqDTOS: SentFreightPrice[]; deleteIds: number[]; shopId: number }
    answer: unknown
  }
}
