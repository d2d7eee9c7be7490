/*
 * Runs `httpRequest` against a faked `send` and checks what its promise settles with, which toasts
 * appear and which pages open. The fakes note toasts and pages in `shell`, and a token is stored
 * before each test, so tests about a missing or replaced session change it themselves. Failures of
 * background commands are remembered in the module of `httpRequest`, not in `shell`, so that
 * memory passes from one test to the next.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { NoAnswer } from '@/device/http'

/**
 * Vitest moves `vi.mock` above the imports, so what the factories use has to be hoisted too. They
 * look up `shell.toasts` at each call, which lets `beforeEach` put new arrays in.
 */
const shell = vi.hoisted(() => ({
  toasts: [] as string[],
  opened: [] as unknown[],
}))
// `EXPIRED` is declared further down. That works because it is read when a toast is shown, not
// when the factory runs.
vi.mock('@/shell/feedback', () => {
  const toastAfter = (text: string) => shell.toasts.push(text)
  // All else could cover the result of a step, which the user is still reading.
  const toast = (text: string) => toastAfter(text === EXPIRED ? text : `at once: ${text}`)
  return { toast, toastAfter }
})
vi.mock('@/shell/stack', () => ({
  openLogin: () => shell.opened.push('login'),
  startOver: (...page: unknown[]) => shell.opened.push(page),
}))
// Spreading the original keeps the real `NoAnswer`: `httpRequest` recognises a time-out by
// `instanceof`, which another class of that name would fail.
vi.mock('@/device/http', async original => ({ ...(await original<object>()), send: vi.fn() }))

const http = vi.mocked((await import('@/device/http')).send)
const { storage } = await import('@/device/storage')
const { httpRequest, ignoreRefusal, LostAnswer, MissingRight, NO_RIGHT } = await import('./httpRequest')

const call = (command = 'page_order', data?: unknown) => httpRequest(command, data, 'POST')
const inBackground = (command: string) => httpRequest(command, {}, 'POST', true)
const EXPIRED = '登录过期，请重新登录'
const [OFFLINE, TIMED_OUT, BROKEN] = ['网络错误，请检查您的的网络', '请求超时, 请刷新重试', '系统异常！']

// A 401 removes the token, and without one `page_order` would be rejected before it reaches
// `send`.
beforeEach(() => {
  http.mockReset()
  storage.set('token', 'abc')
  shell.toasts = []
  shell.opened = []
})

test('sends the envelope, without data where the caller has none', async () => {
  http.mockResolvedValue({ status: 200, body: { code: '200', data: 1 } })
  await call('page_order', { pageNo: 1 })
  await call('shopping_cart_num')
  const [first, second] = http.mock.calls.map(([, request]) => JSON.parse(request.body as string))
  expect(http.mock.calls[0][1].headers).toMatchObject({ saasToken: 'abc' })
  expect(first).toEqual({
    accesstoken: 'accesstoken',
    timestamp: expect.any(Number),
    version: '1.0',
    command: 'page_order',
    data: { pageNo: 1 },
  })
  // `JSON.stringify` drops `data` when it is undefined. The timestamps agree because the envelope
  // is made once, when the module loads.
  expect(second).toEqual({
    accesstoken: 'accesstoken',
    timestamp: first.timestamp,
    version: '1.0',
    command: 'shopping_cart_num',
  })
})

test('the code and the time of an answer may be texts', async () => {
  http.mockResolvedValue({ status: 200, body: { code: '200', timeStamp: '2027-01-31 08:00:05' } })
  // The text names no zone, so it is read as local time, as `new Date` with single parts does.
  expect(await call()).toEqual({ code: 200, timeStamp: new Date(2027, 0, 31, 8, 0, 5).getTime() })
})

const answer = (code: number | string) => ({ code, mess: '库存不足', data: null })

// The columns are status, body, toast, rejection and opened pages. A 404 rejects with its bare
// body, 405 and 408 with the whole answer, 500 with its `mess` alone. The code "401" as a text has
// to reach the same branch as a number.
test.each([
  [404, 'gone', undefined, 'gone', []],
  [200, answer('401'), EXPIRED, EXPIRED, ['login']],
  [200, answer(403), NO_RIGHT, new MissingRight(), []],
  [200, answer(405), undefined, answer(405), [['/pages/Login/PayLoad', { params: answer(405) }]]],
  [200, answer(408), undefined, answer(408), []],
  [200, answer(500), '库存不足', '库存不足', []],
])('HTTP %i with %o', async (status, body, toast, reason, opened) => {
  http.mockResolvedValue({ status, body })
  await expect(call()).rejects.toEqual(reason)
  expect(shell.toasts).toEqual(toast ? [toast] : [])
  expect(shell.opened).toEqual(opened)
})

// All three calls start with the token "abc". The first 401 removes it, so for the other two
// `endSession` finds a different token and returns. The late call also began with "abc" but finds
// "new", which therefore stays stored.
test('a burst of expired answers speaks once, and a late one leaves a new session alone', async () => {
  http.mockResolvedValue({ status: 200, body: answer(401) })
  await Promise.allSettled([call(), call(), call()])
  expect(shell.toasts).toEqual([EXPIRED])
  storage.set('token', 'abc')
  const late = call()
  storage.set('token', 'new')
  await expect(late).rejects.toBe(EXPIRED)
  expect(storage.get('token')).toBe('new')
})

test.each([[answer(200)], [answer(409)], [answer(500)], [new NoAnswer(false)]])(
  'an answer to who has logged out meanwhile never comes: %o',
  async body => {
    storage.setRecord('userInfo', { userId: 1 })
    http.mockImplementation(async () => {
      if (body instanceof NoAnswer) throw body
      return { status: 200, body }
    })
    const settled = vi.fn()
    call().then(settled, settled)
    // This has to follow the call: `ifSameUser` notes who is asking while the request starts, and
    // compares again when the reply is there.
    storage.remove('userInfo')
    // A promise that stays pending can't be awaited. A timer runs after all waiting promise
    // callbacks, so anything that was going to settle has done so by then.
    await new Promise(resolve => setTimeout(resolve))
    expect([settled.mock.calls, shell.toasts, shell.opened]).toEqual([[], [], []])
  },
)

test('without a session nothing is sent, and the user logs in', async () => {
  storage.remove('token')
  await expect(call()).rejects.toBe(EXPIRED)
  expect(shell.toasts).toEqual([])
  expect(shell.opened).toEqual(['login'])
  expect(http).not.toHaveBeenCalled()
})

/** Who waited for the answer tells of it: the request function doesn't know what it means that it never came. */
test.each<[string, () => ReturnType<typeof http>, string]>([
  ['no network', () => Promise.reject(new NoAnswer(false)), OFFLINE],
  ['a time-out', () => Promise.reject(new NoAnswer(true)), TIMED_OUT],
  ['a broken server', async () => ({ status: 502, body: 'Bad Gateway' }), BROKEN],
  ['the login page of a public network', async () => ({ status: 200, body: '<html>' }), OFFLINE],
])('%s loses the answer', async (_, lose, text) => {
  // `lose` is a function so that a rejected promise comes into being only once `send` is called.
  // The HTML text has no `code`, which is how a 200 can still count as no answer.
  http.mockImplementation(lose)
  const reason = await call('shopping_cart_submit').catch(reason => reason)
  expect(reason).toEqual(new LostAnswer('shopping_cart_submit', text))
  expect(shell.toasts).toEqual([])
  ignoreRefusal(reason)
  expect(shell.toasts).toEqual([text])
})

/** A phone that says so at the tap may be online a moment later. */
test.each<[string, boolean, () => ReturnType<typeof http>, boolean]>([
  ['and stays so', false, () => Promise.reject(new NoAnswer(false)), false],
  ['and comes back', true, () => Promise.reject(new NoAnswer(false)), true],
  ['for as long as a request may take', false, () => Promise.reject(new NoAnswer(true)), true],
  ['although the server answers', false, async () => ({ status: 502, body: 'Bad Gateway' }), true],
])('a phone is offline at the tap %s', async (_, isBack, lose, isLost) => {
  // `httpRequest` asks `isOffline` twice, before sending and after a failure. Only a phone that is
  // offline both times, without a time-out, counts as not having sent: then the user gets a toast
  // and the caller a plain text. The other rows end in a `LostAnswer`, since the command may have
  // arrived.
  const phone = { onLine: false }
  vi.stubGlobal('navigator', phone)
  // The phone changes its state inside `send`, thus between the two questions.
  http.mockImplementation(() => {
    phone.onLine = isBack
    return lose()
  })
  const reason = await call('shopping_cart_submit').catch(reason => reason)
  expect(reason instanceof LostAnswer).toBe(isLost)
  expect(shell.toasts).toEqual(isLost ? [] : [OFFLINE])
  vi.unstubAllGlobals()
})

test('in the background a failure is told once until it is over, and no page is taken away', async () => {
  // The first failure is shown; the time-out and the first 500 stay silent because the command is
  // already noted as failing. The 200 clears that note, so the next 500 speaks again. A 403 shows
  // nothing in the background.
  const replies = [new NoAnswer(false), new NoAnswer(true), answer(500), answer(200), answer(500), answer(403)]
  for (const reply of replies) {
    http.mockImplementationOnce(async () => {
      if (reply instanceof NoAnswer) throw reply
      return { status: 200, body: reply }
    })
    await inBackground('count_un_read').catch(ignoreRefusal)
  }
  expect(shell.toasts).toEqual([OFFLINE, '库存不足'])
  expect(shell.opened).toEqual([])
})

// Neither code goes through the memory of shown failures, so what the test before has left there
// doesn't matter.
test.each([
  [401, 'login'],
  [409, ['/pages/Login/PayLoad', { params: answer(409) }]],
])('code %i stops the user in the background too', async (code, opened) => {
  http.mockResolvedValue({ status: 200, body: answer(code) })
  await inBackground('count_un_read').catch(ignoreRefusal)
  expect(shell.opened).toEqual([opened])
})
