import dayjs from 'dayjs'
import type { DemandToSave, ItemToSave, TermsToSave, WaybillToCreate } from '@/api/commands/freightConfirmations'
import type { Contact } from '@/api/commands/lookups'
import { partOf } from '@/api/inForm'
import type { DlvyDemand, FreightMember } from '@/api/records/freight'
import type { UserRecord } from '@/api/records/user'
import { type Attachments, useAttachments } from '@/composables/useAttachments'
import { type Check, type FieldOf, inRows } from '@/composables/useForm'
import { biddingModeList, competeTypeList, CONFIRM_TYPE_OPTIONS } from '@/config/appConfig'
import { transportTypeModeList } from '@/config/hostConfig'
import type { Option } from '@/config/option'
import { bigMultipy } from '@/util/bigNumberHelpers'
import type { NumberOptions } from '@/util/directive'
import { omit } from '@/util/omit'
import { isDecimal, isMobilePhone, isZeroAmount } from '@/util/pcValidate'
import { getLabelName, timestampToString, toFixed } from '@/util/utils'
import { quotient } from './arithmetic'
import { carTypeName } from './facts'
import { capacityNotice, priceNotice } from './notices'
import { freightModes, freightSettleMethods, isDirected, isLumpSum } from './vocabulary'

/** The shipper's two forms: a freight demand, and a waybill without one. Most of their fields are the same. */

// The fields

interface Priced {
  competeType?: number | ''
}

/** An error text, and when to show it. Without a function, it is shown when the field is empty. */
type Rule = readonly [text: string, isWrong?: (value: string, form: Priced) => boolean]

export interface TermsField {
  label: string
  /** the kind of control; without it the form has to provide one */
  as?: 'text' | 'day' | 'minute' | 'choice' | 'files'
  /** the most characters that can be typed and sent */
  maxlength?: number
  inputmode?: 'decimal' | 'numeric' | 'tel'
  /** for a number: the filter while typing */
  number?: NumberOptions
  unit?: string | ((form: Priced) => string)
  rules?: readonly Rule[]
}

const text = (label: string, missing?: string, more: Partial<TermsField> = {}): TermsField => ({
  label,
  as: 'text',
  rules: missing ? [[missing]] : [],
  ...more,
})
const person = (label: string, missing: string) => text(label, missing, { maxlength: 10 })
const phone = (label: string, missing: string) =>
  text(label, missing, {
    inputmode: 'tel',
    rules: [[missing], ...isMobilePhone.rules],
  })
const tonnage = (label: string, missing: string) =>
  text(label, missing, {
    number: { int: 5, decimals: 4, max: 99999.9999 },
    unit: '吨',
    rules: [
      [missing],
      ['运输重量不能为0', isZeroAmount],
      ['重量请保留5位正整数,4位小数', value => !isDecimal(value, 5, 4)],
    ],
  })
/** The check of a price with at most `whole` digits before the point. */
const yuanRule = (name: string, whole: number, holds: (form: Priced) => boolean = () => true): Rule => [
  `${name}请保留${whole}位正整数,2位小数`,
  (value, form) => holds(form) && !isDecimal(value, whole, 2),
]
const price = (name: string, missing: string, digits: readonly Rule[], unit: TermsField['unit']) =>
  text(`${name}：`, missing, {
    inputmode: 'decimal',
    unit,
    rules: [[missing], [`${name}不能为0`, isZeroAmount], ...digits],
  })
const chosen = (label: string, missing: string): TermsField => ({ label, as: 'choice', rules: [[missing]] })

const table = {
  // the provider of a waybill
  quoteCompanyId: { label: '物流商：', rules: [['请选择物流商']] },
  quoter: { label: '报价人：', rules: [['请选择报价人']] },

  businessType: { label: '业务模式：' },
  deliveryTime: { label: '用车时间：', as: 'minute', rules: [['请选择用车时间']] },
  endTime: { label: '截至日期：', as: 'day', rules: [['请选择截至日期']] },
  goodsName: text('货物名称：', '请输入货物名称', { maxlength: 10 }),
  deliveryMaterialName: { label: '发货料场：' },
  startAddress: text('起始地：', '请选择起始地'),
  transportMaterialName: { label: '收货料场：' },
  endAddress: text('目的地：', '请选择目的地'),
  num: text('用车数量：', undefined, {
    inputmode: 'numeric',
    unit: '辆',
    rules: [['用车数量请输入最小1位,最大4位的正整数', value => Number(value) !== 0 && !/^[1-9]\d{0,3}$/.test(value)]],
  }),
  deliveryPerson: person('发货联系人：', '请输入发货联系人'),
  deliveryPhone: phone('发货联系方式：', '发货请输入联系方式'),
  receivePerson: person('收货联系人：', '请输入收货联系人'),
  receivePhone: phone('收货联系方式：', '收货请输入联系方式'),
  settleType: chosen('结算方式：', '请选择结算方式'),
  // Trap: a demand without a value comes back with "0.00", which must pass.
  amount: text('货物价值：', undefined, {
    number: { int: 8, decimals: 2, max: 99999999.99 },
    unit: '元',
    rules: [['货物价值不能为0', value => value === '0'], yuanRule('货物价值', 8)],
  }),
  carRemark: text('车辆要求：', undefined, { maxlength: 30 }),
  competeType: chosen('竞价方式：', '请选择竞价方式'),
  demandPerson: { label: '制单人：' },
  transportType: chosen('运输方式：', '请选择运输方式'),
  publishDate: { label: '发布日期：', as: 'day', rules: [['请选择发布日期']] },
  isSpecify: { label: '定向物流需求：' },
  remark: text('备注：', undefined, { maxlength: 50 }),
  attachments: { label: '附件：', as: 'files' },

  // the goods
  breed: chosen('品名：', '请输入品名'),
  spec: text('规格：', '请输入规格', { maxlength: 50 }),
  weight: tonnage('运输重量：', '请输入运输重量'),
  price: price(
    '拦标价',
    '请输入拦标价',
    [yuanRule('拦标价', 7, isLumpSum), yuanRule('拦标价', 3, form => !isLumpSum(form))],
    form => (isLumpSum(form) ? '元' : '元/吨'),
  ),
  maxPriceRate: text('拦标价上限：', undefined, {
    inputmode: 'numeric',
    unit: '%',
    rules: [['请输入拦标价上限'], ['拦标价上限请保留0-100的数', value => !/^([1-9]?\d|100)$/.test(value)]],
  }),
  carType: chosen('需求车型：', '请选择需求车型'),
  goodsAttachments: { label: '货物图片：', as: 'files' },

  // the weight for the provider, and the price
  transportCapacity: tonnage('可供运力：', '请输入可供运力'),
  quotePrice: price('运输单价', '请输入运输单价', [yuanRule('运输单价', 3)], '元/吨'),
  quoteAmount: price('金额', '请输入金额', [yuanRule('金额', 6)], '元'),
} satisfies Record<string, TermsField>

export type FieldName = keyof typeof table
export const termsFields: Record<FieldName, TermsField> = table

const whoAndHow = [
  'num',
  'deliveryPerson',
  'deliveryPhone',
  'receivePerson',
  'receivePhone',
  'settleType',
  'amount',
  'carRemark',
  'competeType',
] as const

/** The fields of each form, in their order. */
export const demandFields = {
  terms: [
    'businessType',
    'deliveryTime',
    'endTime',
    'goodsName',
    'deliveryMaterialName',
    'startAddress',
    'transportMaterialName',
    'endAddress',
    ...whoAndHow,
    'transportType',
    'publishDate',
    'isSpecify',
    'remark',
    'attachments',
  ],
  goods: ['breed', 'spec', 'weight', 'price', 'maxPriceRate', 'carType', 'goodsAttachments'],
} as const
export const waybillFields = {
  terms: [
    'quoteCompanyId',
    'quoter',
    'goodsName',
    'deliveryTime',
    'startAddress',
    'endAddress',
    ...whoAndHow,
    'demandPerson',
    'transportType',
    'remark',
    'attachments',
  ],
  goods: ['breed', 'spec', 'goodsAttachments', 'carType', 'weight', 'transportCapacity', 'quotePrice', 'quoteAmount'],
} as const

const checksOf = <Form extends Priced & object>({
  terms,
  goods,
}: Record<'terms' | 'goods', readonly (FieldName & keyof Form)[]>): Check<Form>[] =>
  [...terms, ...goods].flatMap(name =>
    (termsFields[name].rules ?? []).map(([text, isWrong]): Check<Form> => [
      name as FieldOf<Form>,
      text,
      isWrong && (form => isWrong(String(form[name] ?? ''), form)),
    ]),
  )

// The data of the forms: numbers and days are texts, "" means not chosen

type TermsText =
  | 'deliveryTime'
  | 'endTime'
  | 'publishDate'
  | 'goodsName'
  | 'startAddress'
  | 'endAddress'
  | 'num'
  | 'deliveryPerson'
  | 'deliveryPhone'
  | 'receivePerson'
  | 'receivePhone'
  | 'amount'
  | 'carRemark'
  | 'remark'
  | 'breed'
  | 'spec'
  | 'weight'
type TermsCode = 'settleType' | 'competeType' | 'transportType' | 'carType'

type Terms = Record<TermsText, string> &
  Record<TermsCode, number | ''> &
  Record<'attachments' | 'goodsAttachments', Attachments>

export interface DemandForm
  extends Terms, Record<'deliveryMaterialName' | 'transportMaterialName' | 'price' | 'maxPriceRate', string> {
  businessType: number | ''
  isSpecify: number
  memberList: FreightMember[]
}

export interface WaybillForm extends Terms, Record<'transportCapacity' | 'quotePrice' | 'quoteAmount', string> {
  quoteCompanyId: number | ''
  quoteCompanyName: string
  /** the contact at the provider */
  quoter?: Contact
  /** the user who creates it */
  demandPerson: string
  /** the ceiling price of the demand that the form was filled from */
  price?: string
}

const filesOf = (attachments?: DlvyDemand['sysAttachmentList'], pictures?: DlvyDemand['sysAttachmentList']) => ({
  attachments: useAttachments({ maxCount: 9, maxMegabytes: 5, isCompress: 1 }, attachments ?? []),
  goodsAttachments: useAttachments({ maxCount: 1, maxMegabytes: 50, isCompress: 1 }, pictures ?? []),
})

/** An empty form, with the user's own name and number. */
const newTerms = ({ name, userName = '', mobile = '' }: Partial<UserRecord>): Terms => ({
  deliveryTime: '',
  endTime: '',
  publishDate: '',
  goodsName: '',
  startAddress: '',
  endAddress: '',
  num: '',
  deliveryPerson: name || userName,
  deliveryPhone: mobile,
  receivePerson: '',
  receivePhone: '',
  settleType: '',
  amount: '',
  carRemark: '',
  competeType: '',
  transportType: 0,
  remark: '',
  breed: '',
  spec: '',
  weight: '',
  carType: '',
  ...filesOf(),
})

export const newDemand = (user: Partial<UserRecord>): DemandForm => ({
  ...newTerms(user),
  businessType: '',
  isSpecify: 1,
  deliveryMaterialName: '',
  transportMaterialName: '',
  price: '',
  maxPriceRate: '0',
  memberList: [],
})

export const newWaybill = (user: Partial<UserRecord>): WaybillForm => ({
  ...newTerms(user),
  quoteCompanyId: '',
  quoteCompanyName: '',
  demandPerson: user.userName ?? '',
  transportCapacity: '',
  quotePrice: '',
  quoteAmount: '',
})

export const newMember = (): FreightMember => ({
  companyId: '',
  companyName: '',
  address: '',
  operator: '',
  operatorId: '',
  operatorMobile: '',
  businessScope: '',
})

const momentText = (time: number | null | undefined, pattern: string): string =>
  time ? timestampToString(time, pattern) : ''

/** The fields of a stored demand that both forms use. */
function storedTerms(demand: DlvyDemand): Terms & { price: string } {
  const { breed = '', spec = '', weight, price, carType, sysAttachmentList: pictures } = demand.itemList?.[0] ?? {}
  return {
    deliveryTime: momentText(demand.deliveryTime, 'YYYY-MM-DD HH:mm:ss'),
    endTime: momentText(demand.endTime, 'YYYY-MM-DD'),
    publishDate: momentText(demand.publishDate, 'YYYY-MM-DD'),
    goodsName: demand.goodsName ?? '',
    startAddress: demand.startAddress ?? '',
    endAddress: demand.endAddress ?? '',
    num: String(demand.num ?? ''),
    deliveryPerson: demand.deliveryPerson ?? '',
    deliveryPhone: demand.deliveryPhone ?? '',
    receivePerson: demand.receivePerson ?? '',
    receivePhone: demand.receivePhone ?? '',
    settleType: demand.settleType ?? '',
    amount: toFixed(demand.amount),
    carRemark: demand.carRemark ?? '',
    competeType: demand.competeType ?? '',
    transportType: demand.transportType ?? '',
    remark: demand.remark ?? '',
    breed,
    spec,
    weight: toFixed(weight, 4),
    price: toFixed(price),
    carType: carType ?? '',
    ...filesOf(demand.sysAttachmentList, pictures),
  }
}

export const storedDemand = (demand: DlvyDemand): DemandForm => ({
  ...storedTerms(demand),
  businessType: demand.businessType ?? '',
  isSpecify: isDirected(demand) ? 0 : 1,
  deliveryMaterialName: demand.deliveryMaterialName ?? '',
  transportMaterialName: demand.transportMaterialName ?? '',
  maxPriceRate: String(demand.itemList?.[0]?.maxPriceRate ?? 0),
  memberList: demand.specifyCompanyList ?? [],
})

/** A waybill form filled from a demand. */
export const waybillFor = (demand: DlvyDemand, user: Partial<UserRecord>): WaybillForm => ({
  ...newWaybill(user),
  ...storedTerms(demand),
})

// Checks

export const demandChecks = (form: DemandForm): Check<DemandForm>[] => [
  ['publishDate', '发布日期不能大于截至日期', ({ publishDate, endTime }) => !!endTime && publishDate > endTime],
  ...checksOf<DemandForm>(demandFields),
  ...(isDirected(form) ? inRows(form, 'memberList', [['companyName', '请选择会员']]) : []),
]

/** Of a lump sum only the sum is typed. */
export const waybillChecks = (form: WaybillForm): Check<WaybillForm>[] =>
  checksOf<WaybillForm>(waybillFields).filter(([field]) => field !== 'quotePrice' || !isLumpSum(form))

/** Whether a lump sum is more than 1000 yuan a ton, which may be a typing error. */
export const isUnusual = (form: Pick<DemandForm, 'competeType' | 'price' | 'weight'>): boolean =>
  isLumpSum(form) && Number(form.price) > bigMultipy(form.weight, 1000)

/** The question before a demand is sent with an unusual price, or to nobody; empty if there is nothing to ask. */
export function askedAboutDemand(form: DemandForm, stored?: DlvyDemand): string {
  const notice = [
    isDirected(form) && !memberIds(form, stored) ? '没有定向会员，无人能报价。' : '',
    isUnusual(form) ? '拦标价超出正常水平，' : '',
  ].join('')
  return notice && `${notice}是否确认提交？`
}

/**
 * The question before a waybill is created with an unusual figure; empty if there is none. The ceiling price is that of
 * the demand, if it is paid in the same way.
 */
export function askedAboutWaybill(form: WaybillForm, demand?: Pick<DlvyDemand, 'competeType'> | null): string {
  const { competeType, weight, transportCapacity, quotePrice, quoteAmount, price } = form
  const notice = [
    capacityNotice(transportCapacity, '运输重量', weight),
    demand?.competeType !== competeType
      ? ''
      : isLumpSum(form)
        ? priceNotice('金额', quoteAmount, price)
        : priceNotice('运输单价', quotePrice, price),
    isUnusual({ competeType, weight, price: quoteAmount }) ? '金额超出正常水平，' : '',
  ].join('')
  return notice && `${notice}是否确认提交？`
}

type Prices = Pick<WaybillForm, 'quotePrice' | 'quoteAmount'>

/** Of a waybill's price for a ton and its amount, the one that follows from the other: the price if that is a lump sum. */
export const pricesOf = (form: Prices & Pick<WaybillForm, 'transportCapacity' | 'competeType'>): Partial<Prices> =>
  isLumpSum(form)
    ? { quotePrice: quotient(form.quoteAmount, form.transportCapacity) ?? '' }
    : { quoteAmount: toFixed(bigMultipy(form.transportCapacity, form.quotePrice)) }

// What is sent

const timeOf = (moment: string): number | null => (moment ? dayjs(moment).valueOf() : null)

const filesToSave = ({ items }: Attachments): ItemToSave['attachments'] =>
  items.map(item => {
    const { id, name, path } = item
    return partOf(item, { id, name, path, url: path })
  })

const itemToSave = ({ breed, spec, weight, carType, goodsAttachments }: Terms): ItemToSave => ({
  breed,
  spec,
  weight,
  weightUnit: '吨',
  carType,
  attachments: filesToSave(goodsAttachments),
  attachmentIds: goodsAttachments.ids,
})

function termsToSave(form: Terms, isSpecify: number, priceModes: readonly Option[]): TermsToSave {
  return {
    ...omit(form, ['breed', 'spec', 'weight', 'carType', 'goodsAttachments']),
    deliveryTime: timeOf(form.deliveryTime),
    endTime: timeOf(form.endTime),
    publishDate: timeOf(form.publishDate),
    settleTypeName: getLabelName(form.settleType, freightSettleMethods),
    competeTypeName: getLabelName(form.competeType, priceModes),
    transportTypeName: getLabelName(form.transportType, transportTypeModeList),
    carTypeName: carTypeName(form.carType),
    isSpecify,
    isSpecifyName: getLabelName(isSpecify, CONFIRM_TYPE_OPTIONS),
    specifyCompanyIds: '',
    attachments: filesToSave(form.attachments),
    attachmentIds: form.attachments.ids,
  }
}

/** The mode that is sent if the user has chosen none. */
export const UNCHOSEN_MODE = '撮合模式'

/** The ids of the chosen members. Those of a stored demand stay if the platform has sent nothing else of them. */
function memberIds(form: Pick<DemandForm, 'isSpecify' | 'memberList'>, stored?: DlvyDemand): string {
  if (!isDirected(form)) return ''
  if (!form.memberList.length && !stored?.specifyCompanyList?.length) return stored?.specifyCompanyIds ?? ''
  return form.memberList.map(({ companyId }) => companyId).join(',')
}

export function demandToSave({ price, maxPriceRate, ...form }: DemandForm): Omit<DemandToSave, 'id'> {
  const { businessType, deliveryMaterialName, transportMaterialName, memberList, isSpecify } = form
  return {
    ...termsToSave(form, isSpecify, competeTypeList),
    businessType: businessType || 0,
    businessTypeName: getLabelName(businessType, freightModes) || UNCHOSEN_MODE,
    deliveryMaterialName,
    transportMaterialName,
    memberList,
    specifyCompanyIds: memberIds(form),
    itemList: [{ ...itemToSave(form), price, maxPriceRate }],
  }
}

/** The data to change a demand. It keeps the fields that the form doesn't show. Its weight is that of its item. */
export function demandToModify(form: DemandForm, stored: DlvyDemand): DemandToSave & { id: number } {
  const saved = demandToSave(form)
  return {
    ...omit(stored, ['sysAttachmentList', 'itemList', 'specifyCompanyList', 'weight']),
    ...saved,
    specifyCompanyIds: memberIds(form, stored),
    itemList: [partOf(stored.itemList?.[0], saved.itemList[0])],
  }
}

export function waybillToCreate(data: WaybillForm): WaybillToCreate {
  const { transportCapacity, quotePrice, quoteAmount, price, quoter, ...form } = omit(data, ['demandPerson'])
  const { id = '', name = '', mobile = '' } = quoter ?? {}
  return {
    ...termsToSave(form, 1, biddingModeList),
    quoteCompanyId: form.quoteCompanyId,
    quoteCompanyName: form.quoteCompanyName,
    quoteUserId: id,
    quoteUserName: name,
    userLabel: `${mobile}(${name})`,
    mobile,
    itemList: [{ ...itemToSave(form), transportCapacity, quotePrice, quoteAmount, price }],
  }
}
