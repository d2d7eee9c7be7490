/*
 * Checks the rules of the cart: which counts are accepted, how weight and amount follow from them,
 * what can be ticked, and what is kept between two loads. `line` and `group` build the records,
 * and a test names only the fields that matter to it. `toTickable` turns them into the lines that
 * the other functions then change in place. What `leaveCart` keeps is shared between tests, as is
 * the stored user, so the order of the tests matters to a new one that relies on either.
 */
import { expect, it, test } from 'vitest'
import type { CartLine } from '@/api/records/cart'
import { storage } from '@/device/storage'
import {
  countError,
  leaveCart,
  orderableFirst,
  setCount,
  tickedGroups,
  tickGroup,
  tickOf,
  toTickable,
  travelAlike,
} from './cart'

/**
 * By default 12 pieces are on offer and 7 are in the cart, at 0.1255 a piece, so an untouched line
 * starts with a count of 7.
 */
const line = (about: Partial<CartLine> = {}): CartLine => ({
  id: 1,
  status: 0,
  breed: '螺纹钢',
  spec: 'Φ12',
  material: 'HRB400E',
  deliveryType: 0,
  transportMode: 0,
  deliveryCity: '南京市',
  num: 12,
  addCartNum: 7,
  curWeight: 0.1255,
  price: 3462,
  ...about,
})

const group = (...item: CartLine[]) => ({ deliveryType: 0, transportMode: 0, deliveryCity: '南京市', item })

// An empty count and 0 are refused alike. 1234567 fails by its seven digits although enough is on
// offer, and where nothing is on offer a missing count is no error.
it.each([
  ['', 12, '数量不能为0'],
  [0, 12, '数量不能为0'],
  [undefined, 12, '数量不能为0'],
  ['13', 12, '最大数量不能超过12'],
  ['2.5', 12, '最多为6位正整数'],
  ['-1', 12, '最多为6位正整数'],
  ['1234567', 7654321, '最多为6位正整数'],
  ['12', 12, undefined],
  [undefined, 0, undefined],
])('judges a count of %j with %j on offer: %s', (saleNum, num, message) => {
  expect(countError(line({ saleNum, num }))).toBe(message)
})

test('orders what was put into the cart; the amount is that of the rounded weight', () => {
  const [full, exact, soldOut] = toTickable(
    group(line(), line({ num: 120, addCartNum: 13, curWeight: 0.785, price: 3645 }), line({ num: 0 })),
  ).item
  // 7 × 0.1255 = 0.8785 is rounded to 0.879 first, and 0.879 × 3462 = 3043.098 gives 3043.1. The
  // unrounded weight would give 3041.37.
  expect(full).toMatchObject({ saleNum: 7, saleWeight: 0.879, amount: 3043.1 })
  expect(exact, 'half a fen is rounded up').toMatchObject({ saleWeight: 10.205, amount: 37197.23 })
  expect(soldOut).toMatchObject({ saleNum: undefined, amount: 0 })
})

// The places are first filled up to what the cart holds of them (5 and 2), in order, and the rest
// goes up to what they offer (8 and 4). For 11 that is 5 and 2, then 3 more and 1 more: 8 and 3.
it.each([
  [7, [5, 2]],
  [2, [2, 0]],
  [6, [5, 1]],
  [11, [8, 3]],
  [12, [8, 4]],
  ['', [0, 0]],
])('%j pieces of goods in two places are taken as %j', (count, taken) => {
  const places = [line({ num: 8, addCartNum: 5 }), line({ num: 4, addCartNum: 2 })]
  const [whole] = toTickable(group(line({ shoppingCartSubItemVoList: places }))).item
  setCount(whole, count)
  expect(whole.shoppingCartSubItemVoList?.map(({ saleNum }) => saleNum)).toEqual(taken)
})

test('ticking a group leaves out what is no longer on offer or sold out', () => {
  const mixed = toTickable(group(line({ id: 1 }), line({ id: 2 }), line({ id: 3, status: 1 }), line({ id: 4, num: 0 })))
  // The state of the group's tick, followed by the ids of the lines that would be ordered.
  const ticked = () => [tickOf(mixed), ...tickedGroups([mixed]).flatMap(({ item }) => item.map(({ id }) => id))]
  mixed.item[0].ticked = true
  expect(ticked()).toEqual(['some', 1])
  // From a partly ticked group the first call completes the ticks; the second one clears them.
  tickGroup(mixed)
  expect(ticked()).toEqual(['all', 1, 2])
  tickGroup(mixed)
  expect(ticked()).toEqual([undefined])
})

test('ticks and typed counts outlast a load, but not in a line that has been sold out', () => {
  const before = toTickable(group(line({ id: 1 }), line({ id: 2 }), line({ id: 3 }), line({ id: 4 })))
  tickGroup(before)
  for (const each of before.item) setCount(each, '4')
  leaveCart(before.item)
  leaveCart([]) // opened again, and left before it had loaded
  const after = toTickable(group(line({ id: 2, price: 3500 }), line({ id: 3, num: 0 }), line({ id: 4, addCartNum: 9 })))
  expect(after.item).toMatchObject([
    { ticked: true, saleNum: '4', saleWeight: 0.502, amount: 1757 },
    { ticked: false, amount: 0 },
    { ticked: true, saleNum: 9 },
  ])

  storage.setRecord('userInfo', { userId: 2 })
  const [ofColleague] = toTickable(group(line({ id: 2 }))).item
  expect(ofColleague, 'another user on the same phone').toMatchObject({ ticked: false, saleNum: 7 })
})

it.each([
  [{}, true],
  [{ deliveryCity: '合肥市' }, false],
  [{ transportMode: 1 }, false],
  [{ deliveryType: 1 }, false],
])('a line that differs by %j: one order %s', (difference, together) => {
  expect(travelAlike([line(), line(difference)])).toBe(together)
})

test('what can be ordered comes first', () => {
  const [soldOut, gone] = [line({ id: 2, num: 0 }), line({ id: 3, status: 1 })]
  const groups = orderableFirst([group(soldOut), group(gone, line(), soldOut, line({ id: 4 })), group(line({ id: 5 }))])
  expect(groups.map(({ item }) => item.map(({ id }) => id))).toEqual([[1, 4, 3, 2], [5], [2]])
})
