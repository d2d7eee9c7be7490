import type { ListingTrade } from '@/api/commands/mall'
import type { Listing } from '@/api/records/listing'
import type { Check } from '@/composables/useForm'
import { bigMultipy } from '@/util/bigNumberHelpers'
import { fieldChecks, isNum } from '@/util/pcValidate'
import { tradingUnit, UNLIMITED } from './quantity'
import { type ListingSide, purchaseDemands, resources } from './sides'

/** The form that answers a listing: to supply a purchase demand, or to order a resource. */
export interface TradeEntry {
  /** as typed */
  saleWeight: string
  saleNum: string
  currentNumUnit: string
  /** the user's own yard and its address */
  yard: string
  place: string
}

/** The differences between the two forms. */
export interface AnswerKind {
  /** the kind of the listing: its owner's yard and address are shown */
  of: ListingSide
  /** the user's own side: its yard and address are filled in */
  as: ListingSide
  goods: string
  price: string
  weight: string
  num: string
  numPlaceholder: string
  placePlaceholder: string
  contact: string
  company: string
  amount: string
  action: string
  /** tells the payment page which form has opened it */
  from: string
}

export const SUPPLY: AnswerKind = {
  of: purchaseDemands,
  as: resources,
  goods: '供货信息',
  price: '供货单价：',
  weight: '供货重量',
  num: '供货数量：',
  numPlaceholder: '请选择',
  placePlaceholder: '请选择',
  contact: '买家信息',
  company: '买家：',
  amount: '预计金额：',
  action: '提交报价',
  from: 'resourceSubmit',
}

export const ORDER: AnswerKind = {
  of: resources,
  as: purchaseDemands,
  goods: '下单信息',
  price: '价格：',
  weight: '重量',
  num: '数量：',
  numPlaceholder: '请输入',
  placePlaceholder: '请输入',
  contact: '卖家信息',
  company: '销售商家：',
  amount: '金额：',
  action: '立即下单',
  from: 'ImmediateOrder',
}

/** Fills the form from the listing. Not the seller's yard of a demand: it would be another seller's. */
export const newEntry = (listing: Listing, { as: own }: AnswerKind): TradeEntry => ({
  saleWeight: '',
  saleNum: '',
  currentNumUnit: listing.numUnit === UNLIMITED ? '件' : listing.numUnit || '件',
  yard: own === resources ? '' : (listing[own.yard] ?? ''),
  place: listing[own.place] ?? '',
})

const isAbove = (text: string, limit = Infinity): boolean => Number(text) > limit

export function entryChecks(listing: Listing, { as: own, weight: weightLabel }: AnswerKind): Check<TradeEntry>[] {
  const { num, numUnit, weight, weightUnit, minTradeWeight = 0, maxTradeWeight, deliveryType } = listing
  // Without an address if the seller brings the goods.
  const mayLackPlace = own === resources && deliveryType !== 0
  return [
    ['saleWeight', `请输入${weightLabel}`],
    ['saleWeight', '重量请保留6位正整数,4位小数', ({ saleWeight }) => !/^\d{1,6}(\.\d{1,4})?$/.test(saleWeight)],
    ['saleWeight', '重量不能为0', ({ saleWeight }) => Number(saleWeight) === 0],
    [
      'saleWeight',
      `重量不能超过${weight}`,
      ({ saleWeight }) => weightUnit !== UNLIMITED && isAbove(saleWeight, weight),
    ],
    ['saleWeight', `重量不能小于${minTradeWeight}`, ({ saleWeight }) => Number(saleWeight) < minTradeWeight],
    ['saleWeight', `重量不能大于${maxTradeWeight}`, ({ saleWeight }) => isAbove(saleWeight, maxTradeWeight)],
    ...fieldChecks('saleNum', isNum),
    ['saleNum', `最大数量不能超过${num}`, ({ saleNum }) => numUnit !== UNLIMITED && isAbove(saleNum, num)],
    ...(mayLackPlace
      ? []
      : ([
          ['yard', `请输入${own.yardLabel}`],
          ['place', `请输入${own.placeLabel}`],
        ] satisfies Check<TradeEntry>[])),
  ]
}

/** The amount in yuan. An incomplete weight counts as 0. */
export const tradedAmount = ({ price }: Listing, { saleWeight }: Pick<TradeEntry, 'saleWeight'>): number | string =>
  bigMultipy(saleWeight, price, 2) || '0.00'

/** The data to send: the whole listing, but with the traded amounts. */
export const tradeOf = (
  listing: Listing,
  { yard, place, ...entry }: TradeEntry,
  { as: own }: AnswerKind,
  orderUserType: 1 | null,
): ListingTrade => ({
  ...listing,
  ...entry,
  currentWeightUnit: tradingUnit(listing),
  [own.yard]: yard,
  [own.place]: place,
  num: entry.saleNum,
  weight: entry.saleWeight,
  numUnit: entry.currentNumUnit,
  amount: tradedAmount(listing, entry),
  orderUserType,
})
