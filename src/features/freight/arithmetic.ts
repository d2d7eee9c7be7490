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
  /** The platform knows no weight for it: what stands there follows the amount. */
  isUnweighed?: boolean
}

const isSet = (figure: Numeric): boolean => !!Number(figure)

/** Undefined where the divisor is 0. */
export const quotient = (amount: Numeric, by: string, places = 2): string | undefined =>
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

/** The price has been edited. */
export const priceLeft = <Row extends Figures>(row: Row): Row =>
  withTotals({ ...row, settleAmount: toFixed(bigMultipy(row.settlePrice, row.settleWeight)) })

/** The amount or the fee has been edited. The price follows the amount; where nothing was weighed, the weight does. */
export function amountLeft<Row extends Figures>(row: Row): Row {
  const { settleWeight, settlePrice, settleAmount } = row
  if (!row.isUnweighed) return withTotals({ ...row, settlePrice: quotient(settleAmount, settleWeight) ?? settlePrice })
  const weight = isSet(settleAmount) ? (quotient(settleAmount, settlePrice, 3) ?? settleWeight) : ''
  return withTotals({ ...row, settleWeight: weight })
}
