import type { SysAttachment } from './attachment'
import type { SettledOrder } from './settlement'

/** The order as the invoice pages show it. */
export type InvoicedOrder = Pick<
  SettledOrder,
  | 'orderCode'
  | 'orderType'
  | 'companyName'
  | 'resourceCompanyName'
  | 'mobile'
  | 'resourceMobile'
  | 'createTime'
  | 'taxRate'
  | 'remark'
>

/** The settled goods, as the form for their invoices shows them. */
export interface InvoicedGoods {
  breed: string
  spec: string
  baseCinderRetention?: string
  unqualifiedMaterialType?: string
  /** only when invoices are changed */
  deliveryCity?: string
  signNum?: number
  signNumUnit?: string
  signWeight?: number
  signWeightUnit?: string
  settleWeight?: number
  weightUnit?: string
  settlePrice?: number
  settleAmount?: number
}

/** The same goods for the buyer who checks the invoices. */
export interface CheckedGoods {
  breed: string
  spec: string
  deliveryCity?: string
  transportNum?: number
  numUnit?: string
  transportWeight?: number
  weight?: number
  weightUnit?: string
  price?: number
  amount?: number
}

/** A stored invoice. Trap: the platform may add more fields. Send them back when it is changed. */
export interface EnteredInvoice {
  invoiceId?: number
  id?: number
  invoiceNo: string
  invoiceCode?: string
  invoiceNum?: number
  invoiceAmount?: number
  invoiceTime?: number
  remark?: string
  /** when it was entered */
  startTime?: number
  sysAttachment?: SysAttachment
  /** the id of its picture */
  attachmentIds?: SysAttachment['id']
}

export interface OrderToInvoice extends InvoicedOrder {
  orderSettlementItemAOList?: InvoicedGoods[]
}

export interface OrderToCorrect extends OrderToInvoice {
  invoiceInfos?: EnteredInvoice[]
}

export interface OrderToCheck extends InvoicedOrder {
  settleVOS?: CheckedGoods[]
  invoiceInfos?: EnteredInvoice[]
  /** the pictures of all invoices; `attachmentIds` tells which belongs to which */
  sysAttachments?: SysAttachment[]
}

/** The fields that all forms send for an invoice. */
interface InvoiceToSend {
  invoiceNo: string
  invoiceCode: string
  invoiceNum: string
  invoiceAmount: string
  remark: string
  orderCode: string
  attachmentIds?: SysAttachment['id']
}

export interface SentInvoice extends InvoiceToSend {
  /** "YYYY-MM-DD HH:mm:ss" */
  invoiceTime: string
  orderId: string
  /** when it was entered */
  startTime: number
}

export interface SentFreightInvoice extends InvoiceToSend {
  /** epoch ms */
  invoiceTime: number
  quoteId: string
}
