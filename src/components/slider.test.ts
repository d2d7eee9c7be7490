/*
 * Checks `blockOffset` at both ends and for a shrunken picture: (120 - 40) * 310 / 155 - 30 is
 * 130.
 */
import { expect, test } from 'vitest'
import { blockOffset } from './slider'

test.each([
  ['left of the bar', 5, 40, 310, 0],
  ['on the left half of the block', 50, 40, 310, 0],
  ['on the way', 200, 40, 310, 130],
  ['beyond the right end', 390, 40, 310, 249],
  ['on a picture shown at half its size', 120, 40, 155, 130],
])('a finger %s', (_, finger, left, width, offset) => {
  expect(blockOffset(finger, { left, width }, 310, 60)).toBe(offset)
})
