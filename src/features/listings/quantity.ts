import type { Listing } from '@/api/records/listing'
import { bigDivide, bigMinus, bigMultipy } from '@/util/bigNumberHelpers'
import { isEmpty } from '@/util/isEmpty'
import { toFixed } from '@/util/utils'

/** The unit of a purchase demand without a limit for pieces or weight. */
export const UNLIMITED = '不限量'

interface Units {
  weightUnit?: string
  minTradeWeightUnit?: string
}

/** The unit for a listing's price, its trade limits and its trades. */
export const tradingUnit = ({ weightUnit, minTradeWeightUnit }: Units): string =>
  (weightUnit === UNLIMITED ? minTradeWeightUnit : weightUnit) ?? ''

/** The unit of a price: "元/吨". */
export const priceUnit = (unit: string): string => ['元', unit].filter(Boolean).join('/')

/** How many of a unit are a ton. A listing without a unit counts in tons; a machine has no weight. */
const PER_TON: Partial<Record<string, number>> = { '': 1, 吨: 1, 千克: 1000, 克: 1_000_000 }

/** A listing's price for another unit: 2530元/吨 are 2.53元/千克. There is none for a ton of machines. */
export function priceFor(unit: string, { price, ...units }: Units & Pick<Listing, 'price'>): number | undefined {
  const own = tradingUnit(units)
  const [from, to] = [PER_TON[own], PER_TON[unit]]
  if (own === unit) return price
  return from && to && bigDivide(bigMultipy(price, from), to)
}

interface Quantity {
  num?: number
  numUnit?: string
  numNull?: boolean
  weight?: number
  weightUnit?: string
}

interface QuantityStyle {
  /** decimals of the weight */
  places?: number
  /** shows "不限量" also if the pieces are not counted, where they are otherwise left out */
  unlimitedFirst?: boolean
}

/** The offered or wanted amount: "12件/30.000吨". */
export function quantityText(
  { num, numUnit, numNull, weight, weightUnit }: Quantity,
  { places = 4, unlimitedFirst }: QuantityStyle = {},
): string {
  const isUncounted = numNull || isEmpty(num)
  return [
    numUnit === UNLIMITED && (unlimitedFirst || !numNull) ? UNLIMITED : isUncounted ? '' : `${num}${numUnit ?? ''}`,
    weightUnit === UNLIMITED ? UNLIMITED : weightText(weight, weightUnit, places),
  ]
    .filter(Boolean)
    .join('/')
}

/** Empty if the platform has left the weight out: it isn't 0. */
export const weightText = (weight: number | undefined, unit = '', places = 4): string =>
  weight === undefined ? '' : toFixed(weight, places) + unit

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

/** The amount that is left, never less than 0. */
const restOf = (all?: number, traded?: number): number => Math.max(0, bigMinus(all, traded))

/**
 * The listing with the amounts that are left. If less is left than the smallest trade, the rest can be traded as a
 * whole.
 */
export function remainingListing<Of extends Tradable>(listing: Of): Of {
  const { num, numUnit, numNull, weight, weightUnit, lockNum, lockWeight, minTradeWeight, maxTradeWeight } = listing
  const isCounted = !!lockNum && !numNull && num !== undefined && numUnit !== UNLIMITED
  const isWeighed = !!lockWeight && weight !== undefined && weightUnit !== UNLIMITED
  const rest = restOf(weight, lockWeight)
  const within = (bound?: number) => (bound !== undefined && bound > rest ? rest : bound)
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
