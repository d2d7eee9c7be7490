import type { OrderKey } from '@/api/commands/orders'

/** The props of all cards of an order. */
export interface OrderCardProps {
  id: number
  /** of `orderSide` */
  orderUserType: number
  /** set when the order has been loaded */
  orderCode?: string
  /** the order's `orderType`, set at the same time */
  orderTypeInfo?: number
}

/** The parameters to load the data of a card. */
export const orderKey = ({ id, orderUserType }: OrderCardProps): OrderKey => ({ orderId: id, orderUserType })
