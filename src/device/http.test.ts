/*
 * Checks that a failed native request rejects with an empty message, and that the time passed, not
 * the system's text, decides `timedOut`.
 */
import { expect, test, vi } from 'vitest'

const phone = vi.hoisted(() => ({ fail: '', after: 0 }))
vi.mock('./platform', () => ({ isNative: true, platform: 'android' }))
vi.mock('@capacitor/core', () => ({
  CapacitorHttp: {
    request: () => new Promise((_, reject) => setTimeout(() => reject(new Error(phone.fail)), phone.after)),
  },
}))
const { send } = await import('./http')

test.each([
  ['Unable to resolve host "platform"', 20, false],
  ['failed to connect to platform (port 443) after 60000ms', 60_000, true],
])('a phone says "%s"', async (fail, after, timedOut) => {
  vi.useFakeTimers()
  Object.assign(phone, { fail, after })
  // The expectation is attached before the clock moves, so the rejection already has a handler.
  const answer = expect(send('https://platform', {})).rejects.toMatchObject({ message: '', timedOut })
  // This moves `Date.now()` too: 60000 exceeds the limit of 59000, 20 doesn't.
  await vi.advanceTimersByTimeAsync(after)
  await answer
  vi.useRealTimers()
})
