/*
 * Checks that zero amounts are left out and frozen ones are added up: 1500 and 0.2 give 1,500.20.
 */
import { expect, test } from 'vitest'
import { leftMoney } from './leftMoney'

test.each([
  [{}, ''],
  [{ usableamount: 0, bzjamount: 0 }, ''],
  [{ usableamount: 1999000 }, '账户中还有可用余额1,999,000.00元'],
  [{ usableamount: 0.5, lyjamount: 1500, wkamount: 0.2 }, '账户中还有可用余额0.50元、冻结金额1,500.20元'],
])('an account with %j: "%s"', (account, text) => expect(leftMoney(account)).toBe(text))
