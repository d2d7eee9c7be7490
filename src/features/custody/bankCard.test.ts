/*
 * Checks that a number is masked from nine digits on, and that shorter or non-numeric ones stay as
 * they are.
 */
import { expect, test } from 'vitest'
import { filterBankCardNo } from './bankCard'

test.each([
  ['6222020000000000009', '6222 **** **** 0009'],
  ['123456789', '1234 **** **** 6789'],
  ['12345678', '12345678'],
  ['62220200A0000009', '62220200A0000009'],
  [undefined, ''],
])('the card number %s is shown as "%s"', (bankCardNo, shown) => {
  expect(filterBankCardNo(bankCardNo)).toBe(shown)
})
