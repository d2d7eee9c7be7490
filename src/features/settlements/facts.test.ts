/*
 * Checks which facts of a settled line the buyer sees, and which are marked after a change. Both
 * tests flatten the two blocks of facts and pick rows by mark or label.
 */
import { expect, test } from 'vitest'
import type { SettledLine } from '@/api/records/settlement'
import { changedLineFacts, settledLineFacts } from './facts'

test('a change marks what it says otherwise, also a deduction that it drops', () => {
  const before = { id: 1, settleWeight: 21, settlePrice: 2540, othForfeit: 100, settleAmount: 53_240 } as SettledLine
  // Neither line has a delivery number or transport item, so both match and the index must decide.
  // Taking the first match would compare 2500 with 2500 and leave the price unmarked.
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

// The payment decides whether the two rows appear, not the tax: a payment of 615 shows even a tax
// of 0.00.
test.each<[about: string, taxes: Partial<SettledLine>, shown: string[]]>([
  ['are withheld', { settlementPayment: 605.57, totalTaxPaid: 9.43 }, ['9.43', '605.57']],
  ['could be withheld, but are not', { settlementPayment: 615, totalTaxPaid: 0 }, ['0.00', '615.00']],
  ['are not for the buyer to withhold', { settlementPayment: 0, totalTaxPaid: 0 }, []],
])('the buyer reads what is withheld if taxes %s', (_, taxes, shown) => {
  const facts = settledLineFacts({ id: 1, settleAmount: 615, ...taxes } as SettledLine).flat()
  expect(
    facts.filter(({ label }) => ['代扣税额合计：', '结算货款金额：'].includes(label)).map(({ value }) => value),
  ).toEqual(shown)
})
