import type { RowPage } from '../answer'
import type { SysAttachment } from '../records/attachment'
import type {
  FreightInvoices,
  FreightPayments,
  FreightSettlement,
  FreightVehicle,
  ListedFreightInvoice,
  ReceiptBatch,
  SettlementChangeRecord,
  SettlementRecord,
  Waybill,
  WaybillRow,
} from '../records/freight'
import type { SentFreightInvoice } from '../records/invoice'
import type { Breach } from './breaches'
import type { DayRange, RowQuery } from './freight'

interface ById {
  id: number
}
/** ids, joined by "," */
type FilesToAdd = ById & { attachmentIds: string }
type FileToRemove = ById & { attachmentId: SysAttachment['id']; deleteRow: 0 }

/** The files of a waybill by kind; the first are those that were added to it. */
export type WaybillFiles = {
  [List in 'otherAttachList' | 'dlvyAttachList' | 'invoceAttachList' | 'payAttachList' | 'settleAttachList']?:
    SysAttachment[] | null
}

/** The filter of the freight invoices, for both sides. */
export interface FreightInvoiceQuery extends DayRange<'invoiceTime'> {
  billCodeLike: string
  invoiceNoLike: string
  invoiceCodeLike: string
  quoteCompanyNameLike: string
  billCompanyNameLike: string
}

/** Waybills, their detail cards, breaches and freight invoices. */
export interface WaybillCommands {
  page_dlvy_bill_list: { data: RowQuery; answer: RowPage<WaybillRow> | null }
  /** by the id of the waybill */
  query_dlvy_bill_detail: { data: { id: number }; answer: Waybill | null }

  revoke_bill_breach: { data: { billCode: string }; answer: unknown }
  mounted_bill_breach: { data: Breach & { billCode: string }; answer: unknown }

  // The detail cards: the shipper's by the id of the waybill, the provider's by that of the quote

  query_bill_vehicle_detail: { data: ById; answer: FreightVehicle[] | null }
  query_quote_vehicle_detail: { data: ById; answer: FreightVehicle[] | null }
  query_bill_receipt_detail: { data: ById; answer: ReceiptBatch[] | null }
  query_quote_receipt_detail: { data: ById; answer: ReceiptBatch[] | null }
  query_bill_sys_attach_detail: { data: ById; answer: WaybillFiles | null }
  query_quote_sys_attach_detail: { data: ById; answer: WaybillFiles | null }
  upload_bill_attachmentids: { data: FilesToAdd; answer: unknown }
  upload_quote_attachmentids: { data: FilesToAdd; answer: unknown }
  remove_bill_files: { data: FileToRemove; answer: unknown }
  remove_quote_files: { data: FileToRemove; answer: unknown }
  query_bill_pay_info_detail: { data: ById; answer: FreightPayments | null }
  query_quote_pay_info_detail: { data: ById; answer: FreightPayments | null }
  query_bill_settle_detail: { data: ById; answer: SettlementRecord[] | null }
  query_quote_settle_detail: { data: ById; answer: SettlementRecord[] | null }
  query_bill_settle_update_detail: { data: ById; answer: SettlementChangeRecord[] | null }
  query_quote_settle_update_detail: { data: ById; answer: SettlementChangeRecord[] | null }
  query_bill_invoice_detail: { data: ById; answer: FreightInvoices | null }
  query_quote_invoice_detail: { data: ById; answer: FreightInvoices | null }

  /** the settlement, to change it or to invoice it */
  query_dlvy_settle_detail: { data: { quoteId: number | string }; answer: FreightSettlement | null }

  /** the provider's invoices; `complete` 1: there are no more */
  save_dlvy_invoice: {
    data: { quoteId: string; complete: 0 | 1; invoiceNum: number; invoiceAmount: number; items: SentFreightInvoice[] }
    answer: unknown
  }
  /** All invoices of the quote: what is not among them is deleted. */
  edit_dlvy_invoice: {
    data: { billId?: number | null; quoteId: string; dlvyInvoiceInfos: SentFreightInvoice[] }
    answer: unknown
  }
  /** those that a company has received (0), or issued as provider (1) */
  page_dlvy_invoice_list: {
    data: FreightInvoiceQuery & { type: 0 | 1; pageNo: number; pageSize: number }
    answer: RowPage<ListedFreightInvoice> | null
  }
}
