import type { Numeric } from '@/util/bigNumberHelpers'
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
  const uncounted = numNull || isEmpty(num)
  const pieces =
    numUnit === UNLIMITED && (unlimitedFirst || !uncounted)
      ? `${UNLIMITED}/`
      : uncounted
        ? ''
        : `${num}${numUnit ?? ''}/`
  if (weightUnit === UNLIMITED) return pieces + UNLIMITED
  return `${pieces}${places === undefined ? (weight ?? '') : toFixed(weight, places)}${weightUnit ?? ''}`
}
