/*
 * Covers the form in which one vehicle takes part of a pick-up: the checks of its amounts, the
 * lines it takes and the labels of the vehicles. The amounts are typed over lines from
 * `linesToDispatch`, and the checks of a line also get the whole plan, since a zero is judged by
 * what the other lines hold.
 */
import { expect, test } from 'vitest'
import type { Capacity } from '@/api/records/dispatch'
import { firstWrong, inRows } from '@/composables/useForm'
import { dispatchAmountChecks, capacityOptions, linesTaken, linesToDispatch } from './dispatch'

type Typed = [num: string, weight: string]
const ALL: Typed = ['10', '25.000']
const NONE: Typed = ['0', '0.000']

const planOf = (...typed: Typed[]) => {
  const line = { num: 20, weight: 50, toDispatchNum: 10, toDispatchWeight: 25 }
  // With 0 left of both, `isOpen` is false and the line gets no checks, so its proposed zeros must
  // not block the plan.
  const exhausted = { ...line, id: 99, toDispatchNum: 0, toDispatchWeight: 0 }
  const lines = linesToDispatch([...typed.map((_, id) => ({ ...line, id })), exhausted])
  for (const [index, [dispatchNum, dispatchWeight]] of typed.entries())
    Object.assign(lines[index], { dispatchNum, dispatchWeight })
  return { lines }
}

// A line of zeros passes only beside a line that is taken. With 4 pieces and a weight of 0 the
// line itself is taken, and the 25 that are left make the zero wrong.
test.each<[typed: Typed[], text?: string]>([
  [[ALL]],
  [[ALL, NONE]],
  [[NONE, ALL]],
  [[NONE, NONE], '不能为0'],
  [[['4', '0.000']], '不能为0'],
  [[['0', '10']], '不能为0'],
  [[['', '10.000']], '请输入'],
  [[['4', '.75']]],
  [[['0.5', '.75']], '请输入正整数'],
  [[['-5', '10.000']], '请输入正整数'],
  [[['4', 'abc']], '请输入正数'],
  [[['4', 'Infinity']], '请输入正数'],
])('a vehicle fetches %j, beside a line with nothing left: %s', (typed, text) => {
  const plan = planOf(...typed)
  const checks = inRows(plan, 'lines', line => dispatchAmountChecks(line, plan.lines))
  expect(firstWrong(plan, checks)?.text).toBe(text)
})

// With no amounts left to compare, a zero is wrong only if both are zero.
test.each<[typed: Typed, text?: string]>([[['0', '0'], '不能为0'], [['2', '0']], [['0', '7.5']]])(
  'where nobody has said how much is left, a vehicle fetches %j: %s',
  ([dispatchNum, dispatchWeight], text) => {
    const [line] = linesToDispatch([{ id: 1 } as never]).map(each => ({ ...each, dispatchNum, dispatchWeight }))
    expect(firstWrong(line, dispatchAmountChecks(line, [line]))?.text).toBe(text)
  },
)

test('what the vehicle leaves behind stays out of its plan', () => {
  expect(linesTaken(planOf(NONE, ALL).lines).map(({ deliveryItemId }) => deliveryItemId)).toEqual([1])
})

test('one plate with two drivers can be told apart', () => {
  const vehicles = [
    { id: 1, vehicleNo: '苏A8F213', driverName: '梁大海' },
    { id: 2, vehicleNo: '苏A8F213', driverName: '严峻' },
    { id: 3, vehicleNo: '苏AD60718', driverName: '崔建' },
  ] as Capacity[]
  expect(capacityOptions(vehicles).map(({ label }) => label)).toEqual([
    '苏A8F213（梁大海）',
    '苏A8F213（严峻）',
    '苏AD60718',
  ])
})
