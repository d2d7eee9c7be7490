import { accountApi } from './accountApi'
import { quietly } from './commandModule'
import { ignoreRefusal } from './httpRequest'
import type { BankOrder, PaymentProgress } from './records/payment'

/** 'unknown': the bank doesn't know the order, refuses to tell, or can't be reached. */
export type Standing = 'under way' | 'done' | 'failed' | 'unknown'

const STANDINGS: Record<number, Standing> = { 1: 'under way', 2: 'done', 3: 'failed' }

/** Asks the bank once. `isPatient`: an order in a state that nobody knows counts as being worked on. */
export async function askBank(
  orderId: BankOrder['orderId'],
  isPatient = false,
): Promise<[Standing, Partial<PaymentProgress>]> {
  try {
    const { data } = await quietly(accountApi).get_payment_flow_result({ orderId, platType: 1 })
    const standing = data && STANDINGS[data.status]
    return [standing ?? (isPatient ? 'under way' : 'unknown'), data ?? {}]
  } catch (reason) {
    ignoreRefusal(reason)
    return ['unknown', {}]
  }
}
