/*
 * Checks how a listing's amount is displayed, how its price converts between units and what is
 * left after trades, each with a table of inputs and expected results. The unit '不限量' matters in
 * all three tables: it stands in for a number, makes the price follow minTradeWeightUnit, and
 * keeps locked amounts from being subtracted.
 */
import { expect, test } from 'vitest'
import { priceFor, remainingListing, quantityText } from './quantity'

const counted = { num: 76, numUnit: '件', weight: 12.5, weightUnit: '吨' }
const unlimited = { num: 0, numUnit: '不限量', weight: 0, weightUnit: '不限量' }

test.each([
  [counted, {}, '76件/12.5000吨'],
  [{ ...counted, weight: undefined }, {}, '76件'],
  [counted, { places: 3 }, '76件/12.500吨'],
  [{ ...counted, numNull: true }, { places: 4 }, '12.5000吨'],
  [{ ...counted, numUnit: '不限量' }, { places: 4 }, '不限量/12.5000吨'],
  [unlimited, {}, '不限量/不限量'],
  [{ ...unlimited, num: undefined }, {}, '不限量/不限量'],
  [{ ...unlimited, numNull: true }, {}, '不限量'],
  [{ ...unlimited, numNull: true }, { unlimitedFirst: true }, '不限量/不限量'],
])('%j in the style %j reads %s', (listing, style, expected) => expect(quantityText(listing, style)).toBe(expected))

// The price is multiplied by its own units per ton and divided by those of the target: 0.01 ×
// 1,000,000 / 1,000 = 10. Equal units return before that lookup, so 台 keeps its 900 although it
// has no weight.
test.each([
  [2530.7, '吨', '千克', 2.5307],
  [2.5, '千克', '吨', 2500],
  [0.01, '克', '千克', 10],
  [2530.7, undefined, '吨', 2530.7],
  [900, '台', '台', 900],
  [900, '台', '吨', undefined],
])('%j yuan for a unit of %s are for a unit of %s: %j', (price, weightUnit, unit, expected) => {
  expect(priceFor(unit, { price, weightUnit })).toBe(expected)
  expect(priceFor(unit, { price, weightUnit: '不限量', minTradeWeightUnit: weightUnit })).toBe(expected)
})

const offered = { num: 40, numUnit: '件', weight: 30, weightUnit: '吨', minTradeWeight: 5, maxTradeWeight: 20 }
// Limits shrink only when they exceed the rest: 30 − 17.1 = 12.9 lowers the maximum of 20 but
// leaves the minimum of 5.
test.each([
  [{}, {}],
  [
    { lockNum: 23, lockWeight: 17.1 },
    { num: 17, weight: 12.9, minTradeWeight: 5, maxTradeWeight: 12.9 },
  ],
  [
    { lockNum: 36, lockWeight: 27 },
    { num: 4, weight: 3, minTradeWeight: 3, maxTradeWeight: 3 },
  ],
  [{ lockNum: 9, lockWeight: 27, numUnit: '不限量', weightUnit: '不限量' }, {}],
  // The platform may leave out a bound, or the weight.
  [
    { lockWeight: 27, maxTradeWeight: undefined },
    { weight: 3, minTradeWeight: 3 },
  ],
  [{ lockWeight: 27, weight: undefined }, {}],
  [
    { lockNum: 0, lockWeight: 31, numNull: true },
    { weight: 0, minTradeWeight: 0, maxTradeWeight: 0 },
  ],
])('of 40 pieces and 30 t with %j is left %j', (traded, left) => {
  expect(remainingListing({ ...offered, ...traded })).toEqual({ ...offered, ...traded, ...left })
})
