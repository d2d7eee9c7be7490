import { accountApi } from '@/api/accountApi'
import { quietly } from '@/api/commandModule'
import { ignoreRefusal } from '@/api/httpRequest'
import type { BankOrder, PaymentProgress } from '@/api/records/payment'

const INTERVAL = 5000

type OrderId = BankOrder['orderId']

/** 'unknown': the bank doesn't know the order, refuses to tell, or can't be reached. */
type Standing = 'under way' | 'done' | 'failed' | 'unknown'

const STANDINGS: Record<number, Standing> = { 1: 'under way', 2: 'done', 3: 'failed' }

/** Asks the bank once. `isPatient`: an order in a state that nobody knows counts as being worked on. */
async function askBank(orderId: OrderId, isPatient = false): Promise<[Standing, Partial<PaymentProgress>]> {
  try {
    const { data } = await quietly(accountApi).get_payment_flow_result({ orderId, platType: 1 })
    const standing = data && STANDINGS[data.status]
    return [standing ?? (isPatient ? 'under way' : 'unknown'), data ?? {}]
  } catch (reason) {
    ignoreRefusal(reason)
    return ['unknown', {}]
  }
}

/**
 * Asks the bank for the result of an order, every 5 s while it is at work on it, and reports each answer. If the answer
 * is unknown it stops, until `ask` is called again, when the user comes back to the page.
 */
export class PaymentResultPoller {
  private readonly report: (standing: Standing, progress: Partial<PaymentProgress>) => void
  private readonly isPatient: boolean
  private timer: ReturnType<typeof setTimeout> | undefined
  private latest = 0

  constructor(report: PaymentResultPoller['report'], isPatient = false) {
    this.report = report
    this.isPatient = isPatient
  }

  /** Asks in 5 s. */
  follow(orderId: OrderId): void {
    clearTimeout(this.timer)
    this.timer = setTimeout(() => this.ask(orderId), INTERVAL)
  }

  /** Asks now. */
  async ask(orderId: OrderId): Promise<void> {
    clearTimeout(this.timer)
    const mine = ++this.latest
    const [standing, progress] = await askBank(orderId, this.isPatient)
    if (mine !== this.latest) return
    if (standing === 'under way') this.follow(orderId)
    this.report(standing, progress)
  }

  stop(): void {
    this.latest++
    clearTimeout(this.timer)
  }
}
