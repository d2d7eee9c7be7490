/*
 * Checks how loaded goods become form lines, when the form rejects their weight, and what counts
 * as an edit. `lineOf` builds an unmerged line from the signed goods, and the tests pass it on to
 * the checks or to `typed`, as the form's data would go.
 */
import { expect, it } from 'vitest'
import type { WaitingLine } from '@/api/records/settlement'
import { firstWrong } from '@/composables/useForm'
import { ratesOf, typed } from './arithmetic'
import { settledLineChecks, type FormTerms, isEdited, waitingLine } from './formLines'

const terms: FormTerms = { rates: ratesOf(), taxed: false, priceFollows: true, fixedPrice: false }
const signed = (more: Partial<WaitingLine> = {}): WaitingLine => ({
  id: 1,
  breed: '重废',
  spec: '≥6mm',
  num: 2,
  weight: 17.5,
  weightUnit: '吨',
  price: 2680,
  ...more,
})
const lineOf = (more?: Partial<WaitingLine>) => waitingLine(signed(more), 0, 0)
const machines = { weight: 0, weightUnit: '台' }

// The weight is 0, so the number 2 takes its place: 2 * 2680 = 5360.00.
it('machines that nobody has weighed are settled by their number', () =>
  expect(lineOf(machines)).toMatchObject({ settleWeight: '2.0000', amount: '5360.00' }))

// A zero passes only for goods settled by number. Tons whose weight is undefined are not
// weightless, so their zero is still refused.
it.each<[string, Partial<WaitingLine>, string | undefined]>([
  ['0', {}, '重量不能为0'],
  ['0.0', {}, '重量不能为0'],
  ['.00', {}, '重量不能为0'],
  ['0.0', machines, undefined],
  ['0.0', { ...machines, weight: undefined }, undefined],
  ['0', { weight: undefined }, '重量不能为0'],
])('a weight of "%s" for goods with %o', (settleWeight, goods, text) => {
  const line = { ...lineOf(goods), settleWeight }
  expect(firstWrong(line, settledLineChecks(line, terms))?.text).toBe(text)
})

it('a weight that did not come has to be entered', () => {
  const line = lineOf({ weight: undefined })
  expect(firstWrong(line, settledLineChecks(line, terms))?.text).toBe('请输入结算重量')
  expect(typed(line, 'settleWeight', '17.5', terms).amount).toBe('46900.00')
})

// "2680" equals the filled-in "2680.00" as a number. Specs are not numbers, so any difference in
// their text counts.
it('a line counts as edited once a figure differs, not its zeros', () => {
  const line = lineOf()
  expect(
    [{}, { price: '2680' }, { price: '2681' }, { spec: '≥8mm' }].map(change => isEdited({ ...line, ...change }, line)),
  ).toEqual([false, false, true, true])
})

// The earlier cinder is added back first: 25.28 + 0.3 = 25.58, less 0.5 is 25.08. Otherwise both
// deductions would count. In the first case the signed 23.022 is below the 25.58 of the scales, so
// it is the limit.
it('cinder comes off what was signed for, also where a part of it was taken off before', () => {
  const weighed = { type: 0, transportWeightUnit: '吨', grossWeight: 40.08, tareWeight: 14.5 }
  const cleaned = (about: Partial<WaitingLine>) =>
    typed(lineOf({ ...weighed, ...about }), 'cinderWeight', '0.5', terms).settleWeight
  expect(cleaned({ weight: 23.022 })).toBe('22.5220')
  expect(cleaned({ weight: 25.28, cinderWeight: 0.3 })).toBe('25.0800')
})
