import type { PaymentOrder } from '@/config/pageLinks'
import type { Untyped } from '../commandModule'
import type { BankOrder, OrderRefund, PaymentProgress, SentFile, SentMoney } from '../records/payment'

/** Amounts that the bank is sent are fen. `performanceBusinessType` is 1 for freight. */
export interface PerformanceBond { performanceType: 1; performanceBusinessType: 0 | 1; transamt: number; relationCode: string }

/** Payments from the custody account and their confirmation. */
export interface PaymentCommands extends Untyped<
  | 'cost_goods_faith_bank_account'
  | 'cost_shop_faith_bank_account'
  | 'unfreeze_shop_faith_account_apply'
  | 'get_retainage_pay_info'
  | 'cost_retainage_amount_bank'
  | 'get_retainage_pay_cost_info'
  | 'get_retainage_pay_cost_info_bill'
  | 'cost_retainage_pay_amount_bank'
  | 'get_pay_confirm_amount_info'
  | 'get_pay_confirm_amount_bill_info'
  | 'get_pay_confirm_fee_info'
  | 'get_pay_confirm_fee_bill_info'
  | 'pay_amount_bank_confirm'
  | 'performance_part_pay_confirm'
  | 'cost_xun_tong_fee'
> {
  /** what the bank has made of an order so far */
  get_payment_flow_result: { data: { orderId: BankOrder['orderId']; platType: 1 }; answer: PaymentProgress | null }
  /** freezes a performance bond, or one for each waybill */
  cost_performance_amount_bank: {
    data: { transamt: number } & (PerformanceBond & { jumpType: 'V_2' | 'V_3' | '' } | { lfCostBankBalanceReqList: PerformanceBond[] })
    answer: BankOrder | null
  }
  /** the deposit that is due before the listings with these codes are published */
  get_resource_faith_amount: { data: { resourceCodeList: string[] }; answer: PaymentOrder | null }
  /** by the order's code */
  get_order_refund_pay_info: { data: { relationCode: string }; answer: OrderRefund | null }
  /** The time is the local one, as "YYYY-MM-DD HH:mm:ss". */
  save_order_refund: { data: SentMoney & { receiveTime: string; orderId: number | string; attachments: SentFile[] }; answer: unknown }
}
