/*
 * Checks that eleven digits are masked, a shorter number stays and nothing gives nothing.
 */
import { expect, test } from 'vitest'
import { filterPhone } from './filterPhone'

test.each([
  ['13800000001', '(138****0001)'],
  ['0551-1234', '(0551-1234)'],
  ['', ''],
  [undefined, ''],
])('%s is shown as "%s"', (phone, shown) => {
  expect(filterPhone(phone)).toBe(shown)
})
