import type {
  OperationLog, OrderDelivery, OrderFiles, OrderSettlement, OrderVehicle, SettlementChange,
} from '../../src/api/commands/orders.ts'
import type { OrderHead } from '../../src/api/records/order.ts'
import { refuse } from '../contract.ts'
import { newId, now, total } from './basics.ts'
import type { Company } from './companies.ts'
import { tellCompany } from './messages.ts'
import type { Person } from './people.ts'

/** An order as the platform keeps it: what both sides see, and whose it is. */
export interface Order extends OrderHead {
  orderId: number
  buyer: Company
  seller: Company
  /** 1 and 2 lock it */
  lockStatus?: number
  /** fen that are due from whoever confirms the order */
  bond: number
  deliveries: OrderDelivery[]
  vehicles: OrderVehicle[]
  settlements: OrderSettlement[]
  changes: SettlementChange[]
  files: OrderFiles
  log: OperationLog[]
}

export const orders: Order[] = []

let count = 0

/**
 * Makes an order of today. Sums and codes follow from the goods. One that waits for confirmation (status 2) tells the
 * other side so.
 */
export function addOrder(
  about: Pick<Order, 'buyer' | 'seller' | 'orderStatus' | 'orderItemAOList'> & Partial<Order>,
): Order {
  const time = about.createTime ?? now()
  const day = new Date(time).toISOString().slice(0, 10).replaceAll('-', '')
  const goods = about.orderItemAOList
  const order: Order = {
    orderId: newId(), orderCode: `XS${day}${String(++count).padStart(6, '0')}`, orderType: 0, deliveryType: 0, transportMode: 0,
    createTime: time, taxRate: 13, sumNum: total(goods, 'num'), weight: total(goods, 'weight'), sumAmt: total(goods, 'amount'),
    bond: 0, deliveries: [], vehicles: [], settlements: [], changes: [], files: {}, log: [], ...about,
  }
  order.deliveryTypeStr ??= ['自提', '代运'][order.deliveryType]
  orders.unshift(order)
  writeLog(order, order.buzUser ?? '', '创建订单')
  if (order.orderStatus === 2) {
    const [judge, side] = order.orderType === 3 ? [order.buyer, 0] : [order.seller, 1]
    tellCompany(judge, {
      msgType: '订单确认', simpleContent: `订单${order.orderCode}待您确认`,
      appJumpUrl: `/pages/sellerCenter/orderManage/orderConfirm?id=${order.orderId}&orderUserType=${side}`,
      closed: () => order.orderStatus === 2 ? undefined : '该订单已处理',
    })
  }
  return order
}

export function writeLog(order: Order, userName: string, businessName: string, result = '成功'): void {
  order.log.unshift({ userName, businessName, lastAccess: now(), result })
}

/** The orders of the user's company as buyer (0) or seller (1). */
export const ordersOf = ({ company }: Person, side: number): Order[] =>
  orders.filter(order => company && (side ? order.seller : order.buyer) === company)

/** An order of the user's company, on whichever side. */
export function findOrder({ company }: Person, orderId: unknown): Order {
  const order = orders.find(each => each.orderId === Number(orderId))
  if (!order || !company || (order.buyer !== company && order.seller !== company)) throw refuse('订单不存在')
  return order
}
