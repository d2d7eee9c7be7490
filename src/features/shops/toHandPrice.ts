import type { TaxConfig, TaxRates } from '@/api/records/shops'
import type { Numeric } from '@/util/bigNumberHelpers'
import { toFixed } from '@/util/utils'

/**
 * The to-hand price: what the seller gets if the buyer issues the invoice and withholds the seller's taxes. Trap:
 * everything is double precision, from left to right. The platform calculates like this, and the results must be the
 * same to the fen.
 */

/** For shops without rates of their own. */
export const GENERAL_RATES: TaxRates = { addTax: 1, personalTax: 0.5, vatSurcharge: 5 }

/** The settings of a shop; undefined if the text is invalid. Trap: valid settings may still have no rates. */
export function readTaxConfig(taxConfig?: string): Partial<TaxConfig> | null {
  try {
    return JSON.parse(taxConfig ?? 'null')
  } catch {
    return null
  }
}

/** The tax rates of a shop. Groups that it has not set get the general rates. */
export function shopRates(taxConfig?: string): TaxConfig {
  const { payment, withholding } = readTaxConfig(taxConfig) ?? {}
  return { payment: payment ?? GENERAL_RATES, withholding: withholding ?? GENERAL_RATES }
}

/** All withheld taxes as a share of the price without VAT. */
const shareOf = ({ addTax, personalTax, vatSurcharge }: TaxRates): number =>
  Number(addTax) / 100 + Number(personalTax) / 100 + (Number(addTax) * Number(vatSurcharge)) / 10000

/** The to-hand price of a price. */
export const toHand = (price: Numeric, withholding: TaxRates): string =>
  toFixed(Number(price) - (Number(price) / 1.01) * shareOf(withholding))

/** The price of a to-hand price. */
export const fromHand = (hand: Numeric, withholding: TaxRates): string =>
  toFixed((1.01 * Number(hand)) / (1.01 - shareOf(withholding)))
