import { bigAdd, bigDivide, bigMultipy, type Numeric } from '@/util/bigNumberHelpers'
import { toFixed } from '@/util/utils'

/** How the figures of one vehicle's settlement follow from each other. What can be typed is text. */
export interface Figures {
  settleWeight: string
  settlePrice: string
  settleAmount: string
  /** for the vehicle's waiting, on top of the freight */
  depositFare: string
  settleTotalAmount: number
  settleTotalPrice?: Numeric
}

const isSet = (figure: Numeric): boolean => !!Number(figure)

/** Nothing where it would be divided by nothing. */
const quotient = (amount: Numeric, by: string, places = 2): string | undefined =>
  isSet(by) ? toFixed(bigDivide(amount, by, places), places) : undefined

export const withTotals = <Row extends Figures>(row: Row): Row => {
  const { settleWeight, settleAmount, depositFare, settleTotalPrice } = row
  const settleTotalAmount = bigAdd(Number(settleAmount) || 0, Number(depositFare) || 0)
  return {
    ...row,
    settleTotalAmount,
    settleTotalPrice: settleWeight ? (quotient(settleTotalAmount, settleWeight) ?? settleTotalPrice) : undefined,
  }
}

/** The user has left the price. An amount that comes to this very price is one that was agreed on: it stays. */
export function priceLeft<Row extends Figures>(row: Row): Row {
  const { settleWeight, settlePrice, settleAmount } = row
  const isAgreed = isSet(settleAmount) && quotient(settleAmount, settleWeight) === toFixed(settlePrice)
  return withTotals(isAgreed ? row : { ...row, settleAmount: toFixed(bigMultipy(settlePrice, settleWeight)) })
}

/**
 * The user has left the amount or the fee. The price follows the amount; where nothing was weighed, the weight does.
 */
export function amountLeft<Row extends Figures>(row: Row): Row {
  const { settleWeight, settlePrice, settleAmount } = row
  return withTotals(
    settleWeight
      ? { ...row, settlePrice: quotient(settleAmount, settleWeight) ?? settlePrice }
      : { ...row, settleWeight: quotient(settleAmount, settlePrice, 3) ?? settleWeight },
  )
}
