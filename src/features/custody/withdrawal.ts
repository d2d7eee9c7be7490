import type { CustodyAccount } from '@/api/records/custodyAccount'
import type { Check } from '@/composables/useForm'
import { bigMinus } from '@/util/bigNumberHelpers'

/** The largest withdrawal to a card of another bank, in yuan. */
const allowAmount = 1_000_000

const isMore = (amount: string, than: CustodyAccount['usableamount']): boolean => bigMinus(amount, than) > 0

/** Whether an amount is more than the balance. Then it is never sent. */
export const isBeyondBalance = (amount: string, { usableamount }: CustodyAccount): boolean =>
  isMore(amount, usableamount)

/** The checks of the amount. For the custody bank's own cards there is no limit but the balance. */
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
