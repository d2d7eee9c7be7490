import { reactive } from 'vue'
import type { Answer } from '@/api/answer'
import type { Balance } from '@/api/records/payment'
import { type Fact, fact, money } from '@/components/records'
import { fillOnce } from '@/composables/fillOnce'
import { useCardData } from '@/composables/useCardData'
import type { Check } from '@/composables/useForm'
import { useReading } from '@/composables/useReading'
import type { Numeric } from '@/util/bigNumberHelpers'
import { showAmount, toFixed } from '@/util/utils'

/** The amount to pay now, as typed. */
interface BalanceEntry {
  amt: string
}

/** Without a known amount due, the platform decides. */
export const balanceChecks = (due: Numeric): Check<BalanceEntry>[] => [
  ['amt', '请输入交易金额'],
  ['amt', '金额最多保留两位小数', ({ amt }) => !/^[+-]?\d+(\.\d{0,2})?$/.test(amt)],
  ['amt', '交易金额不能为0', ({ amt }) => Number(amt) <= 0],
  ['amt', '交易金额不能大于订单待付金额', ({ amt }) => due != null && Number(amt) > Number(toFixed(due))],
]

/** A fact with an amount in yuan. */
export const yuanFact = (label: string, amount: Numeric): Fact => fact(label, showAmount(amount), '元')
export const dueFact = (amount: Numeric): Fact => money('订单待付金额：', showAmount(amount), '元')

/**
 * Loads the amount that is due, and again before the payment is sent. The user pays all of it or enters less. Fractions
 * of a fen are left out, because they can't be paid.
 */
export function useBalance<Entry extends BalanceEntry>(
  load: () => Promise<Answer<Balance | null>>,
  entry: Entry,
  dueOf: (balance: Balance) => Numeric,
) {
  const card = useCardData<Balance>(async () => {
    const answer = await load()
    // If it comes without a balance, there is no money.
    return { ...answer, data: answer.data && { ...answer.data, usableamount: answer.data.usableamount ?? 0 } }
  })
  const data = reactive(entry) as Entry
  const due = () => {
    const amount = card.data.value && dueOf(card.data.value)
    return amount == null ? undefined : toFixed(amount)
  }
  fillOnce<BalanceEntry>(data, card, () => ({ amt: due() ?? '' }))
  const reading = useReading({
    card,
    matters: balance => ({ 待付金额: showAmount(toFixed(dueOf(balance))) }),
    subject: '订单',
    isDecision: true,
  })
  return { card, data, due, reading }
}
