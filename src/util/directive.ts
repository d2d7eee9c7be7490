import type { Directive, ObjectDirective } from 'vue'

/** Rewrites what is typed into a field. */
interface InputFilter<Options> {
  /** on every change of the text */
  change: (text: string, options: Options) => string
  /** when the field is left */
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

function limit(text: string, { max }: WholeNumberOptions): string {
  const largest = Number(max)
  return largest && Number(text) > largest ? String(largest) : text
}

const dropLeadingZero = (text: string): string => text.replace(/^0(?=\d)/, '')

function keepFirstPoint(text: string): string {
  const [whole, ...rest] = text.split('.')
  return rest.length ? `${whole || 0}.${rest.join('')}` : whole
}

/** Amounts, prices and weights. */
export const numberFilter: InputFilter<NumberOptions> = {
  change(text, options) {
    const [whole, fraction] = limit(keepFirstPoint(text.replace(/[^\d.]/g, '')), options).split('.')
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
  change: (text, options) => limit(dropLeadingZero(text.replace(/\D/g, '')), options),
}

/** Numbers that name something, such as an invoice. A zero in front belongs to them. */
export const digitsFilter: InputFilter<object> = { change: text => text.replace(/\D/g, '') }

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

/**
 * Acts on the first input inside the element. It listens there and on the way down, so that the field's own
 * listeners find the rewritten text as if it had been typed.
 */
function filterDirective<Options extends object>({
  change,
  leave,
}: InputFilter<Options>): ObjectDirective<HTMLElement, Options | undefined> {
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
        rewrite(input, change(input.value, options))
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
