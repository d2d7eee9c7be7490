/*
 * Checks the text for a session's beginning against a faked clock.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { beginText } from './hall'

afterEach(() => {
  vi.useRealTimers()
})

test('the beginning of a session names another year', () => {
  vi.useFakeTimers({ now: new Date(2027, 0, 2) })
  expect(beginText(new Date(2027, 0, 4, 9, 30).getTime())).toBe('01月04日  09:30开始')
  // Only five days before the faked now, yet in another calendar year.
  expect(beginText(new Date(2026, 11, 28, 9, 30).getTime())).toBe('2026年12月28日  09:30开始')
})
