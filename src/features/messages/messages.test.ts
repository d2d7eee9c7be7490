import { beforeEach, expect, test, vi } from 'vitest'
import { nextTick, shallowRef } from 'vue'
import type { TodoMessage } from '@/api/records/message'
import { handleMsgClick } from './openMessage'
import { announceMessage, handlePushMsg } from './push'

const world = vi.hoisted(() => ({
  log: [] as string[],
  loggedIn: true,
  topPage: undefined as unknown as { value?: { route: string } },
  read: async (): Promise<unknown> => ({ data: 4 }),
  check: async (): Promise<unknown> => ({ data: { checkResult: 1 } }),
}))
const note = vi.hoisted(() => (name: string) => (value: unknown) => {
  world.log.push(`${name} ${typeof value === 'object' ? JSON.stringify(value) : value}`)
})

vi.mock('@/config/pages', () => ({ ENTRY_PAGE: 'pages/Login/index' }))
vi.mock('@/api/httpRequest', () => ({ ignoreRefusal: () => {} }))
vi.mock('@/store/session', () => ({ isLoggedIn: () => world.loggedIn }))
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
vi.mock('@/shell/feedback', () => ({ toast: note('toast'), waitVisibly: (running: unknown) => running }))
vi.mock('@/shell/stack', () => ({
  openAddress: note('open'),
  get topPage() {
    return world.topPage
  },
}))

const refusal = () => Promise.reject('refused')
const message: TodoMessage = { id: 7, readerStatus: 0, appJumpUrl: '/pages/waybill/detail?id=3' }

beforeEach(() => {
  vi.useFakeTimers()
  Object.assign(world, {
    log: [],
    loggedIn: true,
    topPage: shallowRef({ route: 'pages/Home/index' }),
    read: async () => ({ data: 4 }),
    check: async () => ({ data: { checkResult: 1 } }),
  })
})

test.each<[string, Partial<TodoMessage>, Partial<typeof world>, string[]]>([
  ['an unread message', {}, {}, ['read 7', 'check 7', 'badge 4', 'open /pages/waybill/detail?id=3', 'marked']],
  ['a read one', { readerStatus: '1' }, {}, ['check 7', 'open /pages/waybill/detail?id=3']],
  ['one without a page', { readerStatus: 1, appJumpUrl: '' }, {}, ['check 7', 'open /pages/Home/MsgList']],
  [
    'one that may not be opened',
    {},
    { check: async () => ({ data: { checkResult: 0, desc: '已处理' } }) },
    ['read 7', 'check 7', 'badge 4', 'toast 已处理', 'marked'],
  ],
  ['a check that fails', {}, { check: refusal }, ['read 7', 'check 7', 'badge 4', 'marked']],
  ['a reading that fails', {}, { read: refusal }, ['read 7', 'check 7', 'open /pages/waybill/detail?id=3']],
])('a tap on %s', async (_, changes, state, log) => {
  Object.assign(world, state)
  await handleMsgClick(
    { ...message, ...changes },
    { fallback: '/pages/Home/MsgList', afterRead: () => world.log.push('marked') },
  )
  await vi.runAllTimersAsync()
  expect([...world.log].sort()).toEqual([...log].sort())
})

const opened = { ...message, readerStatus: 1 }

test('two taps open one page, the later one', async () => {
  void handleMsgClick(opened)
  await handleMsgClick({ ...opened, id: 8, appJumpUrl: '/pages/Home/NewsList' })
  expect(world.log).toEqual(['check 7', 'check 8', 'open /pages/Home/NewsList'])
})

test('a page that the user has not waited for stays closed', async () => {
  const tapped = handleMsgClick(opened)
  world.topPage.value = { route: 'pages/Home/My' }
  await tapped
  expect(world.log).toEqual(['check 7'])
})

const payload = { todoMessage: JSON.stringify(opened) }

test.each([
  ['from outside', payload, true],
  ['from outside, all text', JSON.stringify(payload), true],
  ['of the app itself', { ...opened, isLocalMSG: true }, true],
  ['with a broken text', { todoMessage: '{' }, false],
  ['without a message', {}, false],
  ['without anything', undefined, false],
])('a tap on a notification %s', async (_, payload, opens) => {
  await handlePushMsg({ payload })
  expect(world.log).toEqual([])
  await vi.advanceTimersByTimeAsync(200)
  expect(world.log).toEqual(opens ? ['check 7', 'open /pages/waybill/detail?id=3'] : [])
})

test('a tap that starts the app waits for the home tab', async () => {
  world.topPage.value = undefined
  world.loggedIn = false
  void handlePushMsg({ payload })
  for (const route of ['pages/Login/index', 'pages/Login/VfLogin']) {
    world.topPage.value = { route }
    await vi.advanceTimersByTimeAsync(1000)
  }
  expect(world.log).toEqual([])
  world.loggedIn = true
  world.topPage.value = { route: 'pages/Home/index' }
  await nextTick()
  await vi.advanceTimersByTimeAsync(200)
  expect(world.log).toEqual(['check 7', 'open /pages/waybill/detail?id=3'])
})

test('a message that comes while the app runs opens nothing, but its notification does', async () => {
  await announceMessage({ payload, title: '发货提醒', content: '有新的运单' })
  const [entry] = world.log
  expect(world.log).toHaveLength(1)
  const notification = JSON.parse(entry.replace('notify ', ''))
  expect(notification).toMatchObject({ title: '发货提醒', content: '有新的运单' })
  world.log = []
  await handlePushMsg(notification)
  await vi.advanceTimersByTimeAsync(200)
  expect(world.log).toEqual(['check 7', 'open /pages/waybill/detail?id=3'])
})
