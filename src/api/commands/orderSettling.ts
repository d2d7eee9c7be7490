import type { Untyped } from '../commandModule'

/** Settlement, payment registration and order invoices. */
export interface OrderSettlingCommands extends Untyped<
  | 'query_wait_settle'
  | 'query_wait_settle_merge'
  | 'settlement_order'
  | 'query_settle_detail_update'
  | 'update_settlement'
  | 'order_pay'
  | 'save_order_receive'
  | 'settle_order'
  | 'save_invoice'
  | 'query_edit_settle_order'
  | 'edit_invoice'
  | 'check_invoice'
  | 'confirm_invoice'
  | 'refuse_invoice'
> {}
