/*
 * Checks how a count and a weight follow each other. The first tests take the conversions one at a
 * time, each with a text that must survive when nothing can be worked out. The last sends one line
 * through `pairAmounts` step by step, so each step depends on the amounts and the typed count left
 * by those before.
 */
import { expect, test } from 'vitest'
import { pairAmounts, piecesOfWeight, weightOfPieces, weightText } from './pieces'

test('a weight is proposed in the places that its field takes, and never more than there is', () => {
  expect([24.5678, 18.6795, 12.5, 0, undefined].map(weight => weightText(weight))).toEqual([
    '24.567',
    '18.679',
    '12.500',
    '0.000',
    '',
  ])
  expect(weightText(24.56789, 4)).toBe('24.5678')
})

/**
 * Three pieces at 21.554 make 64.662, not 64.7345, which shows whether the line's weight or the
 * calculated one was used.
 */
const COILS = { num: 3, weight: 64.7345, perPiece: 21.554 }

// Two coils would weigh 43.108, so a line of 40 caps them. Four exceed the stock and are
// calculated without a cap.
test.each<[about: string, count: string, stock: Parameters<typeof weightOfPieces>[1], weight: string]>([
  ['some of them', '20', { num: 52, weight: 128.648, perPiece: 2.474 }, '49.480'],
  ['all of them weigh what was weighed', '3', COILS, '64.734'],
  ['lighter than pieces should be', '2', { ...COILS, weight: 40 }, '40.000'],
  ['none of them', '0', COILS, '0.000'],
  ['none of beams that were weighed as a whole', '0', { ...COILS, perPiece: 0 }, '0.000'],
  ['more than there are: that stays visible', '4', COILS, '86.216'],
  ['machines that nobody weighed', '1', { num: 2, weight: 0, perPiece: 1 }, '0.000'],
  ['weighed as a whole', '2', { ...COILS, perPiece: undefined }, '9.5'],
  ['shipped without a count', '3', { ...COILS, num: 0 }, '9.5'],
  ['nobody has said what they weigh together', '2', { num: 3, perPiece: 21.5 }, '43.000'],
  ['nobody has said how many there are', '2', { perPiece: 21.5 }, '43.000'],
  ['nobody has said how many weigh that', '2', { weight: 9.5, perPiece: 21.5 }, '9.500'],
  ['nothing typed', '', COILS, '9.5'],
  ['half a piece', '1.5', COILS, '9.5'],
])('a count brings its weight along: %s', (_, count, stock, weight) => {
  expect(weightOfPieces(count, stock, { stays: '9.5' })).toBe(weight)
})

const BEAMS = { num: 24, weight: 32.664, perPiece: 1.361 }

// 31.9 divided by 1.361 rounds to 23, but it lies within 5 % of 32.664, so the 24 stays.
test.each<[about: string, weight: string, stock: Parameters<typeof piecesOfWeight>[1], count: string]>([
  ['about half of them', '16', BEAMS, '12'],
  ['all, by the scales', '31.9', BEAMS, '24'],
  ['half of two heavy coils', '21', { num: 2, weight: 42, perPiece: 21 }, '1'],
  ['less than one', '0.2', BEAMS, '1'],
  ['none', '0', BEAMS, '0'],
  ['more than there are', '99', BEAMS, '24'],
  ['never weighed', '5', { ...BEAMS, weight: 0 }, '24'],
  ['never counted', '5', { ...BEAMS, num: 0 }, '24'],
  ['nothing typed', '', BEAMS, '24'],
])('a weight brings its count along: %s', (_, weight, stock, count) => {
  expect(piecesOfWeight(weight, stock, '24')).toBe(count)
})

test('a count that was typed stays, and the question names what does not fit', () => {
  const { count, weigh, mismatch } = pairAmounts(() => BEAMS, 'num', 'weight')
  const line = { num: '24', weight: '16' }
  weigh(line)
  expect(line.num).toBe('12')
  Object.assign(line, { weight: '8' })
  weigh(line)
  expect(line).toEqual({ num: '6', weight: '8' })
  expect(mismatch([line])).toBe('')
  // After a 0 by mistake, even a light piece counts.
  Object.assign(line, { num: '0', weight: '0.5' })
  // 0.5 is within half a beam of nothing, so a count of 0 would stay if `piecesOfWeight` didn't
  // exempt it.
  weigh(line)
  expect(line.num).toBe('1')

  line.num = '12'
  // From here on this line object is remembered as counted, so `weigh` leaves its count alone.
  count(line)
  expect(line.weight).toBe('16.332')
  line.weight = '8'
  weigh(line)
  expect(line.num).toBe('12')
  expect(mismatch([line])).toBe('12件约重16.332吨，填写的是8吨。')
  // Truckloads have no usual weight, so the same amounts raise no warning.
  expect(mismatch([{ ...line, numUnit: '车' }])).toBe('')
})
