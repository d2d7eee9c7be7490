import { accountApi } from '@/api/accountApi'
import { quietly } from '@/api/commandModule'
import { ignoreRefusal } from '@/api/httpRequest'
import type { BankOrder, PaymentProgress } from '@/api/records/payment'

const INTERVAL = 5000
const [AT_WORK, DONE, FAILED] = [1, 2, 3]

type OrderId = BankOrder['orderId']

/**
 * Asks every 5 s what became of an order at the bank, until it is done, has failed, or nobody waits for it any more. A
 * question that gets no answer is the last one, unless the user comes back to the page.
 */
export class PaymentResultPoller {
  private readonly settle: (progress: PaymentProgress, failed: boolean) => void
  private readonly isPatient: boolean
  private readonly giveUp: () => void
  private timer: ReturnType<typeof setTimeout> | undefined
  private isStopped = false

  /** Where the bank's state is none of the known ones, `isPatient` goes on asking, else it ends with `giveUp`. */
  constructor(settle: PaymentResultPoller['settle'], isPatient = false, giveUp = () => {}) {
    this.settle = settle
    this.isPatient = isPatient
    this.giveUp = giveUp
  }

  /** The first question may come sooner than the others. */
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

  /** For good: the payment's own answer may come later still. */
  stop(): void {
    this.isStopped = true
    clearTimeout(this.timer)
  }
}
