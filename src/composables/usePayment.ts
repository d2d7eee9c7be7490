import { ref, shallowRef } from 'vue'
import type { Answer } from '@/api/answer'
import { ignoreRefusal, LostAnswer, NO_NETWORK, refusalText } from '@/api/httpRequest'
import type { BankOrder, PaymentResult } from '@/api/records/payment'
import { isOffline } from '@/device/network'
import { type StorageKey, storage } from '@/device/storage'
import { ask, toast } from '@/shell/feedback'
import { onPageClose, onPageShow, openPageOf } from '@/shell/page'
import { goBack, openPages, pageBelow, topPage } from '@/shell/stack'
import { currentUser } from '@/store/session'
import { bigMultipy, type Numeric } from '@/util/bigNumberHelpers'
import { PaymentResultPoller } from './PaymentResultPoller'
import type { Reading } from './useReading'
import { SENT_BEFORE, useSubmit } from './useSubmit'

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
  /**
   * Goes back by itself 3 s after the bank has taken the order, and the user may make another one at once. Where there
   * is no page to go back to, it waits for the result.
   */
  isBrief?: boolean
  /**
   * The number of what is paid. Until the result is known, the same payment opened again shows that it was sent, not a
   * form that would pay twice. Left out where the user may want to pay the same twice.
   */
  of?: string | number
  /** where that is remembered, if not beside the others */
  key?: StorageKey
  /** what the amounts on the page were worked out from */
  reading?: Reading
}

/** A payment that is out. Without an order its answer never came. */
interface Remembered {
  orderId?: BankOrder['orderId']
  time: number
  /** An earlier try is still in doubt. If this one fails, that says nothing of the other. */
  isAgain?: boolean
}

const WEEK = 7 * 24 * 3_600_000

/** Payments whose result nobody knows yet. They outlive the app, and belong to the user who made them. */
function useMemory(key: StorageKey, business: string, of: string | number | undefined) {
  const mine = `${currentUser().userId} ${business} ${of}`

  /** What is older than a week has come through by now, or never will. */
  const remembered = () =>
    Object.entries(storage.getRecord<Record<string, Remembered>>(key) ?? {}).filter(
      ([, { time }]) => Date.now() - time < WEEK,
    )

  function write(entry?: Remembered): void {
    if (!of) return
    const kept = remembered().filter(([name]) => name !== mine)
    if (entry) kept.push([mine, entry])
    if (kept.length) storage.setRecord(key, Object.fromEntries(kept))
    else storage.remove(key)
  }

  return {
    recall: () => (of ? remembered().find(([name]) => name === mine)?.[1] : undefined),
    remember: (entry: Omit<Remembered, 'time'> = {}) => write({ ...entry, time: Date.now() }),
    forget: () => write(),
  }
}

/**
 * A payment, once: asks, sends and follows what becomes of it. `PaymentPage` shows it around the page's form.
 *
 *     const payment = usePayment({
 *       business: '履约金缴纳',
 *       of: orderCode,
 *       amount: () => bigDivide(info.amt, 100),
 *       send: transamt => accountApi.cost_performance_amount_bank({ transamt, … }),
 *       order: ({ orderId }) => orderId,
 *     })
 *
 * When no answer comes, nobody knows whether money has moved: then it counts as sent, never as failed.
 */
export function usePayment<Reply>(options: PaymentOptions<Reply>) {
  const { business, verb = '缴纳', isSentAtOnce = false, isBrief = false, reading } = options
  const page = openPageOf()
  const memory = useMemory(options.key ?? 'paymentsUnderWay', business, options.of)
  const state = ref<'form' | 'sent' | 'failed' | 'done'>('form')
  /** It was sent, but without the bank's order number nobody can ask for its result. */
  const isUnsure = ref(false)
  const reason = ref('')
  const result = shallowRef<PaymentResult>({})
  /** the page closes by itself in a moment */
  const isLeaving = ref(false)
  let isClosed = false
  /** The user pays although nobody knows what became of an earlier try. */
  let isAgain = false

  function succeed(outcome: PaymentResult): void {
    memory.forget()
    result.value = outcome
    state.value = 'done'
    if (!isClosed) return
    toast(`${business}成功`)
    warnBelow(`${business}已经成功。确定再次提交？`)
  }

  function fail(text = ''): void {
    if (isAgain) memory.remember()
    else memory.forget()
    reason.value = text
    state.value = 'failed'
    if (!isClosed) return
    toast(`${business}失败${text && `：${text}`}`)
    if (!isAgain) warnBelow()
  }

  /** The form below is needed again if the bank refuses. Until that is known, sending it would pay twice. */
  const below = pageBelow(page)
  function warnBelow(doubt?: string): void {
    if (page.onward && below) below.doubt = doubt
  }

  let isResumed = false
  const poller = new PaymentResultPoller(
    (progress, failed) => (failed ? fail(progress.result) : succeed(progress)),
    isBrief,
    () => {
      isUnsure.value = isResumed // The bank doesn't know it even now: the user may decide to pay again.
    },
  )
  let leaving: ReturnType<typeof setTimeout> | undefined
  onPageClose(() => {
    isClosed = true
    if (state.value === 'sent' || (isAgain && state.value !== 'done'))
      warnBelow(`${business}指令已发出，银行正在处理。确定再次提交？`)
    poller.stop()
    clearTimeout(leaving)
  })

  let order: BankOrder['orderId'] | undefined

  /** Shows how a payment stands that is under way already, also from another page than this. */
  function resume(): void {
    const kept = memory.recall()
    if (!kept) return
    isResumed = true
    isAgain = !!kept.isAgain
    order = kept.orderId
    state.value = 'sent'
    isUnsure.value = !order
    if (order) poller.follow(order, 0)
  }

  onPageShow(cause => {
    if (cause === 'open') return
    if (state.value === 'sent' && order) poller.follow(order, 0)
    if (state.value === 'form' && !isOut.value && !isAgain) resume()
  })

  function follow(orderId: BankOrder['orderId']): void {
    order = orderId
    state.value = 'sent'
    if (isBrief) memory.forget()
    else memory.remember({ orderId, isAgain })
    poller.follow(orderId)
    isLeaving.value = isBrief && openPages.value.length > 1
    if (isLeaving.value)
      leaving = setTimeout(() => (page === topPage.value ? goBack() : (isLeaving.value = false)), 3000)
  }

  function doubt(): void {
    state.value = 'sent'
    isUnsure.value = true
  }

  /** Whole fen: the rest of a fee that was worked out can't be paid, and would be due for ever. */
  const fen = () => bigMultipy(options.amount(), 100, 0)

  /** Its answer is awaited. What is read before that moves no money. */
  const isOut = ref(false)

  async function pay(): Promise<void> {
    if (isOffline()) return toast(NO_NETWORK)
    isOut.value = true
    if (isSentAtOnce) state.value = 'sent'
    memory.remember({ isAgain }) // The app may end before the answer comes.
    try {
      const { data } = await options.send(fen())
      if (options.order && data) follow(options.order(data))
      else if (options.order) doubt()
      else succeed(data ?? {})
    } catch (refusal) {
      if (refusal instanceof LostAnswer) return doubt()
      ignoreRefusal(refusal)
      fail(refusalText(refusal))
      if (!isClosed) await reading?.reload()
    } finally {
      isOut.value = false
    }
  }

  resume()

  const submit = useSubmit({
    check: () => options.check?.() ?? (fen() > 0 ? undefined : '没有待付金额'),
    question: '是否确认提交信息?',
    reading,
    send: pay,
    lost: 'harmless', // It never comes to that: `pay` knows what a lost answer means.
  })

  return {
    business,
    verb,
    state,
    isUnsure,
    reason,
    result,
    isLeaving,
    isOut,
    submit,
    /** Back to the form, once the user has confirmed that he wants to pay again. */
    async tryAgain(): Promise<void> {
      if (!(await ask(SENT_BEFORE))) return
      isAgain = true
      order = undefined
      isUnsure.value = false
      state.value = 'form'
    },
  }
}

export type Payment = ReturnType<typeof usePayment>
