import type { OrderRow } from '@/api/records/order'
import { orderStatus, sourceEnum } from '@/config/orderTables'

/** The buttons that only some orders have. */
export type OrderAction = '申请提货' | '提货完成' | '关闭订单'

interface Rule {
  sources: readonly number[]
  /** by default all */
  statuses?: readonly number[]
  /** only for the buyer's own trucks, or once some of the goods have come */
  fetched?: boolean
  unlocked?: boolean
  /** the platform's flag for this user */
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
    fetched: true,
    unlocked: true,
    flag: 'showDeliveryCompute',
  },
  关闭订单: { sources: [...DELIVERED, sellerCreate], flag: 'showClose' },
}

/** If the seller's last truck never comes, the buyer has to end the pick-up, or what came before is never settled. */
const isFetched = ({ deliveryType, orderSignNum, orderSignWeight }: OrderRow): boolean =>
  deliveryType === 0 || !!orderSignNum || !!orderSignWeight

const isLocked = ({ lockStatus }: Pick<OrderRow, 'lockStatus'>): boolean => lockStatus === 1 || lockStatus === 2

/** Whether an order has this button. The rules are the same for buyer and seller; only the flags differ. */
export function showBuyerOrderBtnAuth(order: OrderRow, action: OrderAction): boolean {
  const { sources, statuses, fetched, unlocked, flag } = RULES[action]
  return (
    sources.includes(order.orderType) &&
    (!statuses || statuses.includes(order.orderStatus)) &&
    (!fetched || isFetched(order)) &&
    !(unlocked && isLocked(order)) &&
    order[flag] === 'Y'
  )
}
