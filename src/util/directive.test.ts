import { expect, it } from 'vitest'
import { filterText, intZoreFilter, numberFilter, type NumberOptions, vNumber } from './directive'

const price: NumberOptions = { int: 6, decimals: 2, max: 999999.99 }

it.each<[typed: string, options: NumberOptions, text: string, isCut?: boolean]>([
  ['9999999', price, '999999.99', true],
  ['12.345', price, '12.34'],
  ['1.2.3', price, '1.23'],
  ['-a1,2 ', price, '12'],
  ['8００．1０', price, '800.10'],
  ['８。5', price, '8.5'],
  ['.5', price, '0.5'],
  ['007', price, '07'],
  ['0', price, '0'],
  ['0.05', price, '0.05'],
  ['12.', price, '12.'],
  ['12345.6789', { int: 3 }, '123.6789'],
  ['1234567890123456789', { int: 18, max: 1e18 }, '100000000000000000', true],
  ['60', { max: '50.50' }, '50.5', true],
  ['50.50', { max: '50.50' }, '50.50'],
  ['60', { max: 0 }, '60'],
  ['60', { max: null }, '60'],
])('an amount is typed: %s with %o', (typed, options, text, isCut = false) => {
  expect(filterText(numberFilter, typed, options)).toEqual({ text, isCut })
})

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
  ['1a2.5', '125'],
  ['05', '5'],
  ['0', '0'],
  ['a', ''],
  ['１２', '12'],
  ['1234567', '999999'],
])('a quantity is typed: %s', (typed, text) => {
  expect(filterText(intZoreFilter, typed, { max: 999999 })).toMatchObject({ text })
})

/** An input that is its own field, as far as the filter sees. */
class Input extends EventTarget {
  value: string
  selectionEnd = null

  constructor(value: string) {
    super()
    this.value = value
  }

  querySelector = () => this
  use(...events: string[]) {
    for (const type of events) this.dispatchEvent(new Event(type))
  }
}

it.each([
  ['1000000', undefined, '1000000'],
  ['12.3456', undefined, '12.3456'],
  ['12.3456', '12.34567', '12.34'],
  ['12', '125', '125.00'],
])('a stored %s, with %s typed, is left as %s', (stored, typed, left) => {
  const input = new Input(stored)
  vNumber.created!(input as never, { value: price } as never, {} as never, null as never)
  input.use('focus')
  if (typed) {
    input.value = typed
    input.use('input')
  }
  input.use('blur')
  expect(input.value).toBe(left)
})
