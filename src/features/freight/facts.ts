import type { FreightItem, FreightTerms } from '@/api/records/freight'
import { type Fact, fact, money, wide } from '@/components/records'
import { competeTypeList } from '@/config/appConfig'
import { useAppStore } from '@/store/modules/app'
import { byRow } from '@/util/changes'
import { getLabelName, showTime, sumFormat, timestampToString, toFixed } from '@/util/utils'
import { freightSettleMethods, isLumpSum, transportText } from './vocabulary'

/** Facts about demands, quotes and waybills. Each page chooses its lines and their order. */

/** Undefined where the figure is unknown, so that "-" stands there. */
export const figure = (value: number | undefined, places = 2) =>
  value === undefined ? undefined : toFixed(value, places)

/** The same with thousands commas. */
export const grouped = (value: number | undefined, places = 2) =>
  value === undefined ? undefined : sumFormat(value, places)

export const tons = (label: string, weight?: number, places = 4): Fact => fact(label, figure(weight, places), '吨')
export const yuan = (label: string, amount?: number, places = 2): Fact => money(label, figure(amount, places), '元')

const lines = {
  demandCode: ({ demandCode }) => fact('需求单号：', demandCode),
  billCode: ({ billCode }) => fact('运单号：', billCode),
  shipper: ({ companyName, billCompanyName }) => fact('需求方：', companyName || billCompanyName),
  provider: ({ quoteCompanyName }) => fact('报价方：', quoteCompanyName),
  goodsName: ({ goodsName }) => fact('货物名称：', goodsName),
  deliveryTime: ({ deliveryTime }) => fact('用车时间：', showTime(deliveryTime)),
  endTime: ({ endTime }) => fact('截至日期：', timestampToString(endTime)),
  startAddress: ({ startAddress }) => fact('起始地：', startAddress),
  endAddress: ({ endAddress }) => fact('目的地：', endAddress),
  num: ({ num }) => fact('用车数量：', num, '辆'),
  deliveryPerson: ({ deliveryPerson }) => fact('发货联系人：', deliveryPerson),
  deliveryPhone: ({ deliveryPhone }) => fact('发货联系方式：', deliveryPhone),
  receivePerson: ({ receivePerson }) => fact('收货联系人：', receivePerson),
  receivePhone: ({ receivePhone }) => fact('收货联系方式：', receivePhone),
  settleType: ({ settleType }) => fact('结算方式：', getLabelName(settleType, freightSettleMethods)),
  amount: ({ amount }) => fact('货物价值：', figure(amount, 2), '元'),
  /** the same with thousands commas */
  groupedAmount: ({ amount }) => fact('货物价值：', grouped(amount), '元'),
  carRemark: ({ carRemark }) => fact('车辆要求：', carRemark),
  remark: ({ remark }) => fact('备注：', remark),
  competeType: ({ competeType }) => fact('竞价方式：', getLabelName(competeType, competeTypeList)),
  transportType: ({ transportType }) => fact('运输方式：', transportText(transportType)),
  demandPerson: ({ demandPerson }) => fact('制单人：', demandPerson),
  quotePerson: ({ quotePerson }) => fact('报价人：', quotePerson),
} satisfies Record<string, (record: FreightTerms) => Fact>

export type TermsLine = keyof typeof lines

export const termsFacts = (record: FreightTerms, names: readonly TermsLine[]): Fact[] =>
  names.map(name => lines[name](record))

/** Facts as texts by their labels, so that the user is told which of them have changed. */
export const byLabel = (facts: readonly Fact[]): Record<string, string> =>
  Object.fromEntries(facts.map(({ label, value }) => [label.replace('：', ''), String(value ?? '')]))

// Goods

/** The name of a car type. Empty until the platform's list has been loaded. */
export const carTypeName = (code: number | '' | undefined): string => getLabelName(code, useAppStore().carTypeMap)

export const goodsNames = ({ breed, spec }: FreightItem): Fact[] => [fact('品名：', breed), fact('规格：', spec)]
export const carType = ({ carType }: FreightItem): Fact => fact('需求车型：', carTypeName(carType))

/** The most that the shipper wants to pay. 0 means no limit, as in a waybill without a demand. */
export const ceilingPrice = ({ price }: FreightItem, terms: Pick<FreightTerms, 'competeType'>): Fact =>
  fact('拦标价：', price ? toFixed(price) : undefined, isLumpSum(terms) ? '元' : '元/吨')

export const tonPrice = (label: string, price?: number): Fact => fact(label, figure(price, 2), '元/吨')

/** The weight and price that a provider offers. A lump sum has no price for a ton. */
export const offeredFacts = (
  item: FreightItem,
  terms: Pick<FreightTerms, 'competeType'>,
  places = 2,
  hasTonPrice = !isLumpSum(terms),
): Fact[] => [
  ...goodsNames(item),
  carType(item),
  tons('运输重量：', item.weight),
  ceilingPrice(item, terms),
  tons('可供运力：', item.transportCapacity, places),
  ...(hasTonPrice ? [tonPrice('运输单价：', item.quotePrice)] : []),
]

/** The weight and price that both sides have agreed on. */
export const agreedFacts = (
  item: FreightItem,
  terms: Pick<FreightTerms, 'competeType'>,
  hasTonPrice?: boolean,
): Fact[] => [...offeredFacts(item, terms, 4, hasTonPrice), yuan('运输金额：', item.quoteAmount)]

/** What `facts` says about each of the goods, for comparing. */
export const goodsByName = (
  items: readonly FreightItem[] | null | undefined,
  facts: (item: FreightItem) => readonly Fact[],
): ReturnType<typeof byRow> =>
  byRow(
    items,
    ({ breed }) => breed,
    item => byLabel(facts(item)),
  )

/** Where goods come from and go to. */
export const route = ({ startAddress, endAddress }: Pick<FreightTerms, 'startAddress' | 'endAddress'>): Fact[] => [
  wide('始发地：', startAddress),
  wide('目的地：', endAddress),
]
