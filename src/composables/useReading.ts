import { type Ref, ref, watch } from 'vue'
import { tell, toast } from '@/shell/feedback'
import { openPageOf } from '@/shell/page'
import { copyOf } from '@/util/copyOf'
import { rebase } from '@/util/rebase'
import { sameFacts, saysTheSame } from '@/util/sameFacts'
import type { CardData } from './useCardData'
import type { PagedListState } from './usePagedList'

type Loaded = Pick<CardData, 'state' | 'reload' | 'reason'>

interface ReadingOptions {
  /** loads the record again */
  card: Loaded
  /**
   * The values the decision depends on: ids, plates, weights, amounts, times. Not the whole record, because some part
   * of it always changes.
   */
  matters: () => unknown
  /** the name of the record, for the message that it has changed: "运单" */
  subject: string
  /** the record's number, for messages that reach the user on another page */
  number?: () => string | undefined
  /**
   * True while the user writes an opinion. It is about the record as it was at the start, so its dialog closes if that
   * has changed.
   */
  isAsking?: Ref<boolean>
  /** Updates the page if showing the new record isn't enough. */
  changed?: () => unknown
}

/** Makes sure that the user decides on the current record, although others can change it. */
export interface Reading {
  /** Called before the user is asked to confirm. What loads after that doesn't count as read. */
  begin?: () => void
  /** Loads the record again. False if it has changed, which the user is told, or if it couldn't be loaded. */
  isTrue: () => Promise<boolean>
  reload: () => Promise<unknown>
  number?: () => string | undefined
}

/**
 * `renew` loads the record again and updates the page. It resolves to whether the user has to look at something new.
 */
function readingOf({ card, subject }: Pick<ReadingOptions, 'card' | 'subject'>, renew: () => Promise<boolean>) {
  const page = openPageOf()
  return {
    async isTrue() {
      const isNew = await renew()
      if (isNew) void tell(`${subject}信息已更新，请重新核对`, { page })
      if (card.state.value === 'failed') toast(card.reason?.value || '加载失败，请重试')
      return !isNew && card.state.value === 'loaded'
    },
    reload: renew,
  }
}

/**
 * Loads a record again just before the user's decision or payment is sent, because a colleague may have changed it. If
 * the values in `matters` have changed, nothing is sent, and the page shows the new ones. `useSubmit` and `usePayment`
 * take it as `reading`.
 *
 *     const card = useCardData(() => tradeApi.query_settle_confirm({ id }))
 *     const reading = useReading({ card, matters: () => card.data.value?.items.map(({ id, weight }) => [id, weight]), subject: '结算' })
 *     const confirm = useSubmit({ reading, question: '…', send: … })
 */
export function useReading({ card, matters, subject, number, isAsking, changed }: ReadingOptions): Reading {
  const factsNow = (): unknown => JSON.parse(JSON.stringify([matters()]))
  let read: unknown
  if (isAsking) watch(isAsking, asks => (read = asks ? factsNow() : undefined), { flush: 'sync' })

  async function renew(): Promise<boolean> {
    const before = read ?? factsNow()
    if (!isAsking?.value) read = undefined
    await card.reload()
    if (card.state.value !== 'loaded' || saysTheSame([matters()], before)) return false
    if (isAsking) isAsking.value = false
    await changed?.()
    return true
  }

  return {
    ...readingOf({ card, subject }, renew),
    number,
    begin() {
      if (!isAsking?.value) read = factsNow()
    },
  }
}

/**
 * The same for a form that changes a stored record. `fill` returns new form data made from the record as it is now. The
 * form is filled with it when the record has loaded. If a colleague has changed the record before the form is sent,
 * nothing is sent: the form takes over the changes, but keeps the user's own edits, and the user checks it again.
 *
 *     const card = useCardData(() => tradeApi.query_dlvy_driver_info_single({ id }))
 *     const reading = useFormReading(data, { card, fill: () => driverRow(card.data.value), subject: '司机' })
 */
export function useFormReading<Form extends object>(
  data: Form,
  {
    card,
    fill,
    subject,
    number,
  }: Pick<ReadingOptions, 'subject' | 'number'> & {
    card: Loaded & { data?: Readonly<Ref<unknown>> }
    fill: () => Form
  },
): Reading {
  /** `fill` may hand over a list of the record itself, which the form changes. */
  const filled = () => copyOf(fill())
  let base: Form | undefined
  /** The platform may answer without a record. Then there is nothing to fill the form with. */
  const hasRecord = () => card.state.value === 'loaded' && (!card.data || !!card.data.value)
  if (hasRecord()) base = filled()
  else {
    const begun = watch(
      hasRecord,
      () => {
        base = filled()
        Object.assign(data, filled())
        begun.stop()
      },
      { flush: 'sync' },
    )
  }

  const renew = async () => {
    await card.reload()
    if (!base || card.state.value !== 'loaded') return false
    if (!hasRecord()) return true
    const [before, mine, now] = [base, { ...data }, filled()]
    base = filled()
    if (sameFacts(now, before)) return false
    const isUnedited = sameFacts(mine, before)
    const merged = rebase(before, mine, now)
    Object.assign(data, merged)
    // If the record already has all of the user's edits, an earlier try has succeeded, and nothing is new to the user.
    return !saysTheSame(now, before) && (!sameFacts(merged, now) || isUnedited)
  }
  return { ...readingOf({ card, subject }, renew), number }
}

/** For `useFormReading`, if a record can only be loaded with its list. */
export function cardInList<Row>(list: PagedListState<Row>): Loaded {
  const state = ref<'loaded' | 'failed'>('loaded')
  return {
    state,
    reason: list.reason,
    async reload() {
      await list.renew()
      state.value = list.state.value === 'failed' ? 'failed' : 'loaded'
    },
  }
}
