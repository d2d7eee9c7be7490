/*
 * Checks that timestamps, numeric text and date text all give the same shown time, and that
 * unreadable or missing times give an empty text.
 */
import { expect, test } from 'vitest'
import { messageTime } from './messageTime'

/**
 * Months count from 0, so 11 is December.
 */
const noon = new Date(2026, 11, 31, 12, 0, 5)

test.each([
  [noon.getTime(), '2026-12-31 12:00:05'],
  [String(noon.getTime()), '2026-12-31 12:00:05'],
  ['2026-12-31 12:00:05', '2026-12-31 12:00:05'],
  [noon.toISOString(), '2026-12-31 12:00:05'],
  ['昨天', ''],
  ['', ''],
  [undefined, ''],
])('a message of %s', (updateTime, shown) => {
  expect(messageTime({ updateTime })).toBe(shown)
})
