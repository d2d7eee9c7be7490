import type { Untyped } from '../commandModule'

/** Pick-up, delivery booking and sign-for. */
export interface PickUpCommands extends Untyped<
  | 'query_order_deliver_apply'
  | 'query_order_deliver_apply_by_transhipment'
  | 'save_delivery'
  | 'save_delivery_seller'
  | 'cancel_delivery_seller'
  | 'logic_remove_order_files'
  | 'query_deliver_sign_apply'
  | 'save_transport'
  | 'update_transport'
> {}
