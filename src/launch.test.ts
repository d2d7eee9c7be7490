/*
 * Runs the real launch with its device and shell modules replaced, and records the effects in one
 * shared log. The mocks hand the callbacks that launch registers to the test, which then plays the
 * phone: it changes the network or brings the app to the foreground. The log has to be emptied
 * between the steps, since it outlives each test.
 */
import { expect, test, vi } from 'vitest'
import { launch } from './launch'

/**
 * Hoisted, because vi.mock is moved above the imports and its factories need this object.
 */
const world = vi.hoisted(() => ({
  loggedIn: false,
  change: (_: boolean) => {},
  forward: () => {},
  log: [] as string[],
}))
const store = vi.hoisted(() => ({
  refresh: () => {
    world.log.push('refresh')
  },
}))

vi.mock('./device/app', () => ({
  watchApp: (events: { foreground: () => void }) => {
    world.forward = events.foreground
  },
}))
vi.mock('@/shell/copyByTouch', () => ({ copyByTouch() {} }))
vi.mock('./device/network', () => ({
  watchNetwork: (changed: typeof world.change) => {
    world.change = changed
  },
}))
// With "web", neither the Android nor the iOS branch looks for an update.
vi.mock('./device/platform', () => ({ isNative: false, platform: 'web' }))
// Without consent, launch wouldn't watch the network, and world.change would stay the empty
// function.
vi.mock('./shell/consent', () => ({ hasConsent: () => true }))
vi.mock('./shell/doubleTap', () => ({ ignoreSecondTaps() {} }))
vi.mock('./shell/feedback', () => ({ toastAfter: (text: string) => world.log.push(text) }))
vi.mock('./shell/stack', () => ({ pageForeground: () => world.log.push('page'), pressBackKey: () => {} }))
vi.mock('./util/typing', () => ({ readTyping() {} }))
vi.mock('./features/messages/push', () => ({ watchMessages() {} }))
vi.mock('./store/modules/app', () => ({ useAppStore: () => store }))
vi.mock('./store/session', () => ({ isLoggedIn: () => world.loggedIn }))

// Each change is a time in milliseconds and whether the phone is connected. In the burst, the
// notice of 400 is cancelled at 600 and started anew, so a single one appears at 1100.
test.each<[string, [number, boolean][], number]>([
  ['offline for good', [[0, false]], 1],
  [
    'back within half a second',
    [
      [0, false],
      [400, true],
    ],
    0,
  ],
  [
    'a burst of changes',
    [
      [0, false],
      [200, true],
      [400, false],
      [600, false],
    ],
    1,
  ],
  [
    'gone twice',
    [
      [0, false],
      [1000, true],
      [2000, false],
    ],
    2,
  ],
])('network: %s', async (_, changes, notices) => {
  vi.useFakeTimers({ now: 0 })
  launch()
  for (const [at, connected] of changes) {
    // The fake clock starts at 0, so this advances to the absolute time of the change.
    vi.advanceTimersByTime(at - Date.now())
    world.change(connected)
  }
  // Longer than the 500 ms that a notice waits, so a pending one still appears.
  vi.advanceTimersByTime(1000)
  vi.useRealTimers()
  expect(world.log.filter(entry => entry === '请检查当前网络是否正常')).toHaveLength(notices)
  world.log = []
})

test('asks the platform on each return to the foreground, but only for a user who is logged in', () => {
  launch()
  // Nothing is logged yet, as launch delays its own first refresh by 300 ms.
  expect(world.log).toEqual([])
  world.loggedIn = true
  world.log = []
  world.forward()
  expect(world.log).toEqual(['page', 'refresh'])
})
