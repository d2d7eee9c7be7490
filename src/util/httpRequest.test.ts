/*
 * Runs `httpRequest` against a faked `send` and checks what the caller, the user and the page
 * stack get for different answers. Toasts and page changes are only recorded in `shell`, while the
 * token goes through the storage module, which isn't mocked here. `beforeEach` goes back to a
 * signed-in user on the home page, so a test sets only what differs.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { NoAnswer } from '@/device/http'

/**
 * `vi.mock` is moved above the imports, so what its factories use has to be hoisted too.
 */
const shell = vi.hoisted(() => ({
  toasts: [] as string[], opened: [] as unknown[], topPage: { value: { route: 'pages/Home/index' } as object | undefined },
}))
vi.mock('@/shell/feedback', () => ({ toast: (text: string) => shell.toasts.push(text) }))
// The factory hands over the `topPage` object once: tests change its `value` and must not replace
// the object.
vi.mock('@/shell/stack', () => ({
  topPage: shell.topPage,
  restartAt: (...page: unknown[]) => shell.opened.push(['restart', ...page]),
  replacePage: (...page: unknown[]) => shell.opened.push(['replace', ...page]),
}))
// Only `send` is replaced, so `NoAnswer` stays the real class.
vi.mock('@/device/http', async original => ({ ...await original<object>(), send: vi.fn() }))

const http = vi.mocked((await import('@/device/http')).send)
const { storage } = await import('@/device/storage')
const { httpRequest, LostAnswer } = await import('./httpRequest')

const call = (command = 'page_order', data?: unknown) => httpRequest(command, data, 'POST')
const EXPIRED = '登录过期，请重新登录'
const home = { route: 'pages/Home/index' }

beforeEach(() => {
  http.mockReset()
  storage.set('token', 'abc')
  shell.toasts = []
  shell.opened = []
  shell.topPage.value = home
})

test('sends the envelope, without data where the caller has none', async () => {
  http.mockResolvedValue({ status: 200, body: { code: '200', data: 1 } })
  await call('page_order', { pageNo: 1 })
  await call('shopping_cart_num')
  const [first, second] = http.mock.calls.map(([, request]) => JSON.parse(request.body as string))
  expect(http.mock.calls[0][1].headers).toMatchObject({ saasToken: 'abc' })
  expect(first).toEqual({ accesstoken: 'accesstoken', timestamp: expect.any(Number), version: '1.0', command: 'page_order', data: { pageNo: 1 } })
  expect(second).toEqual({ accesstoken: 'accesstoken', timestamp: first.timestamp, version: '1.0', command: 'shopping_cart_num' })
})

const answer = (code: number | string) => ({ code, mess: '库存不足', data: null })

// Columns: status, body, toast, reason of the rejection, pages opened. The reason carries the
// shown text where there is a toast, and is the body itself where there is none.
test.each([
  [502, 'Bad Gateway', '系统异常！', new LostAnswer('系统异常！'), []],
  [404, 'gone', undefined, 'gone', []],
  [200, answer('401'), EXPIRED, EXPIRED, [['restart', '/pages/Login/index']]],
  [200, answer(405), undefined, answer(405), [['restart', '/pages/Login/PayLoad', { params: answer(405) }]]],
  [200, answer(408), undefined, answer(408), []],
  [200, answer(500), '库存不足', '库存不足', []],
])('HTTP %i with %o', async (status, body, toast, reason, opened) => {
  http.mockResolvedValue({ status, body })
  await expect(call()).rejects.toEqual(reason)
  expect(shell.toasts).toEqual(toast ? [toast] : [])
  expect(shell.opened).toEqual(opened)
})

test('a missing right replaces the page that asked, once', async () => {
  // The timers are faked before the call, so that 1500 ms pass at once and a second replacement
  // within them would show.
  vi.useFakeTimers()
  http.mockResolvedValue({ status: 200, body: answer(403) })
  await expect(call()).rejects.toEqual(answer(403))
  vi.advanceTimersByTime(1500)
  expect(shell.opened).toEqual([['replace', '/pages/Home/noAuth', {}, home]])
  vi.useRealTimers()
})

test('a burst of expired answers speaks once, and a late one leaves a new session alone', async () => {
  http.mockResolvedValue({ status: 200, body: answer(401) })
  await Promise.allSettled([call(), call(), call()])
  expect(shell.toasts).toEqual([EXPIRED])
  storage.set('token', 'abc')
  // This request leaves with the token abc, and the session changes before its answer is handled.
  // Its 401 must not end the new session.
  const late = call()
  storage.set('token', 'new')
  await expect(late).rejects.toBe(EXPIRED)
  expect(storage.get('token')).toBe('new')
})

// The login page opens only from another page: not when it is on top already, nor when there is no
// page.
test.each([
  ['page_order', home, [['restart', '/pages/Login/index']]],
  ['page_order', { route: 'pages/Login/index' }, []],
  ['page_order', undefined, []],
])('without a session %s is not sent', async (command, top, opened) => {
  storage.remove('token')
  shell.topPage.value = top
  await expect(call(command)).rejects.toBe(EXPIRED)
  expect(shell.toasts).toEqual([])
  expect(shell.opened).toEqual(opened)
  expect(http).not.toHaveBeenCalled()
})

test.each([
  [new NoAnswer('', true), '请求超时, 请刷新重试'],
  [new NoAnswer('', false), '网络错误，请检查您的的网络'],
  [new NoAnswer('connection reset', false), 'connection reset'],
])('no answer: %o', async (failure, text) => {
  http.mockRejectedValueOnce(failure)
  await expect(call('shopping_cart_submit')).rejects.toEqual(new LostAnswer(text))
  expect(shell.toasts).toEqual([text])
  // The same command goes through again: a lost answer must not leave it blocked.
  http.mockResolvedValueOnce({ status: 200, body: answer(500) })
  await expect(call('shopping_cart_submit')).rejects.toBe('库存不足')
})
