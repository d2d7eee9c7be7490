import type { Numeric } from './bigNumberHelpers'
import { sumFormat } from './utils'

/** Prices move by a few per cent from one deal to the next. A quarter more or less is probably a typing error. */
const FAR = 0.25

/** Whether a price, or another figure, is far from the one before it. A missing one is far from none. */
export const isFar = (price: Numeric, before: Numeric): boolean =>
  Number(price) > 0 && Number(before) > 0 && Math.abs(Number(price) - Number(before)) > Number(before) * FAR

/** For the question before a price counts; empty if it is as usual: "重废 ≥6mm单价由3,380.00元改为338.00元。" */
export const farPriceNotice = (of: string, price: Numeric, before: Numeric, unit = '元'): string =>
  isFar(price, before) ? `${of}由${sumFormat(before)}${unit}改为${sumFormat(price)}${unit}。` : ''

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
