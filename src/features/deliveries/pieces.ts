import Big from 'big.js'
import { bigMultipy, type Numeric } from '@/util/bigNumberHelpers'
import { toFixed } from '@/util/utils'

/** How much there is of a line, and what one piece weighs, as far as that is known. */
export interface Stock {
  num: Numeric
  weight: Numeric
  perPiece: Numeric
}

/** In the places that a field takes. Rounded up, what is proposed would be more than there is. */
export const weightText = (weight: Numeric, places = 3): string =>
  new Big(Number(weight) || 0).toFixed(places, Big.roundDown)

/**
 * What so many pieces weigh. All of them weigh what was weighed, whatever a piece should weigh, and some of them no
 * more than that. Where it can't be known the weight stays: 0 would go out as nothing.
 */
export function weightOfPieces(
  count: string,
  { num, weight, perPiece }: Stock,
  { stays, places = 3 }: { stays: string; places?: number },
): string {
  if (!/^\d{1,6}$/.test(count) || !Number(num)) return stays
  if (Number(count) === Number(num)) return weightText(weight, places)
  if (Number(count) && !Number(perPiece)) return stays
  const counted = toFixed(bigMultipy(count, perPiece), places)
  const isPart = Number(count) < Number(num)
  return isPart && Number(counted) > Number(weight) ? weightText(weight, places) : counted
}
