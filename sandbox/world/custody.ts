import type { CustodyAccount } from '../../src/api/records/custodyAccount.ts'
import type { PaymentProgress, PaymentResult } from '../../src/api/records/payment.ts'
import { found, refuse } from '../contract.ts'
import { add, newId, now } from './basics.ts'
import type { Company } from './companies.ts'
import type { Person } from './people.ts'

/** The custody bank: who has an account, what lies in it, and how far its orders are. Amounts are yuan. */

export type Holder = Company | Person
type Frozen = 'bzjamount' | 'lyjamount' | 'wkamount' | 'ctmount'
type Amounts = Record<'usableamount' | Frozen, number>

/** What the bank writes into the account's list. */
export interface Flow { transtype: number; custorderid: string; relationCode: string; ordertime: number; transamt: number; tradeName: string }

export interface Account extends Amounts { holder: Holder; flows: Flow[] }

/** By the id that the bank gave to its customer. */
const accounts = new Map<string, Account>()

/** A company's employees share its account. */
export const holderOf = (user: Person): Holder => user.registerProveType === 1 ? user : user.company ?? user

export function accountOf(user: Person): Account | undefined {
  const holder = holderOf(user)
  const { bankUserId } = holder
  if (bankUserId && !accounts.has(bankUserId)) {
    accounts.set(bankUserId, { holder, usableamount: 2_000_000, bzjamount: 0, lyjamount: 0, wkamount: 0, ctmount: 0, flows: [] })
  }
  return accounts.get(bankUserId)
}

export const nameOf = (holder: Holder): string => 'name' in holder ? holder.name : holder.userName

/** What the bank says of an account that is there. */
export const balancesOf = ({ holder, usableamount, bzjamount, lyjamount, wkamount, ctmount }: Account): CustodyAccount => ({
  name: nameOf(holder), bankUserId: holder.bankUserId, meruserid: `M${holder.bankUserId}`, usableamount, bzjamount, lyjamount, wkamount, ctmount,
})

const FROZEN_AS: Record<Frozen, { transtype: number; businessType: number }> = {
  bzjamount: { transtype: 40, businessType: 1 }, lyjamount: { transtype: 42, businessType: 3 }, wkamount: { transtype: 44, businessType: 15 },
  ctmount: { transtype: 64, businessType: 0 },
}

/** Keeps money back in the user's account. The answer is how the bank tells of it. */
export function freeze(user: Person, as: Frozen, amount: number, relationCode: string): PaymentResult {
  const account = found(accountOf(user), '请先开通存管账户')
  if (!(amount > 0)) throw refuse('交易金额不正确')
  if (amount > account.usableamount) throw refuse('账户可用余额不足')
  account.usableamount = add(account.usableamount, -amount)
  account[as] = add(account[as], amount)
  const { transtype, businessType } = FROZEN_AS[as]
  const custorderid = `LF${newId()}`
  account.flows.unshift({ transtype, custorderid, relationCode, ordertime: now(), transamt: amount, tradeName: '' })
  return {
    businessCode: custorderid, relationCode, finishTime: now(), name: nameOf(account.holder), businessType,
    transamt: Math.round(amount * 100),
  }
}

const underWay = new Map<string, PaymentResult>()
const asked = new Set<string>()

/** The bank takes its time: who asks for the first time hears that it is at work. */
export function orderAtBank(result: PaymentResult): { orderId: string } {
  const orderId = `BO${newId()}`
  underWay.set(orderId, result)
  return { orderId }
}

export function progressOf(orderId: unknown): PaymentProgress {
  const id = String(orderId)
  const result = found(underWay.get(id), '银行订单不存在')
  if (asked.has(id)) return { ...result, status: 2 }
  asked.add(id)
  return { status: 1 }
}

/** What waits for money, by the code that the payment names. */
const dues = new Map<string, (payer: Person) => void>()

export const owe = (code: string, paid: (payer: Person) => void): unknown => dues.set(code, paid)

/** Freezes what was due for the codes, and tells those who waited for it. Nothing is paid twice. */
export function payDues(payer: Person, as: Frozen, amount: number, relationCode: string): PaymentResult {
  const codes = relationCode.split(',')
  if (!codes.every(code => dues.has(code))) throw refuse('该业务已支付，请勿重复操作')
  const result = freeze(payer, as, amount, relationCode)
  for (const code of codes) {
    const paid = dues.get(code)!
    dues.delete(code)
    paid(payer)
  }
  return result
}
