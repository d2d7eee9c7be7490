import type { Untyped } from '../commandModule'
import type { SysAttachment } from '../records/attachment'
import type { OrderHead, OrderRow } from '../records/order'

/** Which order, and from which side: 0 buyer, 1 seller. */
export interface OrderKey { orderId: number | string; orderUserType: number }

type OrderAction = { data: { id: number; orderUserType: number }; answer: unknown }

/** What the order list asks for. */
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

export interface OrderTotals { sumOrderNum?: number; sumOrderWeight?: number }

export interface OrderDetail { orderAO?: OrderHead }

/** Goods on a pick-up bill: applied for, shipped, and (without a prefix) signed for. */
export interface DeliveryItem {
  breed: string
  spec: string
  material: string
  factory?: string
  deliveryNum: number
  deliveryWeight: number
  outStockNum: number
  outStockWeight: number
  num: number
  weight: number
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
  orderNum: number
  orderWeight: number
  applyNum: number
  applyWeight: number
  outStockNum: number
  outStockWeight: number
  signNum: number
  signWeight: number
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
  outStockNum: number
  outStockWeight: number
  signNum: number
  signWeight: number
  settleNum: number
  settleWeight: number
  settlePrice: number
  settleAmount: number
  /** the price in the contract */
  orderItemPrice: number
  numUnit?: string
  weightUnit?: string
}

export interface OrderSettlement {
  settlementNo: string
  /** of `settleStatusOpts` */
  status: number
  createTime: number
  weight: number
  amount: number
  orderSettlementItemAOList: SettlementItem[]
}

export interface SettlementSummary {
  orderSettleWeight: number
  orderSettleAmount: number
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
  outStockWeight: number
  weight: number
  weightUnit?: string
  weightChange: number
  weightUnitChange?: string
  price: number
  priceChange: number
  amount: number
  amountChange: number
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
export interface OrderCommands extends Untyped<
  | 'query_sum_num_Info'
  | 'query_invoice_detail'
  | 'query_invoice'
  | 'query_receive_apply_detail'
  | 'cancel_wk_payment'
  | 'update_vehicle_info'
  | 'upload_order_contract_attachment'
  | 'upload_order_quality_check_attachment'
  | 'save_complainant_records'
> {
  page_order: {
    data: OrderQuery & { pageNo: number; pageSize: number }
    answer: { list: OrderRow[]; isLastPage: boolean } | null
  }
  query_sum_Info: { data: OrderQuery; answer: OrderTotals | null }
  query_order_detail: { data: OrderKey; answer: OrderDetail | null }
  /** A bond may be due from whoever confirms: `column2` fen, paid for the code `column1`. */
  confirm_order: {
    data: { id: number; status: '通过' | '驳回' }
    answer: { column1?: string; column2?: number | string } | null
  }
  order_finish_delivery: OrderAction
  /** closes an order that waits for its contract or its signature */
  close_wait_sign_order: OrderAction

  query_delivery_detail: { data: OrderKey; answer: DeliverySummary | null }
  query_settlement_detail: { data: OrderKey; answer: SettlementSummary | null }
  query_sys_attach_detail: { data: OrderKey; answer: OrderFiles | null }
  order_upload_files: { data: { id: number; attachmentIds: string }; answer: unknown }
  remove_order_files: { data: { id: number; attachmentId: number | string }; answer: unknown }
  query_vehicle_info: { data: OrderKey; answer: OrderVehicle[] | null }
  order_change: { data: OrderKey; answer: { orderChangeItemVOList?: SettlementChange[] } | null }
  query_sys_record_log_detail: {
    data: { orderCode: string; orderUserType: number }
    answer: { sysRecordLogList?: OperationLog[] } | null
  }

  /** 2 for a certified company */
  get_user_info_prove_type: { answer: number | string }
}
