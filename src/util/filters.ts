import type { Numeric } from './bigNumberHelpers'

/** How pages write money and weights that the platform has calculated. */

export { formatWeight, numToThs } from './utils'

/**
 * Money with two places, without commas. Trap: it rounds the floating-point number, so 1.005 gives "1.00" where
 * `toFixed` of `utils` gives "1.01". Of a text it takes the number at the beginning.
 */
export const formatMoney = (value: Numeric): string => parseFloat(String(value || 0)).toFixed(2)
