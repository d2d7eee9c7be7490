import type { SysAttachment } from './attachment'

/** The deductions from the money for goods, in yuan. */
export interface Forfeits {
  /** oversize */
  oveForfeit: number
  /** thickness */
  thiForfeit: number
  /** sealed containers */
  obtForfeit: number
  othForfeit: number
}

/** How the money for goods is divided when the buyer issues the invoice for the seller. In yuan. */
export interface ReverseTaxes {
  exclusiveTaxAmount: number
  /** withheld from the seller: VAT, income tax, surcharge */
  vatPaid: number
  incomeTaxPaid: number
  surTaxPaid: number
  totalTaxPaid: number
  /** paid on the seller's behalf */
  unVatPaid: number
  unIncomeTaxPaid: number
  unSurTaxPaid: number
  unTotalTaxPaid: number
  /** what is left after the withheld taxes */
  settlementPayment: number
}

/** The order as the settlement forms show it. Times are epoch ms. */
export interface SettledOrder {
  orderId: number
  orderCode: string
  orderType: number
  /** the buyer and the seller */
  companyName?: string
  resourceCompanyName?: string
  mobile?: string
  resourceMobile?: string
  createTime?: number
  settleNo?: string
  /** Trap: a fraction, where the order itself has per cent. */
  taxRate?: number
  /** the city construction tax, in per cent */
  cityTax?: number
  /** 1 for an order at a total price */
  dishType?: number
  remark?: string
  buyerShopId?: number
  settlementApplyId?: number
}

/** Goods that were signed for, with how they were weighed. */
interface SignedGoods extends Partial<Forfeits> {
  breed: string
  spec: string
  baseCinderRetention?: string
  unqualifiedMaterialType?: string
  carNum?: string
  startDeliveryTime?: number
  deliveriedTime?: number
  tareWeight?: number
  grossWeight?: number
  cinderWeight?: number
  /** 0 for goods with cinder and forfeits */
  type?: number
  /** the unit of the scales */
  transportWeightUnit?: string
  deductionType?: number
  deductionTypeStr?: string
}

/** A line that waits for settlement, or several merged in one. */
export interface WaitingLine extends SignedGoods {
  /** Merged lines may have none, or share one. */
  id?: number
  num?: number
  numUnit?: string
  weight?: number
  weightUnit?: string
  price?: number
}

export interface WaitingOrder extends SettledOrder {
  transportItemList?: WaitingLine[]
}

/** A line of a settlement. The price of the contract is `orderItemPrice`; `num` and `weight` were signed for. */
export interface SettledLine extends SignedGoods, Partial<ReverseTaxes> {
  id: number
  transportItemId: number
  transportNum?: number
  transportNumUnit?: string
  transportWeight?: number
  settleNum?: number
  settleWeight?: number
  settleWeightUnit?: string
  settlePrice?: number
  settleAmount?: number
  handAmount?: number
  deliveryNo?: string
  material?: string
  factory?: string
  warehouseName?: string
  /** of one piece */
  perWeight?: number
  applyNum?: number
  applyWeight?: number
  orderItemPrice?: number
  orderItemAmount?: number
  outStockNum?: number
  outStockWeight?: number
  num?: number
  numUnit?: string
  weight?: number
  weightUnit?: string
  waitSettleNum?: number
  waitSettleWeight?: number
  itemDeliveryDate?: number
  remark?: string
}

/** A settlement on its own pages. */
export interface Settlement extends SettledOrder {
  settlementApplyId: number
  settlementNo: string
  /** of `settleStatusOpts` */
  settleStatus: number
  settleTime: number
  /** who filled it in */
  buzUser?: string
  /** 1: the buyer invoices in the seller's place */
  invoiceReverseFlag?: number
  num?: number
  numUnit?: string
  weight?: number
  weightUnit?: string
  amount?: number
  settleDetailVOList?: SettledLine[]
  sysAttachmentList?: SysAttachment[]
}

/** A settlement that waits for the other side, or a change of one with what was before. */
export interface WaitingSettlement extends Settlement {
  waitConfirmList?: SettledLine[]
  waitUpdateConfirmVO?: {
    beforeWeight?: number
    beforeAmount?: number
    beforeSettleList?: SettledLine[]
    beforeAttachList?: SysAttachment[]
    afterWeight?: number
    afterAmount?: number
    afterSettleList?: SettledLine[]
    afterAttachList?: SysAttachment[]
  } | null
}

/** A settlement in the lists of both sides. */
export interface SettlementRow {
  settlementApplyId: number
  orderId: number
  orderCode: string
  settlementNo: string
  settleStatus: number
  /** of the order: 1 and 2 lock it */
  lockStatus?: number
  orderType: number
  buzUser?: string
  orderBuyerCompanyName?: string
  orderSellerCompanyName?: string
  outStockNum?: number
  outStockWeight?: number
  settleSumNum?: number
  settleSumWeight?: number
  settleSumAmount?: number
  numUnit?: string
  weightUnit?: string
  settleTime?: number
  /** "Y" where it may be changed */
  showUpdateSettle?: string
  /** set when it has lines to unfold */
  pageSettleDetailVO?: object | null
}

/** A line as a form sends it, with every field that it came with. */
export interface SentLine extends Forfeits, ReverseTaxes {
  transportItemId?: number
  breed: string
  spec: string
  weight: string
  weightUnit?: string
  cinderWeight: string
  price: string
  amount: string
  handAmount: string
  deductionType?: number
  deductionTypeName?: string
  /** where it is settled for the first time */
  settleDate?: number
  /** where that is changed */
  settlementApplyItemId?: number
}

export interface SentSettlement {
  settlementApplyId?: number
  amount: number
  weight: number
  /** ids joined by "," */
  attachmentIds: string
}
