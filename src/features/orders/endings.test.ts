/*
 * Checks the warnings shown before an order or its pick-up ends, by comparing whole sentences.
 * They come from the same few sums: a count of pieces where there is one, otherwise a weight with
 * three decimals.
 */
import { expect, test } from 'vitest'
import type { DeliverySummary } from '@/api/commands/orders'
import type { OrderRow } from '@/api/records/order'
import { lostByClosing, lostByFinishing, onItsWay } from './endings'

// When all 5 pieces are signed for, nothing is lost, although 12.1 of 12.37 tons leaves a
// difference. Without a count the weights decide: 12.37 - 7.4 = 4.970.
test.each<[about: string, order: Partial<OrderRow>, lost: string]>([
  ['all of it', { orderSignNum: 5, orderSignWeight: 12.1 }, ''],
  ['a part', { orderSignNum: 3, orderSignWeight: 7.4 }, '已签收3件，共5件。其余2件不能再提货。'],
  ['a part that nobody has counted', { orderSignWeight: 7.4 }, '已签收7.400吨，共12.370吨。其余4.970吨不能再提货。'],
  ['nothing', { orderSignNum: 0, orderSignWeight: 0 }, '还没有签收任何物资，5件不能再提货。'],
])('who ends the pick-up after %s came loses the rest', (_, signed, lost) => {
  expect(lostByFinishing({ orderSumNum: 5, orderWeight: 12.37, ...signed } as OrderRow)).toBe(lost)
})

// Only what has left the yard matters here: 5 - 2 = 3 pieces. A count of 0 switches to the weight.
test.each<[Partial<DeliverySummary>, string]>([
  [{}, ''],
  [{ outStockNum: 5, outStockWeight: 12.37, signNum: 5, signWeight: 12.3 }, ''],
  [{ outStockNum: 5, outStockWeight: 12.37, signNum: 2, signWeight: 4.9 }, '已发货的3件尚未签收。'],
  [{ outStockNum: 0, outStockWeight: 12.37 }, '已发货的12.370吨尚未签收。'],
])('of %j this is on its way: %s', (delivered, text) => expect(onItsWay(delivered)).toBe(text))

const pickUp = (deliveryStatus: number, vehicleNo?: string) =>
  ({ deliveryStatus, vehicleNo }) as NonNullable<DeliverySummary['orderDeliveryList']>[number]

// Delivered goods come before waiting trucks. Of the two trucks only the one with status 7 is
// named, and a pick-up without a plate gets the general text. A signed weight alone also counts as
// delivered.
test.each<[Partial<DeliverySummary>, string]>([
  [{}, ''],
  [{ outStockNum: 0, outStockWeight: 0, signNum: 0, signWeight: 0 }, ''],
  [{ outStockNum: 5, outStockWeight: 12.37, signNum: 3, signWeight: 7.4 }, '已发货5件，关闭后交易失败，不能再结算。'],
  [{ orderDeliveryList: [pickUp(7, '苏A8F213'), pickUp(3, '冀B4S118')] }, '已派车苏A8F213，关闭后不能装货。'],
  [{ orderDeliveryList: [pickUp(6)] }, '已申请提货，关闭后不能装货。'],
  [{ signWeight: 7.4 }, '已发货7.400吨，关闭后交易失败，不能再结算。'],
])('who closes an order of which %j came is told', (delivered, lost) => expect(lostByClosing(delivered)).toBe(lost))
