import Big from 'big.js'
import dayjs from 'dayjs'
import { found } from '../contract.ts'

let lastId = 1000

export const newId = (): number => ++lastId

export const now = (): number => Date.now()

export const HOUR = 3_600_000
export const DAY = 24 * HOUR

export const timeText = (time = now()): string => dayjs(time).format('YYYY-MM-DD HH:mm:ss')

/** Whether a value is among those that a filter asks for. An empty choice leaves all in. */
export const allows = <Value>(choice: readonly Value[] | undefined, value: Value): boolean =>
  !choice?.length || choice.includes(value)

/** Whether a text holds the part that a filter asks for. */
export const holds = (text = '', part = ''): boolean => text.includes(part)

/** The beginning or end of a range; no limit if it is empty. */
type Bound = number | string | null | undefined

/** Whether a time lies in a filter's range. Bounds are epoch ms or days as texts; the whole last day is included. */
export function isWithin(time: number | undefined, from: Bound, to: Bound): boolean {
  const at = (bound: Bound, clock: string) =>
    typeof bound === 'string' ? dayjs(`${bound} ${clock}`).valueOf() : bound!
  return (!from || time! >= at(from, '00:00:00')) && (!to || time! <= at(to, '23:59:59'))
}

/** The same for a filter that sends the first moment of its last day: here too the whole day is included. */
export const isOnDays = (time: number | undefined, from: Bound, to: number | '' | undefined): boolean =>
  isWithin(time, from, to && dayjs(to).endOf('day').valueOf())

/** Adds in decimals, as the app does: their sums must agree to the fen. */
export const add = (...figures: number[]): number =>
  figures.reduce((sum, figure) => sum.plus(figure), new Big(0)).toNumber()

/** Adds up one field of all rows. */
export const total = <Field extends string>(rows: Record<Field, number>[], field: Field): number =>
  add(...rows.map(row => row[field]))

/** Tons, to the kilogram. */
export const weightOf = (num: number, curWeight: number): number => new Big(num).times(curWeight).round(3).toNumber()

/** Yuan, to the fen, from the rounded weight. */
export const amountOf = (weight: number, price: number): number => new Big(weight).times(price).round(2).toNumber()

/** Commands have different names for the page and its size. */
interface PageQuery {
  pageNo?: number
  currentPage?: number
  pageNum?: number
  pageSize?: number
  numPerPage?: number
}

/** One page of a list, as most commands answer it. */
export function pageOf<Row>(rows: Row[], query: PageQuery): { list: Row[]; total: number; isLastPage: boolean } {
  const [number, size] = [query.pageNo ?? query.currentPage ?? query.pageNum, query.pageSize ?? query.numPerPage]
  if (!number || !size) throw new Error('缺少页码或每页条数')
  return {
    list: rows.slice((number - 1) * size, number * size),
    total: rows.length,
    isLastPage: number * size >= rows.length,
  }
}

/** The platform shows a button by "Y". */
export const flag = (shown: boolean): 'Y' | 'N' => (shown ? 'Y' : 'N')

/** The row with this id, or a refusal. Pass only rows that the user may see. */
export const findById = <Row extends { id: number }>(rows: Row[], id: unknown, mess = '该记录已被删除'): Row =>
  found(
    rows.find(row => row.id === Number(id)),
    mess,
  )

export function removeById<Row extends { id: number }>(rows: Row[], id: unknown): void {
  rows.splice(rows.indexOf(findById(rows, id)), 1)
}
