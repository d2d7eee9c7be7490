import type { Option } from '@/config/option'
import { isEmpty } from '@/util/isEmpty'
import { platformNow } from '@/util/platformTime'
import { dayOf, formatSearchTime } from '@/util/utils'

/** An option whose value is a number or a text. */
export type Choice = Option<number | string>

/** How the first and the last day of a range are sent. */
export type RangeFormat = (from: Date, to: Date) => [string | number, string | number]

export const dayTexts: RangeFormat = (from, to) => [dayOf(from), dayOf(to)]
/** Epoch ms, from the beginning of the first day to the end of the last. */
export const wholeDays: RangeFormat = (from, to) => formatSearchTime([from, to], 'timestamp')
/** Epoch ms, the beginning of both days. For commands that include the whole last day themselves. */
export const dayStarts: RangeFormat = (from, to) => [from.getTime(), to.getTime()]

/** All days that there can be. A range whose end is open is sent with the last one. */
export const [FIRST_DAY, LAST_DAY] = [new Date(2015, 0, 1), new Date(2099, 11, 31)]

/** A first and a last day; empty for none. */
export type Days = readonly [string | number, string | number]

/** Many commands want both days in a list, too. */
export const rangeOf = (from: string, to: string): [string, string] | '' => (from && to ? [from, to] : '')

/** The fields of a filter that can hold values of this type. */
type KeyFor<Filter, Value> = {
  [Key in keyof Filter]-?: Extract<NonNullable<Filter[Key]>, Value> extends never ? never : Key
}[keyof Filter] &
  string

type Code = string | number

/** The attributes by which a field asks for its keyboard. */
export const KEYBOARDS = {
  phones: { inputmode: 'tel' },
  plates: { autocapitalize: 'characters' },
  amounts: { inputmode: 'decimal' },
} as const

/** One field of a filter sheet. */
export type FilterField<Filter> =
  | {
      kind: 'text'
      key: KeyFor<Filter, string>
      label: string
      placeholder?: string
      maxlength?: number
      /** what it is for, if that may be pasted with blanks or units */
      of?: keyof typeof KEYBOARDS
    }
  /** one from a longer list */
  | { kind: 'choice'; key: KeyFor<Filter, Code>; label: string; options: readonly Choice[] }
  /** a few to tap: one value, or a list with `many` */
  | { kind: 'tags'; key: KeyFor<Filter, Code>; label: string; options: readonly Choice[]; many?: false }
  | { kind: 'tags'; key: KeyFor<Filter, readonly unknown[]>; label: string; options: readonly Choice[]; many: true }
  /** several from a very long list, found by a search */
  | { kind: 'search'; key: KeyFor<Filter, readonly unknown[]>; label: string; options: readonly Choice[] }
  /** the names of province, city and county; empty for all */
  | { kind: 'region'; key: KeyFor<Filter, readonly unknown[]>; label: string }
  /** a lower and an upper bound, as typed; each may be empty */
  | { kind: 'range'; key: KeyFor<Filter, readonly [string, string]>; label: string }
  /**
   * A range of days. `fallback` are the first and the last day that count if none are chosen. So "today" in them is the
   * current day, however long the page has been open. They may depend on other fields.
   */
  | {
      kind: 'dates'
      from: KeyFor<Filter, Code>
      to: KeyFor<Filter, Code>
      label: string
      as: RangeFormat
      fallback?: (filter: Filter) => Days
    }

/** The chosen days as a field shows them, or those of the `fallback`. */
export function daysText(from: unknown, to: unknown, fallback?: Days): string {
  const [first, last] = [dayOf(from || fallback?.[0]), dayOf(to || fallback?.[1])]
  if (!first || !last) return ''
  return last === dayOf(LAST_DAY) ? `${first} 起` : `${first} 至 ${last}`
}

/** What a field of the filter is set to, as a text; empty if it isn't set. */
function wordsOf<Filter extends object>(
  filter: Filter,
  field: FilterField<Filter>,
  fields: readonly FilterField<Filter>[],
): string {
  const name = field.label.replace(/[：:]$/, '')
  if (field.kind === 'dates') {
    const days = daysText(filter[field.from], filter[field.to], field.fallback?.(filter))
    const [first, last] = days.split(' 至 ')
    const text = first !== last ? days : first === dayOf(platformNow()) ? '今天' : first
    // One of several ranges says which it is.
    return text && fields.some(other => other.kind === 'dates' && other !== field) ? `${name}：${text}` : text
  }
  const value: unknown = filter[field.key]
  if (isEmpty(value)) return ''
  if (field.kind === 'text') return `${name}：${String(value)}`
  if (field.kind === 'region') return (value as string[]).join('')
  if (field.kind === 'range') {
    const [from, to] = value as [string, string]
    return from && to ? `${name}：${from}-${to}` : from ? `${name}：${from}以上` : to && `${name}：${to}以下`
  }
  const isChosen = (option: Choice) => [value].flat().includes(option.value)
  const chosen = field.options.filter(isChosen)
  const others = field.options.filter(option => !isChosen(option))
  const names = (options: readonly Choice[]) => options.map(({ label }) => label).join('、')
  if ('many' in field && field.many && others.length < chosen.length) return others.length ? `不含${names(others)}` : ''
  return names(chosen.filter(({ label }) => label !== '全部'))
}

/** What a filter is set to, as texts: ["今天", "未上传"]. */
export const narrowingWords = <Filter extends object>(
  filter: Filter,
  fields: readonly FilterField<Filter>[],
): string[] => fields.map(field => wordsOf(filter, field, fields)).filter(Boolean)
