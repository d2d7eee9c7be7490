/*
 * Switches between agreeing and refusing to check which text each decision offers and keeps.
 */
import { expect, test } from 'vitest'
import { useDecision } from './useDecision'

test('only who refuses has to write why; each decision keeps its own words', () => {
  const [accept, refuse] = [{ question: '通过？' }, { question: '驳回？', grave: true } as const]
  const { opinion, decide } = useDecision<typeof accept | typeof refuse>(accept)
  expect(opinion.value).toBe('同意')
  decide(refuse)
  expect(opinion.value).toBe('')
  opinion.value = '重量不符'
  decide(accept)
  // The empty text is stored too, so `??` doesn't bring the preset 同意 back.
  opinion.value = ''
  expect(opinion.value, 'cleared by the user').toBe('')
  decide(refuse)
  expect(opinion.value).toBe('重量不符')
})
