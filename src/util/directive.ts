import type { Directive, ObjectDirective } from 'vue'
import { type Input, readNumber, rewrite } from './typing'

/** Rewrites what is typed into a field. */
interface InputFilter<Options> {
  /** Makes the field's new text. `before` is its text before the last change. */
  type: (typed: string, options: Options, before: string) => Typed
  /** changes the text once more when the user leaves the field */
  leave?: (text: string, options: Options) => string
}

interface Typed {
  text: string
  /** what the field says, if a number could not stay as it was typed */
  note?: string
}

export interface WholeNumberOptions {
  /** the largest value; no limit while it is 0 or missing */
  max?: number | string | null
}

export interface NumberOptions extends WholeNumberOptions {
  /** most digits before the point */
  int?: number
  /** most digits after the point; leaving the field fills up to as many */
  decimals?: 2 | 3 | 4
  /** keeps a lone "0" when the field is left */
  canzero?: boolean
}

const digitsOf = (text: string, allowed: RegExp): string => (text.normalize('NFKC').match(allowed) ?? []).join('')

const dropLeadingZero = (text: string): string => text.replace(/^0(?=\d)/, '')

function keepFirstPoint(text: string): string {
  const [whole, ...rest] = text.split('.')
  return rest.length ? `${whole || 0}.${rest.join('')}` : whole
}

/** Whether there are several numbers in a text, such as "40-50". Without what is between them they would be one. */
const hasSeveral = (text: string): boolean => /\d[^\dA-Za-z.,\s]+\d/.test(text)

const isTooLarge = (number: string, { max }: WholeNumberOptions): boolean =>
  !!Number(max) && Number(number) > Number(max)

/** Amounts, prices and weights. */
export const numberFilter: InputFilter<NumberOptions> = {
  type(typed, options, before) {
    const { int, decimals, max } = options
    const read = readNumber(typed)
    if (hasSeveral(read)) return { text: before, note: '请只填一个数' }
    const number = keepFirstPoint(digitsOf(read, /[\d.]/g))
    const isCut = isTooLarge(number, options)
    const [whole, fraction] = (isCut ? String(Number(max)) : number).split('.')
    if (int && whole.length > int && !isCut) return { text: before, note: `整数最多${int}位` }
    const text = dropLeadingZero(
      whole.slice(0, int) + (fraction === undefined ? '' : `.${fraction.slice(0, decimals)}`),
    )
    if (isCut) return { text, note: `超出最大值，已改为${text}` }
    return Number(text) === Number(number) ? { text } : { text, note: `最多${decimals}位小数，已改为${text}` }
  },
  leave(text, { decimals, canzero }) {
    const number = text.replace(/\.$/, '')
    if (decimals && Number(number) > 0) return Number(number).toFixed(decimals)
    return number === '0' && !canzero ? '' : number
  },
}

/** Whole quantities. "12.00" is 12, not 1200. */
export const intZoreFilter: InputFilter<WholeNumberOptions> = {
  type(typed, options, before) {
    const read = readNumber(typed).replace(/\.0+$/, '')
    if (hasSeveral(read) || read.includes('.')) return { text: before, note: '请填整数' }
    const text = dropLeadingZero(digitsOf(read, /\d/g))
    return isTooLarge(text, options)
      ? { text: String(options.max), note: `超出最大值，已改为${options.max}` }
      : { text }
  },
}

/** Numbers that name something, such as an invoice number: zeros in front are kept. */
const digitsFilter: InputFilter<undefined> = { type: typed => ({ text: digitsOf(typed, /\d/g) }) }

/** Says something about its text under a field. It stays there as long as the text does. */
function tell(field: HTMLElement, { value }: Input, text: string, isTooLong = false): void {
  const note = noteOf(field) ?? document.createElement('div')
  note.className = isTooLong ? 'typing-note too-long' : 'typing-note'
  note.setAttribute('role', 'status')
  note.dataset.value = value
  note.textContent = text
  field.querySelector('.van-field__value')?.append(note)
}

const noteOf = (field: HTMLElement): HTMLElement | null => field.querySelector('.typing-note')

/** "5" and "5.00" are the same value, and the form may have dropped blanks. */
function isSame(one = '', other = ''): boolean {
  const [text, number] = [one, other].map(value => value.replace(/\s/g, ''))
  return text === number || Number(text) === Number(number)
}

function forget(field: HTMLElement): void {
  const note = noteOf(field)
  if (note && !isSame(note.dataset.value, inputOf(field)?.value)) note.remove()
}

const inputOf = (field: HTMLElement): Input | null => field.querySelector('input, textarea')

/**
 * Filters the first input inside the element. It listens in the capture phase, so that the field's own listeners only
 * see the filtered text.
 */
function filterDirective<Options>({
  type,
  leave,
}: InputFilter<Options>): ObjectDirective<HTMLElement, Options | undefined> {
  const current = new WeakMap<HTMLElement, Options>()
  const remember = (el: HTMLElement, { value }: { value?: Options }) => {
    current.set(el, value ?? ({} as Options))
  }

  return {
    created(el, binding) {
      remember(el, binding)
      const listen = (name: string, handle: (input: Input, options: Options, event: Event) => void) =>
        el.addEventListener(
          name,
          event => {
            const input = inputOf(el)
            if (input && input === event.target) handle(input, current.get(el)!, event)
          },
          true,
        )

      /** the text when the user came into the field, and after the last change */
      let [entered, before] = ['', '']
      listen('focus', input => {
        entered = before = input.value
      })
      listen('input', (input, options, event) => {
        // An input method is still composing the text. Another event follows when it has finished.
        if ((event as InputEvent).isComposing) return
        const { text, note } = type(input.value, options, before)
        rewrite(input, text)
        before = text
        if (note) tell(el, input, note)
      })
      if (leave)
        listen('blur', (input, options) => {
          // A field that was not edited keeps its text.
          const text = leave(input.value, options)
          if (input.value === entered || text === input.value) return
          input.value = text
          input.dispatchEvent(new Event('input', { bubbles: true }))
        })
    },
    beforeUpdate: remember,
    updated: forget,
  }
}

/** `<van-field v-model="price" v-number="{ int: 6, decimals: 2, max: 999999.99 }" />` */
export const vNumber = filterDirective(numberFilter)

/** `<van-field v-model="count" v-int-zore="{ max: 999999 }" />` */
export const vIntZore = filterDirective(intZoreFilter)

/** `<van-field v-model="invoiceNo" v-digits v-maxlength="20" />` */
export const vDigits = filterDirective(digitsFilter)

const isTooLong = (field: HTMLElement): boolean => !!noteOf(field)?.classList.contains('too-long')
const lengthOf = (input: Input): number => input.value.trim().length

/** Says so under the field if more was typed than is allowed. Blanks around the text don't count. */
function judge(field: HTMLElement, input: Input, { max, length }: Limit): void {
  const most = max && Math.max(max, length)
  const excess = most ? lengthOf(input) - most : 0
  if (excess > 0) tell(field, input, `最多${most}个字符，已超出${excess}个`, true)
  else if (isTooLong(field)) noteOf(field)!.remove()
}

interface Limit {
  max?: number
  /** of the text when the user came into the field: a long one can be corrected without making it shorter */
  length: number
}
const limits = new WeakMap<HTMLElement, Limit>()

/**
 * Limits what can be sent: `<van-field v-model="name" v-maxlength="10" />`. Nothing is cut: the field says how much is too
 * much, and `useForm` doesn't let the form go until it is shortened. A longer text of a stored record is left alone. Trap:
 * the field's own `maxlength` would cut both.
 */
export const vMaxlength: Directive<HTMLElement, number | undefined> = {
  created(field, { value }) {
    const limit: Limit = { max: value, length: 0 }
    limits.set(field, limit)
    field.addEventListener('focusin', ({ target }) => {
      if (!isTooLong(field)) limit.length = lengthOf(target as Input)
    })
    field.addEventListener('input', event => {
      if (!(event as InputEvent).isComposing) judge(field, event.target as Input, limit)
    })
  },
  updated(field, { value }) {
    const limit = limits.get(field)!
    limit.max = value
    forget(field)
    const input = inputOf(field)
    if (input && isTooLong(field)) judge(field, input, limit)
  },
}

/** Scrolls to the first text inside the element that was typed too long, and returns what its field says. */
export function findTooLong(element: Element | null | undefined): string | undefined {
  const note = element?.querySelector('.too-long')
  note?.parentElement?.scrollIntoView({ block: 'center' })
  return note?.textContent ?? undefined
}
