import type { RowPage } from '../answer'
import type { Untyped } from '../commandModule'
import type { SysAttachment } from '../records/attachment'
import type { OrderHead, OrderRow } from '../records/order'
import type { OrderInvoices, OrderPayments } from '../records/payment'

/** Which order, and from which side: 0 buyer, 1 seller. */
export interface OrderKey {
  orderId: number | string
  orderUserType: number
}

type OrderAction = { data: { id: number; orderUserType: number }; answer: unknown }

/** The query of the order list. */
export interface OrderQuery {
  orderUserType: number
  orderCode: string
  /** Both are midnights in epoch ms: the platform counts the whole last day. */
  beginTime: number
  endTime: number
  /** the same days as the filter has them */
  rangeTime: [number, number] | [string, string]
  orderStatusList: readonly number[]
  buzUserLike: string
  deliveryTypeList: number[]
  transportModeList: number[]
  orderTypeList: number[]
}

export interface OrderTotals {
  sumOrderNum?: number
  sumOrderWeight?: number
}

export interface OrderDetail {
  orderAO?: OrderHead
}

/** Goods on a pick-up bill: applied for, shipped, and (without a prefix) signed for. */
export interface DeliveryItem {
  breed: string
  spec: string
  material: string
  factory?: string
  deliveryNum?: number
  deliveryWeight?: number
  outStockNum?: number
  outStockWeight?: number
  num?: number
  weight?: number
  numUnit?: string
  weightUnit?: string
  price?: number
}

export interface OrderDelivery {
  deliveryNo: string
  /** of `deliveryStatusOpts` */
  deliveryStatus: number
  deliveryApplyTime: number
  startAddress?: string
  endAddress?: string
  vehicleNo?: string
  orderDeliveryItemList: DeliveryItem[]
}

/** How much of an order is ordered, applied for, shipped and signed for. */
export interface DeliverySummary {
  orderNum?: number
  orderWeight?: number
  applyNum?: number
  applyWeight?: number
  outStockNum?: number
  outStockWeight?: number
  signNum?: number
  signWeight?: number
  numUnit?: string
  weightUnit?: string
  orderDeliveryList?: OrderDelivery[]
}

export interface SettlementItem {
  breed: string
  spec: string
  material: string
  factory?: string
  warehouseName?: string
  outStockNum?: number
  outStockWeight?: number
  signNum?: number
  signWeight?: number
  settleNum?: number
  settleWeight?: number
  settlePrice?: number
  settleAmount?: number
  /** the price in the contract */
  orderItemPrice?: number
  numUnit?: string
  weightUnit?: string
}

export interface OrderSettlement {
  settlementNo: string
  /** of `settleStatusOpts` */
  status: number
  createTime: number
  weight?: number
  amount?: number
  orderSettlementItemAOList: SettlementItem[]
}

export interface SettlementSummary {
  orderSettleWeight?: number
  orderSettleAmount?: number
  weightUnit?: string
  orderSettleAOList?: OrderSettlement[]
}

/** The files of an order by kind. The spelling is the platform's. */
export interface OrderFiles {
  /** a list for each time that somebody added files */
  orderAttachList?: SysAttachment[][]
  deliveryAttachList?: SysAttachment[]
  transportAttachList?: SysAttachment[]
  invoceAttachList?: SysAttachment[]
  receiveAttachList?: SysAttachment[]
  settleAttachList?: SysAttachment[]
  contractAttachment?: SysAttachment[]
  qualityCheckAttachList?: SysAttachment[]
  backBillLAttachmentList?: SysAttachment[]
}

export interface OrderVehicle {
  transportNo: string
  vehicleNo: string
  startAddress: string
  endAddress: string
  startTime?: number
  endTime?: number
}

/** Settled goods before and after a change. */
export interface ChangedItem {
  breed: string
  spec: string
  material: string
  factory?: string
  deliveryCity?: string
  outStockWeight?: number
  weight?: number
  weightUnit?: string
  weightChange?: number
  weightUnitChange?: string
  price?: number
  priceChange?: number
  amount?: number
  amountChange?: number
}

export interface SettlementChange {
  settlementNo: string
  /** 0 waits for the other side, 1 accepted, 2 refused */
  status: number
  changeTime: number
  orderChangesItemList: ChangedItem[]
}

export interface OperationLog {
  userName: string
  businessName: string
  lastAccess: number
  result: string
}

/** Orders and their detail cards. */
export interface OrderCommands extends Untyped<'query_sum_num_Info' | 'update_vehicle_info'> {
  page_order: {
    data: OrderQuery & { pageNo: number; pageSize: number }
    answer: RowPage<OrderRow> | null
  }
  query_sum_Info: { data: OrderQuery; answer: OrderTotals | null }
  /** A page that copies an order asks without a side. */
  query_order_detail: { data: OrderKey | Pick<OrderKey, 'orderId'>; answer: OrderDetail | null }
  /** A bond may be due after confirming: `column2` is its amount in fen, `column1` the code to pay it for. */
  confirm_order: {
    data: { id: number; status: '通过' | '驳回' }
    answer: { column1?: string; column2?: number } | null
  }
  order_finish_delivery: OrderAction
  /** closes an order that waits for its contract or its signature */
  close_wait_sign_order: OrderAction

  query_delivery_detail: { data: OrderKey; answer: DeliverySummary | null }
  query_settlement_detail: { data: OrderKey; answer: SettlementSummary | null }
  /** With `onlyOrder` the order's own files alone, in one list. */
  query_sys_attach_detail: { data: OrderKey | { orderId: number; onlyOrder: true }; answer: OrderFiles | null }
  order_upload_files: { data: { id: number; attachmentIds: string }; answer: unknown }
  remove_order_files: { data: { id: number; attachmentId: number | string }; answer: unknown }
  query_vehicle_info: { data: OrderKey; answer: OrderVehicle[] | null }
  order_change: { data: OrderKey; answer: { orderChangeItemVOList?: SettlementChange[] } | null }
  query_sys_record_log_detail: {
    /** of an order, seen from a side, or of a quote */
    data: { orderCode: string; orderUserType?: number }
    answer: { sysRecordLogList?: OperationLog[] } | null
  }

  query_receive_apply_detail: { data: OrderKey; answer: OrderPayments | null }
  /** releases a guarantee */
  cancel_wk_payment: { data: { paymentId?: number }; answer: unknown }
  query_invoice_detail: { data: OrderKey; answer: OrderInvoices | null }
  /** the file of an invoice; `buzType` 0 is one of an order */
  query_invoice: { data: { invoiceId: number; buzType: number }; answer: { path?: string } | null }

  /** It has one file. */
  upload_order_contract_attachment: { data: { id: number; contractAttachmentId: string }; answer: unknown }
  /** replaces all files by these */
  upload_order_quality_check_attachment: { data: { id: number; attachmentIds: string }; answer: unknown }
  save_complainant_records: {
    data: {
      businessId: number | string
      /** 0 order, 1 waybill */
      businessType: 0 | 1
      /** from which side: 0 buyer, 1 seller */
      webType: number | string
      complainantContent: string
      attachmentIds: string
    }
    answer: unknown
  }

  /** 2 for a certified company */
  get_user_info_prove_type: { answer: number }
}
