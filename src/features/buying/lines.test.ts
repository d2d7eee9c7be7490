import { expect, it, test } from 'vitest'
import type { PricedLine } from '@/api/commands/mall'
import { asItCame } from '@/api/inForm'
import { cartRequests, commonPriceSet, faultOf, withDates } from './lines'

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

test('new prices leave the delivery dates as they are, and a line that has none stands there too', () => {
  const [other, leftOut] = [
    { ...line, id: 2, itemDeliveryDate: '2024-03-08' },
    { ...line, id: 3 },
  ]
  expect(withDates([{ ...other, price: 3500 }, line], [line, other, leftOut])).toMatchObject([
    { id: 2, price: 3500, itemDeliveryDate: '2024-03-08' },
    { id: 1, itemDeliveryDate: '2024-03-05' },
    { id: 3, price: undefined, amount: 0 },
  ])
})

test('shows the sums of what is ordered, where the parts of a line are rounded otherwise than the whole', () => {
  const part = { id: 11, price: 3500, saleNum: 1, saleWeight: 0.126, amount: 441 }
  const whole = { ...line, saleNum: 2, saleWeight: 0.251, amount: 878.5, shoppingCartSubItemVoList: [part, part] }
  expect(withDates([whole], [line])).toMatchObject([{ saleWeight: 0.252, amount: 882 }])
})

const part = { price: 3500, saleNum: 5 }
it.each([
  [undefined, undefined],
  [[part, { ...part, saleNum: 2 }], undefined],
  [[part, { saleNum: 0 }], '库存有变，现可下单5件'],
  [[part, part], '库存有变，现可下单10件'],
  [[part, { price: 0, saleNum: 2 }], '暂无价格，不能下单'],
])('7 pieces from %j: %s', (shoppingCartSubItemVoList, fault) => {
  expect(faultOf({ ...line, shoppingCartSubItemVoList })).toBe(fault)
})

test('orders the cart entries of a line that have pieces, or the line itself where it has no entries', () => {
  const midnight = new Date(2024, 2, 5).getTime()
  const priced = { price: 3500, logisticsPrice: 40, routePrice: 0 }
  const shoppingCartSubItemVoList = [
    { id: 11, saleNum: 5, saleWeight: 12.365, amount: 43277.5, ...priced },
    { id: 12, saleNum: 2, amount: 0, ...priced },
    { id: 13, saleNum: 0, amount: 0, ...priced },
  ]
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
