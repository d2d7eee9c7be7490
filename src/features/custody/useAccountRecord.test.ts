import { expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { accountHalves } from './useAccount'
import { useAccountRecord } from './useAccountRecord'

const waits = { card: 0, amounts: 0 }
const after = (wait: number, data: object) =>
  new Promise(resolve => setTimeout(() => resolve({ code: 200, mess: '', data }), wait))

vi.mock('@/api/accountApi', () => ({
  accountApi: {
    get_bank_account_info: () => after(waits.card, { name: '王新', bankCardNo: '6222', usableamount: 5 }),
    get_account_amount_bank: () => after(waits.amounts, { name: '王新', bankCardNo: undefined, usableamount: 7 }),
  },
}))

test.each([
  { card: 0, amounts: 5 },
  { card: 5, amounts: 0 },
])('card and balance come each from its command, whichever answers last: %o', async order => {
  Object.assign(waits, order)
  const account = effectScope().run(() => useAccountRecord(accountHalves))!
  await account.reload()
  expect(account.data.value).toEqual({ name: '王新', bankCardNo: '6222', usableamount: 7 })
})
