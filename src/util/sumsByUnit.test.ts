/*
 * Checks the sums for each unit, and when they replace the total that the platform sent.
 */
import { expect, test } from 'vitest'
import { sumsByUnit, sumText, totalOrSums } from './sumsByUnit'

// A sum of zero is dropped beside another one, as in "2台". If all are zero, the first unit stays:
// "0千克".
test.each([
  ['0吨', []],
  ['15.3吨', [{ weight: '12.3', weightUnit: '吨' }, { weight: 3 }]],
  [
    '12.3吨、975.5千克、2台',
    [{ weight: 12.3 }, { weight: '975.5', weightUnit: '千克' }, { weight: 2, weightUnit: '台' }],
  ],
  ['2台', [{ weight: '' }, { weight: 2, weightUnit: '台' }]],
  ['0千克', [{ weight: null, weightUnit: '千克' }]],
])('each unit has a sum of its own: %s', (text, rows) => {
  expect(sumText(sumsByUnit(rows, 'weight', 'weightUnit'))).toBe(text)
})

// The rows add up to 9.9, yet 10 is shown: the total isn't calculated anew. Rows without a unit
// count in the given one.
test.each([
  [{ value: 10, unit: '吨' }, undefined, []],
  [{ value: 10, unit: '吨' }, '吨', [{ weight: 9.9 }]],
  [{ value: 10, unit: '千克' }, '千克', [{ weight: 9.9 }]],
  [{ value: '8吨、2台' }, '吨', [{ weight: 8 }, { weight: 2, weightUnit: '台' }]],
  [{ value: '8千克、2台' }, '千克', [{ weight: 8 }, { weight: 2, weightUnit: '台' }]],
  [{ value: '2台' }, '吨', [{ weight: 2, weightUnit: '台' }]],
])("the platform's total and unit stand unless the rows have other units: %j", (shown, unit, rows) => {
  expect(totalOrSums(10, unit, rows, 'weight', 'weightUnit')).toEqual(shown)
})
