import type { SysAttachment } from './attachment'
import type { CustodyAccount } from './custodyAccount'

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
  /** the number to release it by */
  paymentId?: number
}

/** The payments of an order, due and done. Buyer and seller each get only some of the fields. */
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

/** An order, on the pages that enter payments made outside the platform. Amounts are yuan. */
export interface PaidOrder {
  /** the buyer and the seller */
  companyName?: string
  resourceCompanyName?: string
  orderType?: number
  /** the account that it goes to */
  bankCardNo?: string | null
}

/** The amounts that the buyer has to pay and the seller to receive. */
export interface OrderMoney extends PaidOrder {
  orderCode: string
  payAmount?: number
  paidAmount?: number
  waitPayAmount?: number
  receivableAmount?: number
  receivedAmount?: number
  waitReceiveAmount?: number
}

/** The received amount, and the part of it to return. */
export interface OrderRefund extends PaidOrder {
  orderId: number
  relationCode: string
  orderAmount?: number
  receiveAmount?: number
  refundAmount?: number
}

/** A voucher of a refund. `attachmentIds` has its id too. */
export interface SentFile {
  id?: number
  url?: string
}

export interface SentMoney {
  orderUserType: number
  /** yuan */
  amount: string
  /** of `orderPayType` */
  payMethod: string
  receiveAccount: string
  attachmentIds: string
}

export interface OrderInvoice {
  invoiceId: number
  invoiceNo: string
  invoiceCode?: string
  invoiceTime?: number
  /** tons */
  invoiceNum?: number
  invoiceAmount?: number
  /** "Y": the platform has the invoice itself */
  showViewBtn?: string
  sysAttachmentList?: SysAttachment[] | null
}

/** An invoice in the list of a company's, with both companies. */
export interface ListedInvoice extends OrderInvoice {
  orderCode: string
  /** buyer and seller */
  receiverCustomer?: string
  resourceCompanyName?: string
  orderTypeStr?: string
}

export interface OrderInvoices {
  sumInvoiceNum?: number
  sumInvoiceAmount?: number
  orderInvoiceDetailList?: OrderInvoice[] | null
}

/** The bank's result of a payment. */
export interface PaymentResult {
  businessCode?: string
  /** in place of a number of its own */
  relationCode?: string
  finishTime?: number
  /** of the account */
  name?: string
  businessType?: number
  /** fen */
  transamt?: number
  /** yuan */
  costAmount?: number
  bankCardNo?: string
  usableamount?: number
}

/** How far the bank is with an order: 1 at work, 2 done, 3 failed. */
export interface PaymentProgress extends PaymentResult {
  status: number
  result?: string
}

/** The order that the bank goes on working on. */
export interface BankOrder {
  orderId: number | string
}

/** The open amount of an order or a waybill, with the user's account. Amounts are yuan. */
export interface Balance extends CustodyAccount {
  payAmount?: number
  payedAmount?: number
  waitPayAmount?: number
  buyerServiceFeeAmount?: number
  payAmountSeller?: number
  payedAmountSeller?: number
  waitPayAmountSeller?: number
  sellerServiceFeeAmount?: number
  /** the goods of an order, the freight of a waybill */
  goodsAmount?: number
  /** has to be sent back with the payment */
  retainageType?: number
}

/** Frozen for the other side, which gets it as soon as that is confirmed. Amounts are yuan. */
export interface PaymentToConfirm {
  applyId?: number
  /** of the movement at the bank */
  orderid?: string
  relationCode?: string
  /** 3 a performance bond, 4 a balance */
  feeType?: number
  amount?: number
  /** 1 from the balance, 2 topped up */
  payType?: number
  confirmAmount?: number
  /** calculated by the platform for the ticked items */
  buyServiceFee?: number
  sellerServiceFee?: number
  /** ticked by the user; is sent back, too */
  checked?: boolean
  attachments?: []
}

export interface PaymentsToConfirm {
  /** the other side, whichever that is */
  sellerName?: string
  sellerMeruserid?: string
  orderId?: number
  /** the user's id at the bank, and the phone number that the bank has */
  payeruserid?: string
  reserveMobile?: string
  confirmItemVOList?: PaymentToConfirm[] | null
}

/** The sums of some payments to confirm. `paymentInfos` has to be sent back with the confirmation. */
export interface ConfirmationFees {
  confirmAmountTotal?: number
  buyerServiceFeeTotal?: number
  sellerServiceFeeTotal?: number
  paymentInfos?: unknown[] | null
  confirmItemVOList?: PaymentToConfirm[] | null
}

/** A payment that is due. */
export interface PaymentOrder {
  /** in fen */
  amt?: number
  resourceCodeList?: (string | undefined)[]
  /** for waybills: what is due for each */
  resourceCodeDTOList?: Pick<PaymentOrder, 'amt' | 'resourceCodeList'>[]
}
