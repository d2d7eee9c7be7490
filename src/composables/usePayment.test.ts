/*
 * Runs `usePayment` on a simulated phone, with shell, storage, session and bank replaced and time
 * driven by hand. The replacements share one `phone` record, which collects what the user is told
 * and asked and is reset before each test. `statuses` queues the bank's answers, `open` opens the
 * payment page anew, and `closePage` runs the handlers that this page registered. What is stored
 * outlives `open`, so a test can pay, open the page again and see what the next question says of
 * the first payment.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { ref } from 'vue'

interface TestPage {
  route: string
  query: object
  touched: Map<unknown, unknown>
  onward?: () => unknown
}
/**
 * Hoisted, because `vi.mock` factories run before the ordinary statements of the module. It must
 * stand above `phone`, which calls it.
 */
const pageAt = vi.hoisted(() => (route: string): TestPage => ({ route, query: {}, touched: new Map() }))
const phone = vi.hoisted(() => ({
  close: [] as (() => void)[],
  show: [] as ((cause: string) => void)[],
  said: [] as unknown[],
  asked: [] as unknown[],
  stored: {} as Record<string, string>,
  isLoggedIn: true,
  goBack: vi.fn(),
  page: pageAt('payment'),
  /** the form that the payment is for */
  below: pageAt('form'),
}))
vi.mock('@/shell/page', () => ({
  openPageOf: () => phone.page,
  onPageClose: (handler: () => void) => phone.close.push(handler),
  onPageShow: (handler: (cause: string) => void) => phone.show.push(handler),
}))
// Two pages are open and the payment page is on top, as the same object that `openPageOf` returns.
// Otherwise a brief payment would not go back by itself.
vi.mock('@/shell/stack', () => ({
  goBack: phone.goBack,
  openPages: { value: [phone.below, phone.page] },
  pageBelow: () => phone.below,
  topPage: { value: phone.page },
}))
vi.mock('@/shell/feedback', () => ({
  toast: (text: unknown) => text && phone.said.push(text),
  tell: async (text: string, { title = '' } = {}) => phone.said.push([title, text].filter(Boolean).join(' ')),
  // Resolves to the new length of the list, which is at least 1 and so counts as true.
  ask: async (text: unknown) => phone.asked.push(text),
  waitWithUser: () => () => {},
}))
vi.mock('@/device/storage', () => ({
  storage: {
    get: (key: string) => phone.stored[key] ?? '',
    set: (key: string, value: string) => (phone.stored[key] = value),
    // Records go through JSON, so a reader gets a copy, as after a restart, and not the object
    // that was stored.
    getRecord: (key: string) => phone.stored[key] && JSON.parse(phone.stored[key]),
    setRecord: (key: string, record: unknown) => (phone.stored[key] = JSON.stringify(record)),
    remove: (key: string) => delete phone.stored[key],
  },
}))
// The login is looked up at each call, so a test can end the session in the middle of a payment.
vi.mock('@/store/session', () => ({ currentUser: () => ({ customerId: 1 }), isLoggedIn: () => phone.isLoggedIn }))
vi.mock('@/device/network', () => ({ isOffline: () => false }))
vi.mock('@/api/commandModule', () => ({ quietly: (api: object) => api }))
const resultOf = vi.hoisted(() => vi.fn())
vi.mock('@/api/accountApi', () => ({ accountApi: { get_payment_flow_result: resultOf } }))
const { LostAnswer } = await import('@/api/httpRequest')
const { usePayment } = await import('./usePayment')
const { doubtAbout, nameOfPage } = await import('@/store/tries')

const answer = <T>(data: T) => ({ code: 200, mess: '操作成功', data })
/**
 * The async variant also lets promises settle between timers, which a chain of question, answer
 * and next question needs.
 */
const wait = (ms: number) => vi.advanceTimersByTimeAsync(ms)

beforeEach(() => {
  vi.useFakeTimers()
  Object.assign(phone, { close: [], show: [], said: [], asked: [], stored: {}, isLoggedIn: true })
  phone.page.onward = undefined
  phone.goBack.mockClear()
  statuses(2)
})

/** What the bank answers about the order, one after the other. A text is a refusal. */
const statuses = (...answers: (number | string)[]) =>
  resultOf.mockReset().mockImplementation(async () => {
    // Each question uses up one answer. When none is left, the status is undefined.
    const status = answers.shift()
    return typeof status === 'string'
      ? Promise.reject(status)
      : answer({ status, result: '余额不足', costAmount: undefined })
  })

/**
 * `PaymentOptions` isn't exported, so the type is taken from the function's parameter.
 */
type Options = Parameters<typeof usePayment<{ orderId: number }>>[0]

/** Opens the payment page anew. */
function open(options: Partial<Options> = {}) {
  // Drops the handlers of the page before without calling them. Unless `closePage` ran first, that
  // page was never closed.
  Object.assign(phone, { close: [], show: [] })
  return usePayment<{ orderId: number }>({
    business: '尾款支付',
    verb: '支付',
    of: 'XS1',
    account: { state: ref('loaded' as const), reload: async () => {} },
    amount: () => 5,
    send: async () => answer({ orderId: 7 }),
    order: ({ orderId }) => orderId,
    ...options,
  })
}
const closePage = () => phone.close.forEach(close => close())

const QUESTION = '支付5.00元，是否确认提交信息?'
const DOUBT = '上次支付5.00元还没有结果，可能已经成功。'
const lost = () => Promise.reject(new LostAnswer('cost_retainage_pay_amount_bank', '系统异常！'))

/** How a payment ends, what the page shows and says, and what the question of who pays the same again says of it. */
test.each<[string, Partial<Options>, (number | string)[], string, string[], string]>([
  ['the bank has paid', {}, [1, 2], 'done', [], ''],
  ['the answer is the result', { order: undefined }, [], 'done', [], ''],
  ['the bank refuses it later', {}, [1, 3], 'form', ['支付失败 余额不足'], ''],
  ['it is refused', { send: () => Promise.reject('余额不足') }, [], 'form', ['支付失败 余额不足'], ''],
  [
    'no answer comes',
    { send: lost },
    [],
    'form',
    ['未收到平台答复，尾款支付可能已经成功。请在交易明细中查询。'],
    DOUBT,
  ],
  [
    'the answer names no order',
    { send: async () => answer(null) },
    [],
    'form',
    ['未收到平台答复，尾款支付可能已经成功。请在交易明细中查询。'],
    DOUBT,
  ],
  ['the bank is still at work', {}, [1, 1, 1, 1], 'sent', [], DOUBT],
  ['the bank pays after the page is closed', {}, [1, 1, 1, 2], 'sent', [], '上次支付5.00元已成功。'],
  ['the bank refuses after the page is closed', {}, [1, 1, 1, 3], 'sent', [], '上次支付5.00元失败（余额不足）。'],
  ['the bank doesn’t know the order', {}, ['银行订单不存在', '银行订单不存在'], 'sent', [], DOUBT],
  ['the app is closed before the answer', { send: () => new Promise(() => {}) }, [], 'form', [], DOUBT],
])('%s', async (_, options, answers, state, said, doubt) => {
  statuses(...answers)
  const payment = open(options)
  // Not awaited, because in the last case `send` never settles.
  void payment.submit.run()
  await wait(19_000)
  expect([payment.state.value, phone.said, phone.asked]).toEqual([state, said, [QUESTION]])
  closePage()
  const again = open()
  expect(again.state.value, 'no old result stands in the way of a new payment').toBe('form')
  // This asks the bank about the first payment where that is still open. With 1, 1, 1, 2 the first
  // page uses up the three 1s, and the 2 is left for this question.
  await again.submit.run()
  expect(phone.asked[1]).toBe(doubt + QUESTION)
  // Now the second payment succeeds, which must also clear the doubt about the first: the third
  // question comes without it.
  statuses(2)
  await wait(5000)
  expect(again.state.value).toBe('done')
  await open().submit.run()
  expect(phone.asked[2], 'it is paid now').toBe(QUESTION)
})

test('if the session ends while paying, the form stands there again after the login', async () => {
  const payment = open({
    send() {
      // `fail` looks at the login after it has set the state back to `form`, and then says
      // nothing.
      phone.isLoggedIn = false
      return Promise.reject('登录过期，请重新登录')
    },
  })
  await payment.submit.run()
  expect([payment.state.value, phone.said]).toEqual(['form', []])
})

test('the form that the payment is for would pay the same, too', async () => {
  // With `onward` set, `pay` notes the try under the name of the form below as well.
  phone.page.onward = () => {}
  await open().submit.run()
  closePage()
  // The first question about the order stays unanswered, so `doubtAbout` has to give up within the
  // 3 s. Later questions get the 2 from `beforeEach`.
  resultOf.mockReturnValueOnce(new Promise(() => {}))
  const reads = () => doubtAbout(nameOfPage(phone.below as never))
  const slow = reads()
  await wait(3000)
  expect(await slow, 'the bank doesn’t answer').toBe(DOUBT)
  expect([await reads(), await reads()], 'said once').toEqual(['上次支付5.00元已成功。', ''])
})

// 1.15 * 100 is 114.99999999999999 in floating point, yet 115 must be sent. 164.385 yuan are
// 16438.5 fen, rounded up to 16439. Zero fails the check, so `send` isn't called.
test.each([
  [1.15, 115],
  ['730754.34', 73_075_434],
  [164.385, 16_439],
  [0, undefined],
])('%s yuan are %s fen', async (yuan, fen) => {
  const send = vi.fn(lost)
  await open({ amount: () => yuan, send }).submit.run()
  expect(send.mock.calls).toEqual(fen ? [[fen]] : [])
})

test('an order that is kept is followed after a restart, for the same payment only; closing the page ends that', async () => {
  const kept = { key: 'securityDepositpaymentOrderId' as const }
  statuses(1, 1, 2, 2)
  await open(kept).submit.run()
  expect(resultOf, 'at once').toHaveBeenCalledOnce()
  expect(open({ ...kept, of: 'XS2' }).state.value).toBe('form')
  // The page before wasn't closed, as when the app is killed, so the order number is still stored.
  // It matches the noted try, and the page follows the order without a new payment.
  const again = open(kept)
  await wait(5000)
  expect([again.state.value, again.result.value.costAmount], 'the bank doesn’t repeat the amount').toEqual(['done', 5])
  statuses(1)
  await open(kept).submit.run()
  expect(phone.asked, 'the first one is in doubt no longer').toEqual([QUESTION, QUESTION])
  // Closing removes the stored number. The noted try alone doesn't make the page follow the order
  // again.
  closePage()
  expect(open(kept).state.value).toBe('form')
})

test('a withdrawal goes back by itself, and leaves nothing in doubt', async () => {
  // A brief payment ends its try as soon as the bank has taken the order, so the second question
  // carries no doubt.
  await open({ isBrief: true }).submit.run()
  await wait(3000)
  expect(phone.goBack).toHaveBeenCalledOnce()
  closePage()
  await open({ isBrief: true }).submit.run()
  expect(phone.asked).toEqual([QUESTION, QUESTION])
})

test('nobody asks the bank once the page is closed', async () => {
  statuses(1, 1)
  await open().submit.run()
  await wait(5000)
  closePage()
  // A minute is ample time for another question, and a second answer is queued, so one call shows
  // that closing stopped the poller.
  await wait(60_000)
  expect(resultOf).toHaveBeenCalledOnce()
})
