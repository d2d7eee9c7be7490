import type { OrderHead } from '../../src/api/records/order.ts'
import { newId, now } from './basics.ts'
import type { Company } from './companies.ts'

/** An order as the platform keeps it: what both sides see, and whose it is. */
export interface Order extends OrderHead {
  orderId: number
  buyer: Company
  seller: Company
}

export const orders: Order[] = []

let count = 0

/** Makes an order of today. Sums and codes follow from the goods. */
export function addOrder(
  about: Pick<Order, 'buyer' | 'seller' | 'orderStatus' | 'orderItemAOList'> & Partial<Order>,
): Order {
  const time = about.createTime ?? now()
  const day = new Date(time).toISOString().slice(0, 10).replaceAll('-', '')
  const total = (field: 'num' | 'weight' | 'amount') => about.orderItemAOList.reduce((sum, item) => sum + item[field], 0)
  const order: Order = {
    orderId: newId(), orderCode: `XS${day}${String(++count).padStart(6, '0')}`, orderType: 0, deliveryType: 0, transportMode: 0,
    createTime: time, taxRate: 13, sumNum: total('num'), weight: Number(total('weight').toFixed(3)),
    sumAmt: Number(total('amount').toFixed(2)), ...about,
  }
  orders.unshift(order)
  return order
}
