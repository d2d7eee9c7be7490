import { phoneReg } from './pcValidate'

export type Input = HTMLInputElement | HTMLTextAreaElement

/** What people copy along with a number: blanks, also invisible ones from address books, hyphens and dots. */
const BETWEEN = /[\s\p{Cf}\p{Pd}·•]/gu

/** Full-width characters of Chinese keyboards as normal ones. */
const plain = (text: string): string => text.normalize('NFKC')
const withoutBlanks = (text: string): string => plain(text).replace(/[\s\p{Cf}]/gu, '')

/**
 * The number in a text such as "2,650元", "约40吨" or "５". Its unit is left out, and nothing is converted. Any other text is
 * returned as it is, for the form to refuse: in "40-50吨" nobody knows which one is meant.
 */
export function readNumber(text: string): string {
  const compact = withoutBlanks(text)
    .replace(/。/g, '.')
    .replace(/,(?=\d{3}(?!\d))/g, '')
  return /^[^-\dA-Za-z.]*(\d+\.?\d*|\.\d+)(t|kg|mm)?[^-\dA-Za-z.]*$/i.exec(compact)?.[1] ?? text
}

/**
 * A mobile number as digits alone, without its country code: "+86 138-0000-0070". Other numbers keep their hyphens, and
 * mail addresses stay as they are, too.
 */
export function readContact(text: string): string {
  const mobile = plain(text)
    .replace(BETWEEN, '')
    .replace(/^(\+?86|0086)(?=1\d{10}$)/, '')
  return phoneReg.test(mobile) ? mobile : withoutBlanks(text)
}

/** A plate, or the number of a certificate: "皖a·12345", "340102 19970430 531x". Their letters are capitals. */
export const readCode = (text: string): string => plain(text).replace(BETWEEN, '').toUpperCase()

/** The code in an SMS that was copied as a whole. */
export function readSmsCode(text: string): string {
  const message = plain(text)
  return /(?:^|\D)(\d{6})(?!\d)/.exec(message)?.[1] ?? message
}

/** How to read what is typed into a field. The field says so by the keyboard that it wants. */
function readerOf({ inputMode, type, autocomplete, autocapitalize }: Input): ((text: string) => string) | undefined {
  if (autocomplete === 'one-time-code') return readSmsCode
  if (autocapitalize === 'characters') return readCode
  if (inputMode === 'decimal' || inputMode === 'numeric') return readNumber
  if (type === 'tel' || inputMode === 'tel' || inputMode === 'email') return readContact
}

/** Replaces the field's text, and keeps the caret before the same characters. */
export function rewrite(input: Input, text: string): void {
  const { value, selectionEnd } = input
  if (text === value) return
  input.value = text
  if (selectionEnd === null) return
  const behind = value.slice(selectionEnd)
  const caret = text.endsWith(behind) ? text.length - behind.length : Math.min(selectionEnd, text.length)
  input.setSelectionRange(caret, caret)
}

/**
 * Takes numbers and codes as people write or copy them, in all fields of the app. One listener is enough, and it comes
 * before those of the fields, which only see the result.
 */
export function readTyping(): void {
  addEventListener(
    'input',
    event => {
      const input = event.target as Input
      // An input method may still be composing the text. Another event follows when it has finished.
      if (!('value' in input) || (event as InputEvent).isComposing) return
      const text = readerOf(input)?.(input.value)
      if (text !== undefined) rewrite(input, text)
    },
    true,
  )
}
