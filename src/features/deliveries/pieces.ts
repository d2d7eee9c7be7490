import Big from 'big.js'
import { bigMultipy, type Numeric } from '@/util/bigNumberHelpers'
import { toFixed } from '@/util/utils'

/** The count and the weight of a line, and the weight of one piece if it is known. */
export interface Stock {
  num: Numeric
  weight: Numeric
  perPiece: Numeric
}

/** A weight with the decimals of its field. It is rounded down, or the proposed weight could be more than there is. */
export const weightText = (weight: Numeric, places = 3): string =>
  new Big(Number(weight) || 0).toFixed(places, Big.roundDown)

/**
 * The weight of so many pieces. All pieces together have the weight of the line, not that calculated from one piece. A
 * part never weighs more than the whole line. If the weight can't be known, the field keeps its text `stays`.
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
