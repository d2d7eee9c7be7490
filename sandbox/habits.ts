import { timeText } from './world/basics.ts'

/**
 * The real platform is older than the app, and nobody knows in which form it sends a value. The sandbox can answer in all
 * these ways, so that journeys show whether the app copes:
 * - codes such as a status or a yes, numbers of records, amounts and times as texts;
 * - amounts with their zeros, "13.00", and null in place of an amount of 0;
 * - nothing in place of null, which stands for empty texts then;
 * - it wants each record back as it gave it, see `keeping.ts`;
 * - where it has no record it refuses, instead of sending none.
 */
export const HABITS = ['codes', 'ids', 'amounts', 'times', 'places', 'zeros', 'gaps', 'keeps', 'refuses'] as const
export type Habit = (typeof HABITS)[number]

let kept: readonly Habit[] = []
export const hasHabit = (habit: Habit): boolean => kept.includes(habit)

export const keepHabits = ({ as }: { as: readonly Habit[] }): void => {
  const unknown = as.filter(habit => !HABITS.includes(habit))
  if (unknown.length) throw new Error(`There is no habit ${unknown.join(', ')}, only ${HABITS.join(', ')}.`)
  kept = as
}

/** What is weighed or paid has decimals. */
const WEIGHED_OR_PAID = /weight|price|am(oun)?t$|fee$|fare|money|capital|balance/i
const AMOUNT =
  /num|weight|price|am(oun)?t|rate|tax|fee|fare|sum|total|count|money|capital|balance|capacity|share|range/i

function habitOf(name: string, value: number): Habit {
  if (value > 1e12) return 'times'
  if (/ids?$/i.test(name)) return 'ids'
  return AMOUNT.test(name) ? 'amounts' : 'codes'
}

/** What each text or null stands for that was written in place of a value, by the name of its field. */
const meant = new Map<string, unknown>()

/** For `JSON.stringify`: writes a value as the habits want it. */
export function asKept(name: string, value: unknown): unknown {
  const written = inHabit(name, value)
  if ((typeof written === 'string' || written === null) && written !== value) meant.set(`${name}=${written}`, value)
  return written
}

/** For `JSON.parse`: understands it when it comes back. */
export const asMeant = (name: string, value: unknown): unknown =>
  typeof value === 'string' || value === null ? (meant.get(`${name}=${value}`) ?? value) : value

function inHabit(name: string, value: unknown): unknown {
  if (kept.includes('gaps') && (value === null || value === '')) return value === '' ? null : undefined
  if (typeof value === 'boolean' && kept.includes('codes')) return value ? '1' : '0'
  if (typeof value !== 'number') return value
  if (WEIGHED_OR_PAID.test(name)) {
    if (!value && kept.includes('zeros')) return kept.includes('gaps') ? undefined : null
    if (kept.includes('places')) return value.toFixed(Math.max(2, String(value).split('.')[1]?.length ?? 0))
  }
  if (!kept.includes(habitOf(name, value))) return value
  return value > 1e12 ? timeText(value) : String(value)
}
