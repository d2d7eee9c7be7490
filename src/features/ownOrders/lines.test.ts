/*
 * Follows the lines of a self-made order through their life: weighing by a lookup on the platform,
 * edits, recognised goods, typed weights, reuse from an earlier order and sending. The lookup is
 * mocked, and its answers are queued with the `Once` methods, so each test must use up what it
 * queues. The functions change a line in place, which is why tests copy `rebar` first.
 */
import dayjs from 'dayjs'
import { expect, it, test, vi } from 'vitest'
import { orderFlowApi } from '@/api/orderFlowApi'
import { changeLine, isCalculated, linesAgain, linesToSend, newLine, recognisedLines, typeWeight, weigh } from './lines'

vi.mock('@/api/orderFlowApi', () => ({ orderFlowApi: { match_goods_list: vi.fn() } }))
const ask = vi.mocked(orderFlowApi.match_goods_list)
/**
 * Without a value the list is empty, as for goods that the platform doesn't know.
 */
const answer = (value?: number) => ({ code: 200, mess: '', data: value === undefined ? [] : [{ value }] })

const rebar = { ...newLine(), spec: 'Φ12×9m', num: '12' }

// The weight of a piece is rounded before it is multiplied: 2.346 × 12 = 28.152, whereas 2.3456 ×
// 12 would give 28.147. Unknown goods weigh zero.
it.each([
  [2.3456, '2.346', '28.152'],
  [2.3455, '2.346', '28.152'],
  [undefined, '0.000', '0.000'],
])('pieces of %j tons weigh %j each', async (value, curWeight, weight) => {
  const line = { ...rebar }
  ask.mockResolvedValueOnce(answer(value))
  await weigh(line)
  expect(ask).toHaveBeenLastCalledWith(['螺纹钢,HRB400E-X,Φ12×9m,0'])
  expect(line).toMatchObject({ curWeight, weight })
})

test('other goods or another count get another weight, and a failed lookup changes nothing', async () => {
  const line = { ...rebar }
  ask.mockResolvedValueOnce(answer(2.5))
  await weigh(line)
  expect(line.weight).toBe('30.000')
  // A new count needs no lookup, because the weight of a piece is still known: 3 × 2.5.
  changeLine(line, { num: '3' })
  expect(line.weight).toBe('7.500')

  // Both change while the platform thinks.
  changeLine(line, { spec: 'Φ16×9m' })
  // The old weight stays on the line, but no longer counts as calculated.
  ask.mockRejectedValueOnce('系统繁忙')
  await weigh(line)
  expect([line.weight, isCalculated(line)]).toEqual(['7.500', false])
  // The line changes while the first lookup runs, so its answer of 9 belongs to goods that are
  // gone. `weigh` has to ask again and use 3 tons for the new count of 4.
  ask
    .mockImplementationOnce(async () => {
      changeLine(line, { spec: 'Φ20×9m', num: '4' })
      return answer(9)
    })
    .mockResolvedValueOnce(answer(3))
  await weigh(line)
  expect(line).toMatchObject({ curWeight: '3.000', weight: '12.000' })

  // Forgets the earlier calls, so that the last expectation sees only the two below: one with a
  // known weight, one without a material.
  ask.mockClear()
  await weigh(line)
  changeLine(line, { breed: '重废', material: '' })
  await weigh(line)
  expect(ask).not.toHaveBeenCalled()
})

// The second recognised item has the breed, material and spec of the old line, so it takes over
// the unit, warehouse and remark. Its count is the new one, and its weights are emptied to be
// looked up again.
test('recognised goods get lines of their own, and those that were there before keep what is known of them', () => {
  const old = {
    ...rebar,
    numUnit: '支',
    warehouseId: 7,
    warehouseIdName: '南京龙潭库',
    remark: '不要过磅',
    curWeight: '2.5',
  }
  const [first, second, ...others] = recognisedLines(
    [
      { breed: '高线', spec: 'Φ8' },
      { breed: '螺纹钢', material: 'HRB400E-X', spec: 'Φ12×9m', num: 5 },
    ],
    [old],
  )
  // The key is made anew for each line, so only its form can be checked.
  expect(first).toEqual({
    ...newLine(),
    ...{ breed: '高线', material: '', spec: 'Φ8', keyId: expect.stringMatching(/^\d{13}$/) },
  })
  expect(second).toMatchObject({ ...old, num: '5', curWeight: '', weight: '' })
  expect(others).toEqual([])
})

// In all three cases there is no calculated weight, so the buyer's own must survive a later change
// of the count, without another lookup.
test.each<[string, string, () => Promise<ReturnType<typeof answer>>, string]>([
  ['goods that the platform does not know', '12', async () => answer(), '120'],
  ['goods whose weight could not be loaded', '12', () => Promise.reject('系统繁忙'), '120'],
  ['goods without a count', '', async () => answer(2.5), ''],
])('a weight can be typed, and stays: %s', async (_, count, load, next) => {
  const line = { ...rebar, num: count }
  ask.mockImplementationOnce(load)
  await weigh(line)
  expect(isCalculated(line)).toBe(false)
  typeWeight(line, '31.5')
  changeLine(line, { num: next })
  ask.mockClear()
  await weigh(line)
  expect(line.weight).toBe('31.5')
  expect(ask).not.toHaveBeenCalled()
})

// Typing '30.5' over the number 30.5 is no change, so it must not clear the price.
test('a line of an earlier order that is only looked at keeps its price', () => {
  const line = { ...rebar, weight: 30.5, curWeight: 2.5, price: 3650 }
  typeWeight(line, '30.5')
  expect(line).toMatchObject({ weight: 30.5, price: 3650 })
})

test('goods of an earlier order come with their weights, but are not due in the past', () => {
  const item = {
    breed: '重废',
    spec: '',
    material: '一级',
    num: 1,
    curWeight: 40,
    weight: 39.5,
    amount: 0,
    warehouseName: '北岭库',
  }
  // The types exclude null here, but the lines have to cope with it.
  const nothing = { isRailway: null as never, itemDeliveryDate: null as never }
  const soon = dayjs().add(2, 'day').valueOf()
  const [past, future, undated] = linesAgain([
    { ...item, itemDeliveryDate: 1 },
    { ...item, isRailway: 1, itemDeliveryDate: soon },
    { ...item, ...nothing },
  ])
  expect(past).toMatchObject({
    weight: 39.5,
    numUnit: '件',
    weightUnit: '吨',
    warehouseIdName: '北岭库',
    isRailwayName: '否',
  })
  expect([future.isRailwayName, undated.isRailwayName]).toEqual(['是', '否'])
  const midnight = dayjs().startOf('day').valueOf()
  // Stands for a line whose date was fine when chosen and has passed by the time it is sent.
  const overnight = { ...past, itemDeliveryDate: dayjs().subtract(1, 'day').format('YYYY-MM-DD') }
  // Past or missing dates become the start of today; a future one is sent unchanged.
  expect(linesToSend([past, future, undated, overnight]).map(({ itemDeliveryDate }) => itemDeliveryDate)).toEqual([
    midnight,
    soon,
    midnight,
    midnight,
  ])

  // The text '1' equals the earlier number 1, so the weight of 39.5 is kept, although 1 × 40 would
  // give another. A real change to 2 recalculates it as 80.000 and drops the amount, which no
  // longer fits.
  changeLine(past, { num: '1' })
  expect(past).toMatchObject({ weight: 39.5, amount: 0 })
  changeLine(past, { num: '2' })
  expect(past).toMatchObject({ weight: '80.000', amount: undefined })
})
