import { type Ref, ref, shallowRef } from 'vue'
import type { Answer } from '@/api/answer'
import { ignoreRefusal, LostAnswer, NO_NETWORK, refusalText } from '@/api/httpRequest'
import type { BankOrder, PaymentResult } from '@/api/records/payment'
import { isOffline } from '@/device/network'
import { type StorageKey, storage } from '@/device/storage'
import { ask, showBusy, tell, toast } from '@/shell/feedback'
import { onPageClose, onPageShow, openPageOf } from '@/shell/page'
import { goBack, openPages, pageBelow, topPage } from '@/shell/stack'
import { currentUser, isLoggedIn } from '@/store/session'
import { bigDivide, bigMultipy, type Numeric } from '@/util/bigNumberHelpers'
import { sameFacts } from '@/util/sameFacts'
import { showAmount } from '@/util/utils'
import { askBank, PaymentResultPoller } from './PaymentResultPoller'
import type { CardData } from './useCardData'
import type { Reading } from './useReading'
import { useSubmit } from './useSubmit'

interface PaymentOptions<Reply> {
  /** what is paid, for messages such as "履约金缴纳成功": "履约金缴纳" */
  business: string
  /** the verb for titles and buttons such as "缴纳成功" */
  verb?: '缴纳' | '支付' | '提现'
  /**
   * The account that pays. It is loaded again whenever the user comes back to the page, and after each payment that has
   * not succeeded. If there is none, `PaymentPage` offers to open one.
   */
  account: CardData & { isMissing?: Readonly<Ref<boolean>> }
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
  /** The bank is asked for the result at once, not after 5 s. */
  isQuick?: boolean
  /**
   * Goes back by itself 3 s after the bank has taken the order, and the user may make another one at once. If there is
   * no page to go back to, this one stays and waits for the result.
   */
  isBrief?: boolean
  /**
   * The number of what is paid, such as an order's, or several. Until the result is known, opening a payment for one of
   * them again shows that it was sent, not a form that would pay twice.
   */
  of?: Numeric | readonly Numeric[]
  /**
   * The number also stands for other payments, such as those for further trades against a listing. So the form opens
   * although the bank is still at work on the last one, and only a lost answer has to be confirmed first.
   */
  isShared?: boolean
  /** the storage key for that, if it isn't the common one */
  key?: StorageKey
  /** the record that the amounts on the page are calculated from */
  reading?: Reading
}

/** A payment that was sent, and whose result isn't known yet. Without `orderId` no answer has come. */
interface SentPayment {
  orderId?: BankOrder['orderId']
  fen: number
  time: number
  /** It has succeeded after the user had left its page, who may have opened the same payment again by then. */
  result?: PaymentResult
  /**
   * The user has paid again while the result of this earlier one was unknown. If the later one fails, the earlier one may
   * still have succeeded.
   */
  earlier?: SentPayment
}

const WEEK = 7 * 24 * 3_600_000

/** Stores the payments whose result isn't known yet, for each user. They are kept when the app ends. */
function useMemory(key: StorageKey, business: string, of: PaymentOptions<never>['of']) {
  const mine = [of]
    .flat()
    .filter(Boolean)
    .map(number => `${currentUser().userId} ${business} ${number}`)

  /** Without those older than a week: they have succeeded by now, or never will. */
  const remembered = () =>
    Object.entries(storage.getRecord<Record<string, SentPayment>>(key) ?? {}).filter(
      ([, { time }]) => Date.now() - time < WEEK,
    )

  /** Without a number only this page knows its payment. */
  let own: SentPayment | undefined

  return {
    recall: () => (mine.length ? remembered().find(([name]) => mine.includes(name))?.[1] : own),
    /** Remembers only this one. */
    keep(payment: SentPayment | undefined): void {
      own = payment
      const kept = remembered().filter(([name]) => !mine.includes(name))
      if (payment) kept.push(...mine.map((name): [string, SentPayment] => [name, payment]))
      if (kept.length) storage.setRecord(key, Object.fromEntries(kept))
      else storage.remove(key)
    },
  }
}

/**
 * Makes a payment once: asks the user, sends it, and waits for the result. `PaymentPage` shows it around the page's form.
 *
 *     const payment = usePayment({
 *       business: '履约金缴纳',
 *       account: useAccount(),
 *       of: orderCode,
 *       amount: () => bigDivide(info.amt, 100),
 *       send: transamt => accountApi.cost_performance_amount_bank({ transamt, … }),
 *       order: ({ orderId }) => orderId,
 *     })
 *
 * If no answer comes, the money may have moved. So the payment then counts as sent, never as failed.
 *
 * A payment is remembered only so that nobody pays twice while its result is unknown. Once it has ended, the user is told
 * so, and can pay what is due now: an old result never stands for a new payment.
 */
export function usePayment<Reply>(options: PaymentOptions<Reply>) {
  const { business, verb = '缴纳', isSentAtOnce = false, isQuick = false, isBrief = false, account, reading } = options
  const isShared = options.isShared || isBrief
  const page = openPageOf()
  const memory = useMemory(options.key ?? 'paymentsUnderWay', business, options.of)
  /** 'asking': the bank is asked about a remembered payment. */
  const state = ref<'form' | 'asking' | 'sent' | 'done'>('form')
  /** The result can't be found out, because the bank's order number is missing or unknown to the bank. */
  const isUnsure = ref(false)
  const result = shallowRef<PaymentResult>({})
  /** the page will close by itself in a few seconds */
  const isLeaving = ref(false)
  let isClosed = false
  /** the payment that was sent last */
  let sent: SentPayment | undefined
  /** It isn't what this page is for. Once it has ended, the form shows what is due now. */
  const isOld = ref(false)
  /** The user pays again, although the result of this try is unknown. */
  let earlier: SentPayment | undefined

  /** "支付3,000.00元" */
  const named = (amount = sent?.fen) => `${verb}${showAmount(bigDivide(amount, 100))}元`
  /** "失败：余额不足" */
  const failed = (reason?: string) => ['失败', reason].filter(Boolean).join('：')

  function succeed(outcome: PaymentResult): void {
    memory.keep(isClosed ? { ...sent!, result: outcome } : undefined)
    earlier = undefined
    if (isOld.value) return endOld('已成功')
    result.value = { costAmount: bigDivide(sent?.fen, 100), ...outcome } // The bank may not repeat the amount.
    state.value = 'done'
    if (!isClosed) return
    toast(`${business}成功`)
    warnBelow(`${business}已经成功。`)
  }

  function fail(reason = ''): void {
    memory.keep(sent?.earlier)
    if (isOld.value) return endOld(failed(reason))
    state.value = 'form'
    if (isClosed) {
      toast(business + failed(reason))
      if (!earlier) warnBelow()
      return
    }
    if (!isLoggedIn()) return // The session has ended. The login is on screen and says so.
    void tell(reason, { title: `${verb}失败`, page })
    void account.reload()
  }

  /** For `isShared`: tells how the last payment has ended, without keeping the user from the next one. */
  async function tellLast(last: SentPayment, orderId: BankOrder['orderId']): Promise<void> {
    const [standing, { result }] = await askBank(orderId)
    const hasFailed = standing === 'failed'
    if (isClosed || (standing !== 'done' && !hasFailed) || !sameFacts(memory.recall(), last)) return
    memory.keep(hasFailed ? last.earlier : undefined)
    if (hasFailed || !isBrief) void tell(`上次${named(last.fen)}${hasFailed ? failed(result) : '已成功'}`, { page })
  }

  /** Tells how an old payment has ended, and opens the form with what is due now. */
  function endOld(how: string): void {
    void tell(`上次${named()}${how}`, { page })
    state.value = 'form'
    resume()
    void account.reload()
  }

  /**
   * The form that the payment is for. It stays open in case the bank refuses. Until then it must ask before it is sent
   * again, because that would pay twice.
   */
  const below = pageBelow(page)
  function warnBelow(doubt?: string): void {
    if (page.onward && below) Object.assign(below, { doubt, isSent: !!doubt })
  }

  const poller = new PaymentResultPoller((standing, progress) => {
    // At first the bank may not know the order yet. If that is still so when the page is opened again, the user may pay
    // again.
    isUnsure.value = isOld.value && standing === 'unknown'
    if (standing === 'done') return succeed(progress)
    if (standing === 'failed') return fail(progress.result)
    state.value = 'sent'
    // If the amount came with the page, it is the one that is shown as sent. If it is loaded, it may be the rest.
    if (standing === 'under way' && !reading) isOld.value = false
  }, isBrief)
  let leaving: ReturnType<typeof setTimeout> | undefined
  onPageClose(() => {
    isClosed = true
    if (state.value === 'sent' || earlier) warnBelow(`${business}指令已发出，可能已经成功。`)
    poller.stop()
    clearTimeout(leaving)
  })

  /** If the payment was sent before, also from another page, finds out how it stands before the user can pay. */
  function resume(): void {
    isOld.value = !!reading || state.value !== 'sent'
    isUnsure.value = false
    earlier = undefined
    sent = memory.recall()
    if (!sent) state.value = 'form'
    else if (sent.result) succeed(sent.result)
    else if (!sent.orderId) doubt()
    else if (isShared) {
      state.value = 'form'
      void tellLast(sent, sent.orderId)
    } else {
      state.value = 'asking'
      void poller.ask(sent.orderId).finally(showBusy())
    }
  }

  // Also called when an answer comes to a payment page that was closed.
  onPageShow(cause => {
    if (cause === 'open') return
    void account.reload()
    if (isOut.value) return
    if (state.value === 'sent' && sent?.orderId) void poller.ask(sent.orderId)
    else if (state.value === 'sent' || (state.value === 'form' && !sameFacts(memory.recall(), earlier))) resume()
  })

  function follow(orderId: BankOrder['orderId']): void {
    sent = { ...sent!, orderId }
    state.value = 'sent'
    memory.keep(sent)
    if (isQuick) void poller.ask(orderId)
    else poller.follow(orderId)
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
    if (state.value !== 'form') return // The same was paid from another page while this one asked.
    isOut.value = true
    isOld.value = false
    if (isSentAtOnce) state.value = 'sent'
    sent = { fen: fen(), time: Date.now(), earlier: memory.recall() }
    memory.keep(sent) // The app may end before the answer comes.
    try {
      const { data } = await options.send(sent.fen)
      if (options.order && data) follow(options.order(data))
      else if (options.order) doubt()
      else succeed(data ?? {})
    } catch (refusal) {
      if (refusal instanceof LostAnswer) return doubt()
      ignoreRefusal(refusal)
      fail(refusalText(refusal))
    } finally {
      isOut.value = false
    }
  }

  resume()

  const submit = useSubmit({
    check: () => options.check?.() ?? (fen() > 0 ? undefined : '没有待付金额'),
    question: () => `${named(fen())}，是否确认提交信息?`,
    reading,
    send: pay,
    lost: 'harmless', // Never used, because `pay` handles lost answers itself.
  })

  return {
    business,
    verb,
    account,
    state,
    isUnsure,
    isOld,
    named,
    result,
    isLeaving,
    isOut,
    submit,
    /** Back to the form, once the user has confirmed to pay again. */
    async tryAgain(): Promise<void> {
      // Perhaps only the last question to the bank got lost.
      if (sent?.orderId) await poller.ask(sent.orderId).finally(showBusy())
      if (!isUnsure.value || !(await ask(`上次${named()}的结果未知，可能已经成功。确定再次${verb}？`))) return
      if (!isUnsure.value) return // The result came while the user read that.
      earlier = sent
      isUnsure.value = false
      state.value = 'form'
      await account.reload()
    },
  }
}

export type Payment = ReturnType<typeof usePayment>
