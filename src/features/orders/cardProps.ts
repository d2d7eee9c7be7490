import type { OrderKey } from '@/api/commands/orders'

/** What every card of an order is given. */
export interface OrderCardProps {
  id: number
  /** of `orderSide` */
  orderUserType: number
  /** known once the order has loaded */
  orderCode?: string
  /** the order's `orderType`, known by then too */
  orderTypeInfo?: number
}

/** How its card asks for an order. */
export const orderKey = ({ id, orderUserType }: OrderCardProps): OrderKey => ({ orderId: id, orderUserType })
