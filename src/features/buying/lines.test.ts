import { expect, it, test } from 'vitest'
import type { PricedLine } from '@/api/commands/mall'
import { cartRequests, commonPriceSet, withDates } from './lines'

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
  [['3', '3'], 3],
  [[3, 4], 0],
  [['', ''], 0],
  [[undefined, undefined], 0],
  [[], 0],
])('lines of the price sets %j have in common %j', (ids, common) => {
  expect(commonPriceSet(ids.map(priceSetId => ({ ...line, priceSetId })))).toBe(common)
})

test('new prices leave the delivery dates as they are', () => {
  const [chosen, other] = [line, { ...line, id: 2, itemDeliveryDate: '2024-03-09' }]
  expect(
    withDates(
      [{ ...other, price: 3500, itemDeliveryDate: '' } as PricedLine, { ...chosen, price: 3500 }],
      [chosen, other],
    ),
  ).toMatchObject([
    { id: 2, price: 3500, itemDeliveryDate: '2024-03-09' },
    { id: 1, price: 3500, itemDeliveryDate: '2024-03-05' },
  ])
})

test('orders the cart entries of a line, or the line itself without a list', () => {
  const midnight = new Date(2024, 2, 5).getTime()
  const priced = { price: 3500, logisticsPrice: 40, routePrice: 0 }
  const shoppingCartSubItemVoList = [
    { id: 11, saleNum: 5, saleWeight: 12.365, amount: 43277.5, ...priced },
    { id: 12, saleNum: 2, amount: 0, ...priced },
  ]
  expect(
    cartRequests([{ ...line, shoppingCartSubItemVoList }, line, { ...line, shoppingCartSubItemVoList: [] }]),
  ).toEqual([
    { companyId: 0, id: 11, num: 5, weight: 12.365, amount: 43277.5, itemDeliveryDate: midnight, ...priced },
    { companyId: 0, id: 12, num: 2, weight: 0, amount: 0, itemDeliveryDate: midnight, ...priced },
    { companyId: 0, id: 1, num: 7, weight: 17.311, amount: 59930.68, itemDeliveryDate: midnight, price: 3462 },
  ])
})
