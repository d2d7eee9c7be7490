import type { RowPage } from '../answer'
import type { SysAttachment } from '../records/attachment'
import type { DlvyVehicle } from '../records/fleet'
import type { DlvyDemand, FreightItem, FreightPaper, OpenDemand, QuoteRow, Waybill } from '../records/freight'
import type { PaymentOrder } from '../records/payment'

/** Codes with their names; empty for all. */
export interface VehicleFilter {
  vehicleNoLike: string
  /** one of `vehicleColours` */
  vehicleColorList: string
  vehicleColorListName: string
  /** one of the store's `carTypeMap` */
  carTypeList: number | ''
  carTypeListName: string
}

/** A range of days in epoch ms, the last to its end; empty for any. */
export type DayRange<Name extends string> = { [Key in `${Name}Begin` | `${Name}End`]: number | '' | null }

/** The query of the freight lists. Lists and texts without a filter field are sent empty. */
interface FreightQuery {
  statusList: readonly number[]
  type: 0
  endTime: readonly never[]
  pageNo: number
  pageSize: number
}

export interface FreightDemandQuery extends FreightQuery, DayRange<'publishDate'>, DayRange<'endTime'> {
  demandCodeLike: string
  billCodeLike: ''
  quoteCompanyNameLike: ''
  publishDate: readonly never[]
  businessTypeList: readonly number[]
}

export interface RowQuery extends FreightQuery, DayRange<'createTime'>, DayRange<'endTime'> {
  billCodeLike: string
  quoteCompanyNameLike: string
  createTime: readonly never[]
}

/** Regions by the names of their parts; bounds as numbers, null for none. */
export interface MarketQuery {
  breed: string
  carRemark: string
  waitWeightStart: number | null
  waitWeightEnd: number | null
  priceStart: number | null
  priceEnd: number | null
  competeType?: number
  startProvince?: string
  startCity?: string
  startCounty?: string
  endProvince?: string
  endCity?: string
  endCounty?: string
  pageNo: number
  pageSize: number
}

/** A vehicle with its driver as forms send it, the papers by their ids. */
export type VehicleToSend = Record<FreightPaper, SysAttachment['id'] | ''> & {
  vehicleNo: string
  vehicleColour: string
  carType: number | ''
  vehicleId?: number | null
  driver: string
  phone: string
  cardNumber: string
}

type Offered = 'transportCapacity' | 'quotePrice' | 'quoteAmount'
/** A demand's item with what is quoted for it, figures as they were typed. */
export type QuotedItem = Omit<FreightItem, 'id' | Offered> & { [Name in Offered]?: number | string } & {
  id: ''
  demandItemId: number
}

export interface ReceiptToSend {
  vehicleNo: string
  driver: string
  idCard: string
  /** ids, joined by "," */
  attachmentId: string
  startTime: number
  endTime: number
  weight?: FreightItem['weight']
  phone?: string
  vehicleColour?: string
  /** as they were typed */
  deliveryWeight: string
  transportWeight: string
  transportCinderWeight: string
}

/** Freight demands, quotes and dispatch. */
export interface FreightCommands {
  /** The monitoring asks by the flags: 0 for what is not subscribed to, 1 for what it sees. */
  page_dlvy_vehicle_info: {
    data: Partial<VehicleFilter> & { subFlag?: 0 | 1; onlineFlag?: 0 | 1; pageNo: number; pageSize: number }
    answer: RowPage<DlvyVehicle> | null
  }

  page_dlvy_demand_apply_list: { data: FreightDemandQuery; answer: RowPage<DlvyDemand> | null }
  /** with its quotes for 1 */
  query_dlvy_demand_detail: { data: { id: number; isQuote: 0 | 1 }; answer: DlvyDemand | null }
  /** a deposit may be due first */
  publish_dlvy_demand_apply: { data: { id: number }; answer: PaymentOrder | null }
  revoke_dlvy_demand_apply: { data: { id: number }; answer: unknown }
  /** what logistics providers may quote for */
  font_dlvy_bill_page: { data: MarketQuery; answer: RowPage<OpenDemand> | null }

  page_dlvy_quote_list: {
    data: RowQuery & { quoteCodeLike: string; billCompanyNameLike: string }
    answer: RowPage<QuoteRow> | null
  }
  /** by the id of the quote */
  query_dlvy_quote_detail: { data: { id: number; isQuote?: 1 }; answer: Waybill | null }
  /** a performance bond may be due */
  save_dlvy_quote: {
    data: { demandId: number; itemList: QuotedItem[]; vehicleDTOList: VehicleToSend[] }
    answer: PaymentOrder | null
  }
  revoke_dlvy_quote: { data: { quoteId: number }; answer: unknown }
  close_dlvy_quote: { data: { id: number }; answer: unknown }

  upload_dlvy_contract_attachment: {
    data: { id: number; contractAttachmentId: string }
    answer: unknown
  }
  save_dlvy_quote_car: { data: { id: number; vehicleDTOList: VehicleToSend[] }; answer: unknown }
  revoke_dlvy_quote_car: { data: { id: number }; answer: unknown }
  /** exchanges the vehicles of a waybill under way, once the shipper agrees */
  save_dlvy_quote_update: { data: { id: number; vehicleDTOList: VehicleToSend[] }; answer: unknown }
  revoke_dlvy_quote_update: { data: { id: number }; answer: unknown }
  confirm_dlvy_quote_update: { data: { id: number; status: Verdict }; answer: unknown }
  save_dlvy_receipt_info: { data: { quoteId: number; dlvyReceiptInfoListDTOList: ReceiptToSend[] }; answer: unknown }
  revoke_dlvy_receipt_info: { data: { id: number }; answer: unknown }

  /** take back a settlement, or a change of one */
  settle_dlvy_bill_revoke: { data: { billId: number }; answer: unknown }
  settle_dlvy_bill_update_revoke: { data: { billId: number }; answer: unknown }
}

/** Some decisions are sent in words, others as 1 and 0. */
export type Verdict = '通过' | '驳回'
