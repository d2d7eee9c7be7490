/*
 * Checks when a record's weight is summed from its lines and when its own total stands in.
 */
import { expect, test } from 'vitest'
import { fact } from '@/components/records'
import { totalWeight } from './detail'

const total = { weight: 19.5, weightUnit: '吨' }

// A line without a `weight` counts like no line at all, so 19.5 is shown.
test.each([
  ['each unit by itself', [{ weight: 17.5 }, { weight: 2, weightUnit: '台' }], fact('发货重量：', '17.500吨、2.000台')],
  ['lines that came without it', [{ breed: '盘螺' }], fact('发货重量：', '19.500', '吨')],
  ['no lines', undefined, fact('发货重量：', '19.500', '吨')],
])('a record in a list says what it weighs: %s', (_, lines, fact) => {
  expect(totalWeight('发货', lines as { weight?: number }[], 'weight', total)).toEqual(fact)
})
