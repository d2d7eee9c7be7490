import type { OrderToCheck, OrderToCorrect, OrderToInvoice, SentInvoice } from '../records/invoice'
import type { OrderMoney, SentMoney } from '../records/payment'
import type { SentLine, SentSettlement, Settlement, WaitingOrder } from '../records/settlement'

/** Settlement, payment registration and order invoices. */
export interface OrderSettlingCommands {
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

  /** the order whose invoices are to be entered */
  settle_order: { data: { orderId: string; orderUserType: number }; answer: OrderToInvoice | null }
  save_invoice: {
    /** `complete` 1: there are no more */
    data: {
      orderId: string
      orderCode: string
      orderUserType: number
      complete: 0 | 1
      invoiceNum: number
      invoiceAmount: number
      items: SentInvoice[]
    }
    answer: unknown
  }
  /** the same with the invoices that were entered */
  query_edit_settle_order: { data: { orderId: string; orderUserType: number }; answer: OrderToCorrect | null }
  /** All invoices of the order: what is not among them is deleted. */
  edit_invoice: { data: { orderCode: string; invoiceInfos: SentInvoice[] }; answer: unknown }
  check_invoice: { data: { orderId: string }; answer: OrderToCheck | null }
  confirm_invoice: { data: { orderId: string; invoiceNum: number; invoiceAmount: number }; answer: unknown }
  refuse_invoice: { data: { orderId: string; msg: string }; answer: unknown }

  order_pay: { data: { orderId: string }; answer: OrderMoney | null }
  /** The time travels as its ISO text. */
  save_order_receive: { data: SentMoney & { receiveTime: Date | string; orderId: string }; answer: unknown }
}
