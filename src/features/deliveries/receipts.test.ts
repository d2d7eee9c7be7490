/*
 * Checks that merging keeps what either person added and drops what either deleted.
 */
import { expect, test } from 'vitest'
import { mergeFiles } from './receipts'

// Stored files come first in their order, then the user's new ones: 3 precedes 2.
test.each([
  ['nobody else', ['1'], ['1', '2'], ['1'], ['1', '2']],
  ['a colleague has added one', ['1'], ['1', '2'], ['1', '3'], ['1', '3', '2']],
  ['a colleague has deleted one', ['1', '4'], ['1', '4', '2'], ['1'], ['1', '2']],
  ['the user has deleted one', ['1', '4'], ['1'], ['1', '4', '3'], ['1', '3']],
  ['it was sent before, without an answer', ['1'], ['1', '2'], ['1', '2'], ['1', '2']],
])('receipts of two people are kept: %s', (_, before, mine, now, saved) => {
  expect(mergeFiles(before, mine, now)).toEqual(saved)
})
