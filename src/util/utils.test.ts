/*
 * Pins down how amounts, weights, option codes and dates are shown, above all where similar
 * helpers differ: in rounding, in what they do with missing values, and in which of several
 * matches they take. The dates are built and written in local time, so the results don't depend on
 * the time zone.
 */
import { describe, expect, it } from 'vitest'
import { options } from '@/config/option'
import { formatMoney, formatWeight } from './filters'
import {
  dayOf,
  formatDateShow,
  formatMulDate,
  formatSearchTime,
  formatWeightFun,
  getLabelName,
  getLabelValue,
  numToThs,
  optionOf,
  pickProperty,
  showAmount,
  showWeight,
  sumFormat,
  thsToNum,
  timestampToString,
  toFixed,
} from './utils'

describe('amounts and weights', () => {
  // The results are calculated while the table is built, before any test runs. A helper that
  // throws here fails the whole file, not just its row.
  it.each([
    ['toFixed rounds the number as it is written', toFixed(1.005), '1.01'],
    ['toFixed rounds away from zero', toFixed('-2.345'), '-2.35'],
    ['toFixed of letters', toFixed('abc', 3), '0.000'],
    ['toFixed of a division by zero', toFixed(Infinity), '0.00'],
    ['toFixed of a missing value', toFixed(undefined), '0.00'],
    ['toFixed of a huge value', toFixed(1e21), '1000000000000000000000.00'],

    ['numToThs of a negative number', numToThs(-1000000.5), '-1,000,000.5'],
    ['numToThs of a long fraction', numToThs('1234.56789'), '1,234.56789'],
    ['numToThs of a trailing point', numToThs('1234.'), '1,234'],
    ['numToThs of three digits', numToThs(-123), '-123'],
    ['numToThs of null', numToThs(null), ''],

    ['showAmount of a missing value', showAmount(undefined), '0.00'],
    ['showAmount of an empty text', showAmount(''), '-'],
    ['showAmount of a text with commas', showAmount('1,234.5'), '1,234.50'],
    ['showAmount below a cent', showAmount(-0.005), '-0.01'],

    ['showWeight of an empty text', showWeight(''), '-'],
    ['showWeight of null', showWeight(null), '0.000'],
    ['showWeight', showWeight('1000.5'), '1,000.500'],
    ['showWeight of a text with commas', showWeight('1,000.5'), '0.000'],
    ['showWeight rounds as written', showWeight(1.2345), '1.235'],

    ['sumFormat of zero has no blank in front', sumFormat(0, 4), '0.0000'],
    ['sumFormat', sumFormat('1234567.891'), '1,234,567.89'],

    ['thsToNum', thsToNum('1,234.5吨'), 1234.5],
    ['thsToNum of null', thsToNum(null), 0],

    ['formatMoney rounds the floating-point number', formatMoney(1.005), '1.00'],
    ['formatMoney of an exact half', formatMoney(-0.125), '-0.13'],
    ['formatMoney reads as far as it can', formatMoney('12.5元'), '12.50'],
    ['formatMoney of a missing value', formatMoney(undefined), '0.00'],
    ['formatMoney of letters, with commas', numToThs(formatMoney('abc')), 'NaN'],
    ['formatMoney with commas', numToThs(formatMoney(-1500.5)), '-1,500.50'],

    ['formatWeight of an empty text', formatWeight(''), '0.000'],
    ['formatWeight rounds the floating-point number', formatWeight('1.2345'), '1.234'],
    ['formatWeightFun of a missing value', formatWeightFun(null), null],
    ['formatWeight of letters', formatWeight('待定'), '待定'],
  ])('%s', (_, result, expected) => {
    // Compares without conversion, so a missing weight has to stay null and must not become a
    // text.
    expect(result).toBe(expected)
  })
})

it('looks up in option lists', () => {
  // The code 2 and the label 自建订单 both occur twice, which shows which match each helper takes.
  const list = options(['现货订单', 0], ['自建订单', 2], ['自建订单', 3], ['补单', 2])
  expect(getLabelName(2, list)).toBe('补单')
  expect(getLabelName('0', list), 'some codes come as texts').toBe('现货订单')
  // Codes are compared as texts, so an empty one doesn't match the code 0.
  expect([null, undefined, '', 9].map(code => getLabelName(code, list))).toEqual(['', '', '', ''])
  // The row itself is returned, not a copy, and the text "2" finds the number 2.
  expect(optionOf('2', list)).toBe(list[3])
  expect(getLabelValue('自建订单', list)).toBe(3)
  expect(getLabelValue('别的', list)).toBe('')
  // Unlike `getLabelName`, this takes the first match and compares strictly: 2 gives the second
  // row, not the last, and "2" finds nothing.
  expect(pickProperty(list, 'value', 2, 'label')).toBe('自建订单')
  expect(pickProperty(list, 'value', '2', 'label')).toBeUndefined()
})

describe('dates', () => {
  // Months count from 0, so this is 31 January. The single digits in 12:05:09 show that zeros are
  // filled in.
  const noon = new Date(2027, 0, 31, 12, 5, 9)

  // Zero counts as no time, also as a text, and not as the start of 1970. 昨天 gives no valid date
  // and comes back unchanged.
  it.each([
    [noon.getTime(), undefined, '2027-01-31'],
    [String(noon.getTime()), 'YYYY-MM-DD HH:mm:ss', '2027-01-31 12:05:09'],
    [noon, undefined, '2027-01-31'],
    [0, undefined, '-'],
    ['0', undefined, '-'],
    ['', undefined, '-'],
    [null, undefined, '-'],
    [undefined, undefined, '-'],
    ['昨天', undefined, '昨天'],
  ])('writes %s in the pattern %s', (time, pattern, expected) => {
    expect(timestampToString(time, pattern)).toBe(expected)
  })

  it('searches from the first second to the last', () => {
    const first = new Date(2027, 0, 1, 8)
    // The times of day, 8:00 and 12:05:09, are replaced by the bounds of their days. The last
    // second has no milliseconds, because the bounds are written as texts and read again.
    expect(formatSearchTime([first, noon], 'timestamp')).toEqual([
      new Date(2027, 0, 1).getTime(),
      new Date(2027, 0, 31, 23, 59, 59).getTime(),
    ])
    expect(formatSearchTime([first, noon])).toEqual(['2027-01-01 00:00:00', '2027-01-31 23:59:59'])
    // Anything but two days gives two empty texts, also when timestamps are wanted.
    expect(formatSearchTime([], 'timestamp')).toEqual(['', ''])
    // The default list stands in only for undefined, so null is passed through as something that
    // isn't a list.
    expect(formatSearchTime(null, 'timestamp')).toBeNull()
  })

  it('writes single dates', () => {
    expect([noon, String(noon.getTime())].map(formatMulDate)).toEqual(['20270131', '20270131'])
    // A text of digits is read as milliseconds. "2027-01-31" is no number, so it goes to dayjs as
    // it is. 0 and null are no date and give an empty text.
    expect([noon, noon.getTime(), '2027-01-31', String(noon.getTime()), 0, null].map(dayOf)).toEqual([
      ...Array(4).fill('2027-01-31'),
      '',
      '',
    ])
    // Only the exact text "1970-01-01" is emptied. Nothing is parsed, so words such as 长期 survive.
    expect(['1970-01-01', null, '长期'].map(formatDateShow)).toEqual(['', '', '长期'])
  })
})
