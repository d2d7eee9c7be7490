import type { Numeric } from './bigNumberHelpers'
import { sumFormat } from './utils'

/** Prices move by a few per cent from one deal to the next. A quarter more or less is probably a typing error. */
const FAR = 0.25

/** Whether a price, or another figure, is far from the one before it. A missing one is far from none. */
export const isFar = (price: Numeric, before: Numeric): boolean =>
  Number(price) > 0 && Number(before) > 0 && Math.abs(Number(price) - Number(before)) > Number(before) * FAR

/**
 * For the question before a changed price or sum counts: "结算总金额由52,500.00元改为53,340.00元。" Empty if one of them
 * is missing, which doesn't mean 0.
 */
export const changeNotice = (of: string, price: Numeric, before: Numeric, unit = '元'): string =>
  Number(price) && Number(before) && Number(price) !== Number(before)
    ? `${of}由${sumFormat(before)}${unit}改为${sumFormat(price)}${unit}。`
    : ''

/** The same for a price that may be a typing error; empty if it is as usual. */
export const farPriceNotice = (of: string, price: Numeric, before: Numeric, unit = '元'): string =>
  isFar(price, before) ? changeNotice(of, price, before, unit) : ''

interface Priced {
  /** what it is the price of: "重废 ≥6mm单价" */
  of: string
  price: Numeric
  /** the price that it replaces */
  before: Numeric
  /** of both: "元/吨" */
  unit?: string
}

/** The question before a list of prices counts; empty if all are as usual. */
export function askedAboutPrices(prices: readonly Priced[]): string {
  const notices = prices.map(({ of, price, before, unit }) => farPriceNotice(of, price, before, unit))
  return notices.some(Boolean) ? `${notices.join('')}是否确认？` : ''
}
