import { bigMinus, type Numeric } from '@/util/bigNumberHelpers'
import { sumsByUnit, sumText, type Units } from '@/util/sumsByUnit'
import { showWeight } from '@/util/utils'
import { CLEARLY } from './excess'

/** Goods at one step, and how much of them came to the next. */
interface Passed extends Units {
  num: Numeric
  weight: Numeric
  doneNum: Numeric
  doneWeight: Numeric
}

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
  const isShort = !pieces && (weighed || !done) && Number(weight) > weighed * CLEARLY
  return { ...units, num: pieces, weight: isShort ? bigMinus(weight, weighed) : 0 }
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
