/*
 * Tests the filters as plain functions first, then the directives on a small imitation of a field.
 * There the hooks and events are run by hand, in the order of real use: `created`, coming in,
 * typing, then leaving or `updated`. The directives keep their state by element, so one `Field`
 * has to go through all steps of a case.
 */
import { expect, it, vi } from 'vitest'
import type { ObjectDirective } from 'vue'
import { intZoreFilter, numberFilter, type NumberOptions, vMaxlength, vNumber } from './directive'

const price: NumberOptions = { int: 6, decimals: 2, max: 999999.99 }
const LARGEST = '超出最大值，已改为'

it.each<[typed: string, options: NumberOptions, text: string, note?: string]>([
  ['9999999', price, '999999.99', `${LARGEST}999999.99`],
  ['12.345', price, '12.34', '最多2位小数，已改为12.34'],
  ['12.3400', price, '12.34'],
  ['1.2.3', price, '1.23'],
  ['-a1,2 ', price, '12'],
  ['2,650元', price, '2650'],
  ['8００．1０', price, '800.10'],
  ['.5', price, '0.5'],
  ['007', price, '07'],
  ['0', price, '0'],
  ['0.05', price, '0.05'],
  ['12.', price, '12.'],
  ['12345.67', { int: 3 }, '7', '整数最多3位'],
  ['40-50吨', price, '7', '请只填一个数'],
  ['1234567890123456789', { int: 18, max: 1e18 }, '100000000000000000', `${LARGEST}100000000000000000`],
  ['60', { max: '50.50' }, '50.5', `${LARGEST}50.5`],
  ['50.50', { max: '50.50' }, '50.50'],
  ['60', { max: 0 }, '60'],
  ['60', { max: null }, '60'],
])('an amount is typed in place of 7: %s with %o', (typed, options, text, note) => {
  expect(numberFilter.type(typed, options, '7')).toEqual(note ? { text, note } : { text })
})

// Only a value above 0 is filled up with zeros. "0." loses its point and is then a lone zero,
// which is emptied, while "0.0" stays.
it.each<[string, NumberOptions, string]>([
  ['12', price, '12.00'],
  ['5.', price, '5.00'],
  ['0.5', { decimals: 4 }, '0.5000'],
  ['1.', {}, '1'],
  ['0', price, ''],
  ['0', { ...price, canzero: true }, '0'],
  ['0.', price, ''],
  ['0.0', price, '0.0'],
  ['', price, ''],
])('an amount is left: %s with %o', (typed, options, expected) => {
  expect(numberFilter.leave!(typed, options)).toBe(expected)
})

it.each([
  ['1a2', '12'],
  ['05', '5'],
  ['0', '0'],
  ['a', ''],
  ['１２件', '12'],
  ['12.00', '12'],
  ['2.5', '7', '请填整数'],
  ['1234567', '999999', `${LARGEST}999999`],
])('a quantity is typed in place of 7: %s', (typed, text, note?: string) => {
  expect(intZoreFilter.type(typed, { max: 999999 }, '7')).toEqual(note ? { text, note } : { text })
})

/** What a field says. */
class Note {
  dataset = {}
  className = ''
  textContent = ''
  classList = { contains: (name: string) => this.className.split(' ').includes(name) }
  field: Field
  constructor(field: Field) {
    this.field = field
  }
  setAttribute() {}
  remove() {
    this.field.note = null
  }
}

/** An input that is its own field, as far as the directives see. */
class Field extends EventTarget {
  selectionEnd = null
  note: Note | null = null
  value: string
  constructor(value: string) {
    super()
    this.value = value
    // `tell` makes its note with `document.createElement`. The note must know its field, so that
    // `remove` can clear it there.
    vi.stubGlobal('document', { createElement: () => new Note(this) })
  }
  querySelector(selector: string) {
    if (selector === '.typing-note') return this.note
    // Any other selector, such as the one for the input, gives the field itself. So the input
    // found is also the event's target, as the filters require.
    return selector === '.van-field__value' ? { append: (note: Note) => (this.note = note) } : this
  }
  type(text: string) {
    // The text is set before the event, because the listeners read it from the input.
    this.value = text
    this.dispatchEvent(new Event('input'))
  }
}

/** Runs a hook of a directive, with its value. */
const run = (hook: unknown, field: Field, value: unknown) =>
  (hook as (field: unknown, binding: { value: unknown }) => void)(field, { value })

// 1000000 is above the maximum, but stays without ".00" too, since a field that wasn't edited is
// left alone.
it.each([
  ['1000000', undefined, '1000000'],
  ['12.3456', undefined, '12.3456'],
  ['12.3456', '12.34567', '12.34'],
  ['12', '125', '125.00'],
])('a stored %s, with %s typed, is left as %s', (stored, typed, left) => {
  const field = new Field(stored)
  run(vNumber.created, field, price)
  field.dispatchEvent(new Event('focus'))
  if (typed) field.type(typed)
  field.dispatchEvent(new Event('blur'))
  expect(field.value).toBe(left)
})

it('a text that is too long stays whole, and the field says so until it is short enough', () => {
  const field = new Field('长江东路20号')
  const { created, updated } = vMaxlength as ObjectDirective
  run(created, field, 5)
  run(updated, field, 5)
  expect(field.note).toBeNull() // what is stored

  field.type('长江东路20号\n院内 ')
  // Ten characters count: the line break inside does, the blank at the end doesn't.
  expect([field.value, field.note?.textContent]).toEqual(['长江东路20号\n院内 ', '最多5个字符，已超出5个'])
  field.value = '长江东路20号院内' // The form drops the line break.
  // Without blanks the text is the same, so the note stays and is counted anew: 9 − 5 = 4.
  run(updated, field, 5)
  expect(field.note?.textContent).toBe('最多5个字符，已超出4个')
  field.type('长江东路')
  expect(field.note).toBeNull()

  field.type('长江东路20号')
  field.value = '合肥市瑶海区' // taken from a list
  // Another text than the note was about: it goes, although six characters are more than five.
  run(updated, field, 5)
  expect(field.note).toBeNull()
  // It can be corrected, but not made longer.
  field.dispatchEvent(new Event('focusin'))
  // Coming in with six characters and no note has raised the limit to six, so another six are
  // accepted and a seventh is one too many.
  field.type('合肥市蜀山区')
  expect(field.note).toBeNull()
  field.type('合肥市蜀山区内')
  expect(field.note?.textContent).toBe('最多6个字符，已超出1个')
})
