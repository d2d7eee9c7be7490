/*
 * Taps messages and notifications in a simulated app and compares the log of what was called. The
 * mocks read their state from `world` at the time of each call and write to its log, so a test
 * steers them by replacing fields, and `beforeEach` restores them. The clock is simulated too:
 * what waits for a timer happens only when a test advances it.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { nextTick, shallowRef } from 'vue'
import { inForm } from '@/api/inForm'
import type { TodoMessage } from '@/api/records/message'
import { handleMsgClick } from './openMessage'
import { announceMessage, handlePushMsg } from './push'

/**
 * Hoisted because vitest moves `vi.mock` above the imports, and the mocks use this object.
 * `topPage` can't be filled here yet, since `shallowRef` is itself an import.
 */
const world = vi.hoisted(() => ({
  log: [] as string[],
  loggedIn: true,
  user: 'A',
  topPage: undefined as unknown as { value?: { route: string } },
  // The answer's number ends up on the badge, hence 'badge 4' in the logs.
  read: async (): Promise<unknown> => ({ data: 4 }),
  check: async (): Promise<unknown> => ({ data: { checkResult: 1 } }),
}))
/**
 * Objects are logged as JSON, from which the last test reads the notification back.
 */
const note = vi.hoisted(() => (name: string) => (value: unknown) => {
  world.log.push(`${name} ${typeof value === 'object' ? JSON.stringify(value) : value}`)
})

vi.mock('@/config/pages', () => ({ ENTRY_PAGE: 'pages/Login/index' }))
vi.mock('@/api/httpRequest', () => ({ ignoreRefusal: () => {} }))
vi.mock('@/store/session', () => ({
  isLoggedIn: () => world.loggedIn,
  // Keeps the user of the moment of the call. The returned function is true only while that same
  // user is logged in.
  rememberUser() {
    const { user } = world
    return () => world.loggedIn && user === world.user
  },
}))
vi.mock('@/api/portalApi', () => ({
  portalApi: {
    read: ({ msgId }: { msgId: number }) => {
      world.log.push(`read ${msgId}`)
      return world.read()
    },
    jump_check: ({ msgId }: { msgId: number }) => {
      world.log.push(`check ${msgId}`)
      return world.check()
    },
  },
}))
vi.mock('@/device/badge', () => ({ setBadge: note('badge') }))
vi.mock('@/device/push', () => ({ notify: note('notify') }))
vi.mock('@/shell/feedback', () => ({
  toast: note('toast'),
  waitVisibly: (running: unknown) => running,
  untilFree: () => {},
}))
vi.mock('@/shell/stack', () => ({
  async openAddress(address: string, road: string) {
    world.log.push(`open ${address} ${road}`)
    return address.startsWith('/pages/')
  },
  // A getter, because each test gets a new ref; a plain property would keep the value from when
  // the mock was made.
  get topPage() {
    return world.topPage
  },
}))

await inForm('todoMessage', {}) // loads the forms of all answers

/**
 * A function, so that the promise is rejected only once somebody is there to handle it.
 */
const refusal = () => Promise.reject('refused')
const message: TodoMessage = { id: 7, readerStatus: 0, appJumpUrl: '/pages/waybill/detail?id=3' }

beforeEach(() => {
  vi.useFakeTimers()
  Object.assign(world, {
    log: [],
    loggedIn: true,
    user: 'A',
    topPage: shallowRef({ route: 'pages/Home/index' }),
    read: async () => ({ data: 4 }),
    check: async () => ({ data: { checkResult: 1 } }),
  })
})

// Reading and checking do not depend on each other: if the check fails, the message is still
// marked and the badge set, and if the reading fails, the page still opens but neither of these
// happens.
test.each<[string, Partial<TodoMessage>, Partial<typeof world>, string[]]>([
  ['an unread message', {}, {}, ['read 7', 'check 7', 'badge 4', 'open /pages/waybill/detail?id=3 on', 'marked']],
  ['a read one', { readerStatus: 1 }, {}, ['check 7', 'open /pages/waybill/detail?id=3 on']],
  ['one without a page', { readerStatus: 1, appJumpUrl: null }, {}, ['check 7', 'open  on']],
  [
    'one whose page is unknown',
    { readerStatus: 1, appJumpUrl: 'https://a.b' },
    {},
    ['check 7', 'open https://a.b on', 'toast 页面不存在'],
  ],
  [
    'one that may not be opened',
    {},
    { check: async () => ({ data: { checkResult: 0, desc: '已处理' } }) },
    ['read 7', 'check 7', 'badge 4', 'toast 已处理', 'marked'],
  ],
  ['a check that fails', {}, { check: refusal }, ['read 7', 'check 7', 'badge 4', 'marked']],
  ['a reading that fails', {}, { read: refusal }, ['read 7', 'check 7', 'open /pages/waybill/detail?id=3 on']],
])('a tap on %s', async (_, changes, state, log) => {
  Object.assign(world, state)
  await handleMsgClick({ ...message, ...changes }, { afterRead: () => world.log.push('marked') })
  await vi.runAllTimersAsync()
  // Sorted on both sides, so a case fixes which calls are made and how often, but not their order.
  expect([...world.log].sort()).toEqual([...log].sort())
})

/**
 * Already read, so the logs below contain neither 'read' nor 'badge'.
 */
const opened = { ...message, readerStatus: 1 }

// The first tap is not awaited, so both checks are under way together. Both succeed, but only the
// later tap may still open its page.
test('two taps open one page, the later one', async () => {
  void handleMsgClick(opened)
  await handleMsgClick({ ...opened, id: 8, appJumpUrl: '/pages/Home/NewsList' })
  expect(world.log).toEqual(['check 7', 'check 8', 'open /pages/Home/NewsList on'])
})

test('a page that the user has not waited for stays closed', async () => {
  const tapped = handleMsgClick(opened)
  // Changed before the check has answered, as if the user had gone elsewhere in the meantime.
  world.topPage.value = { route: 'pages/Home/My' }
  await tapped
  expect(world.log).toEqual(['check 7'])
})

const payload = { todoMessage: JSON.stringify(opened) }

// The message may be JSON text within the payload, the payload may be text as a whole, or, with
// `isLocalMSG`, the message is the payload itself. Anything unusable is ignored, without even a
// check.
test.each([
  ['from outside', payload, true],
  ['from outside, all text', JSON.stringify(payload), true],
  ['of the app itself', { ...opened, isLocalMSG: true }, true],
  ['with a broken text', { todoMessage: '{' }, false],
  ['without a message', {}, false],
  ['without anything', undefined, false],
])('a tap on a notification %s', async (_, payload, opens) => {
  void handlePushMsg({ payload })
  world.topPage.value = { route: 'pages/Home/My' } // He goes on with what he is doing, and still wants to see it.
  expect(world.log).toEqual([])
  await vi.advanceTimersByTimeAsync(200)
  expect(world.log).toEqual(opens ? ['check 7', 'open /pages/waybill/detail?id=3 back'] : [])
})

// The first opening returns false, so a second one follows, to the list of messages.
test('a notification without a page that this version knows leads to the messages', async () => {
  void handlePushMsg({ payload: { ...opened, appJumpUrl: 'https://a.b', isLocalMSG: true } })
  await vi.advanceTimersByTimeAsync(200)
  expect(world.log).toEqual(['check 7', 'open https://a.b back', 'open /pages/Home/MsgList back'])
})

/**
 * The session has ended, which the app learns from the check or, as it starts, from something else. Then somebody logs in,
 * and the message opens if it is the same user.
 */
test.each([
  ['the check', 'A', true],
  ['the check', 'B', false],
  ['the first page', 'A', true],
  ['the first page', 'B', false],
])('a notification after the end of the session, which %s finds, then %s logs in', async (finder, next, opens) => {
  const end = () => {
    world.loggedIn = false
  }
  // Here the session ends during the check, which then fails, so 'check 7' is logged before the
  // login.
  world.check = async () => {
    end()
    throw '登录过期，请重新登录'
  }
  void handlePushMsg({ payload })
  // After 100 ms, within the 200 ms that are advanced next: the session is over before any check
  // is made, and the log stays empty.
  if (finder === 'the first page') setTimeout(end, 100)
  await vi.advanceTimersByTimeAsync(200)
  // The message has to outlast the login pages, however long the user stays there, without being
  // opened or dropped.
  for (const route of ['pages/Login/index', 'pages/Login/VfLogin']) {
    world.topPage.value = { route }
    await vi.advanceTimersByTimeAsync(1000)
  }
  expect(world.log).toEqual(finder === 'the check' ? ['check 7'] : [])
  world.log = []
  // The check now answers without data, which does not prevent the opening.
  Object.assign(world, { loggedIn: true, user: next, check: async () => ({ data: null }) })
  world.topPage.value = { route: 'pages/Home/index' }
  // Vue runs watchers asynchronously by default, so they get their turn before the clock moves on.
  await nextTick()
  await vi.advanceTimersByTimeAsync(200)
  expect(world.log).toEqual(opens ? ['check 7', 'open /pages/waybill/detail?id=3 back'] : [])
})

test('a message that comes while the app runs opens nothing, but its notification does', async () => {
  await announceMessage({ payload, title: '发货提醒', content: '有新的运单' })
  const [entry] = world.log
  expect(world.log).toHaveLength(1)
  // Without its prefix the log entry is the notification as JSON, and the tap gets exactly what
  // was passed to `notify`.
  const notification = JSON.parse(entry.replace('notify ', ''))
  expect(notification).toMatchObject({ title: '发货提醒', content: '有新的运单' })
  world.log = []
  void handlePushMsg(notification)
  await vi.advanceTimersByTimeAsync(200)
  expect(world.log).toEqual(['check 7', 'open /pages/waybill/detail?id=3 back'])
})
