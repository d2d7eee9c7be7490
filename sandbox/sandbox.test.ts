/*
 * Starts one sandbox on a free port and checks it over HTTP and a WebSocket; a few helpers are
 * tested by direct calls. The tests share that server, so what one leaves behind can still be
 * there for the next. `call` wraps a command in the envelope that the platform expects, and
 * `login` and `askForCode` are built on it.
 */
import { once } from 'node:events'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { WebSocket } from 'ws'
import { handlersOf } from './answering.ts'
import { type Sandbox, startSandbox } from './server.ts'
import { amountOf, weightOf } from './world/basics.ts'
import { SMS_CODE } from './world/codes.ts'
import { filesOf, keepFile } from './world/files.ts'

/** "Steel2026" as the app sends it. */
const PASSWORD = '1jlLtr+4OGG4LdvuWqy9zg=='

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await startSandbox({ port: 0 })
})
afterAll(() => sandbox.stop())

/**
 * No content type is set, so the body goes out as plain text. The route for commands parses it as
 * JSON all the same.
 */
const post = (path: string, body: object, headers = {}) =>
  fetch(sandbox.url + path, { method: 'POST', headers, body: JSON.stringify(body) })

/**
 * The fixed fields have to match what the server checks before it carries out a command. When
 * `data` is undefined, `JSON.stringify` leaves it out, and the request has none.
 */
const call = async (command: string, data?: object, saasToken = '') =>
  (
    await post(
      '/platform/api',
      { accesstoken: 'accesstoken', timestamp: 1, version: '1.0', command, data },
      { saasToken },
    )
  ).json()

/**
 * `proof` is the password by default; a login by SMS passes `loginType` 2 and a `checkCode` in its
 * place.
 */
const login = (accountNo: string, proof: object = { loginType: 1, password: PASSWORD }) =>
  call('user_login', { accountNo, type: 1, isApp: true, cid: '', ...proof })

/** Passes the slider check and asks for an SMS code. */
async function askForCode(mobile: string, type: number) {
  const {
    data: { checkCode },
  } = await call('get_image_code')
  // The app's user finds this place by eye; the test has to ask the sandbox for it.
  const { x } = await (await fetch(`${sandbox.url}/sandbox/slider`)).json()
  // Three pixels beside the exact place must still pass, as a finger is not exact.
  const {
    data: { authCode },
  } = await call('auth_image_code', { checkCode, time: 800, x: x + 3 })
  expect(await call('send_mobile_verification_code', { mobile, type, authCode })).toMatchObject({ code: 200 })
  // Returned so that a test can try to use it once more.
  return authCode
}

test('a session lasts until it is ended', async () => {
  const {
    data: { token, ...user },
  } = await login('13800000002')
  expect(user).toMatchObject({ userName: '林晓', registerProveType: 3, proveType: 2 })
  expect(await call('company_detail_no_auth', {}, token)).toMatchObject({
    code: 200,
    result: 'success',
    data: { id: user.customerId },
  })
  // The same token worked a moment ago, so the 401 comes from the ended session.
  await post('/sandbox/end-session', { phone: '13800000002' })
  expect(await call('company_detail_no_auth', {}, token)).toMatchObject({ code: 401 })
})

test('an SMS code counts for the number and purpose that it was asked for', async () => {
  const proof = { loginType: 2, checkCode: SMS_CODE }
  // This code is asked for with type 2, so the login that follows must not accept it.
  const authCode = await askForCode('13800000001', 2)
  expect(await login('13800000001', proof)).toMatchObject({ mess: '短信验证码错误' })
  expect(await call('send_mobile_verification_code', { mobile: '13800000001', type: 1, authCode })).toMatchObject({
    mess: '请先完成滑块验证',
  })
  // The earlier `authCode` doesn't serve for another request, so the slider check is passed again,
  // now for type 1.
  await askForCode('13800000001', 1)
  expect(await login('13800000001', proof)).toMatchObject({ data: { userName: '陈立' } })
})

// An empty password counts as missing, just like the absent `accountNo`, and the message names
// both. The third row sends the password as it is typed instead of in the app's encoded form.
test.each([
  ['no_such_command', {}, 500, 'no_such_command：沙盒还不认识这个命令'],
  ['user_login', { loginType: 1, password: '' }, 500, 'user_login：缺少参数 accountNo、password'],
  ['user_login', { accountNo: '13800000001', loginType: 1, password: 'Steel2026' }, 500, '密码格式不正确'],
  ['query_car_type', {}, 401, '登录过期，请重新登录'],
])('refuses %s %j', async (command, data, code, mess) => {
  expect(await call(command, data)).toMatchObject({ code, mess })
})

test('the next answers can be changed, before or after the command is carried out', async () => {
  const mobile = '13900000001'
  const form = { mobile, code: SMS_CODE, pwd: PASSWORD, confirmPwd: PASSWORD, agree: 1, type: 0, registerProveType: '' }
  await askForCode(mobile, 0)
  await post('/sandbox/next', { command: 'user_register', code: 408, times: 2 })
  // Orders queue up. The two 408 answers replace the command, so nobody is registered yet. With
  // `after` the third call does register the number but gets no answer, so `fetch` rejects. The
  // fourth call then finds the number taken.
  await post('/sandbox/next', { command: 'user_register', silent: true, after: true })
  expect(await call('user_register', form)).toMatchObject({ code: 408 })
  expect(await call('user_register', form)).toMatchObject({ code: 408 })
  await expect(call('user_register', form)).rejects.toThrow()
  expect(await call('user_register', form)).toMatchObject({ mess: '该手机号已注册' })
})

// The rows misspell a command, a field of the order, a phone number and the name of the switch.
// The answer has to quote the wrong word.
test.each([
  ['next', { command: 'page_orders', slow: 10 }, 'page_orders'],
  ['next', { command: 'page_order', slwo: 10 }, 'slwo'],
  ['end-session', { phone: '13800009999' }, '13800009999'],
  ['nxet', { command: 'page_order' }, 'nxet'],
])('a test can misspell nothing: %s %j', async (name, record, misspelt) => {
  const answer = await post(`/sandbox/${name}`, record)
  expect(answer.status).toBe(400)
  expect(await answer.text()).toContain(misspelt)
})

test('tells what the app has sent in vain, and what was ordered in vain', async () => {
  // Faults add up over all tests, so only those after this count are compared.
  const before = sandbox.faults().length
  await call('query_nothing')
  await post('/platform/api/nowhere', {})
  // Two changed answers are ordered but only one call follows, so one is left over and is reported
  // as well.
  await post('/sandbox/next', { command: 'getBankList', times: 2 })
  await call('get_all_lf_bank_code_list')
  expect(sandbox.faults().slice(before)).toEqual([
    expect.stringContaining('query_nothing'),
    expect.stringContaining('/platform/api/nowhere'),
    expect.stringContaining('get_all_lf_bank_code_list'),
  ])
})

// `getBankList` counts as the same command as `get_all_lf_bank_code_list`, so answers in two
// groups clash. The message ends with that one name, so `read` is no part of the clash.
test('one command has one answer', () => {
  const answer = () => null
  expect(() =>
    handlersOf({ bills: { getBankList: answer, read: answer }, banks: { get_all_lf_bank_code_list: answer } }),
  ).toThrow(/: get_all_lf_bank_code_list$/)
})

test('an amount comes from the rounded weight, in decimals', () => {
  // 13 × 0.785 is 10.205, and times 3645 that is 37197.225. The half cent has to go up, which
  // binary fractions don't guarantee.
  expect(amountOf(weightOf(13, 0.785), 3645)).toBe(37197.23)
})

test('finds uploaded files by what a form sends', () => {
  const [a, b] = ['a.png', 'b.png'].map(name => keepFile(new File([], name)))
  // The files come in the order of the ids in the text, not in that of the upload, and an empty
  // text means no files.
  expect([a.id, `${b.id},${a.id}`, ''].map(filesOf)).toEqual([[a], [b, a], []])
  expect(() => filesOf('7')).toThrow('附件不存在')
})

test('the auction hall answers a ping', async () => {
  const socket = new WebSocket(`${sandbox.url.replace('http', 'ws')}/platform/api/auction/hall?userId=A1`)
  // `ws` throws when something is sent before the connection is open.
  await once(socket, 'open')
  socket.send('ping')
  // `once` gives the event's arguments as an array. The message is binary data, hence `String`
  // below.
  const [answer] = await once(socket, 'message')
  expect(String(answer)).toBe('pong')
})
