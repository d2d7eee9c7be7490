import { ask } from './feedback'
import type { OpenPage } from './stack'

/**
 * What the user has entered into the forms of a page, so that nobody loses it by one tap. Forms have nothing to do for
 * it: everything in a `<form>` counts, in a sheet too.
 *
 * A field counts if it shows something else than before the user touched it. So neither do defaults nor stored records.
 * What the user adds to a form beside its fields, such as pictures and lines of goods, has the attribute `data-entered`.
 */

const TICKS = '[aria-checked], [aria-pressed]'
const TEXTS_AND_FILES = 'input, textarea, li, [data-entered]'
/** the parts of a field that can change */
const PARTS = `${TICKS}, ${TEXTS_AND_FILES}`

const valueOf = (part: Element) =>
  (part as HTMLInputElement).value ||
  part.getAttribute('aria-checked') ||
  part.getAttribute('aria-pressed') ||
  part.tagName

const contentOf = (place: Element): string =>
  [...place.querySelectorAll(place.tagName === 'FORM' ? '[data-entered]' : PARTS)].map(valueOf).join('\n')

/** A place in a form that the user has touched. */
export interface Touched {
  /** what it held before */
  before: string
  /** the card around it. Without that, as when the user has deleted a row, it doesn't count any more. */
  card: Element
}

/** For `PageHost`: called before a tap or the keyboard can change anything. */
export function noteTouch({ touched }: OpenPage, { target, currentTarget }: Event): void {
  const tapped = target as Element
  const field =
    tapped.closest('.van-field') ?? tapped.closest('button:not([aria-expanded]), [aria-checked]')?.parentElement
  const card = field?.closest('form .card') ?? field?.closest('form')
  if (field && card && !touched.has(field)) touched.set(field, { before: contentOf(field), card })
  for (const form of (currentTarget as Element).querySelectorAll('form')) touched.set(form, { before: '', card: form })
}

/**
 * Whether the user has entered something, on the whole page or in a part of it. A field counts also while it isn't
 * shown, as in a folded card or after the first step. A single tick doesn't: it is set again as quickly as a question is
 * answered.
 */
export function hasEntries({ touched, isSent }: OpenPage, part?: Element): boolean {
  if (isSent) return false
  const changed = [...touched].filter(
    ([place, { before, card }]) => (part ? part.contains(place) : card.closest('form')) && contentOf(place) !== before,
  )
  return changed.length > 1 || changed.some(([place]) => place.querySelector(TEXTS_AND_FILES))
}

/** Called when a form on a page is closed. */
export function forgetEntries({ touched }: OpenPage, form: Element): void {
  for (const place of [...touched.keys()]) if (form.contains(place)) touched.delete(place)
}

/** Leaves a page, or closes or deletes a part of it. If the user has entered something there, he is asked first. */
export async function leaveEntries(page: OpenPage, leave: () => unknown, part?: Element, verb = '离开'): Promise<void> {
  const question = `已填写的内容不会保留，确定${verb}？`
  if (!hasEntries(page, part) || (await ask(question, { confirmText: verb, page, grave: true }))) await leave()
}
