/*
 * Checks the amounts that `linesToTake` proposes for an order's line, as texts with three
 * decimals.
 */
import { expect, test } from 'vitest'
import type { OpenOrder } from '@/api/records/delivery'
import { linesToTake } from './openLines'

// 24.5678 becomes 24.567, since rounding up would propose more than is open. A weight of 0 beside
// 40 pieces is proposed as "0", whereas an unknown one stays empty.
test.each<
  [about: string, num: number | undefined, weight: number | undefined, proposed: [num: string, weight: string]]
>([
  ['pieces with their weight', 3, 24.5678, ['3', '24.567']],
  ['pieces whose weight is gone', 40, 0, ['40', '0']],
  ['weight without pieces', 0, 2.5, ['', '2.500']],
  ['nothing', 0, 0, ['', '']],
  ['nobody has said how much', undefined, undefined, ['', '']],
])('what is open of a line is proposed: %s', (_, waitApplyNum, waitApplyWeight, [currentNum, currentWeight]) => {
  const order = { orderDeliveryApplyItemVOS: [{ id: 1, waitApplyNum, waitApplyWeight }] } as OpenOrder
  expect(linesToTake(order, 3)).toMatchObject([{ currentNum, currentWeight }])
})
