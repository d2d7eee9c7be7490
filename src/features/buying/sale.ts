import type { CartSubItem } from '@/api/records/cart'
import { bigMultipy, type Numeric } from '@/util/bigNumberHelpers'

/** The weight and the amount of so many pieces. The amount is calculated from the rounded weight. */
export function saleOf({ curWeight, price }: Pick<CartSubItem, 'curWeight' | 'price'>, saleNum: Numeric) {
  const saleWeight = bigMultipy(curWeight, saleNum, 3)
  return { saleWeight, amount: bigMultipy(saleWeight, price, 2) }
}
