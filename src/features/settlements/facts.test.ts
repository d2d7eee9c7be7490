import { expect, test } from 'vitest'
import type { SettledLine } from '@/api/records/settlement'
import { changedLineFacts } from './facts'

test('a change marks what it says otherwise, also a deduction that it drops', () => {
  const before = { id: 1, settleWeight: 21, settlePrice: 2540, othForfeit: 100, settleAmount: 53_240 } as SettledLine
  const after = { ...before, id: 3, settlePrice: 2500, othForfeit: 0, settleAmount: 52_500 }
  // Two trucks with the same goods of one pick-up.
  const marked = changedLineFacts(after, 1, [{ ...before, id: 2, settlePrice: 2500 }, before])
    .flat()
    .filter(({ look }) => look)
  expect(marked.map(({ label, value }) => [label, value])).toEqual([
    ['结算单价：', '2,500.00'],
    ['其他扣罚金额：', '0.00'],
    ['结算金额(元)：', '52,500.00'],
  ])
})
