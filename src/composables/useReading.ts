import { type Ref, ref, watch } from 'vue'
import { tell } from '@/shell/feedback'
import { rebase } from '@/util/rebase'
import { sameFacts } from '@/util/sameFacts'
import type { CardData } from './useCardData'
import type { PagedListState } from './usePagedList'

interface ReadingOptions {
  /** where the record comes from: it is loaded again */
  card: Pick<CardData, 'state' | 'reload'>
  /** What the user rests on: ids, plates, weights, amounts, times. Not the whole record, of which a part always changes. */
  matters: () => unknown
  /** what has changed, as the user is told: "运单" */
  subject: string
  /** An opinion is being written. It is about what was read before, and closes where that has changed. */
  isAsking?: Ref<boolean>
  /** brings the page up to date where showing the new record isn't enough: a form takes over what is new by `rebase` */
  changed?: () => unknown
}

/** What a user has read of a record that others can change, too. */
export interface Reading {
  /** The user is asked now. What loads behind the question doesn't count as read. */
  begin?: () => void
  /** Reads it again, and tells the user where it says something else now. */
  isTrue: () => Promise<boolean>
  reload: () => Promise<unknown>
}

/**
 * For what is done with a row of a list: the user keeps his place in it, and sees what was refused as it is now.
 *
 *     const close = useSubmit({ question: '是否确认关闭订单?', send: …, ...inPlace(list) })
 */
export function inPlace(list: { renew: () => Promise<unknown> }) {
  const renew = () => list.renew()
  return { reading: { isTrue: async () => true, reload: renew }, after: renew, lost: renew }
}

/** `renew` reads the record again, brings the page up to date, and resolves to whether there is anything to look at. */
const readingOf = ({ card, subject }: Pick<ReadingOptions, 'card' | 'subject'>, renew: () => Promise<boolean>) => ({
  async isTrue() {
    const isNew = await renew()
    if (isNew) void tell(`${subject}信息已更新，请重新核对`)
    return !isNew && card.state.value === 'loaded'
  },
  reload: renew,
})

/**
 * A decision is about what one has read, an amount is paid that one has seen, and a form changes what it was filled
 * with. So the record is read again as the user's word goes out: `useSubmit` and `usePayment` take it as `reading`.
 * Where what matters has changed meanwhile, nothing is sent, and the page shows it.
 *
 *     const card = useCardData(() => tradeApi.query_settle_confirm({ id }))
 *     const reading = useReading({ card, matters: () => card.data.value?.items.map(({ id, weight }) => [id, weight]), subject: '结算' })
 *     const confirm = useSubmit({ reading, question: '…', send: … })
 */
export function useReading({ card, matters, subject, isAsking, changed }: ReadingOptions): Reading {
  const said = (): unknown => JSON.parse(JSON.stringify([matters()]))
  let read: unknown
  if (isAsking) watch(isAsking, asks => (read = asks ? said() : undefined), { flush: 'sync' })

  async function renew(): Promise<boolean> {
    const before = read ?? said()
    if (!isAsking?.value) read = undefined
    await card.reload()
    if (card.state.value !== 'loaded' || sameFacts([matters()], before)) return false
    if (isAsking) isAsking.value = false
    await changed?.()
    return true
  }

  return {
    ...readingOf({ card, subject }, renew),
    begin() {
      if (!isAsking?.value) read = said()
    },
  }
}

/**
 * The reading of a form that changes a stored record. `fill` gives what the form would be filled with now, made anew
 * each time; a card that still loads fills it once it has. Where a colleague has changed the record, the form takes
 * that over, except for what the user has edited himself, and he looks at it before he sends it again.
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
  }: {
    card: Pick<CardData, 'state' | 'reload'> & { data?: Readonly<Ref<unknown>> }
    fill: () => Form
    subject: string
  },
): Reading {
  let base: Form | undefined
  /** The platform may answer without a record: that is nothing to fill the form with. */
  const hasRecord = () => card.state.value === 'loaded' && (!card.data || !!card.data.value)
  if (hasRecord()) base = fill()
  else {
    const begun = watch(
      hasRecord,
      () => {
        base = fill()
        Object.assign(data, fill())
        begun.stop()
      },
      { flush: 'sync' },
    )
  }

  return readingOf({ card, subject }, async () => {
    await card.reload()
    if (!base || card.state.value !== 'loaded') return false
    if (!hasRecord()) return true
    const [before, mine, now] = [base, { ...data }, fill()]
    base = fill()
    if (sameFacts(now, before)) return false
    const merged = rebase(before, mine, now)
    Object.assign(data, merged)
    // If all of the user's edits are stored already, an earlier try has arrived, and there is nothing to look at.
    return !sameFacts(merged, now) || sameFacts(mine, before)
  })
}

/** For `useFormReading`: a record that can only be read with its list. */
export function cardInList<Row>(list: PagedListState<Row>): Pick<CardData, 'state' | 'reload'> {
  const state = ref<'loaded' | 'failed'>('loaded')
  return {
    state,
    async reload() {
      await list.renew()
      state.value = list.state.value === 'failed' ? 'failed' : 'loaded'
    },
  }
}
