import Big from 'big.js'
import dayjs from 'dayjs'
import type { Option } from '@/config/option'
import type { Numeric } from './bigNumberHelpers'
import { isEmpty } from './isEmpty'
import { platformNow } from './platformTime'

// Amounts and weights. All are rounded by `toFixed`, so that the same truck has the same figure everywhere.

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

/** "1,234.50". Takes texts that already have commas. */
export const showAmount = (value: Numeric): string =>
  value === '' ? '-' : numToThs(toFixed(String(value ?? 0).replace(/,/g, '')))

/** "1,234.500" */
export const showWeight = (value: Numeric): string => (value === '' ? '-' : numToThs(toFixed(value, 3)))

/** A total with thousands commas; "0.00" if it is missing. */
export const sumFormat = (value: Numeric, places = 2): string => numToThs(toFixed(value, places))

/** "1234.500", without commas. A missing weight and anything that isn't a number are returned as they are. */
export const formatWeightFun = <Value extends Numeric>(value: Value): Value | string =>
  value == null || value === '' || Number.isNaN(Number(value)) ? value : toFixed(value, 3)

/** The same, with "0.000" for a missing weight. */
export const formatWeight = (value: Numeric): string => String(formatWeightFun(value || 0))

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

// Dates

/** Writes a time in epoch milliseconds, or "-" when there is none. A text that isn't a time is returned as it is. */
export function timestampToString(time: Numeric | Date, pattern = 'YYYY-MM-DD'): string {
  const moment = dayjs(time instanceof Date ? time : Number(time))
  return !time || time === '0' ? '-' : moment.isValid() ? moment.format(pattern) : String(time)
}

/** The same to the second. */
export const showTime = (time: Numeric | Date): string => timestampToString(time, 'YYYY-MM-DD HH:mm:ss')

/** "YYYY-MM-DD" of any date, also of one that the platform sends as a text; empty for none. */
export const dayOf = (time: unknown): string =>
  time ? dayjs(Number(time) || (time as string)).format('YYYY-MM-DD') : ''

/** "YYYY-MM-DD", by the platform's clock. */
export const today = (): string => timestampToString(platformNow())

/** The platform sends "1970-01-01" for a date that was never set. */
export const formatDateShow = (date: string | null | undefined): string => (date === '1970-01-01' ? '' : (date ?? ''))
