import { accountApi } from '@/api/accountApi'
import { quietly } from '@/api/commandModule'
import { ignoreRefusal } from '@/api/httpRequest'
import type { BankOrder, PaymentProgress } from '@/api/records/payment'

const INTERVAL = 5000
const [AT_WORK, DONE, FAILED] = [1, 2, 3]

type OrderId = BankOrder['orderId']

/**
 * Asks the bank every 5 s for the result of an order, until it has succeeded or failed, or `stop` is called. If a
 * request gets no answer, it stops asking until `follow` is called again, when the user comes back to the page.
 */
export class PaymentResultPoller {
  private readonly settle: (progress: PaymentProgress, failed: boolean) => void
  private readonly isPatient: boolean
  private readonly giveUp: () => void
  private timer: ReturnType<typeof setTimeout> | undefined
  private isStopped = false

  /** If the bank answers with an unknown state: `isPatient` goes on asking, else `giveUp` is called. */
  constructor(settle: PaymentResultPoller['settle'], isPatient = false, giveUp = () => {}) {
    this.settle = settle
    this.isPatient = isPatient
    this.giveUp = giveUp
  }

  /** `wait` is the time before the first request, in ms. */
  follow(orderId: OrderId, wait = INTERVAL): void {
    if (this.isStopped) return
    clearTimeout(this.timer)
    this.timer = setTimeout(async () => {
      try {
        const { data } = await quietly(accountApi).get_payment_flow_result({ orderId, platType: 1 })
        if (this.isStopped) return
        const status = Number(data?.status)
        if (data && [DONE, FAILED].includes(status)) this.settle(data, status === FAILED)
        else if (status === AT_WORK || this.isPatient) this.follow(orderId)
        else this.giveUp()
      } catch (reason) {
        ignoreRefusal(reason)
      }
    }, wait)
  }

  /** Stops for good: a later `follow`, when the payment's own answer comes late, does nothing. */
  stop(): void {
    this.isStopped = true
    clearTimeout(this.timer)
  }
}
