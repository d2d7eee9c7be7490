import type { RowPage } from '../answer'
import type { AccountFlow } from '../records/custodyAccount'
import type { ListedInvoice } from '../records/payment'
import type { Settlement, SettlementRow, WaitingSettlement } from '../records/settlement'

/** The query of both lists of settlements. Times are epoch ms or day texts. */
export interface SettlementQuery {
  userType: number | ''
  orderCode: string
  settlementNo: string
  beginTime: number | string
  endTime: number | string
  rangeTime?: [string, string] | ''
  settleStatus?: number[]
  buyerIdList?: number[]
  orderTypeList?: number[]
  orderSellerCompanyName?: string
  orderBuyerCompanyName?: string
}

/** Days are texts. */
export interface InvoiceQuery {
  /** 0 those received, 1 those issued */
  userType: number
  orderCode: string
  rangeTime: [string, string] | ''
  beginTime: string
  endTime: string
  receiverCustomer: string
  resourceCompanyName: string
  invoiceNo: string
  invoiceCode: string
  orderTypeList: number[]
}

/** Times are epoch ms; `transtype` 0 asks for all kinds. */
export interface FlowQuery {
  transtype: number
  transtypeName: string
  startTime: number
  endTime: number
}

/** `status` 0 accepts, 1 refuses. */
interface SettlementDecision {
  status: 0 | 1
  id: number | string
  approvalOpinion: string
  settlementId?: string
}

/** Order settlements, order invoices and custody flows. */
export interface SettlementCommands {
  page_user_bank_flow: {
    data: FlowQuery & { pageNo: number; pageSize: number; platType: 1 }
    answer: RowPage<AccountFlow> | null
  }
  page_settle: {
    data: SettlementQuery & { pageNo: number; pageSize: number }
    answer: RowPage<SettlementRow> | null
  }
  page_invoice: {
    data: InvoiceQuery & { pageNo: number; pageSize: number }
    answer: RowPage<ListedInvoice> | null
  }
  query_settle_detail: { data: { settlementApplyId: number | string }; answer: Settlement | null }
  query_settle_confirm: { data: { orderId: string; settlementId?: string }; answer: WaitingSettlement | null }
  /** by the order's id */
  settlement_order_confirm: { data: SettlementDecision; answer: unknown }
  /** by the settlement's id */
  update_settlement_confirm: { data: SettlementDecision; answer: unknown }
}
