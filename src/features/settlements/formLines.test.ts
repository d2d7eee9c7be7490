import { describe, expect, it } from 'vitest'
import type { WaitingLine } from '@/api/records/settlement'
import { firstWrong } from '@/composables/useForm'
import { ratesOf, typed } from './arithmetic'
import { settledLineChecks, type FormLine, type FormTerms, isEdited, renewLines, waitingLine } from './formLines'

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
  const [first, second] = renewLines([], [], stored, terms)
  const mine: FormLine[] = [{ ...first, settleWeight: '17.2', isChecked: 1, expand: 1 }, second]

  it('keeps what was typed where nothing has changed', () =>
    expect(renewLines(mine, stored, [lineOf(), lineOf({ id: 2, weight: 3 })], terms)).toEqual(mine))

  it('tells merged lines without an id apart by their places', () => {
    const merged = () => [{ weight: 10 }, { weight: 17 }, { weight: 3 }].map(more => lineOf({ ...more, id: undefined }))
    const ticked = merged().map((line, index) => ({ ...line, isChecked: index === 1 ? (1 as const) : (0 as const) }))
    expect(renewLines(ticked, merged(), merged(), terms)).toEqual(ticked)
    // The first goods have been settled, so others stand in the place of the ticked ones.
    expect(renewLines(ticked, merged(), merged().slice(1), terms).map(({ isChecked }) => isChecked)).toEqual([0, 0])
  })

  it('begins anew with a line that was signed for anew, and keeps its tick', () =>
    expect(renewLines(mine, stored, [lineOf({ weight: 15 })], terms)).toMatchObject([
      { settleWeight: '15.0000', amount: '40200.00', isChecked: 1, expand: 0 },
    ]))

  it('keeps a typed price and forfeits for the new weight', () => {
    const goods = { type: 0, oveForfeit: 0 }
    const before = [lineOf(goods)]
    const typed = [{ ...before[0], price: '2100.00', oveForfeit: '150', amount: '36600.00', isChecked: 1 as const }]
    expect(renewLines(typed, before, [lineOf({ ...goods, weight: 15 })], terms)).toMatchObject([
      { settleWeight: '15.0000', price: '2100.00', oveForfeit: '150', amount: '31350.00', isChecked: 1 },
    ])
    // The price has been agreed anew meanwhile.
    expect(renewLines(typed, before, [lineOf({ ...goods, weight: 15, price: 2000 })], terms)).toMatchObject([
      { price: '2000.00', oveForfeit: '150', amount: '29850.00' },
    ])
  })

  it('keeps a typed total, whatever the goods weigh', () => {
    const total: FormTerms = { ...terms, fixedPrice: true, priceFollows: false }
    const typed = [{ ...stored[0], amount: '34000' }, stored[1]]
    expect(renewLines(typed, stored, [lineOf({ weight: 15 })], total)).toMatchObject([{ amount: '34000' }])
  })
})

it('a line counts as edited once a figure differs, not its zeros', () => {
  const line = lineOf()
  expect(
    [{}, { price: '2680' }, { price: '2681' }, { spec: '≥8mm' }].map(change => isEdited({ ...line, ...change }, line)),
  ).toEqual([false, false, true, true])
})

it('cinder comes off what was signed for, also where a part of it was taken off before', () => {
  const weighed = { type: 0, transportWeightUnit: '吨', grossWeight: 40.08, tareWeight: 14.5 }
  const cleaned = (about: Partial<WaitingLine>) =>
    typed(lineOf({ ...weighed, ...about }), 'cinderWeight', '0.5', terms).settleWeight
  expect(cleaned({ weight: 23.022 })).toBe('22.5220')
  expect(cleaned({ weight: 25.28, cinderWeight: 0.3 })).toBe('25.0800')
})
