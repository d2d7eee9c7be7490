/*
 * Checks decimal arithmetic on numbers and texts, above all what counts as 0, what gives NaN and
 * when a result is rounded.
 */
import { expect, it } from 'vitest'
import { bigAdd, bigDivide, bigMinus, bigMultipy } from './bigNumberHelpers'

// The calls run while the table is built. A default replaces only undefined, so `bigAdd(null, 1)`
// is NaN. As `digits`, 0 rounds, but an empty text doesn't.
it.each([
  ['0.1 + 0.2', bigAdd(0.1, '0.2'), 0.3],
  ['1 + nothing given', bigAdd(1), 1],
  ['an empty text + 1', bigAdd('', 1), NaN],
  ['null + 1', bigAdd(null, 1), NaN],
  ['0.3 - 0.1', bigMinus(0.3, 0.1), 0.2],
  ['an empty text - 1', bigMinus('', 1), -1],
  ['5 - a text with a comma', bigMinus(5, '1,000'), 5],
  ['1.005 × 1 to the cent', bigMultipy(1.005, 1, 2), 1.01],
  ['-1.005 × 1 to the cent', bigMultipy('-1.005', 1, 2), -1.01],
  ['1.255 × 2', bigMultipy(' 1.255 ', 2), 2.51],
  ['0.345 - 0.1 to the cent, given as a text', bigMinus(0.345, 0.1, '2'), 0.25],
  ['0.345 - 0.1 without a readable number of places', bigMinus(0.345, 0.1, ''), 0.245],
  ['2.345 × 1 to whole numbers', bigMultipy(2.345, 1, 0), 2],
  ['1 ÷ 3 to the cent', bigDivide(1, 3, 2), 0.33],
  ['-1 ÷ 0', bigDivide(-1, 0, 2), -Infinity],
  ['1 ÷ missing', bigDivide(1, undefined), Infinity],
  ['0 ÷ 0', bigDivide(0, 'abc'), NaN],
])('%s', (_, result, expected) => {
  // `toBe` takes NaN as equal to NaN.
  expect(result).toBe(expected)
})
