import type { SysAttachment } from './attachment'

/** Money that moved on an order or a waybill, or was frozen for it. Amounts are yuan. */
export interface MoneyMovement {
  /** who carried it out */
  creator?: string
  receiveTime?: number
  /** whether it was received, paid, frozen or released: `directions` in `features/payments` */
  paymentType: number
  /** what for: `purposes` in `features/payments` */
  feeType: number
  amount: number
  sysAttachmentList?: SysAttachment[] | null
  /** "Y": what is frozen can still be released */
  showPayCancel?: string
  /** by which it is released */
  paymentId?: number
}

/** What one order asks of both sides and has brought them. Which of the fields are there depends on the side that asks. */
export interface OrderPayments {
  payAmount?: number
  payedAmount?: number
  waitPayAmount?: number
  receivableAmount?: number
  receivabledAmount?: number
  waitReceivableAmount?: number
  /** "Y": the seller also pays on this order */
  showSellerPay?: string
  payAmountSeller?: number
  payedAmountSeller?: number
  waitPayAmountSeller?: number
  goodsAmount?: number
  /** The service fee before and after a discount in per cent. The spelling is the platform's. */
  buyerServiceFeeAmountBefore?: number
  buyerServiceDiscountRate?: number
  buyerServiceFeeAmount?: number
  salerServiceFeeAmountBefore?: number
  sellerServiceDiscountRate?: number
  salerServiceFeeAmount?: number
  /** the bonds of buyer and seller */
  performanceAmount?: number
  performanceSellerAmount?: number
  /** which of them are paid: `bondText` in `features/payments` */
  performanceStatus?: number
  /** "Y": this side may confirm a payment */
  showPayConfirm?: string
  showPayConfirmSeller?: string
  /** what moved, and what is frozen */
  buyerPaymentItemList?: MoneyMovement[] | null
  sellerPaymentItemList?: MoneyMovement[] | null
  buyerDepositItemList?: MoneyMovement[] | null
  sellerDepositItemList?: MoneyMovement[] | null
}

export interface OrderInvoice {
  invoiceId: number
  invoiceNo: string
  invoiceCode?: string
  invoiceTime?: number
  /** tons */
  invoiceNum?: number
  invoiceAmount?: number | string
  /** "Y": the platform has the invoice itself */
  showViewBtn?: string
  sysAttachmentList?: SysAttachment[] | null
}

export interface OrderInvoices {
  sumInvoiceNum?: number
  sumInvoiceAmount?: number
  orderInvoiceDetailList?: OrderInvoice[] | null
}
