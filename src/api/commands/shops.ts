import type { Untyped } from '../commandModule'

/** A shop as its readers need it. */
export interface ShopInfo {
  id: number
  /** the rates of its taxes, as JSON text */
  taxConfig?: string | null
}

/** Shops, follows, price lists and supply booking. */
export interface ShopCommands extends Untyped<
  | 'shop_info_perfect'
  | 'shop_info_my_follow'
  | 'shop_info_follow'
  | 'shop_info_cancel_follow'
  | 'page_shop_flow'
  | 'audit_operation'
  | 'query_receipt_price'
  | 'receipt_price_submit'
  | 'query_transportation_price'
  | 'transportation_price_submit'
  | 'list_simple_proxy_user'
  | 'save_delivery_contract'
> {
  /** Without a shop there is no data. */
  shop_info_detail: { data: { id?: number }; answer: ShopInfo | null }
}
