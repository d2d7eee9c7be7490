import type { Untyped } from '../commandModule'
import type { Breach } from './breaches'

/** Waybills, their detail cards, breaches and freight invoices. */
export interface WaybillCommands extends Untyped<
  | 'page_dlvy_bill_list'
  | 'query_dlvy_bill_detail'
  | 'query_bill_vehicle_detail'
  | 'query_quote_vehicle_detail'
  | 'query_bill_pay_info_detail'
  | 'query_quote_pay_info_detail'
  | 'query_bill_settle_detail'
  | 'query_quote_settle_detail'
  | 'query_bill_settle_update_detail'
  | 'query_quote_settle_update_detail'
  | 'query_bill_invoice_detail'
  | 'query_quote_invoice_detail'
  | 'query_bill_receipt_detail'
  | 'query_quote_receipt_detail'
  | 'query_bill_sys_attach_detail'
  | 'query_quote_sys_attach_detail'
  | 'upload_bill_attachmentids'
  | 'upload_quote_attachmentids'
  | 'remove_bill_files'
  | 'remove_quote_files'
  | 'revoke_bill_breach'
  | 'query_dlvy_settle_detail'
  | 'save_dlvy_invoice'
  | 'edit_dlvy_invoice'
  | 'page_dlvy_invoice_list'
> {
  mounted_bill_breach: { data: Breach & { billCode: string }; answer: unknown }
}
