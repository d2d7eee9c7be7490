import type { Untyped } from '../commandModule'
import type { Waybill, WaybillRow } from '../records/freight'
import type { Breach } from './breaches'
import type { RowQuery } from './freight'

/** Waybills, their detail cards, breaches and freight invoices. */
export interface WaybillCommands extends Untyped<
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
  | 'query_dlvy_settle_detail'
  | 'save_dlvy_invoice'
  | 'edit_dlvy_invoice'
  | 'page_dlvy_invoice_list'
> {
  page_dlvy_bill_list: { data: RowQuery; answer: { list?: WaybillRow[] | null } | null }
  /** by the id of the waybill */
  query_dlvy_bill_detail: { data: { id: number | string }; answer: Waybill | null }

  revoke_bill_breach: { data: { billCode: string }; answer: unknown }
  mounted_bill_breach: { data: Breach & { billCode: string }; answer: unknown }
}
