import type { AccountFlow, CustodyAccount } from '../../src/api/records/custodyAccount.ts'
import type { PaymentProgress, PaymentResult } from '../../src/api/records/payment.ts'
import { found, Refusal, refuse } from '../contract.ts'
import { add, DAY, newId, now } from './basics.ts'
import type { Company } from './companies.ts'
import { keepPicture } from './files.ts'
import { later } from './later.ts'
import { type Person, staffOf } from './people.ts'

/** The custody bank: accounts, balances and payments. Amounts are yuan. */

export type Holder = Company | Person
type Frozen = 'bzjamount' | 'lyjamount' | 'wkamount' | 'ctmount'
type Amounts = Record<'usableamount' | Frozen, number>

/** An entry in the list of an account's transactions. */
export interface Flow extends AccountFlow {
  transtype: number
  relationCode: string
  ordertime: number
}

/** The names of the transactions. */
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

/** The deposit of each shop. */
const SHOP_DEPOSIT = 50_000

/** The receipt of the first deposits. */
const receipt = keepPicture('汇款回单.svg')

/** All accounts, by their owners' ids at the bank. */
const accounts = new Map<string, Account>()

/** The owner of the user's account: the company, or a natural person. */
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

/** The account of one side of a deal. Natural persons trade as companies, but have accounts of their own. */
export const accountBehind = (company: Company): Account | undefined =>
  accountAt(staffOf(company).find(({ registerProveType }) => registerProveType === 1) ?? company)

export const nameOf = (holder: Holder): string => ('name' in holder ? holder.name : holder.userName)

/** The amounts of an account. */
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

/** The bank's codes for freezing and releasing money. */
const FROZEN_AS: Record<Frozen, { transtype: number; freed: number; businessType: number }> = {
  bzjamount: { transtype: 40, freed: 41, businessType: 1 },
  lyjamount: { transtype: 42, freed: 48, businessType: 3 },
  wkamount: { transtype: 44, freed: 60, businessType: 15 },
  ctmount: { transtype: 64, freed: 65, businessType: 0 },
}

/** Withdrawals of persons have other codes. */
const frozenAs = ({ holder }: Account, as: Frozen) =>
  as === 'ctmount' && 'mobile' in holder ? { ...FROZEN_AS[as], transtype: 62 } : FROZEN_AS[as]

type Movement = Pick<Flow, 'transtype' | 'relationCode'> & { businessType?: number; tradeName?: string }

/** Adds a transaction to the account's list. Returns the bank's answer. */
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

/** Freezes money in an account. */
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

/** Pays money to another account or to the platform, from the balance or from frozen money. */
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

/** `result` is the reason of a failure. */
type Outcome = PaymentResult & { result?: string }

/** The status of the bank's orders: 1 at work, 2 done, 3 failed. */
const underWay = new Map<string, PaymentProgress>()
const BANK_TIME = 4000

/** Carries out a payment. A refusal is not thrown, but returned as the result. */
export function tryAtBank(carryOut: () => PaymentResult): Outcome {
  try {
    return carryOut()
  } catch (refusal) {
    if (refusal instanceof Refusal) return { result: refusal.message }
    throw refusal
  }
}

/** Makes an order of the bank. The money has moved already, but the bank reports that later. */
export function orderAtBank(outcome: Outcome): { orderId: string } {
  const orderId = `BO${newId()}`
  underWay.set(orderId, { status: 1 })
  later(BANK_TIME, () => underWay.set(orderId, { ...outcome, status: outcome.result ? 3 : 2 }))
  return { orderId }
}

export const progressOf = (orderId: unknown): PaymentProgress => found(underWay.get(String(orderId)), '银行订单不存在')

/** What happens after a payment, by the code to pay for. */
const dues = new Map<string, (payer: Person, bond: PaymentResult) => void>()

export const owe = (code: string, paid: (payer: Person, bond: PaymentResult) => void): unknown => dues.set(code, paid)

/** Cancels a payment that is due. */
export const waive = (code: string): unknown => dues.delete(code)

/** Freezes the money that is due for these codes, and runs what waited for it. Refuses a second payment. */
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
