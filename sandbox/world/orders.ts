import type { OrderFiles } from '../../src/api/commands/orders.ts'
import type * as records from '../../src/api/records/order.ts'
import { found } from '../contract.ts'
import { newId, now, total } from './basics.ts'
import { type Deal, dealsOf, writeLog } from './deals.ts'
import { tellCompany } from './messages.ts'
import type { Person } from './people.ts'

/** Goods with all their amounts, which only the real platform may leave out. */
export interface OrderItem extends records.OrderItem {
  num: number
  curWeight: number
  weight: number
  amount: number
}

/** A line of an order. Pick-ups and settlements name it by its id. */
export interface Item extends OrderItem {
  id: number
}

/** An order, with both sides and the platform's own fields. */
export interface Order extends records.OrderHead, Deal {
  orderId: number
  sumNum: number
  weight: number
  sumAmt: number
  /** 1 and 2 lock it */
  lockStatus?: number
  /** the bond in fen that is due after the confirmation */
  bond: number
  orderItemAOList: Item[]
  /** the buyer invoices in the seller's place */
  invoiceReverseFlag?: 1
  /** 1: bought at a total price */
  dishType?: number
  files: OrderFiles
}

/** The labels of `orderType`. */
export const SOURCES: Record<number, string> = { 0: '现货订单', 2: '自建订单', 3: '自建订单' }

export const orders: Order[] = []

/** Those that the sandbox begins with have lower numbers, which stand with them: journeys name some. */
let count = 100

/**
 * Makes an order with today's date. Its sums are calculated from the goods. If it waits for confirmation (status 2),
 * the other side gets a message.
 */
export function addOrder({
  orderItemAOList,
  number = ++count,
  ...about
}: Pick<Order, 'buyer' | 'seller' | 'orderStatus'> &
  Partial<Omit<Order, 'orderItemAOList' | 'orderCode'>> & { orderItemAOList: OrderItem[]; number?: number }): Order {
  const time = about.createTime ?? now()
  const day = new Date(time).toISOString().slice(0, 10).replaceAll('-', '')
  const goods = orderItemAOList.map(item => ({ ...item, id: newId() }))
  const order: Order = {
    orderId: newId(),
    orderCode: `XS${day}${String(number).padStart(6, '0')}`,
    orderType: 0,
    deliveryType: 0,
    transportMode: 0,
    createTime: time,
    taxRate: 13,
    sumNum: total(goods, 'num'),
    weight: total(goods, 'weight'),
    sumAmt: total(goods, 'amount'),
    bond: 0,
    files: {},
    log: [],
    orderItemAOList: goods,
    ...about,
  }
  order.deliveryTypeStr ??= ['自提', '代运'][order.deliveryType]
  orders.unshift(order)
  writeLog(order, order.buzUser ?? '', '创建订单')
  if (order.orderStatus === 2) {
    const [judge, side] = [1, 3].includes(order.orderType) ? [order.buyer, 0] : [order.seller, 1]
    tellCompany(judge, {
      msgType: '订单确认',
      simpleContent: `订单${order.orderCode}待您确认`,
      appJumpUrl: `/pages/sellerCenter/orderManage/orderConfirm?id=${order.orderId}&orderUserType=${side}`,
      closed: () => (order.orderStatus === 2 ? undefined : '该订单已处理'),
    })
  }
  return order
}

/** Finds an order of the user's company, as buyer or seller. */
export const findOrder = (user: Person, orderId: unknown): Order =>
  found(
    dealsOf(orders, user).find(order => order.orderId === Number(orderId)),
    '订单不存在',
  )

export const findOrderByCode = (user: Person, code: unknown): Order =>
  found(
    dealsOf(orders, user).find(({ orderCode }) => orderCode === code),
    '订单不存在',
  )
