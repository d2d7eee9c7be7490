import type { CartSubItem } from '@/api/records/cart'
import { bigAdd, bigMultipy, type Numeric } from '@/util/bigNumberHelpers'

/** What so many pieces weigh and cost. The amount is that of the rounded weight. */
export function saleOf({ curWeight, price }: Pick<CartSubItem, 'curWeight' | 'price'>, saleNum: Numeric) {
  const saleWeight = bigMultipy(curWeight, saleNum, 3)
  return { saleWeight, amount: bigMultipy(saleWeight, price, 2) }
}

/** Adds up one figure of all rows; what is empty or no number counts as 0. */
export const totalOf = <Field extends string>(rows: readonly { [Name in Field]?: Numeric }[], field: Field): number =>
  rows.reduce((sum, row) => bigAdd(sum, Number(row[field]) || 0), 0)
