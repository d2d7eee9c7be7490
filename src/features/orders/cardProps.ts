import type { OrderKey } from '@/api/commands/orders'
import type { OrderItem } from '@/api/records/order'

/** The props of all cards of an order. */
export interface OrderCardProps {
  id: number
  /** of `orderSide` */
  orderUserType: number
  /** set when the order has been loaded */
  orderCode?: string
  /** the order's `orderType`, set at the same time */
  orderTypeInfo?: number
  /** its goods, set at the same time */
  orderItems?: readonly OrderItem[] | null
}

/** The parameters to load the data of a card. */
export const orderKey = ({ id, orderUserType }: OrderCardProps): OrderKey => ({ orderId: id, orderUserType })
