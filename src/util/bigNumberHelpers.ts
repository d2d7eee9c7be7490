import Big from 'big.js'

/** A number as the platform sends it. */
export type Numeric = number | string | null | undefined

function read(value: Numeric): Big | undefined {
  try {
    return new Big(typeof value === 'string' ? value.trim() : value!)
  } catch {
    return undefined
  }
}

const readOrZero = (value: Numeric): Big => read(value) ?? new Big(0)

/** Rounds only if `digits` is a number or its text. */
const toNumber = (result: Big, digits: Numeric): number =>
  (read(digits) ? result.round(Number(digits)) : result).toNumber()

/** `a + b`; NaN when one of them is not a number, such as an empty text. */
export function bigAdd(a: Numeric = 0, b: Numeric = 0): number {
  const left = read(a)
  const right = read(b)
  return left && right ? left.plus(right).toNumber() : NaN
}

/** `a - b`, rounded half away from zero if `digits` is given. Anything that isn't a number counts as 0. */
export const bigMinus = (a: Numeric, b: Numeric, digits?: Numeric): number =>
  toNumber(readOrZero(a).minus(readOrZero(b)), digits)

/** `a × b`, with the rules of `bigMinus`. */
export const bigMultipy = (a: Numeric, b: Numeric, digits?: Numeric): number =>
  toNumber(readOrZero(a).times(readOrZero(b)), digits)

/** `a ÷ b`, with the rules of `bigMinus`, exact to 20 places. Dividing by 0 gives Infinity, and 0 ÷ 0 NaN. */
export function bigDivide(a: Numeric, b: Numeric, digits?: Numeric): number {
  const dividend = readOrZero(a)
  const divisor = readOrZero(b)
  return divisor.eq(0) ? dividend.toNumber() / 0 : toNumber(dividend.div(divisor), digits)
}

/** Adds up one field of all rows. Anything that isn't a number counts as 0. */
export const totalOf = <Field extends string>(rows: readonly { [Name in Field]?: Numeric }[], field: Field): number =>
  rows.reduce((sum, row) => bigAdd(sum, Number(row[field]) || 0), 0)
