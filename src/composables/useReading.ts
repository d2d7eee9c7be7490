import { tell } from '@/shell/feedback'
import { sameFacts } from '@/util/sameFacts'
import type { CardData } from './useCardData'

interface ReadingOptions {
  /** where the record comes from: it is loaded again */
  card: Pick<CardData, 'state' | 'reload'>
  /** What the user rests on: ids, plates, weights, amounts, times. Not the whole record, of which a part always changes. */
  matters: () => unknown
  /** what has changed, as the user is told: "运单" */
  subject: string
  /** brings the page up to date where showing the new record isn't enough: a form takes over what is new by `rebase` */
  changed?: () => unknown
}

/** What a user has read of a record that others can change, too. */
export interface Reading {
  /** Reads it again, and tells the user where it says something else now. */
  isTrue: () => Promise<boolean>
  reload: () => Promise<unknown>
}

/**
 * A decision is about what one has read, an amount is paid that one has seen, and a form changes what it was filled
 * with. So the record is read again as the user's word goes out: `useSubmit` and `usePayment` take it as `reading`.
 * Where what matters has changed meanwhile, nothing is sent, and the page shows it.
 *
 *     const card = useCardData(() => tradeApi.query_settle_confirm({ id }))
 *     const reading = useReading({ card, matters: () => card.data.value?.items.map(({ id, weight }) => [id, weight]), subject: '结算' })
 *     const confirm = useSubmit({ reading, question: '…', send: … })
 */
export function useReading({ card, matters, subject, changed }: ReadingOptions): Reading {
  return {
    async isTrue() {
      const read = JSON.parse(JSON.stringify([matters()]))
      await card.reload()
      if (card.state.value !== 'loaded') return false
      if (sameFacts([matters()], read)) return true
      await changed?.()
      void tell(`${subject}信息已更新，请重新核对`)
      return false
    },
    reload: card.reload,
  }
}
