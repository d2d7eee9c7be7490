import type { Numeric } from './bigNumberHelpers'
import { formatWeightFun } from './utils'

export { numToThs } from './utils'

/**
 * Money with two places, without commas. Trap: it rounds the floating-point number, so 1.005 gives "1.00" where
 * `toFixed` of `utils` gives "1.01". Of a text it takes the number at the beginning.
 */
export const formatMoney = (value: Numeric): string => parseFloat(String(value || 0)).toFixed(2)

/** A weight with the places of the weight setting; an empty one is zero. */
export const formatWeight = (value: Numeric): string => String(formatWeightFun(value || '0.000'))
