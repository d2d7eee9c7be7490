import type { ReceiptPrice, TaxRates } from '@/api/records/shops'
import { bigAdd, bigDivide, type Numeric } from '@/util/bigNumberHelpers'
import { toFixed } from '@/util/utils'
import { toHand } from './toHandPrice'

/** In yuan. A missing bound is 0. */
type PriceRange = Pick<ReceiptPrice, 'minPrice' | 'maxPrice'>

const rangeText = (...bounds: Numeric[]): string =>
  bounds
    .filter(bound => Number(bound))
    .map(bound => toFixed(bound))
    .join(' - ')

/** "1000.00 - 1200.00" */
export const priceText = ({ minPrice, maxPrice }: PriceRange): string => rangeText(minPrice, maxPrice)

/** The to-hand price: the price less the withheld taxes. Unknown until the shop's tax rates have been loaded. */
export function handText(
  { minPrice, maxPrice, taxRate }: PriceRange & Pick<ReceiptPrice, 'taxRate'>,
  withholding?: TaxRates,
): string {
  if (Number(taxRate) !== 1) return rangeText(minPrice, maxPrice)
  return withholding ? rangeText(...[minPrice, maxPrice].map(price => toHand(price, withholding))) : ''
}

/** The price for booking a supply: the middle of the range, or its only bound. */
export function bookingPrice({ minPrice, maxPrice }: PriceRange): number {
  const [min, max] = [Number(minPrice) || 0, Number(maxPrice) || 0]
  return min && max ? bigDivide(bigAdd(min, max), 2) : min || max
}
