import { type Ref, ref } from 'vue'
import { ask, tell, toast } from '@/shell/feedback'
import { openPageOf } from '@/shell/page'
import { changesIn } from '@/util/changes'
import { sameFacts } from '@/util/sameFacts'
import type { CardData } from './useCardData'
import type { PagedListState } from './usePagedList'

type Loaded = Pick<CardData, 'state' | 'reload' | 'reason'> & { data?: Readonly<Ref<unknown>> }

interface ReadingOptions {
  /** loads the record again */
  card: Loaded
  /**
   * The values that the user decides on, or that a form was filled with. Not the whole record, because some part of it
   * always changes. If one has changed, the user reads the old and the new value. For that it must be a text and needs a
   * name: a Chinese one here, as in `{ 总额: showAmount(sumAmt) }`, or a field of the form with the same name.
   */
  matters: () => unknown
  /** the name of the record, for the question: "运单" */
  subject: string
}

/** Asks once if somebody else has changed the record that the user works on. */
export interface Reading {
  /** Called when the user taps. What loads after that doesn't count as read. */
  begin?: () => void
  /** Loads the record again. If it has changed, the user is asked whether to go on. Resolves to whether he does. */
  isWanted: () => Promise<boolean>
  /** After a refusal: loads the record again, and tells the user what has changed. */
  reload: () => Promise<unknown>
}

/**
 * Loads a record again just before something about it is sent, because a colleague may have changed it. `useSubmit` and
 * `usePayment` take it as `reading`. What the user has typed stays as it is.
 *
 *     const card = useCardData(() => tradeApi.query_settle_confirm({ id }))
 *     const reading = useReading({ card, matters: () => ({ 金额: showAmount(card.data.value?.amount) }), subject: '结算' })
 *     const confirm = useSubmit({ reading, question: '…', send: … })
 */
export function useReading({ card, matters, subject }: ReadingOptions): Reading {
  const page = openPageOf()
  const factsNow = (): unknown => JSON.parse(JSON.stringify(matters() ?? null))
  let read: unknown

  /** The Chinese names in a path, or the label of the form's field. */
  function nameOf(path: readonly string[]): string | undefined {
    const names = path.filter(part => /\p{Script=Han}/u.test(part))
    if (names.length) return names.join('')
    const field = page.scroller?.parentElement?.querySelector(`[data-field="${path.join('.')}"] label`)
    return field?.textContent?.replace('：', '')
  }

  /** The platform has answered without a record. The page says why. */
  const isGone = () => !!card.data && !card.data.value

  /** What has changed, as a sentence. Empty if nothing has, or if the platform doesn't show the record any more. */
  async function findChanges(): Promise<string> {
    const before = read ?? factsNow()
    await card.reload()
    if (card.state.value !== 'loaded' || isGone()) return ''
    const now = factsNow()
    read = now
    if (sameFacts(before, now)) return ''
    const changes = changesIn(before, now, nameOf)
    return `${subject}信息已更新${changes.length ? `：${changes.join('，')}` : ''}。`
  }

  return {
    begin() {
      read = factsNow()
    },
    async isWanted() {
      const changes = await findChanges()
      // Without any answer the next command would not arrive either. A refusal is up to that command.
      if (card.state.value === 'failed' && !card.reason?.value) {
        toast('加载失败，请重试')
        return false
      }
      return !isGone() && (!changes || ask(changes, { confirmText: '仍然提交', cancelText: '查看修改', page }))
    },
    async reload() {
      const changes = await findChanges()
      if (changes) void tell(changes, { page })
    },
  }
}

/** For a record that can only be loaded with its list. */
export function cardInList<Row>(list: PagedListState<Row>): Loaded {
  const state = ref<'loaded' | 'failed'>('loaded')
  return {
    state,
    reason: list.reason as Readonly<Ref<string>>,
    async reload() {
      await list.renew()
      state.value = list.state.value === 'failed' ? 'failed' : 'loaded'
    },
  }
}
