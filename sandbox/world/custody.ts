import type { AccountFlow, CustodyAccount } from '../../src/api/records/custodyAccount.ts'
import type { PaymentProgress, PaymentResult } from '../../src/api/records/payment.ts'
import { found, Refusal, refuse } from '../contract.ts'
import { add, DAY, newId, now } from './basics.ts'
import type { Company } from './companies.ts'
import { keepPicture } from './files.ts'
import { later } from './later.ts'
import { type Person, staffOf } from './people.ts'

/** The custody bank: who has an account, what lies in it, and how far its orders are. Amounts are yuan. */

export type Holder = Company | Person
type Frozen = 'bzjamount' | 'lyjamount' | 'wkamount' | 'ctmount'
type Amounts = Record<'usableamount' | Frozen, number>

/** What the bank writes into the account's list. */
export interface Flow extends AccountFlow {
  transtype: number
  relationCode: string
  ordertime: number
}

/** What it calls them. */
const FLOW_NAMES: Record<number, string> = {
  18: '线下充值',
  40: '诚信金冻结',
  41: '诚信金解冻',
  42: '履约金冻结',
  43: '履约金支付',
  44: '尾款冻结',
  45: '尾款支付',
  48: '履约金解冻',
  49: '手续费',
  60: '尾款解冻',
  62: '个人提现冻结',
  64: '企业提现冻结',
}

export interface Account extends Amounts {
  holder: Holder
  flows: Flow[]
  /** how much of the shop's deposit is paid */
  costShopDeposit: number
}

/** What every company's shop deposits. */
const SHOP_DEPOSIT = 50_000

/** What the first money was paid in with. */
const receipt = keepPicture('汇款回单.svg')

/** By the id that the bank gave to its customer. */
const accounts = new Map<string, Account>()

/** A company's employees share its account. */
export const holderOf = (user: Person): Holder => (user.registerProveType === 1 ? user : (user.company ?? user))

export function accountAt(holder: Holder): Account | undefined {
  const { bankUserId } = holder
  if (bankUserId && !accounts.has(bankUserId)) {
    const account: Account = {
      holder,
      usableamount: 2_000_000,
      bzjamount: 0,
      lyjamount: 0,
      wkamount: 0,
      ctmount: 0,
      flows: [],
      costShopDeposit: 0,
    }
    accounts.set(bankUserId, account)
    enter(account, account.usableamount, { transtype: 18, relationCode: '' })
    Object.assign(account.flows[0], { ordertime: now() - 60 * DAY, sysAttachmentList: [receipt] })
  }
  return accounts.get(bankUserId)
}

export const accountOf = (user: Person): Account | undefined => accountAt(holderOf(user))

/** The account of one side of a deal. A natural person trades as a company, but has his own. */
export const accountBehind = (company: Company): Account | undefined =>
  accountAt(staffOf(company).find(({ registerProveType }) => registerProveType === 1) ?? company)

export const nameOf = (holder: Holder): string => ('name' in holder ? holder.name : holder.userName)

/** What the bank says of an account that is there. */
export const balancesOf = ({
  holder,
  usableamount,
  bzjamount,
  lyjamount,
  wkamount,
  ctmount,
  costShopDeposit,
}: Account): CustodyAccount => ({
  name: nameOf(holder),
  bankUserId: holder.bankUserId,
  meruserid: `M${holder.bankUserId}`,
  usableamount,
  bzjamount,
  lyjamount,
  wkamount,
  ctmount,
  ...('shopId' in holder && {
    shopDeposit: SHOP_DEPOSIT,
    costShopDeposit,
    waitShopDeposit: SHOP_DEPOSIT - costShopDeposit,
  }),
})

/** How the bank calls it when money is frozen, and when it is free again. */
const FROZEN_AS: Record<Frozen, { transtype: number; freed: number; businessType: number }> = {
  bzjamount: { transtype: 40, freed: 41, businessType: 1 },
  lyjamount: { transtype: 42, freed: 48, businessType: 3 },
  wkamount: { transtype: 44, freed: 60, businessType: 15 },
  ctmount: { transtype: 64, freed: 65, businessType: 0 },
}

/** Persons' withdrawals have numbers of their own. */
const frozenAs = ({ holder }: Account, as: Frozen) =>
  as === 'ctmount' && 'mobile' in holder ? { ...FROZEN_AS[as], transtype: 62 } : FROZEN_AS[as]

type Movement = Pick<Flow, 'transtype' | 'relationCode'> & { businessType?: number; tradeName?: string }

/** Writes it into the account's list. The answer is how the bank tells of it. */
function enter(
  account: Account,
  transamt: number,
  { transtype, relationCode, businessType, tradeName = '' }: Movement,
): PaymentResult {
  const custorderid = `LF${newId()}`
  account.flows.unshift({
    transtype,
    transtypeStr: FLOW_NAMES[transtype],
    custorderid,
    relationCode,
    ordertime: now(),
    transamt,
    tradeName,
  })
  return {
    businessCode: custorderid,
    relationCode,
    finishTime: now(),
    name: tradeName || nameOf(account.holder),
    businessType,
    transamt: Math.round(transamt * 100),
  }
}

function take(account: Account | undefined, from: keyof Amounts, amount: number): Account {
  const payer = found(account, '请先开通存管账户')
  if (!(amount > 0)) throw refuse('交易金额不正确')
  if (amount > payer[from]) throw refuse('账户可用余额不足')
  payer[from] = add(payer[from], -amount)
  return payer
}

/** Keeps money back in an account. */
export function freezeIn(
  account: Account | undefined,
  as: Frozen,
  amount: number,
  relationCode: string,
): PaymentResult {
  const payer = take(account, 'usableamount', amount)
  payer[as] = add(payer[as], amount)
  return enter(payer, amount, { ...frozenAs(payer, as), relationCode })
}

export const freeze = (user: Person, as: Frozen, amount: number, relationCode: string): PaymentResult =>
  freezeIn(accountOf(user), as, amount, relationCode)

export function free(account: Account | undefined, as: Frozen, amount: number, relationCode: string): void {
  const owner = take(account, as, amount)
  owner.usableamount = add(owner.usableamount, amount)
  enter(owner, amount, { transtype: FROZEN_AS[as].freed, relationCode })
}

/** Moves money to somebody else, or to the platform: from what can be used, or from what was frozen for it. */
export function pay(
  account: Account | undefined,
  receiver: Account | undefined,
  amount: number,
  about: Movement,
  from: keyof Amounts = 'usableamount',
): PaymentResult {
  const payer = take(account, from, amount)
  if (receiver) {
    receiver.usableamount = add(receiver.usableamount, amount)
    enter(receiver, amount, { ...about, tradeName: nameOf(payer.holder) })
  }
  return enter(payer, amount, { ...about, tradeName: receiver && nameOf(receiver.holder) })
}

/** `result` is why the bank could not do it. */
type Outcome = PaymentResult & { result?: string }

/** How far its orders are: 1 at work, 2 done, 3 failed. */
const underWay = new Map<string, PaymentProgress>()
const BANK_TIME = 4000

/** What the bank refuses it only tells who asks for the result. */
export function tryAtBank(carryOut: () => PaymentResult): Outcome {
  try {
    return carryOut()
  } catch (refusal) {
    if (refusal instanceof Refusal) return { result: refusal.message }
    throw refusal
  }
}

/** The money has moved at once, but the bank takes its time to say so. */
export function orderAtBank(outcome: Outcome): { orderId: string } {
  const orderId = `BO${newId()}`
  underWay.set(orderId, { status: 1 })
  later(BANK_TIME, () => underWay.set(orderId, { ...outcome, status: outcome.result ? 3 : 2 }))
  return { orderId }
}

export const progressOf = (orderId: unknown): PaymentProgress => found(underWay.get(String(orderId)), '银行订单不存在')

/** What waits for money, by the code that the payment names. */
const dues = new Map<string, (payer: Person, bond: PaymentResult) => void>()

export const owe = (code: string, paid: (payer: Person, bond: PaymentResult) => void): unknown => dues.set(code, paid)

/** Nobody waits for it any more. */
export const waive = (code: string): unknown => dues.delete(code)

/** Freezes what was due for the codes, and tells those who waited for it. Nothing is paid twice. */
export function payDues(payer: Person, as: Frozen, amount: number, relationCode: string): PaymentResult {
  const codes = relationCode.split(',')
  if (!codes.every(code => dues.has(code))) throw refuse('该业务已支付，请勿重复操作')
  return tryAtBank(() => {
    const result = freeze(payer, as, amount, relationCode)
    for (const code of codes) {
      const paid = dues.get(code)!
      dues.delete(code)
      paid(payer, result)
    }
    return result
  })
}
