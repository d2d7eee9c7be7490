import dayjs from 'dayjs'
import type { Option } from '@/config/option'
import { isEmpty } from '@/util/isEmpty'
import { formatSearchTime } from '@/util/utils'

/** A row to choose, with a number or a text for its code. */
export type Choice = Option<number | string>

/** How the first and the last day of a range are sent. */
export type RangeFormat = (from: Date, to: Date) => [string | number, string | number]

export const dayTexts: RangeFormat = (from, to) => [dayjs(from).format('YYYY-MM-DD'), dayjs(to).format('YYYY-MM-DD')]
/** epoch ms, the last day to its end */
export const wholeDays: RangeFormat = (from, to) => formatSearchTime([from, to], 'timestamp') as [number, number]
/** epoch ms, of both days the beginning: some commands add the rest of the last day themselves */
export const dayStarts: RangeFormat = (from, to) => [from.getTime(), to.getTime()]

/** Many commands want the chosen days once more, as a pair. */
export const rangeOf = (from: string, to: string): [string, string] | '' => (from && to ? [from, to] : '')

/** The fields of a filter that may hold such a value. */
type KeyFor<Filter, Value> = {
  [Key in keyof Filter]-?: Extract<NonNullable<Filter[Key]>, Value> extends never ? never : Key
}[keyof Filter] &
  string

type Code = string | number

/** One field of a filter sheet. */
export type FilterField<Filter> =
  | { kind: 'text'; key: KeyFor<Filter, string>; label: string; placeholder?: string; maxlength?: number }
  /** one of a longer list */
  | { kind: 'choice'; key: KeyFor<Filter, Code>; label: string; options: readonly Choice[] }
  /** a few to tap: one value, or a list with `many` */
  | { kind: 'tags'; key: KeyFor<Filter, Code>; label: string; options: readonly Choice[]; many?: false }
  | { kind: 'tags'; key: KeyFor<Filter, readonly unknown[]>; label: string; options: readonly Choice[]; many: true }
  /** several of a list that is too long to be shown, found by a search */
  | { kind: 'search'; key: KeyFor<Filter, readonly unknown[]>; label: string; options: readonly Choice[] }
  /** the names of province, city and county; none for everywhere */
  | { kind: 'region'; key: KeyFor<Filter, readonly unknown[]>; label: string; placeholder?: string }
  /** two bounds as they are typed, either of which may be empty */
  | { kind: 'range'; key: KeyFor<Filter, readonly [string, string]>; label: string; maxlength?: number }
  /** With `fallback` there is always a range: that day counts while no other has been chosen. */
  | {
      kind: 'dates'
      from: KeyFor<Filter, Code>
      to: KeyFor<Filter, Code>
      label: string
      as: RangeFormat
      fallback?: () => number
    }

/** Whether a filter leaves some rows out. The range and the choice that a list begins with are none. */
export const isNarrowing = <Filter extends object>(
  filter: Filter,
  fields: readonly FilterField<Filter>[],
  defaults: Filter,
): boolean =>
  fields.some(field => {
    if (field.kind === 'dates') {
      const { from, to, fallback } = field
      return isEmpty(filter[from]) ? !!fallback : filter[from] !== defaults[from] || filter[to] !== defaults[to]
    }
    const value = filter[field.key]
    if (field.kind === 'range') return (value as string[]).some(Boolean)
    if (field.kind === 'choice' && value === defaults[field.key]) return false
    return (
      !isEmpty(value) && !(field.kind === 'tags' && field.many && (value as unknown[]).length === field.options.length)
    )
  })
