import type { SysAttachment } from './attachment'
import type { PaperRecords } from './fleet'
import type { EnteredInvoice } from './invoice'
import type { MoneyMovement, OrderInvoice } from './payment'

/**
 * Freight: a shipper makes a demand, logistics providers quote for it, and an accepted quote becomes a waybill. Trap:
 * quote and waybill are one record with two ids. The shipper's commands take the waybill's id, the provider's take the
 * quote's. Weights are tons, amounts yuan, times epoch ms.
 */

export type FreightPaper =
  | 'carHeadPhoto'
  | 'drivingLicensePhoto'
  | 'roadTransport'
  | 'idCardEmblemPhoto'
  | 'idCardPersonPhoto'
  | 'driverLicensePhoto'
  | 'roadTransportPermitPhoto'

/** A vehicle with its driver, offered with a quote or sent for a waybill. */
export interface FreightVehicle extends PaperRecords<FreightPaper> {
  id: number
  vehicleNo?: string
  vehicleColour?: string
  /** of the store's `carTypeMap` */
  carType?: number
  /** the one of the provider's fleet */
  vehicleId?: number | null
  driver?: string
  phone?: string
  /** the driver's identity number; the vehicles of a quote also have it as `idCard` */
  cardNumber?: string | null
  idCard?: string | null
  weight?: number
  /** "Y" once it has carried something: then it can't be changed */
  isUsed?: string
  /** the state of its monitoring, as a text to show; then by whom, of `xunTongWatchTypes` */
  xunTongWatch?: string
  xunTongWatchType?: number
}

/** Goods to carry. In a quote they have the offer, too. */
export interface FreightItem {
  id: number
  breed?: string
  spec?: string
  weight?: number
  weightUnit?: string
  /** the most that the shipper wants to pay: for a ton, or for all if it is a lump sum */
  price?: number
  /** per cent by which a quote may be above it */
  maxPriceRate?: number
  carType?: number
  sysAttachmentList?: SysAttachment[] | null
  /** the weight that no vehicle has been sent for yet */
  waitWeight?: number
  /** of a quote: what it offers to carry, for how much a ton and in all */
  transportCapacity?: number
  quotePrice?: number
  quoteAmount?: number
  /** of the item itself, where it has one */
  competeType?: number
}

/** What demand and waybill have in common. */
export interface FreightTerms {
  id: number
  demandCode?: string
  billCode?: string
  /** the shipper; a waybill may only have the second name */
  companyName?: string
  billCompanyName?: string
  quoteCompanyName?: string
  goodsName?: string
  deliveryTime?: number | null
  endTime?: number | null
  startAddress?: string
  endAddress?: string
  /** vehicles wanted */
  num?: number
  deliveryPerson?: string
  deliveryPhone?: string
  receivePerson?: string
  receivePhone?: string
  /** of `freightSettleMethods` */
  settleType?: number
  /** what the goods are worth */
  amount?: number
  carRemark?: string
  remark?: string
  /** of `competeTypeList` */
  competeType?: number
  /** of `transportTypeModeList` */
  transportType?: number
  /** the users who have made the demand and the quote */
  demandPerson?: string
  quotePerson?: string
  sysAttachmentList?: SysAttachment[] | null
  itemList?: FreightItem[] | null
}

/** A logistics provider to whom a demand is directed. */
export interface FreightMember {
  companyId?: number | ''
  companyName?: string
  address?: string
  operator?: string
  operatorId?: number | ''
  operatorMobile?: string
  businessScope?: string
}

/** A quote in the shipper's record of the demand. */
export interface DlvyQuote {
  id: number
  quoteCode?: string
  quoteCompanyName?: string
  /** of the waybill statuses */
  status?: number
  transportCapacity?: number
  vehicleSize?: number
  itemList?: FreightItem[] | null
  vehicleList?: FreightVehicle[] | null
}

export interface QuoteGroup {
  dlvyQuoteVOList?: DlvyQuote[] | null
  quoteNum?: number
  transportCapacity?: number
}

export interface DlvyDemand extends FreightTerms {
  /** of `freightDemandStatus` */
  status: number
  /** of `freightModes` */
  businessType?: number
  publishDate?: number | null
  /** the yards that the addresses were taken from */
  deliveryMaterialName?: string
  transportMaterialName?: string
  /** Trap: 0 is a directed demand, for its members only. */
  isSpecify?: number
  /** their ids, joined by "," */
  specifyCompanyIds?: string | null
  specifyCompanyList?: FreightMember[] | null
  weight?: number
  weightUnit?: string
  /** capacity quoted, and capacity confirmed */
  transportCapacity?: number
  confirmTransportCapacity?: number
  quoteNums?: number
  /** all quotes, the accepted ones, and those that wait for a decision; only if the query asks for them */
  dlvyDemandQuote?: QuoteGroup | null
  dlvyDemandQuoteConfirm?: QuoteGroup | null
  dlvyDemandQuoteWait?: QuoteGroup | null
}

/** A demand on the market, as logistics providers find it. */
export interface OpenDemand extends DlvyDemand {
  breed?: string
  waitWeight?: number
  price?: number
  /** 1 where the user may quote */
  hasButton?: number
}

/** A quote or its waybill in the lists of both sides. Text flags count only as "Y". */
export interface FreightRow {
  id: number
  status: number
  quoteCode?: string
  billCode?: string
  demandCode?: string
  startAddress?: string
  endAddress?: string
  vehicleSize?: number
  transportCapacity?: number
  settleWeight?: number
  weightUnit?: string
  settleAmount?: number
  createTime?: number | null
  endTime?: number | null
  /** 1: it can only be looked at */
  lockStatus?: number
  showMountedBreach?: string
  showRevokeBreach?: string
}

/** Known by the id of the waybill. */
export interface WaybillRow extends FreightRow {
  quoteId: number
  quoteCompanyName?: string
  showPayBtn?: string
  showPayConfirm?: string
}

/** Known by the id of the quote. */
export interface QuoteRow extends FreightRow {
  /** there is none before the quote has been accepted */
  billId?: number | null
  billCompanyName?: string
  showConfirmBill?: string
  showEditInvoice?: string
  /** 1: nothing more is invoiced */
  invoiceType?: number
  invoiceAmount?: number
  payAmount?: number
  showSettleUpdate?: number
}

/** The receipt of a vehicle, with its weights at start and arrival. */
export interface DeliveryReceipt {
  id?: number
  vehicleNo?: string
  /** net weights at the start and on arrival, and the slag taken off there */
  deliveryWeight?: number
  transportWeight?: number
  transportCinderWeight?: number
  driver?: string
  idCard?: string | null
  cardNumber?: string | null
  phone?: string
  vehicleColour?: string
  weight?: number
  startTime?: number | null
  endTime?: number | null
  sysAttachment?: SysAttachment[] | null
}

/** Receipts that were handed in together. */
export interface ReceiptBatch {
  id: number
  createTime?: number
  /** a text, shown as it comes */
  statusStr?: string
  dlvyReceiptInfoVOList?: DeliveryReceipt[] | null
}

/** A quote with its waybill, from either side. */
export interface Waybill extends FreightTerms {
  billId?: number | null
  quoteCode?: string
  status?: number
  /** "Y" where the provider may complain about the shipper */
  showComplainantBtn?: string
  vehicleList?: FreightVehicle[] | null
  /** the vehicles that wait for the shipper's consent */
  waitConfirmVehicleList?: FreightVehicle[] | null
  /** the vehicles that would replace the present ones */
  newVehicleList?: FreightVehicle[] | null
  /** the receipts, for the shipper and for the provider */
  dlvyReceiptInfoVOList?: DeliveryReceipt[] | null
  receiptVehicleList?: DeliveryReceipt[] | null
  /** what the provider settles, a row for each vehicle */
  settleVehicleList?: FreightSettlementRow[] | null
}

/** The settlement of one vehicle. */
export interface FreightSettlementRow {
  id: number
  vehicleNo?: string
  vehicleColour?: string
  driver?: string
  phone?: string
  cardNumber?: string | null
  settleWeight?: number
  weightUnit?: string
  /** for a ton: what the contract says, and what was settled */
  quotePrice?: number
  settlePrice?: number
  settleAmount?: number
  /** what the vehicle's waiting costs */
  depositFare?: number
  /** both together, and that for a ton */
  settleTotalAmount?: number
  settleTotalPrice?: number
  settleAttachmentList?: SysAttachment[] | null
}

/** The settlement of a waybill. `id` is its own, `quoteId` that of the quote. */
export interface FreightSettlement extends FreightTerms {
  quoteId: number
  billId?: number | null
  orderCode?: string
  /** the invoices that the provider has issued so far */
  dlvyInvoiceInfos?: EnteredInvoice[]
  dlvySettleItemList?: FreightSettlementRow[] | null
  settleAttachmentList?: SysAttachment[] | null
}

/** A settlement for the shipper to decide on, or a change of one with the values before and after. */
export interface SettlementToConfirm extends FreightTerms {
  dlvySettleItemList?: FreightSettlementRow[] | null
}
export interface SettlementChangeToConfirm extends FreightTerms {
  settleUpdateId: number
  beforeItem?: Pick<SettlementToConfirm, 'dlvySettleItemList'> | null
  afterItem?: Pick<SettlementToConfirm, 'dlvySettleItemList'> | null
}

/** A settlement among all of a waybill, with its sums. */
export interface SettlementRecord {
  id: number
  settleCode?: string
  /** of `waybillSettleStatusList` */
  status?: number
  settleTime?: number
  settleWeight?: number
  settleAmount?: number
  depositFare?: number
  settleTotalAmount?: number
  dlvySettleItemList?: FreightSettlementRow[] | null
}

export interface SettlementChangeRecord {
  id: number
  settleCode?: string
  /** a text, shown as it comes */
  statusStr?: string
  updateTime?: number
  beforeSettleWeightSum?: number
  beforeSettleAmountSum?: number
  afterSettleWeightSum?: number
  afterSettleAmountSum?: number
  dlvySettleUpdateItemVOList?:
    { beforeDlvySettleItem?: FreightSettlementRow | null; afterDlvySettleItem?: FreightSettlementRow | null }[] | null
}

/** The payments of a waybill. Shipper and provider each get only their own fields. */
export interface FreightPayments {
  payAmount?: number
  paidAmount?: number
  waitPayAmount?: number
  receivableAmount?: number
  receivedAmount?: number
  waitReceivableAmount?: number
  settleAmount?: number
  /** the service fee of each side, before and after a discount in per cent */
  billServiceDiscountRate?: number
  billPayServiceAmountBefore?: number
  buyerPayServiceAmount?: number
  quoteServiceDiscountRate?: number
  quotePayServiceAmountBefore?: number
  sellerPayServiceAmount?: number
  /** the bonds of shipper and provider, and which of them are paid */
  performanceBillAmount?: number
  performanceQuoteAmount?: number
  performanceStatus?: number
  /** what moved, and what is frozen */
  itemList?: MoneyMovement[] | null
  depositItemList?: MoneyMovement[] | null
  receiveItemList?: MoneyMovement[] | null
  receiveDepositItemList?: MoneyMovement[] | null
}

export interface FreightInvoice extends OrderInvoice {
  id: number
  /** the user who has entered it */
  creator?: string
}

/** The invoices of a waybill, with their sums and with what was settled. */
export interface FreightInvoices {
  settleWeight?: number
  settleAmount?: number
  sumInvoiceNum?: number
  sumInvoiceAmount?: number
  itemList?: FreightInvoice[] | null
}

/** An invoice in the list of a company's, with both companies. */
export interface ListedFreightInvoice extends OrderInvoice {
  billCode?: string
  billCompanyName?: string
  quoteCompanyName?: string
}
