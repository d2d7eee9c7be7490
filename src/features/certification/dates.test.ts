/*
 * Pins down how certificate dates are written, compared and found expired, with words and missing
 * dates among the inputs. The clock test sets the shared platform time and leaves it a day ahead,
 * so cases that depend on today stand before it.
 */
import dayjs from 'dayjs'
import { expect, test } from 'vitest'
import { setPlatformTime } from '@/util/platformTime'
import { dayText, isLicenceOver, isOverDay, isReversed } from './dates'

const [yesterday, today, tomorrow] = [-1, 0, 1].map(days => dayjs().add(days, 'day').format('YYYY-MM-DD'))

test.each([
  ['2020-05-06', '2020-05-06'],
  ['20200506', '2020-05-06'],
  ['长期', '长期'],
  ['', ''],
  [undefined, ''],
  [null, ''],
])('%s is written as "%s"', (date, text) => {
  expect(dayText(date)).toBe(text)
})

// On its last day a card isn't before today, but the licence's midnight has already passed.
test.each([
  [yesterday, true, true],
  [today, false, true],
  [tomorrow, false, false],
  ['长期', false, false],
  ['', false, false],
  [undefined, false, false],
])('a certificate that ends on %s: card over %s, licence over %s', (end, cardOver, licenceOver) => {
  expect([isOverDay(end), isLicenceOver(end)]).toEqual([cardOver, licenceOver])
})

test('a phone whose clock is a day ahead or behind changes nothing about that', () => {
  const ends = [yesterday, today, tomorrow]
  const over = (days: number) => {
    setPlatformTime(Date.now() + days * 24 * 60 * 60 * 1000)
    return ends.filter(isOverDay).length
  }
  // With the platform at yesterday none has expired, at today one, at tomorrow two.
  expect([-1, 0, 1].map(over)).toEqual([0, 1, 2])
})

// Comparing the raw texts would miss the second case, because "-" sorts before "0".
test.each([
  ['2020-05-07', '2020-05-06', true],
  ['2020-05-07', '20200506', true],
  ['2020-05-06', '2020-05-06', false],
  ['2020-05-06', '长期', false],
  ['2020-05-06', '', false],
  [undefined, '2020-05-06', false],
])('from %s to %s is reversed: %s', (start, end, reversed) => {
  expect(isReversed(start, end)).toBe(reversed)
})
