import { timeText } from './world/basics.ts'

/**
 * The real platform is older than the app, and nobody knows in which form it sends a value. The sandbox can answer in all
 * these ways, so that journeys show whether the app copes: with codes such as a status or a yes, numbers of records,
 * amounts or times as texts, and with nothing in place of null, which stands for empty texts then.
 */
export const HABITS = ['codes', 'ids', 'amounts', 'times', 'gaps'] as const
export type Habit = (typeof HABITS)[number]

let kept: readonly Habit[] = []

export const keepHabits = ({ as }: { as: readonly Habit[] }): void => {
  const unknown = as.filter(habit => !HABITS.includes(habit))
  if (unknown.length) throw new Error(`There is no habit ${unknown.join(', ')}, only ${HABITS.join(', ')}.`)
  kept = as
}

const AMOUNT =
  /num|weight|price|am(oun)?t|rate|tax|fee|fare|sum|total|count|money|capital|balance|capacity|share|range/i

function habitOf(name: string, value: number): Habit {
  if (value > 1e12) return 'times'
  if (/ids?$/i.test(name)) return 'ids'
  return AMOUNT.test(name) ? 'amounts' : 'codes'
}

/** For `JSON.stringify`: writes a value as the habits want it. */
export function asKept(name: string, value: unknown): unknown {
  if (kept.includes('gaps') && (value === null || value === '')) return value === '' ? null : undefined
  if (typeof value === 'boolean' && kept.includes('codes')) return value ? '1' : '0'
  if (typeof value !== 'number' || !kept.includes(habitOf(name, value))) return value
  return value > 1e12 ? timeText(value) : String(value)
}
