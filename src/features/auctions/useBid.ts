import { computed, ref, watch } from 'vue'
import { auctionApi } from '@/api/auctionApi'
import { LostAnswer } from '@/api/httpRequest'
import { useSubmit } from '@/composables/useSubmit'
import { dialogs, toast } from '@/shell/feedback'
import { bigAdd, bigMultipy } from '@/util/bigNumberHelpers'
import type { useLiveSession } from './useLiveSession'

const [FREE, TO_CONFIRM, REFUSED] = [0, 1, 2]

const BID = 'auction_session_bid_price'

/** An answer that takes longer is taken for lost: who waits for it can't bid, and the end is near. */
const PATIENCE = 10_000

const inTime = <T>(command: string, answer: Promise<T>): Promise<T> =>
  new Promise((resolve, reject) => {
    const timer = setTimeout(() => reject(new LostAnswer(command, '请求超时, 请刷新重试')), PATIENCE)
    answer.finally(() => clearTimeout(timer)).then(resolve, reject)
  })

/**
 * The user's own bid on a lot. From the tap until the platform has answered, or he has called it off, it is the only
 * one.
 */
export function useBid({ session, lot, price, isAskingPrice, refresh }: ReturnType<typeof useLiveSession>) {
  const entered = ref('')
  /** What he has typed and not sent stays, whatever the others bid. */
  let isHis = false
  /** The last bid may have counted or not. */
  const isUnsure = ref(false)

  watch(isAskingPrice, isAsking => {
    if (isAsking) return
    isUnsure.value = false
    if (!isHis && price.value) entered.value = String(price.value.curPrice ?? 0)
  })

  function type(text: string): void {
    isHis = true
    entered.value = text
  }

  /** One step up or down. Up it begins at the price that counts, if others have bid more than what stands there. */
  function step(way: 1 | -1): void {
    const typed = Number(entered.value) || 0
    const from = way > 0 ? Math.max(typed, price.value?.curPrice ?? 0) : typed
    type(String(Math.max(0, bigAdd(from, bigMultipy(way, Number(lot.value?.priceRange) || 1)))))
  }

  /** The platform's words about how he stands, while he is asked whether to bid all the same. */
  let asked = ''
  /** They hold until somebody bids. */
  watch([() => price.value?.curPrice, () => session.value?.status], () => {
    const question = dialogs.find(({ message }) => message === asked)
    if (!question) return
    question.answer(false)
    toast('当前价已变化，请核对后再出价')
  })

  const isChecking = ref(false)

  /** Whether he may bid now: an empty text, a question to him, or a refusal. */
  async function questionFor(): Promise<string> {
    isChecking.value = true
    const before = price.value?.curPrice
    try {
      const { data } = await inTime(
        'check_auction_session_bid_price',
        auctionApi.check_auction_session_bid_price({ dishId: lot.value!.id }),
      )
      if (data?.type === FREE) return ''
      if (data?.type === TO_CONFIRM && data.msg) {
        asked = data.msg
        return price.value?.curPrice === before ? asked : await questionFor()
      }
      if (data?.type === REFUSED) toast(data.msg)
      throw data?.msg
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
      if (entered.value === text) isHis = false
    },
    lost: { text: '出价可能已经生效。请先核对当前价和出价记录，再决定是否出价。', of: BID, isChecked: true },
  })

  return {
    entered,
    type,
    step,
    submit: () => run(entered.value),
    busy: computed(() => busy.value || isChecking.value),
    isUnsure,
  }
}
