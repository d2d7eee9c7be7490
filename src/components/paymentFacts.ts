import type { CustodyAccount } from '@/api/records/custodyAccount'
import type { PaymentResult } from '@/api/records/payment'
import { options } from '@/config/option'
import { bigDivide, type Numeric } from '@/util/bigNumberHelpers'
import { getLabelName, showAmount, showTime } from '@/util/utils'
import { type Fact, fact, money } from './records'

export const paymentBusinessType = options(
  ['诚信金缴纳', 1],
  ['诚信金缴纳', 2],
  ['履约金缴纳', 3],
  ['履约金缴纳', 13],
  ['履约金缴纳', 14],
  ['尾款缴纳', 15],
  ['尾款缴纳', 16],
  ['尾款支付', 17],
  ['尾款支付', 18],
)

/** The balance of an account. Empty while it is unknown, not "0.00". */
export const balanceText = (account?: CustodyAccount): string =>
  account?.usableamount === undefined ? '' : showAmount(account.usableamount)

/** The facts before a payment: the account, the amount, the balance. Pages show different ids of the account. */
export const payingFacts = (
  account: CustodyAccount | undefined,
  id: 'meruserid' | 'bankUserId',
  paid: readonly Fact[],
  way = '余额支付',
): Fact[] => [
  fact('账户名称：', account?.name),
  fact('账户ID：', account?.[id]),
  ...paid,
  fact('支付方式：', way),
  fact('账户可用余额：', balanceText(account), '元'),
]

/** The purpose and the amount of a payment. */
export const paidFacts = (business: string, yuan: Numeric): Fact[] => [
  fact('业务类型：', business),
  money('交易金额：', showAmount(yuan), '元'),
]

/** The facts after a payment. Some pages have another label for the account's name, and more kinds of business. */
export const paymentFacts = (
  { businessCode, relationCode, finishTime, name, businessType, transamt, costAmount }: PaymentResult,
  nameLabel = '账户名称：',
  businessTypes = paymentBusinessType,
): Fact[] => [
  fact('业务单号：', businessCode || relationCode),
  fact('完成时间：', showTime(finishTime)),
  fact(nameLabel, name),
  fact('业务类型：', getLabelName(businessType, businessTypes)),
  money('交易金额：', showAmount(transamt ? bigDivide(transamt, 100) : costAmount), '元'),
]
