import { bigMinus, type Numeric } from '@/util/bigNumberHelpers'
import { sumsByUnit, sumText, type Units } from '@/util/sumsByUnit'
import { showWeight } from '@/util/utils'
import { CLEARLY } from './excess'

/** Goods at one step, and how much of them came to the next. */
interface Passed extends Units {
  num?: Numeric
  weight?: Numeric
  doneNum: Numeric
  doneWeight: Numeric
}

/** In tons. So much is worth a truck of its own, however large the order is. */
export const TRUCKLOAD = 10

/**
 * What has stayed behind of a line: pieces, or a weight where nobody has counted them. A truckload counts as one piece
 * whatever it weighs, so the weight is compared for whole counts, too.
 */
export function restOf({
  num,
  weight,
  doneNum,
  doneWeight,
  ...units
}: Passed): Units & { num: number; weight: number } {
  const [done, weighed] = [Number(doneNum) || 0, Number(doneWeight) || 0]
  const pieces = done || !weighed ? Math.max(0, bigMinus(num, done)) : 0
  const missing = bigMinus(weight, weighed)
  // If the count is complete, the scales differ from the weight table.
  const isTruckload = done !== Number(num) && (units.weightUnit || '吨') === '吨' && missing >= TRUCKLOAD
  const isShort = !pieces && (weighed || !done) && (isTruckload || Number(weight) > weighed * CLEARLY)
  return { ...units, num: pieces, weight: isShort ? missing : 0 }
}

/** "4件、2.500吨": what has stayed behind; empty if everything came. Trucks never load to the kilogram. */
export function restText(lines: readonly Passed[]): string {
  const rest = lines.map(restOf)
  return [
    rest.some(({ num }) => num) && sumText(sumsByUnit(rest, 'num', 'numUnit')),
    rest.some(({ weight }) => weight) && sumText(sumsByUnit(rest, 'weight', 'weightUnit'), showWeight),
  ]
    .filter(Boolean)
    .join('、')
}
