import { describe, expect, it } from 'vitest'
import type { WaitingLine } from '@/api/records/settlement'
import { firstWrong } from '@/composables/useForm'
import { ratesOf } from './arithmetic'
import { settledLineChecks, type FormLine, type FormTerms, renewLines, waitingLine } from './formLines'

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

it('machines that nobody has weighed are settled by their number', () =>
  expect(lineOf(machines)).toMatchObject({ settleWeight: '2.0000', amount: '5360.00' }))

it.each<[string, Partial<WaitingLine>, string | undefined]>([
  ['0', {}, '重量不能为0'],
  ['0.0', {}, '重量不能为0'],
  ['.00', {}, '重量不能为0'],
  ['0.0', machines, undefined],
])('a weight of "%s" for goods with %o', (settleWeight, goods, text) => {
  const line = { ...lineOf(goods), settleWeight }
  expect(firstWrong(line, settledLineChecks(line, terms))?.text).toBe(text)
})

describe('an open form that is loaded again', () => {
  const stored = [lineOf(), lineOf({ id: 2, weight: 3 })]
  const [first, second] = renewLines([], [], stored)
  const mine: FormLine[] = [{ ...first, settleWeight: '17.2', isChecked: 1, expand: 1 }, second]

  it('keeps what was typed where nothing has changed', () =>
    expect(renewLines(mine, stored, [lineOf(), lineOf({ id: 2, weight: 3 })])).toEqual(mine))

  it('tells merged lines without an id apart by their places', () => {
    const merged = () => [{ weight: 10 }, { weight: 17 }, { weight: 3 }].map(more => lineOf({ ...more, id: undefined }))
    const ticked = merged().map((line, index) => ({ ...line, isChecked: index === 1 ? (1 as const) : (0 as const) }))
    expect(renewLines(ticked, merged(), merged())).toEqual(ticked)
    // The first goods have been settled, so others stand in the place of the ticked ones.
    expect(renewLines(ticked, merged(), merged().slice(1)).map(({ isChecked }) => isChecked)).toEqual([0, 0])
  })

  it('begins anew with a line that was signed for anew, and keeps its tick', () =>
    expect(renewLines(mine, stored, [lineOf({ weight: 15 })])).toMatchObject([
      { settleWeight: '15.0000', amount: '40200.00', isChecked: 1, expand: 0 },
    ]))
})
