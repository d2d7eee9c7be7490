import { bigAdd, bigDivide, bigMultipy, type Numeric } from '@/util/bigNumberHelpers'
import { toFixed } from '@/util/utils'

/** The numbers in the settlement of a vehicle. Those that can be typed are texts. */
export interface Figures {
  /** Empty while it is unknown. The platform may send 0 for that, as for a vehicle that has delivered nothing. */
  settleWeight: string
  settlePrice: string
  settleAmount: string
  /** the fee for waiting, in addition to the freight */
  depositFare: string
  settleTotalAmount: number
  settleTotalPrice?: number | string
  /** It was loaded without a weight, which is calculated from the amount then. */
  unweighed?: boolean
}

const isSet = (figure: Numeric): boolean => !!Number(figure)

/** Undefined where the divisor is 0. */
export const quotient = (amount: Numeric, by: string, places = 2): string | undefined =>
  isSet(by) ? toFixed(bigDivide(amount, by, places), places) : undefined

export const withTotals = <Row extends Figures>(row: Row): Row => {
  const { settleWeight, settleAmount, depositFare } = row
  const settleTotalAmount = bigAdd(Number(settleAmount) || 0, Number(depositFare) || 0)
  return { ...row, settleTotalAmount, settleTotalPrice: quotient(settleTotalAmount, settleWeight) }
}

/** Updates the other numbers after the price was edited. Without a weight an amount stays as it is. */
export const priceLeft = <Row extends Figures>(row: Row): Row =>
  !row.settleWeight && isSet(row.settleAmount)
    ? amountLeft(row)
    : withTotals({ ...row, settleAmount: toFixed(bigMultipy(row.settlePrice, row.settleWeight)) })

/** Updates the other numbers after the amount or the fee was edited: the price, or the weight if it was not weighed. */
export function amountLeft<Row extends Figures>(row: Row): Row {
  const { settleWeight, settlePrice, settleAmount, unweighed } = row
  return withTotals(
    unweighed
      ? { ...row, settleWeight: (isSet(settleAmount) && quotient(settleAmount, settlePrice, 3)) || '' }
      : { ...row, settlePrice: quotient(settleAmount, settleWeight) ?? settlePrice },
  )
}
