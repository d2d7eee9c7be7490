/*
 * Checks which facts about a lot and a deposit get a value and which stay undefined, finding each
 * by its label in the returned list.
 */
import { expect, test } from 'vitest'
import type { SessionDish, SessionSignUp } from '@/api/records/auction'
import type { Fact } from '@/components/records'
import { depositFacts, goodsOf } from './sessionFacts'

/**
 * Gives undefined for a missing label as well as for a fact without a value.
 */
const valueOf = (facts: Fact[], label: string) => facts.find(fact => fact.label === label)?.value

test.each([0, undefined])('a lot on offer and a won lot treat a missing figure (%o) differently', estimatePrice => {
  const lot: SessionDish = { id: 1, breed: '重废', spec: '≥6mm', weight: 0, estimatePrice }
  const [offered, won] = [goodsOf(lot), goodsOf(lot, true)]
  for (const facts of [offered, won]) expect(valueOf(facts, '重量：')).toBeUndefined()
  expect(valueOf(offered, '评估价(元)：')).toBeUndefined()
  expect(valueOf(won, '评估价(元)：')).toBe('0.00')
})

// Without a deposit its state stays undefined, even if hasDeposit is 1. A code without a label,
// such as 7, gives an empty text.
test.each([
  [{ deposit: 0, hasDeposit: 1 }, undefined],
  [{ deposit: 1000, hasDeposit: 0 }, '未缴纳'],
  [{ deposit: 1000, hasDeposit: 2 }, '已退回'],
  [{ deposit: 1000, hasDeposit: 7 }, ''],
])('the deposit %o is "%s"', (about, text) => {
  expect(valueOf(depositFacts({ id: 1, status: 1, ...about } as SessionSignUp), '保证金状态：')).toBe(text)
})
