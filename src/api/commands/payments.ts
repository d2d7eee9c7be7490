import type { PaymentOrder } from '../records/payment'
import type {
  Balance,
  BankOrder,
  ConfirmationFees,
  OrderRefund,
  PaymentProgress,
  PaymentResult,
  PaymentsToConfirm,
  PaymentToConfirm,
  SentFile,
  SentMoney,
} from '../records/payment'

/** Amounts that the bank is sent are fen. `performanceBusinessType` is 1 for freight. */
export interface PerformanceBond {
  performanceType: 1
  performanceBusinessType: 0 | 1
  transamt: number
  relationCode: string
}

/** Both are empty where the user needs no SMS code. */
interface BankCode {
  smsid: string
  verifyCode: string
}

/** `retainageBusinessType` is 1 for a waybill. */
interface SentBalance {
  transamt: number
  relationCode: string
  retainageType: number
  retainageBusinessType: 0 | 1
}

interface Confirmation extends BankCode {
  confirmItemVOList: PaymentToConfirm[]
  orderId?: number
  paymentInfos: unknown[]
  /** 1 for a waybill */
  payBusinessType: 0 | 1
}

interface FeeQuestion {
  data: { confirmItemVOList: PaymentToConfirm[]; orderId?: number }
  answer: ConfirmationFees | null
}

/** Payments from the custody account and their confirmation. */
export interface PaymentCommands {
  /** asks for the paid deposit of the user's shop */
  unfreeze_shop_faith_account_apply: { data: Record<never, never>; answer: unknown }
  /** how far the bank is with a payment */
  get_payment_flow_result: { data: { orderId: BankOrder['orderId']; platType: 1 }; answer: PaymentProgress | null }
  /** freezes a performance bond, or one for each waybill */
  cost_performance_amount_bank: {
    data: { transamt: number } & (
      (PerformanceBond & { jumpType: 'V_2' | 'V_3' | '' }) | { lfCostBankBalanceReqList: PerformanceBond[] }
    )
    answer: BankOrder | null
  }
  /** the deposit for listings, or with type 1 for freight demands; the answer is the result */
  cost_goods_faith_bank_account: {
    data: BankCode & { resourceCodeList: (string | undefined)[]; amt: number; type: 0 | 1 }
    answer: PaymentResult | null
  }
  cost_shop_faith_bank_account: {
    data: BankCode & { businessType: 1; bankBusinessType: 2014; transamt: number }
    answer: PaymentResult | null
  }
  /** pays for the in-transit monitoring, with the code that the bank has sent last; the answer is the result */
  cost_xun_tong_fee: {
    data: { performanceType: number; transamt: number; relationCode: string; verifyCode: string }
    answer: PaymentResult | null
  }
  /** the rest that the buyer still has to freeze, by the order's code */
  get_retainage_pay_info: { data: { relationCode?: string }; answer: Balance | null }
  cost_retainage_amount_bank: { data: SentBalance; answer: BankOrder | null }
  /** the rest to pay, with the service fee: of an order, and of a waybill */
  get_retainage_pay_cost_info: { data: { relationCode?: string }; answer: Balance | null }
  get_retainage_pay_cost_info_bill: { data: { relationCode?: string }; answer: Balance | null }
  cost_retainage_pay_amount_bank: { data: SentBalance & BankCode; answer: BankOrder | null }
  /** what is frozen for the other side: of an order by its id, and of a waybill */
  get_pay_confirm_amount_info: { data: { id?: number }; answer: PaymentsToConfirm | null }
  get_pay_confirm_amount_bill_info: { data: { id?: number }; answer: PaymentsToConfirm | null }
  get_pay_confirm_fee_info: FeeQuestion
  get_pay_confirm_fee_bill_info: FeeQuestion
  pay_amount_bank_confirm: { data: Confirmation; answer: unknown }
  /** the same for a seller's payment, and for a part of a performance bond */
  performance_part_pay_confirm: { data: Confirmation; answer: unknown }
  /** the deposit that is due before the listings with these codes are published */
  get_resource_faith_amount: { data: { resourceCodeList: string[] }; answer: PaymentOrder | null }
  /** by the order's code */
  get_order_refund_pay_info: { data: { relationCode: string }; answer: OrderRefund | null }
  /** The time is the local one, as "YYYY-MM-DD HH:mm:ss". */
  save_order_refund: {
    data: SentMoney & { receiveTime: string; orderId: number | string; attachments: SentFile[] }
    answer: unknown
  }
}
