import Big from 'big.js'
import dayjs from 'dayjs'
import type { Option } from '@/config/option'
import { weightCfg } from '@/config/shared'
import type { Numeric } from './bigNumberHelpers'
import { isEmpty } from './isEmpty'
import { platformNow } from './platformTime'

export { checkImgType } from './checkImgType'
export { addressCodeToText, addressTextToCode } from './regions'

// Amounts and weights

/** The number with exactly so many places, rounded half away from zero as it is written: 1.005 gives "1.01". */
export function toFixed(value: Numeric, places = 2): string {
  const number = Number(value)
  return new Big(Number.isFinite(number) ? number : 0).toFixed(places)
}

/** Puts thousands commas into a number's text. */
export function numToThs(value: Numeric = ''): string {
  const [whole, fraction] = String(value ?? '').split('.')
  const grouped = whole.replace(/\d(?=(\d{3})+$)/g, '$&,')
  return fraction ? `${grouped}.${fraction}` : grouped
}

/** Reads a number from a text with thousands commas. */
export const thsToNum = (value: Numeric): number =>
  typeof value === 'number' ? value : parseFloat((value || '0').replace(/,/g, ''))

/** "1,234.50". Takes texts that already have commas. */
export const showAmount = (value: Numeric): string =>
  value === '' ? '-' : numToThs(toFixed(String(value ?? 0).replace(/,/g, '')))

/** "1,234.500" */
export const showWeight = (value: Numeric): string => (value === '' ? '-' : numToThs(toFixed(value, 3)))

/** A total with thousands commas; "0.00" if it is missing. */
export const sumFormat = (value: Numeric, places = 2): string => numToThs(toFixed(value, places))

/**
 * A weight with the places of the weight setting, without commas. Trap: it rounds the floating-point number, so 1.2345
 * gives "1.234" where `showWeight` gives "1.235". A missing weight and anything that isn't a number are returned as they
 * are.
 */
export const formatWeightFun = <Value extends Numeric>(value: Value): Value | string =>
  value == null || value === '' || Number.isNaN(Number(value))
    ? value
    : Number(value).toFixed(weightCfg.globalWeightData || 3)

/** The same, with "0.000" for a missing weight. */
export const formatWeight = (value: Numeric): string => String(formatWeightFun(value || 0))

/** Whether it is a number by its type. `isNumber` of `pcValidate` checks what is typed into a field. */
export const isNumber = (value: unknown): value is number => typeof value === 'number'

/** A rate in per cent: "13%". Empty if there is none. */
export const percentOf = (rate: Numeric): string => (isEmpty(rate) ? '' : `${rate}%`)

// Option lists

/**
 * The option with this code; the last one if there are several. Codes are compared as texts, because the platform sends
 * some numbers as texts. An empty code finds nothing.
 */
export const optionOf = <Row extends Option<number | string>>(
  code: unknown,
  list: readonly Row[] = [],
): Row | undefined => (isEmpty(code) ? undefined : list.filter(({ value }) => String(value) === String(code)).pop())

/** The label of a code, found by `optionOf`; an empty text if there is none. */
export const getLabelName = (code: unknown, list?: readonly Option<number | string>[]): string =>
  optionOf(code, list)?.label ?? ''

/** The value of a label; the last one where the list has several. */
export const getLabelValue = <V>(label: string, list: readonly Option<V>[] = []): V | '' =>
  list.filter(option => option.label === label).pop()?.value ?? ''

/** A field of the first row whose key has exactly this value. */
export const pickProperty = <Row, Field extends keyof Row>(
  list: readonly Row[],
  key: keyof Row,
  value: unknown,
  field: Field,
): Row[Field] | undefined => list.find(row => row[key] === value)?.[field]

// Dates

type Moment = Date | number | string

/** Writes a time in epoch milliseconds, or "-" when there is none. A text that isn't a time is returned as it is. */
export function timestampToString(time: Numeric | Date, pattern = 'YYYY-MM-DD'): string {
  const moment = dayjs(time instanceof Date ? time : Number(time))
  return !time || time === '0' ? '-' : moment.isValid() ? moment.format(pattern) : String(time)
}

/** The same to the second. */
export const showTime = (time: Numeric | Date): string => timestampToString(time, 'YYYY-MM-DD HH:mm:ss')

/** Reads any date, also one that the platform sends as a text, in milliseconds or written out. */
const momentOf = (time: unknown) => dayjs(Number(time) || (time as Moment))

/** "YYYY-MM-DD" of any date; empty for none. */
export const dayOf = (time: unknown): string => (time ? momentOf(time).format('YYYY-MM-DD') : '')

/** "YYYY-MM-DD", by the platform's clock. */
export const today = (): string => timestampToString(platformNow())

type TimeForm = 'datetime' | 'timestamp'

/** The first second of one day and the last second of another, for a search. Empty texts unless there are two days. */
export function formatSearchTime(days?: readonly Moment[], form?: TimeForm): [string | number, string | number]
/** Anything that isn't a list is returned as it is. */
export function formatSearchTime<Other>(days: Other, form?: TimeForm): Other
export function formatSearchTime(days: unknown = [], form: TimeForm = 'datetime'): unknown {
  if (!Array.isArray(days)) return days
  if (days.length !== 2) return ['', '']
  const bounds = [momentOf(days[0]).format('YYYY-MM-DD 00:00:00'), momentOf(days[1]).format('YYYY-MM-DD 23:59:59')]
  return form === 'timestamp' ? bounds.map(text => dayjs(text).valueOf()) : bounds
}

/** The local date as eight digits: "20270903". */
export const formatMulDate = (time: Moment): string => momentOf(time).format('YYYYMMDD')

/** The platform sends "1970-01-01" for a date that was never set. */
export const formatDateShow = (date: string | null | undefined): string => (date === '1970-01-01' ? '' : (date ?? ''))
