import { expect, test } from 'vitest'
import { weightOfPieces, weightText } from './pieces'

test('a weight is proposed in the places that its field takes, and never more than there is', () => {
  expect([24.5678, '18.6795', 12.5, 0, null].map(weight => weightText(weight))).toEqual([
    '24.567',
    '18.679',
    '12.500',
    '0.000',
    '0.000',
  ])
  expect(weightText(24.56789, 4)).toBe('24.5678')
})

const COILS = { num: 3, weight: 64.7345, perPiece: 21.554 }

test.each<[about: string, count: string, stock: Parameters<typeof weightOfPieces>[1], weight: string]>([
  ['some of them', '20', { num: 52, weight: 128.648, perPiece: 2.474 }, '49.480'],
  ['all of them weigh what was weighed', '3', COILS, '64.734'],
  ['lighter than pieces should be', '2', { ...COILS, weight: 40 }, '40.000'],
  ['none of them', '0', COILS, '0.000'],
  ['none of beams that were weighed as a whole', '0', { ...COILS, perPiece: 0 }, '0.000'],
  ['more than there are: that stays visible', '4', COILS, '86.216'],
  ['machines that nobody weighed', '1', { num: 2, weight: 0, perPiece: 1 }, '0.000'],
  ['weighed as a whole', '2', { ...COILS, perPiece: null }, '9.5'],
  ['shipped without a count', '3', { ...COILS, num: 0 }, '9.5'],
  ['nothing typed', '', COILS, '9.5'],
  ['half a piece', '1.5', COILS, '9.5'],
])('a count brings its weight along: %s', (_, count, stock, weight) => {
  expect(weightOfPieces(count, stock, { stays: '9.5' })).toBe(weight)
})
