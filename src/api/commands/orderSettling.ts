import type { Untyped } from '../commandModule'
import type { SentLine, SentSettlement, Settlement, WaitingOrder } from '../records/settlement'

/** Settlement, payment registration and order invoices. */
export interface OrderSettlingCommands extends Untyped<
  | 'order_pay'
  | 'save_order_receive'
  | 'settle_order'
  | 'save_invoice'
  | 'query_edit_settle_order'
  | 'edit_invoice'
  | 'check_invoice'
  | 'confirm_invoice'
  | 'refuse_invoice'
> {
  /** the signed-for lines that wait for settlement, each by itself or merged */
  query_wait_settle: { data: { orderId: string }; answer: WaitingOrder | null }
  query_wait_settle_merge: { data: { orderId: string }; answer: WaitingOrder | null }
  settlement_order: {
    data: SentSettlement & { orderId: string; settleTime: number; isMerge: 0 | 1; itemDTOS: SentLine[] }
    answer: unknown
  }
  query_settle_detail_update: { data: { settlementApplyId: string }; answer: Settlement | null }
  update_settlement: {
    /** the time travels as its ISO text */
    data: SentSettlement & { orderId: number; settleTime: Date | string; itemDTOS: SentLine[] }
    answer: unknown
  }
}
