import dayjs from 'dayjs'
import type { Option } from '@/config/option'
import { formatSearchTime } from '@/util/utils'

/** A row to choose, with a number or a text for its code. */
export type Choice = Option<number | string>

/** How the first and the last day of a range are sent. */
export type RangeFormat = (from: Date, to: Date) => [string | number, string | number]

export const dayTexts: RangeFormat = (from, to) => [dayjs(from).format('YYYY-MM-DD'), dayjs(to).format('YYYY-MM-DD')]
/** epoch ms, the last day to its end */
export const wholeDays: RangeFormat = (from, to) => formatSearchTime([from, to], 'timestamp') as [number, number]

type Key<Filter> = keyof Filter & string

/** One field of a filter sheet. */
export type FilterField<Filter> =
  | { kind: 'text'; key: Key<Filter>; label: string; placeholder?: string; maxlength?: number }
  /** one of a longer list, in a picker */
  | { kind: 'choice'; key: Key<Filter>; label: string; options: readonly Choice[] }
  /** a few to tap: one value, or a list with `many` */
  | { kind: 'tags'; key: Key<Filter>; label: string; options: readonly Choice[]; many?: boolean }
  /** With `fallback` there is always a range: that day counts while no other has been chosen. */
  | { kind: 'dates'; from: Key<Filter>; to: Key<Filter>; label: string; as: RangeFormat; fallback?: () => number }
