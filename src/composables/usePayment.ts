import { type Ref, ref, shallowRef } from 'vue'
import type { Answer } from '@/api/answer'
import { ignoreRefusal, LostAnswer, refusalText } from '@/api/httpRequest'
import type { BankOrder, PaymentResult } from '@/api/records/payment'
import { type StorageKey, storage } from '@/device/storage'
import { tell, waitWithUser } from '@/shell/feedback'
import { onPageClose, onPageShow, openPageOf } from '@/shell/page'
import { goBack, openPages, pageBelow, topPage } from '@/shell/stack'
import { isLoggedIn } from '@/store/session'
import { doubtAbout, forgetTry, lastTry, nameOfPage, noteTry } from '@/store/tries'
import { bigDivide, bigMultipy, type Numeric } from '@/util/bigNumberHelpers'
import { showAmount } from '@/util/utils'
import { PaymentResultPoller } from './PaymentResultPoller'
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
   * Goes back by itself 3 s after the bank has taken the order. If there is no page to go back to, this one stays and
   * waits for the result.
   */
  isBrief?: boolean
  /**
   * The number of what is paid, such as an order's, or several. Whoever pays for the same again while the result is
   * unknown reads so in the question.
   */
  of?: Numeric | readonly Numeric[]
  /**
   * The storage key under which the bank's order is kept until its result is known. So it is followed to its end also
   * after a restart of the app.
   */
  key?: StorageKey
  /** the record that the amounts on the page are calculated from */
  reading?: Reading
}

/**
 * Makes a payment: asks the user, sends it, and waits for the result. `PaymentPage` shows it around the page's form.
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
 * The result is followed while the page is open, and belongs to this payment alone.
 */
export function usePayment<Reply>(options: PaymentOptions<Reply>) {
  const { business, verb = '缴纳', isBrief = false, account, reading, key } = options
  /** the name of what is paid, for the notes on the phone */
  const of = [business, ...[options.of ?? []].flat()].join(' ')
  /** what the user reads until there is a result */
  const notice = `${business}指令已发出，请等待银行处理结果或稍后在交易明细中查询`
  const page = openPageOf()
  /** the form that the payment is for */
  const below = pageBelow(page)
  const state = ref<'form' | 'sent' | 'done'>('form')
  const result = shallowRef<PaymentResult>({})
  /** the page will close by itself in a few seconds */
  const isLeaving = ref(false)
  /** the bank's order that is being followed */
  let orderId: BankOrder['orderId'] = ''
  /** its amount, in fen */
  let paid = 0
  let endTry: ReturnType<typeof noteTry> = () => {}

  /** In whole fen. A calculated fee may have a fraction more, which can't be paid and would stay due for ever. */
  const fen = () => bigMultipy(options.amount(), 100, 0)

  function succeed(outcome: PaymentResult): void {
    end('done')
    // The bank may not repeat the amount.
    result.value = { ...outcome, costAmount: outcome.costAmount || bigDivide(paid, 100) }
    state.value = 'done'
  }

  function fail(reason = ''): void {
    end('refused')
    state.value = 'form'
    if (!isLoggedIn()) return // The session has ended. The login is on screen and says so.
    void tell(reason, { title: `${verb}失败`, page })
    void account.reload()
  }

  function end(how: Parameters<typeof endTry>[0]): void {
    endTry(how)
    if (key) storage.remove(key)
  }

  const poller = new PaymentResultPoller((standing, progress) => {
    if (standing === 'done') succeed(progress)
    else if (standing === 'failed') fail(progress.result)
  }, isBrief)
  let leaving: ReturnType<typeof setTimeout> | undefined
  onPageClose(() => {
    poller.stop()
    clearTimeout(leaving)
    if (key) storage.remove(key)
  })
  onPageShow(cause => {
    if (cause === 'open') return
    void account.reload()
    if (state.value === 'sent') void poller.ask(orderId)
  })

  function follow(): void {
    state.value = 'sent'
    if (key) {
      storage.set(key, String(orderId))
      void poller.ask(orderId)
    } else poller.follow(orderId)
    if (!isBrief) return
    endTry('done') // The bank has taken the order, and its result stands in the transactions.
    isLeaving.value = openPages.value.length > 1
    if (isLeaving.value)
      leaving = setTimeout(() => (page === topPage.value ? goBack() : (isLeaving.value = false)), 3000)
  }

  async function pay(): Promise<void> {
    paid = fen()
    // The form below would pay for the same, too.
    const tries = [of, ...(page.onward && below ? [nameOfPage(below)] : [])].map(subject =>
      noteTry(subject, showAmount(bigDivide(paid, 100))),
    )
    endTry = how => tries.forEach(endOne => endOne(how))
    try {
      const { data } = await options.send(paid).finally(waitWithUser(notice))
      if (!options.order) succeed((data as PaymentResult | null) ?? {})
      else if (data) {
        orderId = options.order(data)
        endTry({ orderId })
        follow()
      } else throw new LostAnswer('', '')
    } catch (refusal) {
      if (!(refusal instanceof LostAnswer)) {
        ignoreRefusal(refusal)
        return fail(refusalText(refusal))
      }
      void account.reload()
      throw refusal
    }
  }

  /** The bank was at work on it when the app was closed. */
  const left = key && lastTry(of)?.orderId
  if (left && storage.get(key) === String(left)) {
    orderId = left
    paid = fen()
    endTry = () => forgetTry(of)
    follow()
  }

  const submit = useSubmit({
    check: () => options.check?.() ?? (fen() > 0 ? undefined : '未查询到待付金额'),
    question: async () => `${await doubtAbout(of)}${verb}${showAmount(bigDivide(fen(), 100))}元，是否确认提交信息?`,
    // A colleague may have paid just now. So nobody pays an old amount: he reads the new one first.
    reading: reading && { ...reading, isWanted: async () => !(await reading.tellChanges()) },
    send: pay,
    lost: { text: `${business}可能已经成功。请在交易明细中查询。`, isChecked: true },
  })

  return { notice, verb, account, state, result, isLeaving, submit }
}

export type Payment = ReturnType<typeof usePayment>
