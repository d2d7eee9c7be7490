import { ask } from './feedback'
import type { OpenPage } from './stack'

/**
 * What the user has entered into the forms of a page, so that nobody loses it by one tap. Forms have nothing to do for
 * it: every field in a `<form>` counts, in a sheet too, if it has another text than before the user touched it. So neither
 * do defaults nor stored records. Files and lines that the user adds have the attribute `data-entered`. Ticks and tags
 * don't count: they are set again as quickly as a question is answered.
 */

const textOf = (field: Element): string =>
  [...field.querySelectorAll<HTMLInputElement>('input, textarea')].map(({ value }) => value).join('\n')

/** A field that the user has touched. */
export interface Touched {
  /** its text before */
  before: string
  /**
   * The card around it. Without that it doesn't count any more: the user has deleted a row. In a folded card it does.
   */
  card: Element
}

/** For `PageHost`: called before a tap or the keyboard can change anything. */
export function noteTouch({ touched }: OpenPage, { target }: Event): void {
  const field = (target as Element).closest('.van-field')
  const card = field?.closest('form .card, form')
  if (field && card && !touched.has(field)) touched.set(field, { before: textOf(field), card })
}

/** Whether the user has entered something, on the whole page or in a part of it. */
export function hasEntries({ touched, scroller }: OpenPage, part?: Element): boolean {
  const added = (part ?? scroller?.parentElement)?.querySelector('form [data-entered]')
  return (
    !!added ||
    [...touched].some(
      ([field, { before, card }]) => (part ? part.contains(card) : card.isConnected) && textOf(field) !== before,
    )
  )
}

/** Called when a form on a page is closed. */
export function forgetEntries({ touched }: OpenPage, form: Element): void {
  for (const [field, { card }] of touched) if (form.contains(card)) touched.delete(field)
}

/** Leaves a page, or closes or deletes a part of it. If the user has entered something there, he is asked first. */
export async function leaveEntries(page: OpenPage, leave: () => unknown, part?: Element, verb = '离开'): Promise<void> {
  const question = `已填写的内容不会保留，确定${verb}？`
  if (!hasEntries(page, part) || (await ask(question, { confirmText: verb, page, grave: true }))) await leave()
}
