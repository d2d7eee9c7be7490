import type { Untyped } from '../commandModule'

/** Shops, follows, price lists and supply booking. */
export interface ShopCommands extends Untyped<
  | 'shop_info_detail'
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
> {}
