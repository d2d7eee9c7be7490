import type { SysAttachment } from './attachment'

/** Taxes in per cent, as numbers or as the texts that were typed; the surcharge is one on the VAT. */
export interface TaxRates {
  addTax: number | string
  personalTax: number | string
  vatSurcharge: number | string
}

/** The taxes when the buyer issues the invoice for the seller: withheld from the seller, and paid for the seller. */
export interface TaxConfig {
  payment: TaxRates
  withholding: TaxRates
}

/** How a shop presents itself. */
export interface ShopProfile {
  introduction?: string
  mainBusiness?: string
  coverage?: string
  businessScope?: string
  contacts?: string
  phone?: string
}

export interface ShopInfo extends ShopProfile {
  id: number
  companyId: number
  companyName: string
  attachment?: SysAttachment
  qrAttachment?: SysAttachment
  /** who may follow: 0 everybody, 1 whom the shop approves, 2 nobody */
  attentionOption?: number
  /** whether the user's company follows the shop: "已关注", "未关注", "关注审核中" */
  attentionStatus?: string
  /** the company's VAT rate in per cent */
  taxRate?: number
  /** 0 while the paid deposit may be asked back */
  isUnFreeDepose?: number
  /** a `TaxConfig` as JSON text: `readTaxConfig` reads it */
  taxConfig?: string
}

/** The fields of the own shop that a company can change. */
export interface ShopSettings extends ShopProfile {
  attachmentIds: string
  qrAttachmentIds: string
  attentionOption: number
  taxConfig: TaxConfig
}

export interface FollowedShop {
  id: number
  companyName: string
  attachment?: SysAttachment
  businessScope?: string
  /** in days */
  followTime?: number
}

/** What waits for the user's approval. */
export interface ShopFlow {
  id: number
  /** 0 a company wants to follow the shop, 1 breach of an order, 2 a deposit is asked back, 3 breach of a waybill */
  auditType: number
  /** 0 waits, 1 approved, 2 refused */
  auditStatus: number
  createTime: number
  flowCompanyName?: string
  /** the details of the type, as JSON text */
  content?: string
}

/** A row of a shop's price list. */
interface ListedPrice {
  id: number
  remark?: string
  /** the tick of its form, which is sent along; it means nothing */
  isChecked?: number
  /** must not be sent back */
  unionId?: unknown
}

/** The price at which a shop buys. In yuan with tax; one bound may be missing. */
export interface ReceiptPrice extends ListedPrice {
  /** the buyer */
  companyId: number
  breed: string
  spec: string
  minPrice?: number
  maxPrice?: number
  /** the same less the withheld taxes */
  minHomePrice?: number
  maxHomePrice?: number
  /** 0 fetched by the buyer, 1 brought by the seller */
  deliveryType: number
  /** per cent */
  taxRate: number
  buyerMaterialName: string
  transportCity: string
}

/** A receipt price as its shop saves it: what is new has no id, an empty bound is 0. */
export type SentReceiptPrice = Partial<ReceiptPrice> &
  Record<'minPrice' | 'maxPrice' | 'minHomePrice' | 'maxHomePrice', number> & {
    /** as they are shown */
    deliveryTypeName: string
    taxRateName: string
  }

/** A logistics provider's price for a route. Places are the names of province, city and district, joined by "-". */
export interface FreightPrice extends ListedPrice {
  startAddress: string
  endAddress: string
  /** of the store's `carTypeMap` */
  carType: number
  carTypeName?: string
  /** yuan a ton */
  price: number
}

/** A freight price as its shop saves it: what is new has no id, and the price is a text. */
export type SentFreightPrice = Partial<Omit<FreightPrice, 'carType' | 'price'>> & {
  carType: number | ''
  price: string
  carTypeName: string
}
