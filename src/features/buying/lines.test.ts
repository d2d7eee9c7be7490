/*
 * Follows cart lines from pricing to the order: whether they share a price set, how priced lines
 * get their delivery dates and the sums of their parts, what the buyer is warned of, and which
 * requests are sent. The cases vary one fixture line. Dates that have passed are expected to
 * become today, so the result depends on the clock.
 */
import { expect, it, test } from 'vitest'
import type { PricedLine } from '@/api/commands/mall'
import { asItCame } from '@/api/inForm'
import { today } from '@/util/utils'
import { cartRequests, commonPriceSet, noticeOf, withDates } from './lines'

const line: PricedLine = {
  id: 1,
  breed: '螺纹钢',
  spec: 'Φ12',
  material: 'HRB400E',
  deliveryType: 0,
  transportMode: 0,
  deliveryCity: '南京市',
  price: 3462,
  saleNum: 7,
  saleWeight: 17.311,
  amount: 59930.68,
  itemDeliveryDate: '2024-03-05',
}

it.each([
  [[3, 3], 3],
  [[3, 4], 0],
  [[undefined, undefined], 0],
  [[], 0],
])('lines of the price sets %j have in common %j', (ids, common) => {
  expect(commonPriceSet(ids.map(priceSetId => ({ ...line, priceSetId })))).toBe(common)
})

test('the priced lines replace the others, whatever their ids, and keep the delivery dates that are still to come', () => {
  const chosen = [
    { ...line, id: 1, itemDeliveryDate: '2099-03-08' },
    { ...line, id: 2, itemDeliveryDate: '2024-03-05' },
    { ...line, id: 3 },
  ]
  // Id 1 now stands one place behind its chosen line, so only the second search, over all chosen
  // lines, finds it. Id 70 is found by neither and gets today.
  const priced = [2, 1, 70].map(id => ({ ...line, id, price: 3500 }))
  expect(withDates(priced, chosen)).toEqual([
    { ...priced[0], itemDeliveryDate: today() },
    { ...priced[1], itemDeliveryDate: '2099-03-08' },
    { ...priced[2], itemDeliveryDate: today() },
  ])
})

test('shows the sums of what is ordered, where the parts of a line are rounded otherwise than the whole', () => {
  const part = { id: 11, price: 3500, saleNum: 1, saleWeight: 0.126, amount: 441 }
  const whole = { ...line, saleNum: 3, saleWeight: 0.377, amount: 1319.5, shoppingCartSubItemVoList: [part, part] }
  expect(withDates([whole], [line])).toMatchObject([{ saleNum: 2, saleWeight: 0.252, amount: 882 }])
  const bare = { ...whole, shoppingCartSubItemVoList: [{ id: 11 }] }
  expect(withDates([bare], [line])).toMatchObject([{ saleNum: 3, saleWeight: 0.377, amount: 1319.5 }])
  // A 0 in a part is a value, unlike a missing field, so the line's own 3 pieces must not come
  // back.
  const soldOut = { ...whole, shoppingCartSubItemVoList: [{ id: 11, saleNum: 0, saleWeight: 0, amount: 0 }] }
  expect(withDates([soldOut], [line])).toMatchObject([{ saleNum: 0, saleWeight: 0, amount: 0 }])
})

test('each line keeps its own delivery date, also where lines come without an id', () => {
  const dates = ['2099-03-08', '2099-03-09']
  // Both ids are undefined and thus equal. Only the search that starts at the line's own place
  // keeps the second line from getting the first date.
  const lines = dates.map(itemDeliveryDate => ({ ...line, id: undefined, itemDeliveryDate }))
  expect(withDates(lines, lines).map(each => each.itemDeliveryDate)).toEqual(dates)
})

// In the third case 7 + 7 pieces reach the 14 chosen, so only the price is reported.
it.each([
  [[line], 7, ''],
  [[line], 9, '库存有变，现可下单7件。'],
  [[line, { ...line, spec: 'Φ16', price: undefined }], 14, '螺纹钢Φ16暂无价格。'],
  [[line, { ...line, spec: 'Φ16', saleNum: 0 }], 7, '螺纹钢Φ16下单数量为0。'],
])('tells before an order what is missing', (lines, chosen, notice) => {
  expect(noticeOf(lines, chosen)).toBe(notice)
})

test('orders the cart entries of a line that have pieces, or the line itself where it has no entries', () => {
  const midnight = new Date(2024, 2, 5).getTime()
  const priced = { price: 3500, logisticsPrice: 40, routePrice: 0 }
  // Entry 12 has no weight and is sent with 0; entry 13 has no pieces and is dropped, because
  // others have some.
  const shoppingCartSubItemVoList = [
    { id: 11, saleNum: 5, saleWeight: 12.365, amount: 43277.5, ...priced },
    { id: 12, saleNum: 2, amount: 0, ...priced },
    { id: 13, saleNum: 0, amount: 0, ...priced },
  ]
  // Expected twice: a missing list of entries and an empty one both make the line its own part.
  const own = { companyId: 0, id: 1, num: 7, weight: 17.311, amount: 59930.68, itemDeliveryDate: midnight, price: 3462 }
  expect(
    asItCame(cartRequests([{ ...line, shoppingCartSubItemVoList }, line, { ...line, shoppingCartSubItemVoList: [] }])),
  ).toEqual([
    { companyId: 0, id: 11, num: 5, weight: 12.365, amount: 43277.5, itemDeliveryDate: midnight, ...priced },
    { companyId: 0, id: 12, num: 2, weight: 0, amount: 0, itemDeliveryDate: midnight, ...priced },
    own,
    own,
  ])
})
