import type { PaymentOrder } from '@/config/pageLinks'
import type { Untyped } from '../commandModule'
import type { SysAttachment } from '../records/attachment'
import type { DlvyDemand, FreightMember } from '../records/freight'
import type { Verdict } from './freight'

type File = Pick<SysAttachment, 'id' | 'path' | 'name'> & { url?: string }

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

/** What the forms of a demand and of a waybill send alike, codes with their names. */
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

/** A stored demand goes back with every field that its form doesn't show. */
export type DemandToSave = TermsToSave & Omit<Partial<DlvyDemand>, keyof TermsToSave | 'itemList'> & {
  businessType: number
  businessTypeName: string
  deliveryMaterialName: string
  transportMaterialName: string
  memberList: FreightMember[]
  itemList: [ItemToSave & { price: string; maxPriceRate: string }]
}

export type WaybillToCreate = TermsToSave & {
  quoteCompanyId: number
  quoteCompanyName: string
  quoteUserId: number
  quoteUserName: string
  /** the quoter's phone number and name, as he was chosen */
  userLabel: string
  mobile: string
  itemList: [ItemToSave & { transportCapacity: string; quotePrice: string; quoteAmount: string }]
}

/** Which quotes of a demand are accepted or refused, each with those of its vehicles that shall go. */
export interface QuoteChoice {
  status: 0 | 1
  demandId: number | string
  /** 1: no further quotes are wanted */
  isEnd: 0 | 1
  quoteList: { quoteId: number; dlvyVehicleInfoIdList: number[] }[]
  approvalOpinion: string
}

/** Freight demands, confirmations and waybill settlement. */
export interface FreightConfirmationCommands extends Untyped<
  | 'settle_dlvy_bill'
  | 'settle_dlvy_bill_update'
  | 'query_dlvy_settle_confirm'
  | 'confirm_dlvy_settle'
  | 'query_settle_update_confirm_info'
  | 'settle_dlvy_bill_update_confirm'
> {
  /** a deposit may be due before the demand is published */
  save_dlvy_demand_apply: { data: Omit<DemandToSave, 'id'>; answer: PaymentOrder | null }
  modify_dlvy_demand_apply: { data: DemandToSave & { id: number }; answer: PaymentOrder | null }
  /** for each waybill that begins a performance bond may be due */
  confirm_dlvy_quote: { data: QuoteChoice; answer: PaymentOrder | null }

  /** whether the company may create waybills by itself */
  create_bill_check: { data: object; answer: unknown }
  create_bill: { data: WaybillToCreate; answer: PaymentOrder | null }
  revoke_bill: { data: { billId: number }; answer: unknown }
  /** the provider's answer to such a waybill, after which his bond may be due */
  confirm_bill: { data: { quoteId: number | string; status: 0 | 1 }; answer: PaymentOrder | null }

  confirm_dlvy_quote_car: { data: { id: number | string; status: Verdict }; answer: unknown }
  confirm_dlvy_receipt_info: { data: { id: number | string; status: Verdict }; answer: unknown }
}
