import { computed, readonly, ref, watch } from 'vue'
import { auctionApi } from '@/api/auctionApi'
import { LostAnswer } from '@/api/httpRequest'
import { useSubmit } from '@/composables/useSubmit'
import { bigAdd, bigMultipy } from '@/util/bigNumberHelpers'
import { isFar } from '@/util/farPrice'
import { sumFormat } from '@/util/utils'
import { lotPriceUnit } from './sessionFacts'
import type { useLiveSession } from './useLiveSession'

const [FREE, TO_CONFIRM] = [0, 1]

const BID = 'auction_session_bid_price'

/**
 * After so many milliseconds the answer to a bid counts as lost. While waiting, the user can't bid, and the auction may
 * end soon.
 */
const PATIENCE = 10_000

const inTime = <T>(answer: Promise<T>): Promise<T> =>
  new Promise((resolve, reject) => {
    const timer = setTimeout(() => reject(new LostAnswer(BID, '请求超时, 请刷新重试')), PATIENCE)
    answer.finally(() => clearTimeout(timer)).then(resolve, reject)
  })

/** The user's bid on a lot. */
export function useBid({ session, lot, price, isAskingPrice, refresh }: ReturnType<typeof useLiveSession>) {
  const entered = ref('')
  /** The user has typed a price: other bids must not overwrite it. */
  const isTyped = ref(false)

  /** the current price; 0 if nobody has bid yet */
  const current = () => price.value?.curPrice ?? 0

  watch(isAskingPrice, isAsking => {
    if (isAsking || !price.value) return
    // The bid has counted, although its answer was lost. Trap: an emptied field isn't a bid of 0.
    if (parseFloat(entered.value) === current()) isTyped.value = false
    else if (!isTyped.value) entered.value = String(current())
  })

  function type(text: string): void {
    isTyped.value = true
    entered.value = text
  }

  /** Changes the price by one step. If others have bid more, a step up starts from the current price. */
  function step(way: 1 | -1): void {
    const typed = Number(entered.value) || 0
    const from = way > 0 ? Math.max(typed, current()) : typed
    type(String(Math.max(0, bigAdd(from, bigMultipy(way, lot.value?.priceRange || 1)))))
  }

  /**
   * Names the bid if it is far above the next step, or if nobody knows what stands: one digit too many is ten times the
   * money.
   */
  function slipIn(text: string): string {
    const unit = lotPriceUnit(lot.value!)
    const offer = `您出价${sumFormat(text)}${unit}。`
    const start = session.value?.publicityStartPrice === 1 ? undefined : lot.value?.startPrice
    const [name, standing] = current() ? ['当前价', current()] : ['起拍价', start]
    if (!standing) return offer
    const next = bigAdd(standing, lot.value?.priceRange)
    return isFar(text, next) && Number(text) > next ? `${name}${sumFormat(standing)}${unit}，${offer}` : ''
  }

  /** Asks the platform whether the user may bid now. Returns a question for him, or an empty text. Throws a refusal. */
  async function questionFor(text: string): Promise<string> {
    const { data } = await auctionApi.check_auction_session_bid_price({ dishId: lot.value!.id })
    const slip = slipIn(text)
    if (data?.type === FREE) return slip && `${slip}是否确认出价？`
    if (data?.type === TO_CONFIRM) return slip + (data.msg || '是否确认出价？')
    throw data?.msg || '暂时不能出价'
  }

  const { run, busyWith } = useSubmit({
    check(text: string) {
      if (!text) return '请输入出价'
      if (/\.\d\d\d*[1-9]/.test(text)) return '出价最多2位小数'
    },
    question: questionFor,
    send: (text: string) =>
      inTime(auctionApi[BID]({ dishId: lot.value!.id, price: Number(text) })).catch(reason => {
        void refresh()
        throw reason
      }),
    done: ({ mess }) => mess || '出价成功',
    after() {
      isTyped.value = false
    },
    lost: { text: '出价可能已经生效。请先核对当前价和出价记录，再决定是否出价。', of: BID, isChecked: true },
  })

  return {
    entered,
    isTyped: readonly(isTyped),
    type,
    step,
    submit: () => run(entered.value),
    busy: computed(() => busyWith(entered.value)),
  }
}
