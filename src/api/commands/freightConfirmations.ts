import type { SysAttachment } from '../records/attachment'
import type {
  DlvyDemand,
  FreightMember,
  SettlementChangeToConfirm,
  FreightSettlementRow,
  SettlementToConfirm,
} from '../records/freight'
import type { PaymentOrder } from '../records/payment'
import type { Verdict } from './freight'

type File = Partial<Pick<SysAttachment, 'id' | 'path' | 'name'>> & { url?: string }

/** The one item of a demand or a waybill, figures as they were typed. */
export interface ItemToSave {
  breed: string
  spec: string
  weight: string
  weightUnit: '吨'
  carType: number | ''
  attachments: File[]
  attachmentIds: string
}

/** The fields that the forms of a demand and of a waybill share. Codes are sent with their names. */
export interface TermsToSave {
  goodsName: string
  deliveryTime: number | null
  endTime: number | null
  publishDate: number | null
  startAddress: string
  endAddress: string
  num: string
  deliveryPerson: string
  deliveryPhone: string
  receivePerson: string
  receivePhone: string
  settleType: number | ''
  settleTypeName: string
  amount: string
  carRemark: string
  remark: string
  competeType: number | ''
  competeTypeName: string
  transportType: number | ''
  transportTypeName: string
  carTypeName: string
  isSpecify: number
  isSpecifyName: string
  /** joined by "," */
  specifyCompanyIds: string
  attachments: File[]
  attachmentIds: string
}

/** A demand to save. A stored one keeps the fields that the form doesn't show. */
export type DemandToSave = TermsToSave &
  Omit<Partial<DlvyDemand>, keyof TermsToSave | 'itemList'> & {
    businessType: number
    businessTypeName: string
    deliveryMaterialName: string
    transportMaterialName: string
    memberList: FreightMember[]
    itemList: [ItemToSave & { price: string; maxPriceRate: string }]
  }

export type WaybillToCreate = TermsToSave & {
  quoteCompanyId: number | ''
  quoteCompanyName: string
  quoteUserId: number | ''
  quoteUserName: string
  /** phone number and name of the chosen contact */
  userLabel: string
  mobile: string
  /** with the ceiling price of the demand that the form began with */
  itemList: [ItemToSave & { transportCapacity: string; quotePrice: string; quoteAmount: string; price?: string }]
}

/** Which quotes of a demand are accepted or refused, each with those of its vehicles that shall go. */
export interface QuoteChoice {
  status: 0 | 1
  demandId: number
  /** 1: no further quotes are wanted */
  isEnd: 0 | 1
  quoteList: { quoteId: number; dlvyVehicleInfoIdList: number[] }[]
  approvalOpinion: string
}

type Settled = 'settleWeight' | 'settlePrice' | 'settleAmount' | 'depositFare' | 'settleTotalPrice'
/**
 * A row for each vehicle, figures as they were typed. The row's own id goes under another name: first that of the
 * vehicle, in a change that of the settled row. The spelling is the platform's.
 */
export interface FreightToSettle {
  quoteId: number
  itemList: (Omit<FreightSettlementRow, 'id' | Settled> & { [Name in Settled]?: number | string } & {
    id: ''
    vechicleId?: number
    settleItemId?: number
  })[]
  /** joined by "," */
  attachmentIds: string
}

export interface Judgement {
  status: 0 | 1
  approvalOpinion: string
}

/** Freight demands, confirmations and waybill settlement. */
export interface FreightConfirmationCommands {
  /** a deposit may be due before the demand is published */
  save_dlvy_demand_apply: { data: Omit<DemandToSave, 'id'>; answer: PaymentOrder | null }
  modify_dlvy_demand_apply: { data: DemandToSave & { id: number }; answer: PaymentOrder | null }
  /** for each waybill that begins a performance bond may be due */
  confirm_dlvy_quote: { data: QuoteChoice; answer: PaymentOrder | null }

  /** whether the company may create waybills by itself */
  create_bill_check: { data: object; answer: unknown }
  create_bill: { data: WaybillToCreate; answer: PaymentOrder | null }
  revoke_bill: { data: { billId: number }; answer: unknown }
  /** the provider's answer to such a waybill; a bond may be due afterwards */
  confirm_bill: { data: { quoteId: number; status: 0 | 1 }; answer: PaymentOrder | null }

  settle_dlvy_bill: { data: FreightToSettle; answer: unknown }
  /** by the id of the settlement too */
  settle_dlvy_bill_update: { data: FreightToSettle & { id: number }; answer: unknown }
  query_dlvy_settle_confirm: { data: { billId: number }; answer: SettlementToConfirm | null }
  confirm_dlvy_settle: { data: Judgement & { billId: number }; answer: unknown }
  query_settle_update_confirm_info: { data: { billId: number }; answer: SettlementChangeToConfirm | null }
  settle_dlvy_bill_update_confirm: { data: Judgement & { settleUpdateId: number }; answer: unknown }

  confirm_dlvy_quote_car: { data: { id: number; status: Verdict }; answer: unknown }
  confirm_dlvy_receipt_info: { data: { id: number; status: Verdict }; answer: unknown }
}
