import { expect, test } from 'vitest'
import { firstWrong, inRows } from '@/composables/useForm'
import { amountChecks, linesToDispatch, weightOfPieces } from './dispatch'

const line = (toDispatchNum: number, toDispatchWeight: number, curWeight?: number) =>
  linesToDispatch([{ id: 7, num: 20, weight: 50, toDispatchNum, toDispatchWeight, curWeight }])[0]

test.each([
  [10, 25, '10', '25.000'],
  [8, 18.6795, '8', '18.679'],
  [8, 18.6794, '8', '18.679'],
  [0, 0, '0', '0.000'],
])(
  'of %d pieces and %d t that are left all is proposed, and never more',
  (num, weight, dispatchNum, dispatchWeight) => {
    expect(line(num, weight)).toMatchObject({ deliveryItemId: 7, dispatchNum, dispatchWeight })
  },
)

test.each([
  ['4', 2.5, 25, '10.000'],
  ['7', 2.4567, 17.1969, '17.196'],
  // More than is left stays visible, and the platform refuses it.
  ['11', 2.5, 25, '27.500'],
  ['', 2.5, 25, '0.000'],
  ['abc', 2.5, 25, '0.000'],
  ['4', undefined, 25, '0.000'],
])('%s pieces of %s t out of %d t weigh %s', (dispatchNum, curWeight, left, weight) => {
  expect(weightOfPieces({ ...line(10, left, curWeight), dispatchNum })).toBe(weight)
})

test.each([
  ['4', '10.000', undefined],
  ['0.5', '.75', undefined],
  ['', '10.000', '请输入'],
  ['4', '0.000', '不能为0'],
  ['-5', '10.000', '请输入正数'],
  ['4', 'abc', '请输入正数'],
  ['Infinity', '10.000', '请输入正数'],
  ['1e3', '10.000', '请输入正数'],
])('%s pieces of %s t: %s', (dispatchNum, dispatchWeight, text) => {
  const form = { lines: [{ ...line(10, 25), dispatchNum, dispatchWeight }] }
  expect(firstWrong(form, inRows(form, 'lines', amountChecks))?.text).toBe(text)
})
