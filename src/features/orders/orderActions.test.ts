/*
 * Checks which buttons an order offers. Every row changes a few fields of one order that offers
 * all three, so a button that disappears is due to those fields alone.
 */
import { expect, test } from 'vitest'
import type { OrderRow } from '@/api/records/order'
import { orderStatus, sourceEnum } from '@/config/orderTables'
import { type OrderAction, showBuyerOrderBtnAuth } from './orderActions'

/**
 * The offered names are joined in this order, which the expected texts must follow.
 */
const ACTIONS: OrderAction[] = ['申请提货', '提货完成', '关闭订单']

/** An order that offers all it can. */
const order: OrderRow = {
  orderId: 1,
  orderCode: 'XS1',
  orderType: sourceEnum.hangOut,
  orderStatus: orderStatus.inForce,
  deliveryType: 0,
  transportMode: 0,
  showDelivery: 'Y',
  showDeliveryCompute: 'Y',
  showClose: 'Y',
}

// Closing has no rule about status or lock, so it survives most rows. Goods brought by the seller
// can be declared complete only once something is signed for, here 19.2 tons. Flags must be
// exactly 'Y', and a status in text matches no number, which leaves only the button without a
// status rule.
test.each<[string, object, string]>([
  ['in force', {}, '申请提货 提货完成 关闭订单'],
  ["from the buyer's auction", { orderType: sourceEnum.buyerAuctionOrder }, '申请提货 提货完成 关闭订单'],
  ['created by the seller', { orderType: sourceEnum.sellerCreate }, '关闭订单'],
  ['of a freight demand', { orderType: sourceEnum.logisticsDemand }, ''],
  ['partly picked up', { orderStatus: orderStatus.partlyPickedUp }, '提货完成 关闭订单'],
  ['due for settlement', { orderStatus: orderStatus.pickedUp }, '关闭订单'],
  ['brought by the seller', { deliveryType: 1 }, '申请提货 关闭订单'],
  ['of which the seller has brought a part', { deliveryType: 1, orderSignWeight: 19.2 }, '申请提货 提货完成 关闭订单'],
  ['locked', { lockStatus: 1 }, '关闭订单'],
  ['locked otherwise', { lockStatus: 2 }, '关闭订单'],
  ['unlocked again', { lockStatus: 0 }, '申请提货 提货完成 关闭订单'],
  ['without flags', { showDelivery: 'y', showDeliveryCompute: 'N', showClose: undefined }, ''],
  ['with a status in text', { orderStatus: `${orderStatus.inForce}` }, '关闭订单'],
])('an order %s offers "%s"', (_, about, offered) => {
  expect(ACTIONS.filter(action => showBuyerOrderBtnAuth({ ...order, ...about }, action)).join(' ')).toBe(offered)
})
