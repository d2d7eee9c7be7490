import { type Ref, shallowRef } from 'vue'
import { ask, tell } from '@/shell/feedback'
import { openPageOf } from '@/shell/page'
import { changesIn } from '@/util/changes'
import { sameFacts } from '@/util/sameFacts'
import type { PagedListState } from './usePagedList'

interface ReadingOptions<Whole> {
  /** the record that the page works on, and how to load it again */
  card: { data: Ref<Whole | undefined>; again: () => Promise<Whole | undefined> }
  /**
   * The values that the user decides on, or that a form was filled with. Not the whole record, because some part of it
   * always changes. If one has changed, the user reads the old and the new value. For that it must be a text and needs a
   * name: a Chinese one here, as in `{ 总额: showAmount(sumAmt) }`, or a field of the form with the same name. `byRow` is for
   * rows.
   */
  matters: (record: Whole) => unknown
  /** the name of the record, for the question: "运单" */
  subject: string
  /** The user types none of these values himself. So he sees the new ones in place of the old. */
  isDecision?: boolean
}

/** Asks once if somebody else has changed the record that the user works on. */
export interface Reading {
  /** Called when the user taps. What loads after that doesn't count as read. */
  begin: () => void
  /** Compares the record. If it has changed, the user is asked whether to go on. Resolves to whether he does. */
  isWanted: () => Promise<boolean>
  /**
   * After a refusal or a lost answer, and before a payment: tells the user what has changed. Resolves to whether something
   * has.
   */
  tellChanges: () => Promise<boolean>
}

/**
 * Loads a record again just before something about it is sent, because a colleague may have changed it. `useSubmit` and
 * `usePayment` take it as `reading`. The form stays as it is, and goes out with the record that it was filled from. If the
 * record can't be loaded, the platform decides.
 *
 *     const card = useCardData(() => tradeApi.query_settle_confirm({ id }))
 *     const reading = useReading({ card, matters: ({ amount }) => ({ 金额: showAmount(amount) }), subject: '结算' })
 *     const confirm = useSubmit({ reading, question: '…', send: … })
 */
export function useReading<Whole>({ card, matters, subject, isDecision }: ReadingOptions<Whole>): Reading {
  const page = openPageOf()
  const factsOf = (record?: Whole): unknown => JSON.parse(JSON.stringify((record && matters(record)) ?? null))
  /** the record as the user has read it last: on the page, or in a question */
  let read: Whole | undefined
  /** the one that was on the page then */
  let shown: Whole | undefined
  let question = 0

  /** The Chinese names in a path, or the label of the form's field. */
  function nameOf(path: readonly string[]): string | undefined {
    const names = path.filter(part => /\p{Script=Han}/u.test(part))
    if (names.length) return names.join('')
    const field = page.scroller?.parentElement?.querySelector(`[data-field="${CSS.escape(path.join('.'))}"] label`)
    return field?.textContent?.replace('：', '')
  }

  /** What has changed, as a sentence, and the record as it is now. */
  async function findChanges(): Promise<{ text: string; now: Whole } | undefined> {
    const mine = ++question
    const now = await card.again()
    if (!now || mine !== question) return
    const before = read
    read = now
    const facts = [factsOf(before), factsOf(now)] as const
    // A form may be open without its record. Then there is nothing to compare.
    if (!before || sameFacts(...facts)) return
    const changes = changesIn(...facts, nameOf)
    return { text: `${subject}信息已更新${changes.length ? `：${changes.join('，')}` : ''}。`, now }
  }

  return {
    begin() {
      question++ // What has changed since the last refusal isn't told behind his next question, but asked about after it.
      if (card.data.value !== shown) read = shown = card.data.value
    },
    async isWanted() {
      const changes = await findChanges()
      if (!changes) return true
      const cancelText = isDecision ? '查看修改' : '返回修改'
      const goesOn = await ask(changes.text, { confirmText: '仍然提交', cancelText, page })
      if (isDecision && !goesOn) card.data.value = changes.now
      if (isDecision && goesOn) read = shown // If that is refused, he gets the new record.
      return goesOn
    },
    async tellChanges() {
      const changes = await findChanges()
      if (!changes) return false
      if (isDecision && card.data.value === shown) card.data.value = changes.now // Not if the page has a newer one by itself.
      void tell(changes.text, { page })
      return true
    },
  }
}

/** For a record that can only be loaded with its list. */
export const cardInList = <Row extends { id?: unknown }>(list: PagedListState<Row>, row: Row | undefined) => ({
  data: shallowRef(row),
  async again(): Promise<Row | undefined> {
    await list.renew()
    return list.rows.value.find(({ id }) => id === row?.id)
  },
})
