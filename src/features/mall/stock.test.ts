/*
 * Checks how an entered count is divided among stock entries, how it is judged, and how the parts
 * become cart data and then an order. The cases about counts and orders start from one resource
 * whose two entries hold 5 + 4 = 9 pieces, the same as its listed count, and override only what
 * they examine.
 */
import { expect, it, test } from 'vitest'
import { cartAdditions, checkCount, orderGroups, takeFromStock, type WantedResource } from './stock'

const [A, B] = [11, 12]

const wanted: WantedResource = {
  breed: '螺纹钢',
  material: 'HRB400E',
  spec: 'Φ12×9m',
  warehouse: '南京龙潭库',
  num: 9,
  price: 800,
  curWeight: 0.125,
  deliveryType: 1,
  transportMode: 0,
  deliveryCity: '南京市',
  stockInfoList: [
    { key: A, value: 5 },
    { key: B, value: 4 },
  ],
  addNum: 7,
  uniqueId: 'card-1',
  priceSetId: 3,
}

// The loop stops as soon as nothing is left to take, so 5 of [5, 4] gives a single part. An entry
// with 0 pieces still gives a part of 0.
it.each([
  { wanted: 7, held: [5, 4], taken: [5, 2] },
  { wanted: 5, held: [5, 4], taken: [5] },
  { wanted: 10, held: [3, 4], taken: [3, 4] },
  { wanted: 7, held: [0, 5], taken: [0, 5] },
  { wanted: 1, held: [], taken: [] },
])('takes $wanted pieces from entries of $held', ({ wanted, held, taken }) => {
  expect(
    takeFromStock(
      held.map((value, key) => ({ key, value })),
      wanted,
    ),
  ).toEqual(taken.map((addNum, id) => ({ id, addNum })))
})

// With `numNull` set or `num` undefined the limit is the stock total, 9, so 9 passes even where
// `num` is 0.
it.each<[WantedResource['addNum'], string | undefined, Partial<WantedResource>?]>([
  [undefined, '请输入正整数'],
  ['-1', '请输入正整数'],
  ['1.5', '请输入正整数'],
  ['', '数量需大于0'],
  [0, '数量需大于0'],
  [10, '数量不能大于上架数量'],
  [9, undefined],
  [9, undefined, { num: 0, numNull: true }],
  [9, undefined, { num: undefined }],
  [10, '数量不能大于上架数量', { num: undefined }],
])('judges the count %j: %s, of %j', (addNum, message, listed) => {
  expect(checkCount({ ...wanted, addNum, ...listed })).toBe(message)
})

test('an order at once has the pieces that were taken, each under its own cart entry', () => {
  const additions = cartAdditions(wanted, 1)
  expect(additions).toEqual([
    { id: A, addNum: 5, curWeight: 0.125, type: 1, priceSetId: 3, price: 800, uniqueId: 'card-1' },
    { id: B, addNum: 2, curWeight: 0.125, type: 1, priceSetId: 3, price: 800, uniqueId: 'card-1' },
  ])
  // In reverse order on purpose: the parts must find their ids by `resourceId`, while the item
  // takes the first entry's, 22.
  const entries = [
    { resourceId: B, cartItemId: 22 },
    { resourceId: A, cartItemId: 21 },
  ]
  // 7 pieces of 0.125 weigh 0.875, and at 800 cost 700.
  expect(orderGroups(wanted, additions, entries)).toMatchObject([
    {
      transportMode: 0,
      deliveryType: 1,
      deliveryCity: '南京市',
      item: [
        {
          id: 22,
          sellerMaterialName: '南京龙潭库',
          priceSetId: 3,
          saleNum: 7,
          saleWeight: 0.875,
          amount: 700,
          shoppingCartSubItemVoList: [
            { id: 21, saleNum: 5, saleWeight: 0.625, amount: 500, priceSetId: 3 },
            { id: 22, saleNum: 2, saleWeight: 0.25, amount: 200 },
          ],
        },
      ],
    },
  ])

  // Of 12 wanted only 9 are in stock, and the order follows the 9 taken: 9 × 0.125 = 1.125, at 800
  // makes 900.
  const tooMany = { ...wanted, addNum: 12 }
  expect(orderGroups(tooMany, cartAdditions(tooMany, 1), [])[0].item[0]).toMatchObject({
    saleNum: 9,
    saleWeight: 1.125,
    amount: 900,
  })
})
