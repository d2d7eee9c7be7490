import { ref, shallowRef } from 'vue'
import type { Answer } from '@/api/answer'
import { ignoreRefusal, LostAnswer, NO_NETWORK, refusalText } from '@/api/httpRequest'
import type { BankOrder, PaymentResult } from '@/api/records/payment'
import { isOffline } from '@/device/network'
import { type StorageKey, storage } from '@/device/storage'
import { toast } from '@/shell/feedback'
import { onPageClose, openPageOf } from '@/shell/page'
import { goBack, pageBelow, topPage } from '@/shell/stack'
import { bigMultipy, type Numeric } from '@/util/bigNumberHelpers'
import { PaymentResultPoller } from './PaymentResultPoller'
import { useSubmit } from './useSubmit'

interface PaymentOptions<Reply> {
  /** what is paid, as it begins the words while the bank is at work: "履约金缴纳" */
  business: string
  /** ends the words for the outcome, "缴纳成功" */
  verb?: '缴纳' | '支付' | '提现'
  /** the first thing that is wrong with what was entered, as text to show */
  check?: () => string | undefined
  /** yuan */
  amount: () => Numeric
  /** The amount comes in fen, as the bank takes it. */
  send: (fen: number) => Promise<Answer<Reply | null>>
  /** the order that the bank goes on working on; without this the answer is the result */
  order?: (reply: Reply) => BankOrder['orderId']
  /**
   * It counts as sent from the tap on, not when the bank has taken it: its answer is the result, and may take a while.
   */
  isSentAtOnce?: boolean
  /** Goes back by itself 3 s after the bank has taken the order. Who can't go back waits for the result. */
  isBrief?: boolean
  /**
   * Keeps the order while the bank is at work on it: where the app has stopped meanwhile, the page follows it again.
   * `of` is what is paid, so that no other payment takes it for its own; the same may be due once more, but hardly
   * within the hour. The first question about its result doesn't wait.
   */
  memory?: { key: StorageKey; of: string }
}

const HOUR = 3_600_000

/**
 * A payment, once: asks, sends and follows what becomes of it. `PaymentPage` shows it around the page's form.
 *
 *     const payment = usePayment({
 *       business: '履约金缴纳',
 *       amount: () => bigDivide(info.amt, 100),
 *       send: transamt => accountApi.cost_performance_amount_bank({ transamt, … }),
 *       order: ({ orderId }) => orderId,
 *     })
 *
 * When no answer comes, nobody knows whether money has moved: then it counts as sent, never as failed.
 */
export function usePayment<Reply>(options: PaymentOptions<Reply>) {
  const { business, verb = '缴纳', isSentAtOnce = false, isBrief = false, memory } = options
  const page = openPageOf()
  const state = ref<'form' | 'sent' | 'failed' | 'done'>('form')
  const reason = ref('')
  const result = shallowRef<PaymentResult>({})
  /** it will leave by itself */
  const isLeaving = ref(false)

  const forget = () => memory && storage.remove(memory.key)

  function settle(outcome: PaymentResult & { result?: string }, failed = false): void {
    forget()
    result.value = outcome
    reason.value = failed ? (outcome.result ?? '') : ''
    state.value = failed ? 'failed' : 'done'
  }

  const poller = new PaymentResultPoller(settle, isBrief)
  let leaving: ReturnType<typeof setTimeout> | undefined
  onPageClose(() => {
    forget()
    poller.stop()
    clearTimeout(leaving)
  })

  function follow(orderId: BankOrder['orderId']): void {
    state.value = 'sent'
    if (memory) storage.setRecord(memory.key, { of: memory.of, orderId, time: Date.now() })
    poller.follow(orderId, memory && 0)
    isLeaving.value = isBrief && !!pageBelow(page)
    if (isLeaving.value)
      leaving = setTimeout(() => (page === topPage.value ? goBack() : (isLeaving.value = false)), 3000)
  }

  async function pay(): Promise<void> {
    if (isOffline()) return toast(NO_NETWORK)
    if (isSentAtOnce) state.value = 'sent'
    try {
      const { data } = await options.send(bigMultipy(options.amount(), 100))
      if (options.order && data) follow(options.order(data))
      else if (options.order) state.value = 'sent'
      else settle(data ?? {})
    } catch (refusal) {
      if (refusal instanceof LostAnswer) return void (state.value = 'sent')
      ignoreRefusal(refusal)
      reason.value = refusalText(refusal)
      state.value = 'failed'
    }
  }

  const kept = memory && storage.getRecord<BankOrder & { of: string; time: number }>(memory.key)
  if (memory && kept?.of === memory.of && Date.now() - kept.time < HOUR) follow(kept.orderId)

  const submit = useSubmit({
    check: () => options.check?.() ?? (Number(options.amount()) > 0 ? undefined : '没有待付金额'),
    question: '是否确认提交信息?',
    send: pay,
    lost: 'harmless', // It never comes to that: `pay` knows what a lost answer means.
  })

  return { business, verb, state, reason, result, isLeaving, submit }
}

export type Payment = ReturnType<typeof usePayment>
