import type { ReceiptPrice, TaxRates } from '@/api/records/shops'
import { bigAdd, bigDivide } from '@/util/bigNumberHelpers'
import { toFixed } from '@/util/utils'
import { toHand } from './toHandPrice'

/** In yuan. A missing bound is 0. */
type PriceRange = Pick<ReceiptPrice, 'minPrice' | 'maxPrice'>

const rangeText = ({ minPrice, maxPrice }: PriceRange, shown = (price: number) => toFixed(price)): string =>
  [minPrice, maxPrice].flatMap(bound => (bound ? shown(bound) : [])).join(' - ')

/** "1000.00 - 1200.00" */
export const priceText = (range: PriceRange): string => rangeText(range)

/** The to-hand price: the price less the withheld taxes. Unknown until the shop's tax rates have been loaded. */
export function handText(
  { taxRate, ...range }: PriceRange & Pick<ReceiptPrice, 'taxRate'>,
  withholding?: TaxRates,
): string {
  if (taxRate !== 1) return rangeText(range)
  return withholding ? rangeText(range, price => toHand(price, withholding)) : ''
}

/** The price for booking a supply: the middle of the range, or its only bound. */
export const bookingPrice = ({ minPrice = 0, maxPrice = 0 }: PriceRange): number =>
  minPrice && maxPrice ? bigDivide(bigAdd(minPrice, maxPrice), 2) : minPrice || maxPrice
