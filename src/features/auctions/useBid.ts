import { computed, readonly, ref, watch } from 'vue'
import { auctionApi } from '@/api/auctionApi'
import { LostAnswer } from '@/api/httpRequest'
import type { Reading } from '@/composables/useReading'
import { useSubmit } from '@/composables/useSubmit'
import { dialogs, toast } from '@/shell/feedback'
import { bigAdd, bigMultipy } from '@/util/bigNumberHelpers'
import { isFar } from '@/util/farPrice'
import { sumFormat } from '@/util/utils'
import type { useLiveSession } from './useLiveSession'

const [FREE, TO_CONFIRM] = [0, 1]

const BID = 'auction_session_bid_price'
const OUTBID = '当前价已变化，请核对后再出价'

/**
 * After so many milliseconds an answer counts as lost. While waiting, the user can't bid, and the auction may end soon.
 */
const PATIENCE = 10_000

const inTime = <T>(command: string, answer: Promise<T>): Promise<T> =>
  new Promise((resolve, reject) => {
    const timer = setTimeout(() => reject(new LostAnswer(command, '请求超时, 请刷新重试')), PATIENCE)
    answer.finally(() => clearTimeout(timer)).then(resolve, reject)
  })

/** The user's bid on a lot. A second one can be sent only after the platform has answered or the user has cancelled. */
export function useBid({ session, lot, price, isAskingPrice, refresh }: ReturnType<typeof useLiveSession>) {
  const entered = ref('')
  /** The user has typed a price: other bids must not overwrite it. */
  const isTyped = ref(false)
  /** The answer to the last bid was lost, so it may or may not count. */
  const isUnsure = ref(false)

  watch(isAskingPrice, isAsking => {
    if (isAsking) return
    isUnsure.value = false
    if (!isTyped.value && price.value) entered.value = String(price.value.curPrice ?? 0)
  })

  function type(text: string): void {
    isTyped.value = true
    entered.value = text
  }

  /** Changes the price by one step. If others have bid more, a step up starts from the current price. */
  function step(way: 1 | -1): void {
    const typed = Number(entered.value) || 0
    const from = way > 0 ? Math.max(typed, price.value?.curPrice ?? 0) : typed
    type(String(Math.max(0, bigAdd(from, bigMultipy(way, lot.value?.priceRange || 1)))))
  }

  /** The platform's text in the question whether to bid anyway. */
  let asked = ''
  /** When somebody else bids, that text is outdated: close the question. */
  watch([() => price.value?.curPrice, () => session.value?.status], () => {
    const question = dialogs.find(({ message }) => message === asked)
    if (!question) return
    question.answer(false)
    toast(OUTBID)
  })

  /** On a dead line nobody hears of the bids that come while he reads the question. So the price is compared again. */
  const reading: Reading = {
    async isTrue() {
      if (!asked) return true
      const command = 'query_auction_session_bid_price'
      const { data } = await inTime(command, auctionApi[command]({ dishId: lot.value!.id }))
      if ((data?.curPrice ?? 0) === (price.value?.curPrice ?? 0)) return true
      toast(OUTBID)
      void refresh()
      return false
    },
    reload: async () => {},
  }

  /** Names the price that stands if a bid is far above the next step: one digit too many is ten times the money. */
  function slipIn(text: string): string {
    const current = price.value?.curPrice
    const start = session.value?.publicityStartPrice === 1 ? undefined : lot.value?.startPrice
    const [name, standing] = current ? ['当前价', current] : ['起拍价', start]
    if (!standing) return ''
    const next = bigAdd(standing, lot.value?.priceRange)
    return isFar(text, next) && Number(text) > next
      ? `${name}${sumFormat(standing)}元，您出价${sumFormat(text)}元。`
      : ''
  }

  const isChecking = ref(false)

  /**
   * Asks the platform whether the user may bid now. Returns an empty text, or a question for the user. Throws a
   * refusal.
   */
  async function questionFor(text: string): Promise<string> {
    isChecking.value = true
    asked = ''
    const before = price.value?.curPrice
    try {
      const { data } = await inTime(
        'check_auction_session_bid_price',
        auctionApi.check_auction_session_bid_price({ dishId: lot.value!.id }),
      )
      const slip = slipIn(text)
      if (data?.type === FREE && !slip) return ''
      if (data?.type !== FREE && (data?.type !== TO_CONFIRM || !data.msg)) throw data?.msg || '暂时不能出价'
      asked = slip + (data.type === FREE ? '是否确认出价？' : data.msg)
      return price.value?.curPrice === before ? asked : await questionFor(text)
    } finally {
      isChecking.value = false
    }
  }

  const { run, busy } = useSubmit({
    check(text: string) {
      if (!text) return '请输入出价'
      if (/\.\d\d\d*[1-9]/.test(text)) return '出价最多2位小数'
    },
    question: questionFor,
    reading,
    send: (text: string) =>
      inTime(BID, auctionApi[BID]({ dishId: lot.value!.id, price: Number(text) })).catch(reason => {
        if (reason instanceof LostAnswer) {
          isUnsure.value = true
          void refresh()
        }
        throw reason
      }),
    done: ({ mess }) => mess,
    after(_, text) {
      if (entered.value === text) isTyped.value = false
    },
    lost: { text: '出价可能已经生效。请先核对当前价和出价记录，再决定是否出价。', of: BID, isChecked: true },
  })

  return {
    entered,
    isTyped: readonly(isTyped),
    type,
    step,
    submit: () => run(entered.value),
    busy: computed(() => busy.value || isChecking.value),
    isUnsure,
  }
}
