import { expect, test } from 'vitest'
import { askedAboutPrices, farPriceNotice } from './farPrice'

test.each([
  ['338', 3380, '单价由3,380.00元改为338.00元。'],
  ['4380.00', 3380, '单价由3,380.00元改为4,380.00元。'],
  ['3180', 3380, ''],
  ['', 3380, ''],
  ['3380', undefined, ''],
  ['3380', 0, ''],
])('a price of %j after %j', (price, before, notice) => expect(farPriceNotice('单价', price, before)).toBe(notice))

test('of several prices the question names those that are far from the ones before', () => {
  const [rebar, coil] = [
    { id: 1, breed: '螺纹钢', spec: 'Φ12' },
    { id: 2, breed: '热轧卷板', spec: '5.75' },
  ]
  const before = [
    { id: 1, price: 3380 },
    { id: 2, price: 3310 },
  ]
  const added = { breed: '高线', spec: 'Φ8', price: '35' }
  expect(askedAboutPrices([{ ...rebar, price: '3400' }, added], before)).toBe('')
  expect(
    askedAboutPrices(
      [
        { ...coil, price: '33100' },
        { ...rebar, price: '3400' },
      ],
      before,
    ),
  ).toBe('热轧卷板 5.75单价由3,310.00元改为33,100.00元。是否确认？')
})
