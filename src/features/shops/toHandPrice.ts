import type { TaxConfig, TaxRates } from '@/api/records/shops'
import type { Numeric } from '@/util/bigNumberHelpers'
import { toFixed } from '@/util/utils'

/**
 * What a seller is left of a price when the buyer invoices in his place and withholds his taxes. All of it is double
 * precision from left to right: the platform reckons so, and its fen must be ours.
 */

/** For who has set no rates of his own. */
export const GENERAL_RATES: TaxRates = { addTax: 1, personalTax: 0.5, vatSurcharge: 5 }

/** The rates that a shop has set. Nothing where the text can't be read. Trap: one that names no rates is readable. */
export function readTaxConfig(taxConfig: string | null | undefined): Partial<TaxConfig> | null {
  try {
    return JSON.parse(taxConfig ?? 'null')
  } catch {
    return null
  }
}

/** The rates by which a shop reckons: the general ones for a group that it has not set. */
export function shopRates(taxConfig: string | null | undefined): TaxConfig {
  const { payment, withholding } = readTaxConfig(taxConfig) ?? {}
  return { payment: payment ?? GENERAL_RATES, withholding: withholding ?? GENERAL_RATES }
}

/** All withheld taxes as a share of the price without VAT. */
const shareOf = ({ addTax, personalTax, vatSurcharge }: TaxRates): number =>
  Number(addTax) / 100 + Number(personalTax) / 100 + (Number(addTax) * Number(vatSurcharge)) / 10000

/** What the seller is left of a price. */
export const toHand = (price: Numeric, withholding: TaxRates): string =>
  toFixed(Number(price) - (Number(price) / 1.01) * shareOf(withholding))

/** The price that leaves him so much. */
export const fromHand = (hand: Numeric, withholding: TaxRates): string =>
  toFixed((1.01 * Number(hand)) / (1.01 - shareOf(withholding)))
