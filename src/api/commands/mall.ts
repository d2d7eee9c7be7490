import type { Untyped } from '../commandModule'

/** Mall, shops, cart and immediate orders. */
export interface MallCommands extends Untyped<
  | 'shop_info_page'
  | 'resource_mail_list'
  | 'resource_mall_list'
  | 'hot_resource_list'
  | 'resource_detail'
  | 'font_dlvy_bill_line_page'
  | 'shopping_cart_add'
  | 'shopping_cart_add_v2'
  | 'shopping_cart_list'
  | 'shopping_cart_delete'
  | 'shopping_cart_vitiation_remove'
  | 'compute_price_before_submit'
  | 'shopping_cart_submit'
  | 'resource_submit'
  | 'check_appointment_supply'
  | 'check_reverse_invoice'
  | 'company_address_select_list'
  | 'company_contac_select_list'
> {
  shopping_cart_num: { answer: number | string }
}
