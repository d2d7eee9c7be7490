import type { CustodyAccount } from '@/api/records/custodyAccount'
import { totalOf } from '@/util/bigNumberHelpers'
import { sumFormat } from '@/util/utils'

/** The kinds of frozen money, with their labels. */
export const FREEZES = [
  ['诚信金冻结：', 'bzjamount'],
  ['履约金冻结：', 'lyjamount'],
  ['尾款冻结：', 'wkamount'],
  ['提现冻结：', 'ctmount'],
] as const

/** For who is about to cancel an account: what it still holds. Empty where there is nothing. */
export function leftMoney(account: CustodyAccount): string {
  const frozen = totalOf(
    FREEZES.map(([, key]) => ({ amount: account[key] })),
    'amount',
  )
  const parts = [
    account.usableamount ? `可用余额${sumFormat(account.usableamount)}元` : '',
    frozen ? `冻结金额${sumFormat(frozen)}元` : '',
  ].filter(Boolean)
  return parts.length ? `账户中还有${parts.join('、')}` : ''
}
