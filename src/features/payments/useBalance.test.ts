/*
 * Runs typed amounts through the balance checks and compares the first failing text.
 */
import { expect, test } from 'vitest'
import { firstWrong } from '@/composables/useForm'
import { balanceChecks } from './useBalance'

test.each([
  ['', '请输入交易金额'],
  ['1.234', '金额最多保留两位小数'],
  ['0.00', '交易金额不能为0'],
  ['-5', '交易金额不能为0'],
  ['30.01', '交易金额不能大于订单待付金额'],
  ['30', undefined],
  ['0.5', undefined],
  ['8.', undefined], // on the way to 8.25
])('of 30 yuan, "%s" can be paid unless %s', (amt, text) => {
  expect(firstWrong({ amt }, balanceChecks(30))?.text).toBe(text)
})

// The limit is rounded to 164.39 before the comparison; against 164.385 itself this amount would
// be refused.
test('a part of a fen is paid with the fen that it belongs to', () => {
  expect(firstWrong({ amt: '164.39' }, balanceChecks(164.385))).toBeUndefined()
})
