/*
 * Checks that a payment is due only for a confirmation whose answer has a `column2` other than
 * zero; an empty answer or a refusal gives undefined.
 */
import { expect, test } from 'vitest'
import { bondDue, CONFIRM, REFUSE } from './decision'

const bond = { column1: 'XS1', column2: 5000 }

test.each([
  ['a bond, in fen', bond, CONFIRM, { amt: 5000, resourceCodeList: ['XS1'] }],
  ['no bond', { column1: 'XS1', column2: 0 }, CONFIRM, undefined],
  ['nothing', null, CONFIRM, undefined],
  ['a bond for a refusal', bond, REFUSE, undefined],
])('the platform asks for %s', (_, answer, decision, due) => {
  expect(bondDue(answer, decision)).toEqual(due)
})
