import { expect, test } from 'vitest'
import type { OpenOrder } from '@/api/records/delivery'
import { linesToTake, openAmounts, openNow } from './openLines'

test.each<[about: string, num: number, weight: number, proposed: [num: string, weight: string]]>([
  ['pieces with their weight', 3, 24.5678, ['3', '24.567']],
  ['pieces whose weight is gone', 40, 0, ['40', '0']],
  ['weight without pieces', 0, 2.5, ['', '2.500']],
  ['nothing', 0, 0, ['', '']],
])('what is open of a line is proposed: %s', (_, waitApplyNum, waitApplyWeight, [currentNum, currentWeight]) => {
  const order = { orderDeliveryApplyItemVOS: [{ id: 1, waitApplyNum, waitApplyWeight }] } as OpenOrder
  expect(linesToTake(order, 3)).toMatchObject([{ currentNum, currentWeight }])
})

test('what others have taken meanwhile is told for each kind of goods, and what the user has typed stays', () => {
  const lineOf = (id: number, spec: string, waitApplyNum: number) => ({
    ...{ id, breed: '螺纹钢', spec, waitApplyNum },
    waitApplyWeight: waitApplyNum * 2.5,
  })
  const orderOf = (...lines: object[]) => ({ orderDeliveryApplyItemVOS: lines }) as OpenOrder
  const before = orderOf(lineOf(1, 'Φ12', 4), lineOf(2, 'Φ12', 6), lineOf(3, 'Φ16', 5))
  const now = orderOf(lineOf(2, 'Φ12', 1))
  expect([before, now].map(openAmounts)).toEqual([
    { '螺纹钢 Φ12': '10件 / 25.000吨', '螺纹钢 Φ16': '5件 / 12.500吨' },
    { '螺纹钢 Φ12': '1件 / 2.500吨' },
  ])
  expect(linesToTake(before, 3).map(line => openNow(line, now))).toMatchObject([
    { currentNum: '4', waitApplyNum: 0 },
    { currentNum: '6', waitApplyNum: 1 },
    { currentNum: '5', waitApplyNum: 0 },
  ])
})
