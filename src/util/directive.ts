import type { Directive, ObjectDirective } from 'vue'

/** Rewrites what is typed into a field. */
interface InputFilter<Options> {
  /** what of the text counts; it is asked on every change */
  read: (text: string) => string
  /** how that stands in the field */
  write?: (text: string, options: Options) => string
  /** what stands there once the field is left */
  leave?: (text: string, options: Options) => string
}

export interface WholeNumberOptions {
  /** the largest value; none where it is 0 or not known yet */
  max?: number | string | null
}

export interface NumberOptions extends WholeNumberOptions {
  /** most digits before the point */
  int?: number
  /** most digits after the point, and the places written out when the field is left */
  decimals?: 2 | 3 | 4
  /** keeps a lone "0" when the field is left */
  canzero?: boolean
}

/** Full-width digits and points, as Chinese keyboards have them, are digits and points. */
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

/** Numbers that name something, such as an invoice. A zero in front belongs to them. */
export const digitsFilter: InputFilter<object> = { read: text => digitsOf(text, /\d/g) }

/** What stands in the field after this has been typed, and whether that is the largest value in its place. */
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

/** Puts the text in place. The caret stays before the same characters, as long as they are still there. */
function rewrite(input: HTMLInputElement, text: string): void {
  const { value, selectionEnd } = input
  if (text === value) return
  input.value = text
  if (selectionEnd === null) return
  const behind = value.slice(selectionEnd)
  const caret = text.endsWith(behind) ? text.length - behind.length : Math.min(selectionEnd, text.length)
  input.setSelectionRange(caret, caret)
}

/** Says under a field that its largest value stands there in place of what was typed. */
function tellCut(field: HTMLElement, { value }: HTMLInputElement): void {
  const note = field.querySelector<HTMLElement>('.cut-note') ?? document.createElement('div')
  note.className = 'cut-note'
  note.setAttribute('role', 'status')
  note.dataset.value = value
  note.textContent = `超出最大值，已改为${value}`
  field.querySelector('.van-field__value')?.append(note)
}

/** It holds until another value stands there. Places that are written out make none. */
function forgetCut(field: HTMLElement): void {
  const note = field.querySelector<HTMLElement>('.cut-note')
  if (note && Number(note.dataset.value) !== Number(field.querySelector('input')?.value)) note.remove()
}

/**
 * Acts on the first input inside the element. It listens there and on the way down, so that the field's own
 * listeners find the rewritten text as if it had been typed.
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
      const listen = (type: string, handle: (input: HTMLInputElement, options: Options, event: Event) => void) =>
        el.addEventListener(
          type,
          event => {
            const input = el.querySelector('input')
            if (input && input === event.target) handle(input, current.get(el)!, event)
          },
          true,
        )

      listen('input', (input, options, event) => {
        // An input method is still at work on the text. Once it is done, the field hears of one more change.
        if ((event as InputEvent).isComposing) return
        const { text, isCut } = filterText(filter, input.value, options)
        rewrite(input, text)
        if (isCut) tellCut(el, input)
      })
      if (leave) {
        // Who only looks changes nothing.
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
 * How much can be typed: `<van-field v-model="name" v-maxlength="10" />`. Trap: the control library's own `maxlength`
 * also cuts what a stored record holds, and the next save would send it so.
 */
export const vMaxlength: Directive<HTMLElement, number | undefined> = (element, { value }) => {
  const input = element.querySelector('input, textarea')
  if (value) input?.setAttribute('maxlength', String(value))
  else input?.removeAttribute('maxlength')
}
