import { computed, readonly, ref, watch } from 'vue'
import { auctionApi } from '@/api/auctionApi'
import { LostAnswer } from '@/api/httpRequest'
import { useSubmit } from '@/composables/useSubmit'
import { dialogs, toast } from '@/shell/feedback'
import { bigAdd, bigMultipy } from '@/util/bigNumberHelpers'
import { isFar } from '@/util/farPrice'
import { sumFormat } from '@/util/utils'
import { lotPriceUnit } from './sessionFacts'
import type { useLiveSession } from './useLiveSession'

const [FREE, TO_CONFIRM] = [0, 1]

const CHECK = 'check_auction_session_bid_price'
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

/** The user's bid on a lot. */
export function useBid({ session, lot, price, isAskingPrice, refresh }: ReturnType<typeof useLiveSession>) {
  const entered = ref('')
  /** The user has typed a price: other bids must not overwrite it. */
  const isTyped = ref(false)

  /** the current price; 0 if nobody has bid yet */
  const current = () => price.value?.curPrice ?? 0

  watch(isAskingPrice, isAsking => {
    if (!isAsking && !isTyped.value && price.value) entered.value = String(current())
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

  /** The question whether to bid anyway, and the price that stood then. */
  let asked = ''
  let seen = 0
  /** When somebody else bids, that question is outdated, and closes. */
  watch([current, () => session.value?.status], () => {
    const question = dialogs.find(({ message }) => message === asked)
    if (!question) return
    question.answer(false)
    toast(OUTBID)
  })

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
    asked = ''
    seen = current()
    const { data } = await inTime(CHECK, auctionApi[CHECK]({ dishId: lot.value!.id }))
    const slip = slipIn(text)
    if (data?.type === FREE && !slip) return ''
    if (data?.type !== FREE && (data?.type !== TO_CONFIRM || !data.msg)) throw data?.msg || '暂时不能出价'
    return (asked = slip + (data.type === FREE ? '是否确认出价？' : data.msg))
  }

  const { run, busyWith } = useSubmit({
    check(text: string) {
      if (!text) return '请输入出价'
      if (/\.\d\d\d*[1-9]/.test(text)) return '出价最多2位小数'
    },
    question: questionFor,
    async send(text: string) {
      if (asked) {
        // On a dead line nobody hears of the bids that come while he reads the question.
        await inTime('query_auction_session_bid_price', refresh())
        if (current() !== seen) throw OUTBID
      }
      return inTime(BID, auctionApi[BID]({ dishId: lot.value!.id, price: Number(text) })).catch(reason => {
        void refresh()
        throw reason
      })
    },
    done: ({ mess }) => mess,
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
