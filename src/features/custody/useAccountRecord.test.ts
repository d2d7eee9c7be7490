/*
 * Checks that the account record is merged from two commands, whichever of them knows a value and
 * whichever answers last. The mocked commands read their answers from one shared object, which
 * each case fills before it loads the account.
 */
import { expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import type { CustodyAccount } from '@/api/records/custodyAccount'
import { accountHalves } from './useAccount'
import { useAccountRecord } from './useAccountRecord'

type Given = CustodyAccount | string | null
/** What the two commands answer. A text is a refusal, a late answer comes after the other one. */
const given: { info?: Given; amounts?: Given; late?: 'info' | 'amounts' } = {}
/**
 * vi.mock is moved above the imports, so the helper it uses must be hoisted as well. The shared
 * answers are read when a command runs, by which time they exist.
 */
const answerOf = vi.hoisted(() => (which: 'info' | 'amounts') => async () => {
  await new Promise(resolve => setTimeout(resolve, given.late === which ? 5 : 0))
  const data = given[which]
  return typeof data === 'string' ? Promise.reject(data) : { code: 200, mess: '', data }
})
vi.mock('@/api/accountApi', () => ({
  accountApi: { get_bank_account_info: answerOf('info'), get_account_amount_bank: answerOf('amounts') },
}))

const [card, balance] = [{ bankCardNo: '6222', reserveMobile: '13800000009' }, { usableamount: 7 }]

// The balance 7 must win over the 5 of the other command in both orders of arrival, and an
// undefined card number must not erase a known one.
test.each([
  { info: card, amounts: balance },
  { info: balance, amounts: card },
  { info: { ...card, usableamount: 5 }, amounts: { bankCardNo: undefined, ...balance }, late: 'info' },
  { info: { ...card, usableamount: 5 }, amounts: { bankCardNo: undefined, ...balance }, late: 'amounts' },
  { info: { ...card, ...balance }, amounts: '未查询到记录' },
  { info: '未查询到记录', amounts: { ...card, ...balance } },
] as const)('card, phone and balance come from either answer: %o', async answers => {
  // Resets the delay, which would otherwise carry over from the case before.
  Object.assign(given, { late: undefined, ...answers })
  const account = effectScope().run(() => useAccountRecord(accountHalves()))!
  await account.reload()
  expect(account.data.value).toEqual({ ...card, ...balance })
  expect(await account.again()).toEqual({ ...card, ...balance })
})

// A missing balance becomes 0 when both commands gave a record. After a refusal or a null it stays
// undefined, so an unknown balance isn't taken for an empty account.
test.each([
  [{ info: card, amounts: {} }, 0],
  [{ info: card, amounts: '系统繁忙' }, undefined],
  [{ info: card, amounts: null }, undefined],
])('only an account whose answers have come is without money: %o', async (answers, usableamount) => {
  Object.assign(given, { late: undefined, ...answers })
  const account = effectScope().run(() => useAccountRecord(accountHalves()))!
  await account.reload()
  expect(account.data.value.usableamount).toBe(usableamount)
})
