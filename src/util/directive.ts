import type { Directive, ObjectDirective } from 'vue'

/** Rewrites what is typed into a field. */
interface InputFilter<Options> {
  /** keeps the characters that are allowed; runs on every change */
  read: (text: string) => string
  /** makes the field's new text from them */
  write?: (text: string, options: Options) => string
  /** changes the text once more when the user leaves the field */
  leave?: (text: string, options: Options) => string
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

export interface DigitsOptions extends WholeNumberOptions {
  /** most digits. `v-maxlength` would also count the blanks of a number that is pasted in groups, and cut its end. */
  length?: number
}

/** The allowed characters of a text. Full-width digits and points of Chinese keyboards count as normal ones. */
const digitsOf = (text: string, allowed: RegExp): string =>
  (text.normalize('NFKC').replace(/。/g, '.').match(allowed) ?? []).join('')

const dropLeadingZero = (text: string): string => text.replace(/^0(?=\d)/, '')

function keepFirstPoint(text: string): string {
  const [whole, ...rest] = text.split('.')
  return rest.length ? `${whole || 0}.${rest.join('')}` : whole
}

/** Amounts, prices and weights. */
export const numberFilter: InputFilter<NumberOptions> = {
  read: text => keepFirstPoint(digitsOf(text, /[\d.]/g)),
  write(text, options) {
    const [whole, fraction] = text.split('.')
    const digits = whole.slice(0, options.int)
    return dropLeadingZero(fraction === undefined ? digits : `${digits}.${fraction.slice(0, options.decimals)}`)
  },
  leave(text, { decimals, canzero }) {
    const number = text.replace(/\.$/, '')
    if (decimals && Number(number) > 0) return Number(number).toFixed(decimals)
    return number === '0' && !canzero ? '' : number
  },
}

/** Whole quantities. */
export const intZoreFilter: InputFilter<WholeNumberOptions> = {
  read: text => dropLeadingZero(digitsOf(text, /\d/g)),
}

/** Numbers that name something, such as an invoice number: zeros in front are kept. */
export const digitsFilter: InputFilter<DigitsOptions> = {
  read: text => digitsOf(text, /\d/g),
  write: (text, { length }) => text.slice(0, length),
}

/** The field's text after typing. `isCut`: the typed value was too large, and the largest one replaces it. */
export function filterText<Options extends WholeNumberOptions>(
  { read, write = text => text }: InputFilter<Options>,
  typed: string,
  options: Options,
): { text: string; isCut: boolean } {
  const text = read(typed)
  const largest = Number(options.max)
  const isCut = !!largest && Number(text) > largest
  return { text: write(isCut ? String(largest) : text, options), isCut }
}

type Input = HTMLInputElement | HTMLTextAreaElement

/** Replaces the field's text, and keeps the caret before the same characters. */
function rewrite(input: Input, text: string): void {
  const { value, selectionEnd } = input
  if (text === value) return
  input.value = text
  if (selectionEnd === null) return
  const behind = value.slice(selectionEnd)
  const caret = text.endsWith(behind) ? text.length - behind.length : Math.min(selectionEnd, text.length)
  input.setSelectionRange(caret, caret)
}

/** Says under a field that the largest value has replaced what was typed. */
function tellCut(field: HTMLElement, { value }: Input): void {
  const note = field.querySelector<HTMLElement>('.cut-note') ?? document.createElement('div')
  note.className = 'cut-note'
  note.setAttribute('role', 'status')
  note.dataset.value = value
  note.textContent = `超出最大值，已改为${value}`
  field.querySelector('.van-field__value')?.append(note)
}

/** Removes that note once the value has changed. "5" and "5.00" are the same value. */
function forgetCut(field: HTMLElement): void {
  const note = field.querySelector<HTMLElement>('.cut-note')
  if (note && Number(note.dataset.value) !== Number(field.querySelector('input')?.value)) note.remove()
}

/**
 * Filters the first input inside the element. It listens in the capture phase, so that the field's own listeners only
 * see the filtered text.
 */
function filterDirective<Options extends WholeNumberOptions>(
  filter: InputFilter<Options>,
): ObjectDirective<HTMLElement, Options | undefined> {
  const { leave } = filter
  const current = new WeakMap<HTMLElement, Options>()
  const remember = (el: HTMLElement, { value }: { value?: Options }) => {
    current.set(el, value ?? ({} as Options))
  }

  return {
    created(el, binding) {
      remember(el, binding)
      const listen = (type: string, handle: (input: Input, options: Options, event: Event) => void) =>
        el.addEventListener(
          type,
          event => {
            const input = el.querySelector<Input>('input, textarea')
            if (input && input === event.target) handle(input, current.get(el)!, event)
          },
          true,
        )

      listen('input', (input, options, event) => {
        // An input method is still composing the text. Another event follows when it has finished.
        if ((event as InputEvent).isComposing) return
        const { text, isCut } = filterText(filter, input.value, options)
        rewrite(input, text)
        if (isCut) tellCut(el, input)
      })
      if (leave) {
        // A field that was not edited keeps its text.
        let before = ''
        listen('focus', input => {
          before = input.value
        })
        listen('blur', (input, options) => {
          const text = leave(input.value, options)
          if (input.value === before || text === input.value) return
          input.value = text
          input.dispatchEvent(new Event('input', { bubbles: true }))
        })
      }
    },
    beforeUpdate: remember,
    updated: forgetCut,
  }
}

/** `<van-field v-model="price" v-number="{ int: 6, decimals: 2, max: 999999.99 }" />` */
export const vNumber = filterDirective(numberFilter)

/** `<van-field v-model="count" v-int-zore="{ max: 999999 }" />` */
export const vIntZore = filterDirective(intZoreFilter)

/** `<van-field v-model="invoiceNo" v-digits v-maxlength="20" />` */
export const vDigits = filterDirective(digitsFilter)

/**
 * Limits what can be typed: `<van-field v-model="name" v-maxlength="10" />`. Trap: don't use the field's own
 * `maxlength`. It also cuts longer texts of a stored record, and saving would then lose the rest.
 */
export const vMaxlength: Directive<HTMLElement, number | undefined> = (element, { value }) => {
  const input = element.querySelector('input, textarea')
  if (value) input?.setAttribute('maxlength', String(value))
  else input?.removeAttribute('maxlength')
}
