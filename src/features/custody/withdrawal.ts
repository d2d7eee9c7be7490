import type { CustodyAccount } from '@/api/records/custodyAccount'
import type { Check } from '@/composables/useForm'
import { bigMinus } from '@/util/bigNumberHelpers'

/** The largest withdrawal to a card of another bank, in yuan. */
const allowAmount = 1_000_000

/** Not if the limit is unknown: then the bank decides. */
const isMore = (yuan: string, than?: number): boolean => than !== undefined && bigMinus(yuan, than) > 0

/** Whether an amount is more than the balance. Then it is never sent. */
export const isBeyondBalance = (yuan: string, { usableamount }: CustodyAccount): boolean => isMore(yuan, usableamount)

/** The checks of the amount. For the custody bank's own cards there is no limit but the balance. */
export function withdrawalChecks({ bankName, usableamount }: CustodyAccount): readonly Check<{ yuan: string }>[] {
  const [limit, text] = bankName?.includes('廊坊银行')
    ? [usableamount, '提现金额不能大于账户可用余额']
    : [allowAmount, '单笔提现金额不能大于100万']
  return [
    ['yuan', '请输入提现金额'],
    ['yuan', '金额最多保留两位小数', ({ yuan }) => !/^[+-]?\d+(\.\d{0,2})?$/.test(yuan)],
    ['yuan', '提现金额不能为0', ({ yuan }) => Number(yuan) <= 0],
    ['yuan', text, ({ yuan }) => isMore(yuan, limit)],
  ]
}
