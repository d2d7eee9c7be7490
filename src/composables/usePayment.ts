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
  /** what is paid, for messages such as "履约金缴纳成功": "履约金缴纳" */
  business: string
  /** the verb for titles and buttons such as "缴纳成功" */
  verb?: '缴纳' | '支付' | '提现'
  /** returns the first mistake in the form, as text to show */
  check?: () => string | undefined
  /** yuan */
  amount: () => Numeric
  /** Gets the amount in fen, as the bank takes it. */
  send: (fen: number) => Promise<Answer<Reply | null>>
  /** The number of the bank's order, to ask for its result. Left out if the answer is the result itself. */
  order?: (reply: Reply) => BankOrder['orderId']
  /**
   * Shows the payment as sent right after the tap, not when the answer comes. For commands whose answer is the result,
   * because that may take a while.
   */
  isSentAtOnce?: boolean
  /**
   * Goes back by itself 3 s after the bank has taken the order, and the user may make another one at once. If there is
   * no page to go back to, this one stays and waits for the result.
   */
  isBrief?: boolean
  /**
   * The number of what is paid, such as an order's. Until the result is known, opening the same payment again shows
   * that it was sent, not a form that would pay twice. Left out if the user may want to pay the same twice.
   */
  of?: string | number
  /** the storage key for that, if it isn't the common one */
  key?: StorageKey
  /** the record that the amounts on the page are calculated from */
  reading?: Reading
}

/** A payment that was sent, and whose result isn't known yet. Without `orderId` no answer has come. */
interface Remembered {
  orderId?: BankOrder['orderId']
  time: number
  /**
   * The user has paid again while the result of an earlier try was unknown. If this one fails, the earlier one may
   * still have succeeded.
   */
  isAgain?: boolean
}

const WEEK = 7 * 24 * 3_600_000

/** Stores the payments whose result isn't known yet, for each user. They are kept when the app ends. */
function useMemory(key: StorageKey, business: string, of: string | number | undefined) {
  const mine = `${currentUser().userId} ${business} ${of}`

  /** Without those older than a week: they have succeeded by now, or never will. */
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
 * Makes a payment once: asks the user, sends it, and waits for the result. `PaymentPage` shows it around the page's form.
 *
 *     const payment = usePayment({
 *       business: '履约金缴纳',
 *       of: orderCode,
 *       amount: () => bigDivide(info.amt, 100),
 *       send: transamt => accountApi.cost_performance_amount_bank({ transamt, … }),
 *       order: ({ orderId }) => orderId,
 *     })
 *
 * If no answer comes, the money may have moved. So the payment then counts as sent, never as failed.
 */
export function usePayment<Reply>(options: PaymentOptions<Reply>) {
  const { business, verb = '缴纳', isSentAtOnce = false, isBrief = false, reading } = options
  const page = openPageOf()
  const memory = useMemory(options.key ?? 'paymentsUnderWay', business, options.of)
  const state = ref<'form' | 'sent' | 'failed' | 'done'>('form')
  /** The result can't be found out, because the bank's order number is missing or unknown to the bank. */
  const isUnsure = ref(false)
  const reason = ref('')
  const result = shallowRef<PaymentResult>({})
  /** the page will close by itself in a few seconds */
  const isLeaving = ref(false)
  let isClosed = false
  /** The user pays again, although the result of an earlier try is unknown. */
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

  /**
   * The form that the payment is for. It stays open in case the bank refuses. Until then it must ask before it is sent
   * again, because that would pay twice.
   */
  const below = pageBelow(page)
  function warnBelow(doubt?: string): void {
    if (page.onward && below) below.doubt = doubt
  }

  let isResumed = false
  const poller = new PaymentResultPoller(
    (progress, failed) => (failed ? fail(progress.result) : succeed(progress)),
    isBrief,
    () => {
      // If the bank still doesn't know the order when the page is opened again, the user may pay again.
      isUnsure.value = isResumed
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

  /** If the payment was sent before, also from another page, shows its state instead of the form. */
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

  /** In whole fen. A calculated fee may have a fraction more, which can't be paid and would stay due for ever. */
  const fen = () => bigMultipy(options.amount(), 100, 0)

  /** The payment was sent, and its answer hasn't come. False while the record is only loaded again before sending. */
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
    lost: 'harmless', // Never used, because `pay` handles lost answers itself.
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
    /** Back to the form, once the user has confirmed to pay again. */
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
