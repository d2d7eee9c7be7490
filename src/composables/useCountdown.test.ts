/*
 * Sets a faked clock forward or back under a running 60-second countdown and checks the seconds
 * that are left.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { useCountdown } from './useCountdown'

beforeEach(() => vi.useFakeTimers())
afterEach(() => vi.useRealTimers())

const HOUR = 3600_000

test.each([
  ['runs on', 0, 50],
  ['is put back by an hour', -HOUR, 50],
  ['has gone on while the phone slept', 30_000, 20],
  ['has gone on for an hour', HOUR, 0],
])('ten seconds into a minute, where the clock %s', (_, change, left) => {
  effectScope().run(() => {
    const { remaining, start } = useCountdown()
    start()
    // Only `Date` jumps. With 30 s added and 10 s run, 40 have passed.
    vi.setSystemTime(Date.now() + change)
    vi.advanceTimersByTime(10_000)
    expect(remaining.value).toBe(left)
  })
})
