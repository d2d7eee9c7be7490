import type { CustodyAccount } from '@/api/records/custodyAccount'
import type { Check } from '@/composables/useForm'
import { bigMinus } from '@/util/bigNumberHelpers'

/** The most that goes to a card of another bank at once, in yuan. */
const allowAmount = 1_000_000

const isMore = (amount: string, than: CustodyAccount['usableamount']): boolean => bigMinus(amount, than) > 0

/** Whatever the card, more than that is never sent. */
export const isBeyondBalance = (amount: string, { usableamount }: CustodyAccount): boolean =>
  isMore(amount, usableamount)

/** What the field says of an amount. The custody bank's own cards take all that is there. */
export function withdrawalChecks({ bankName, usableamount }: CustodyAccount): readonly Check<{ amount: string }>[] {
  const [limit, text] = bankName?.includes('廊坊银行')
    ? [usableamount, '提现金额不能大于账户可用余额']
    : [allowAmount, '单笔提现金额不能大于100万']
  return [
    ['amount', '请输入提现金额'],
    ['amount', '金额最多保留两位小数', ({ amount }) => !/^[+-]?\d+(\.\d{0,2})?$/.test(amount)],
    ['amount', '提现金额不能为0', ({ amount }) => Number(amount) <= 0],
    ['amount', text, ({ amount }) => isMore(amount, limit)],
  ]
}
