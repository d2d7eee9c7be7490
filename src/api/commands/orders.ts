import type { Untyped } from '../commandModule'
import type { OrderHead } from '../records/order'

export interface OrderDetail { orderAO?: OrderHead }

/** Orders and their detail cards. */
export interface OrderCommands extends Untyped<
  | 'page_order'
  | 'query_sum_Info'
  | 'query_sum_num_Info'
  | 'confirm_order'
  | 'order_finish_delivery'
  | 'close_wait_sign_order'
  | 'query_delivery_detail'
  | 'query_settlement_detail'
  | 'query_invoice_detail'
  | 'query_invoice'
  | 'query_receive_apply_detail'
  | 'cancel_wk_payment'
  | 'query_sys_attach_detail'
  | 'order_upload_files'
  | 'remove_order_files'
  | 'query_vehicle_info'
  | 'update_vehicle_info'
  | 'query_sys_record_log_detail'
  | 'order_change'
  | 'upload_order_contract_attachment'
  | 'upload_order_quality_check_attachment'
  | 'save_complainant_records'
> {
  query_order_detail: { data: { orderId: number | string; orderUserType: number }; answer: OrderDetail | null }
  /** 2 for a certified company */
  get_user_info_prove_type: { answer: number | string }
}
