/*
 * Gives out one record and sends it back with its weight in another form, to check which forms
 * `changedForms` reports.
 */
import { expect, test } from 'vitest'
import { changedForms, forgetGiven, noteGiven } from './keeping.ts'

test.each<[given: unknown, sent: unknown, isFault: boolean]>([
  ['13.00', '13.00', false],
  ['13.00', 13, true],
  ['13.00', '13', true],
  ['13.00', '13.0000', false],
  ['13.00', '14', false],
  [13, '13', false],
  [null, '', true],
  [undefined, '', false],
  ['abc', '', false],
])('a field that was given as %j and comes back as %j is a fault: %s', (given, sent, isFault) => {
  forgetGiven()
  noteGiven({ list: [{ id: 1, breed: '废钢', spec: '6mm', ...(given !== undefined && { weight: given }) }] })
  // `id`, `breed` and `spec` are three shared fields, so the record is recognised even when no
  // weight was given.
  const changed = changedForms({ item: [{ id: 1, breed: '废钢', spec: '6mm', weight: sent }] })
  expect(changed).toHaveLength(isFault ? 1 : 0)
})
