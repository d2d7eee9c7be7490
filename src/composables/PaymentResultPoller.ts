import { askBank, type Standing } from '@/api/askBank'
import type { BankOrder, PaymentProgress } from '@/api/records/payment'

const INTERVAL = 5000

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
  follow(orderId: BankOrder['orderId']): void {
    clearTimeout(this.timer)
    this.timer = setTimeout(() => this.ask(orderId), INTERVAL)
  }

  /** Asks now. */
  async ask(orderId: BankOrder['orderId']): Promise<void> {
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
