/*
 * Puts each amount through the form checks and the balance test side by side, because the two can
 * disagree about the same input.
 */
import { expect, test } from 'vitest'
import { firstWrong } from '@/composables/useForm'
import { isBeyondBalance, withdrawalChecks } from './withdrawal'

const own = { bankName: '廊坊银行股份有限公司', usableamount: 5000 }
const other = { bankName: '工商银行', usableamount: 2_000_000 }

// For another bank's card the checks look only at the 1,000,000 limit, so 600 against a balance of
// 500 gives no text while `isBeyondBalance` is true.
test.each([
  ['', own, '请输入提现金额', false],
  ['0.00', own, '提现金额不能为0', false],
  ['-1', other, '提现金额不能为0', false],
  ['1.005', other, '金额最多保留两位小数', false],
  ['5000.00', own, undefined, false],
  ['5000.01', own, '提现金额不能大于账户可用余额', true],
  ['1000000', other, undefined, false],
  ['1000000.01', other, '单笔提现金额不能大于100万', false],
  ['600', { ...other, usableamount: 500 }, undefined, true],
  ['600', { usableamount: 500 }, undefined, true],
  ['600', { bankName: own.bankName }, undefined, false],
])('%s yuan of %j: %s', (yuan, account, text, isBeyond) => {
  expect(firstWrong({ yuan }, withdrawalChecks(account))?.text).toBe(text)
  expect(isBeyondBalance(yuan, account)).toBe(isBeyond)
})
