import type { Listing } from '@/api/records/listing'
import { bigMinus, type Numeric } from '@/util/bigNumberHelpers'
import { isEmpty } from '@/util/isEmpty'
import { toFixed } from '@/util/utils'

/** The unit of a purchase demand that takes any number of pieces, or any weight. */
export const UNLIMITED = '不限量'

interface Units {
  weightUnit?: string
  minTradeWeightUnit?: string
}

/** What the price, the trade bounds and each trade of a listing are counted in. */
export const tradingUnit = ({ weightUnit, minTradeWeightUnit }: Units): string =>
  (weightUnit === UNLIMITED ? minTradeWeightUnit : weightUnit) ?? ''

interface Quantity {
  num?: Numeric
  numUnit?: string
  numNull?: boolean
  weight?: Numeric
  weightUnit?: string
}

interface QuantityStyle {
  /** the places of the weight, which else stands as it came */
  places?: number
  /** A demand may take any number of pieces and have none counted: says so, where others leave the pieces out. */
  unlimitedFirst?: boolean
}

/** "12件/30.000吨": how much is offered or wanted. */
export function quantityText(
  { num, numUnit, numNull, weight, weightUnit }: Quantity,
  { places, unlimitedFirst }: QuantityStyle = {},
): string {
  const pieces =
    numUnit === UNLIMITED && (unlimitedFirst || !numNull)
      ? `${UNLIMITED}/`
      : numNull || isEmpty(num)
        ? ''
        : `${num}${numUnit ?? ''}/`
  if (weightUnit === UNLIMITED) return pieces + UNLIMITED
  return `${pieces}${places === undefined ? (weight ?? '') : toFixed(weight, places)}${weightUnit ?? ''}`
}

type Tradable = Pick<
  Listing,
  | 'num'
  | 'numUnit'
  | 'numNull'
  | 'weight'
  | 'weightUnit'
  | 'lockNum'
  | 'lockWeight'
  | 'minTradeWeight'
  | 'maxTradeWeight'
>

/** Less what has been traded of it. */
const restOf = (all: Numeric, traded: Numeric): number => Math.max(0, bigMinus(all, traded))

/**
 * A listing as it is still open: with what is left of its pieces and of its weight. A rest that is smaller than the
 * least trade may go as a whole.
 */
export function openOf<Of extends Tradable>(listing: Of): Of {
  const { num, numUnit, numNull, weight, weightUnit, lockNum, lockWeight, minTradeWeight, maxTradeWeight } = listing
  const isCounted = Number(lockNum) > 0 && !numNull && !isEmpty(num) && numUnit !== UNLIMITED
  const isWeighed = Number(lockWeight) > 0 && weightUnit !== UNLIMITED
  const rest = restOf(weight, lockWeight)
  const within = (bound: Numeric) => (Number(bound) > rest ? rest : bound)
  return {
    ...listing,
    ...(isCounted && { num: restOf(num, lockNum) }),
    ...(isWeighed && {
      weight: rest,
      minTradeWeight: within(minTradeWeight),
      maxTradeWeight: within(maxTradeWeight),
    }),
  }
}
