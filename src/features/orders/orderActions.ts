import type { OrderRow } from '@/api/records/order'
import { orderStatus, sourceEnum } from '@/config/orderTables'

/** The buttons of an order that depend on the order. */
export type OrderAction = '申请提货' | '提货完成' | '关闭订单'

interface Rule {
  sources: readonly number[]
  /** any, where left out */
  statuses?: readonly number[]
  deliveryType?: number
  unlocked?: boolean
  /** what the platform allows this user */
  flag: 'showDelivery' | 'showDeliveryCompute' | 'showClose'
}

const { hangOut, askToBuy, buyerCreate, sellerCreate, bookingDelivery, auctionOrder, buyerAuctionOrder } = sourceEnum
const { inForce, partlyPickedUp } = orderStatus
const DELIVERED = [hangOut, askToBuy, buyerCreate, bookingDelivery, auctionOrder, buyerAuctionOrder]

const RULES: Record<OrderAction, Rule> = {
  申请提货: { sources: DELIVERED, statuses: [inForce], unlocked: true, flag: 'showDelivery' },
  提货完成: {
    sources: DELIVERED,
    statuses: [inForce, partlyPickedUp],
    deliveryType: 0,
    unlocked: true,
    flag: 'showDeliveryCompute',
  },
  关闭订单: { sources: [...DELIVERED, sellerCreate], flag: 'showClose' },
}

const isLocked = ({ lockStatus }: Pick<OrderRow, 'lockStatus'>): boolean => lockStatus === 1 || lockStatus === 2

/** Whether an order offers an action, alike for buyer and seller: what differs for them is in the flags. */
export function showBuyerOrderBtnAuth(order: OrderRow, action: OrderAction): boolean {
  const { sources, statuses, deliveryType, unlocked, flag } = RULES[action]
  return (
    sources.includes(order.orderType) &&
    (!statuses || statuses.includes(order.orderStatus)) &&
    (deliveryType === undefined || order.deliveryType === deliveryType) &&
    !(unlocked && isLocked(order)) &&
    order[flag] === 'Y'
  )
}
