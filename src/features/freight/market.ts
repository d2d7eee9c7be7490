/*
 * Turns what a user enters to search the market into a query, and tells why a demand can't be
 * quoted. A filter starts as `noMarketFilter`, is described to the form by `marketFields`, judged
 * by `marketChecks` and mapped by `marketQuery`. The checks have to come before the mapping, which
 * converts bounds with `Number` and would pass on NaN. `barred` needs no filter, just the demand
 * and the user's company.
 */
import type { MarketQuery } from '@/api/commands/freight'
import type { DlvyDemand, OpenDemand } from '@/api/records/freight'
import type { UserRecord } from '@/api/records/user'
import type { FilterField } from '@/components/filterFields'
import type { RegionNames } from '@/components/regionChoice'
import type { Check } from '@/composables/useForm'
import { competeTypeList } from '@/config/appConfig'
import { isDirected } from './vocabulary'

/** The market of open demands: its filter, and whom it lets quote. */

/** The lower and the upper bound, as typed. */
type Range = [string, string]

export interface MarketFilter {
  startAddress: RegionNames
  endAddress: RegionNames
  breed: string
  /**
   * Bounds stay text, so that a half-typed "1." can be held and judged.
   */
  waitWeight: Range
  /** of `competeTypeList` */
  competeType: number | ''
  price: Range
  carRemark: string
}

/**
 * A function, so that each caller gets arrays of its own.
 */
export const noMarketFilter = (): MarketFilter => ({
  startAddress: [],
  endAddress: [],
  breed: '',
  waitWeight: ['', ''],
  competeType: '',
  price: ['', ''],
  carRemark: '',
})

export const marketFields: readonly FilterField<MarketFilter>[] = [
  { kind: 'region', key: 'startAddress', label: '起始地' },
  { kind: 'region', key: 'endAddress', label: '目的地' },
  { kind: 'text', key: 'breed', label: '品名', maxlength: 20 },
  { kind: 'range', key: 'waitWeight', label: '待供运力(吨)：' },
  { kind: 'tags', key: 'competeType', label: '竞价方式', options: competeTypeList },
  { kind: 'range', key: 'price', label: '拦标价：' },
  { kind: 'text', key: 'carRemark', label: '车辆要求', maxlength: 30 },
]

/**
 * Empty text means no bound and becomes null, because `Number('')` would give 0. A typed "0" stays
 * 0.
 */
const figure = (text: string) => (text ? Number(text) : null)

export function marketQuery({
  startAddress,
  endAddress,
  breed,
  waitWeight,
  competeType,
  price,
  carRemark,
}: MarketFilter): Omit<MarketQuery, 'pageNo' | 'pageSize'> {
  // The names stand in the order province, city, county. A shorter choice leaves the rest
  // undefined.
  const [startProvince, startCity, startCounty] = startAddress.map(name => name ?? undefined)
  const [endProvince, endCity, endCounty] = endAddress.map(name => name ?? undefined)
  const [[waitWeightStart, waitWeightEnd], [priceStart, priceEnd]] = [waitWeight, price].map(range => range.map(figure))
  return {
    breed,
    carRemark,
    waitWeightStart,
    waitWeightEnd,
    priceStart,
    priceEnd,
    competeType: competeType === '' ? undefined : competeType,
    startProvince,
    startCity,
    startCounty,
    endProvince,
    endCity,
    endCounty,
  }
}

/**
 * Empty text passes, as a bound may be left out. With 5 and 4, "99999.9999" passes, "100000" has a
 * digit too many, and "1." lacks digits after its point.
 */
const isNumber = (digits: number, places: number) => (text: string) =>
  !text || new RegExp(`^\\d{1,${digits}}(\\.\\d{1,${places}})?$`).test(text)

/** Whether the lower bound is above the upper one. An upper bound of 0 means no limit. */
const isReversed = ([from, to]: Range) => Number(to) !== 0 && Number(from) > Number(to)

/**
 * A check is true when the filter is wrong. The form of a range is judged before its order, since
 * text that is no number never compares as reversed.
 */
export const marketChecks: readonly Check<MarketFilter>[] = [
  ['waitWeight', '请保留5位正整数,4位小数', ({ waitWeight }) => !waitWeight.every(isNumber(5, 4))],
  ['waitWeight', '区间设置不合理,请重新输入', ({ waitWeight }) => isReversed(waitWeight)],
  ['price', '请保留7位正整数,2位小数', ({ price }) => !price.every(isNumber(7, 2))],
  ['price', '区间设置不合理，请重新输入', ({ price }) => isReversed(price)],
]

type Gates = Pick<DlvyDemand, 'isSpecify' | 'specifyCompanyIds'> & Pick<OpenDemand, 'hasButton'>

/** Why the market doesn't let the user quote; undefined if it does. A list of members comes joined by "/". */
export function barred(demand: Gates, { customerId }: Pick<UserRecord, 'customerId'>): string | undefined {
  if (demand.hasButton !== 1) return '暂无该操作权限，请联系平台管理员'
  // A directed demand without a list bars everyone, because the optional chain then gives
  // undefined.
  if (isDirected(demand) && !demand.specifyCompanyIds?.split(/[,/]/).includes(String(customerId)))
    return '该场次为定向场次，仅定向会员可参与报价'
}
