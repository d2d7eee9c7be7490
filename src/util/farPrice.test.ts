/*
 * Holds the questions about a price far from the one before to their exact wording, with
 * separators and two places.
 */
import { expect, test } from 'vitest'
import { askedAboutPrices, farPriceNotice } from './farPrice'

// The limit at 3380 is 845, so a move of 1000 speaks and one of 200 doesn't.
test.each([
  ['338', 3380, '单价由3,380.00元改为338.00元。'],
  ['4380.00', 3380, '单价由3,380.00元改为4,380.00元。'],
  ['3180', 3380, ''],
  ['', 3380, ''],
  ['3380', undefined, ''],
  ['3380', 0, ''],
])('a price of %j after %j', (price, before, notice) => expect(farPriceNotice('单价', price, before)).toBe(notice))

test('of several prices the question names those that are far from the ones before', () => {
  const rebar = { of: '螺纹钢 Φ12单价', price: '3400', before: 3380 }
  const coil = { of: '热轧卷板 5.75单价', price: '33100', before: 3310 }
  expect(askedAboutPrices([rebar, { ...coil, before: undefined }])).toBe('')
  expect(askedAboutPrices([coil, rebar])).toBe('热轧卷板 5.75单价由3,310.00元改为33,100.00元。是否确认？')
})
