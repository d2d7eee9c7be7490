import { beforeEach, expect, test, vi } from 'vitest'

const phone = vi.hoisted(() => ({
  offline: false,
  close: [] as (() => void)[],
  show: [] as ((cause: string) => void)[],
  said: [] as unknown[],
  poll: undefined as unknown,
  stored: undefined as unknown,
  user: 1,
}))
/** The payment is for the form below. */
const page = vi.hoisted(() => ({ onward: () => {} }))
const below = vi.hoisted(() => ({}) as { doubt?: string })
vi.mock('@/shell/page', () => ({
  openPageOf: () => page,
  onPageClose: (handler: () => void) => phone.close.push(handler),
  onPageShow: (handler: (cause: string) => void) => phone.show.push(handler),
}))
vi.mock('@/shell/stack', () => ({
  goBack: vi.fn(),
  tellShown: vi.fn(),
  openPages: { value: [page] },
  pageBelow: () => below,
  topPage: { value: page },
}))
vi.mock('@/shell/feedback', () => ({
  currentToast: {},
  toast: (text: unknown) => text && phone.said.push(text),
  ask: async () => true,
}))
vi.mock('@/device/storage', () => ({
  storage: {
    getRecord: () => phone.stored,
    setRecord: (_: string, record: unknown) => {
      phone.stored = record
    },
    remove: () => {
      phone.stored = undefined
    },
  },
}))
vi.mock('@/store/session', () => ({ currentUser: () => ({ userId: phone.user }) }))
vi.mock('@/device/network', () => ({ isOffline: () => phone.offline }))
vi.mock('@/api/commandModule', () => ({ quietly: (api: object) => api }))
vi.mock('@/api/accountApi', () => ({
  accountApi: { get_payment_flow_result: (request: unknown) => (phone.poll as (request: unknown) => unknown)(request) },
}))
const { LostAnswer } = await import('@/api/httpRequest')
const { usePayment } = await import('./usePayment')

const answer = <T>(data: T) => ({ code: 200, mess: '操作成功', data })
const taken = async () => answer({ orderId: 7 })
/** What the bank answers to each request; after that it doesn't answer. */
const bankSays = (...statuses: number[]) => {
  const poll = vi.fn(async () => answer({ status: statuses.shift(), result: '余额不足', transamt: 234 }))
  phone.poll = poll
  return poll
}

beforeEach(() => {
  vi.useFakeTimers()
  Object.assign(phone, { offline: false, close: [], show: [], said: [], stored: undefined, user: 1 })
})

async function pay(
  send: (fen: number) => Promise<ReturnType<typeof answer<{ orderId: number } | null>>>,
  amount: string | number = 2.34,
) {
  const payment = usePayment({ business: '尾款支付', amount: () => amount, send, order: ({ orderId }) => orderId })
  await payment.submit.run()
  return payment
}

test.each([
  [1.15, 115],
  ['730754.34', 73075434],
  [164.385, 16439],
])('%s yuan are %s fen', async (yuan, fen) => {
  bankSays()
  const send = vi.fn(taken)
  await pay(send, yuan)
  expect(send).toHaveBeenCalledExactlyOnceWith(fen)
})

test('nothing is sent for 0, nor without a network, and the form stays', async () => {
  const send = vi.fn(taken)
  expect((await pay(send, 0)).state.value).toBe('form')
  phone.offline = true
  expect((await pay(send)).state.value).toBe('form')
  expect(send).not.toHaveBeenCalled()
  expect(phone.said).toHaveLength(2)
})

test('a refusal is shown with its reason, and a lost answer is not shown as a failure', async () => {
  const poll = bankSays(2)
  const refused = await pay(() => Promise.reject('余额不足'))
  expect([refused.state.value, refused.reason.value]).toEqual(['failed', '余额不足'])
  phone.said = []
  const lost = await pay(() => Promise.reject(new LostAnswer('draw_cash_bank', '系统异常！')))
  await vi.advanceTimersByTimeAsync(60_000)
  expect(lost.state.value).toBe('sent')
  expect(phone.said).toEqual([])
  expect(poll).not.toHaveBeenCalled()
})

test.each([
  ['taken', async () => answer({ orderId: 7 }), 'done'],
  ['refused', () => Promise.reject('短信验证码错误'), 'failed'],
  ['lost', () => Promise.reject(new LostAnswer('cost_xun_tong_fee', '系统异常！')), 'sent'],
])(
  'what counts as sent at once is told so while its answer is on the way, and then as it is %s',
  async (_, reply, state) => {
    const send = async () => {
      expect(payment.state.value).toBe('sent')
      return reply()
    }
    const payment = usePayment({ business: '尾款支付', amount: () => 1, send, isSentAtOnce: true })
    await payment.submit.run()
    expect(payment.state.value).toBe(state)
  },
)

test.each([
  ['is done', [1, 1, 2, 3], 'done', 3],
  ['has failed', [1, 3, 2], 'failed', 2],
  ['is in a state that nobody knows', [4, 2], 'sent', 1],
])('the bank is asked until the order %s', async (_, statuses, state, questions) => {
  const poll = bankSays(...statuses)
  const payment = await pay(taken)
  await vi.advanceTimersByTimeAsync(4999)
  expect(poll).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(60_000)
  expect(payment.state.value).toBe(state)
  expect(poll).toHaveBeenCalledTimes(questions)
})

test.each([
  ['the payment', 500, 0],
  ['the bank', 6500, 1],
])(
  'after the page is closed the bank is not asked again, even if an answer of %s was on its way',
  async (_, left, questions) => {
    const later = <T>(data: T) => new Promise<T>(resolve => setTimeout(() => resolve(data), 1000))
    const poll = vi.fn(() => later(answer({ status: 1 })))
    phone.poll = poll
    void pay(() => later(answer({ orderId: 7 })))
    await vi.advanceTimersByTimeAsync(left)
    for (const close of phone.close) close()
    await vi.advanceTimersByTimeAsync(60_000)
    expect(poll).toHaveBeenCalledTimes(questions)
  },
)

test('a question to the bank that got lost is asked again when the user comes back', async () => {
  phone.poll = () => Promise.reject('网络错误')
  const payment = await pay(taken)
  await vi.advanceTimersByTimeAsync(60_000)
  bankSays(2)
  for (const shown of phone.show) shown('foreground')
  await vi.advanceTimersByTimeAsync(0)
  expect(payment.state.value).toBe('done')
})

test('a payment is remembered, for its user and for what was paid, until its result is final', async () => {
  const open = (of: string) =>
    usePayment({
      business: '竞拍保证金缴纳',
      amount: () => 50,
      send: taken,
      order: ({ orderId }) => orderId,
      of,
    })
  const poll = bankSays(1, 2)
  await open('JM1').submit.run()
  for (const close of phone.close) close()
  expect(below.doubt).toContain('指令已发出')
  expect(poll).not.toHaveBeenCalled()

  expect(open('JM2').state.value).toBe('form')
  phone.user = 2
  expect(open('JM1').state.value).toBe('form')
  phone.user = 1
  const same = open('JM1')
  expect(same.state.value).toBe('sent')
  await vi.advanceTimersByTimeAsync(0)
  expect(poll).toHaveBeenCalledExactlyOnceWith({ orderId: 7, platType: 1 })
  await vi.advanceTimersByTimeAsync(5000)
  expect([same.state.value, phone.stored]).toEqual(['done', undefined])
})

test('one that the bank never finishes can be paid again: after a question when the user comes back, and after a week', async () => {
  const open = () =>
    usePayment({ business: '尾款支付', amount: () => 50, send: taken, order: ({ orderId }) => orderId, of: 'XS1' })
  bankSays()
  const first = open()
  await first.submit.run()
  const DAY = 24 * 3_600_000
  await vi.advanceTimersByTimeAsync(6 * DAY)
  const again = open()
  await vi.advanceTimersByTimeAsync(0)
  expect([again.state.value, first.isUnsure.value, again.isUnsure.value]).toEqual(['sent', false, true])
  await vi.advanceTimersByTimeAsync(DAY)
  expect(open().state.value).toBe('form')
})

/** The first try never got an answer, so the page asks before it pays again. */
async function afterLostAnswer() {
  const send = vi.fn(taken).mockRejectedValueOnce(new LostAnswer('cost_performance_amount_bank', '系统异常！'))
  const open = () =>
    usePayment({ business: '履约金缴纳', amount: () => 50, send, order: ({ orderId }) => orderId, of: 'XS1' })
  await open().submit.run()
  Object.assign(phone, { close: [] })
  below.doubt = undefined
  const again = open()
  expect([again.state.value, again.isUnsure.value]).toEqual(['sent', true])
  await again.tryAgain()
  expect(again.state.value).toBe('form')
  return { again, open, send }
}

test('a user who has confirmed to pay again, but has not paid, is asked again the next time', async () => {
  const { again, open } = await afterLostAnswer()
  for (const shown of phone.show) shown('foreground') // The user has looked up the bank's code.
  expect(again.state.value).toBe('form')
  expect(open().state.value).toBe('sent')
})

test.each([
  ['is refused', [], 'failed', 'sent'],
  ['fails at the bank', [3], 'failed', 'sent'],
  ['succeeds', [2], 'done', 'form'],
])('a second try that %s leaves the first in doubt, unless it is paid', async (_, statuses, state, next) => {
  const { again, open, send } = await afterLostAnswer()
  if (!statuses.length) send.mockRejectedValueOnce('短信验证码错误')
  bankSays(...statuses)
  await again.submit.run()
  await vi.advanceTimersByTimeAsync(5000)
  for (const close of phone.close) close()
  expect(!!below.doubt).toBe(state === 'failed') // Otherwise the form below would store the same again.
  expect([again.state.value, open().state.value]).toEqual([state, next])
})

test('an open form shows if the same was paid from another page meanwhile', async () => {
  const open = () =>
    usePayment({ business: '尾款缴纳', amount: () => 50, send: taken, order: ({ orderId }) => orderId, of: 'XS1' })
  bankSays()
  const first = open()
  await open().submit.run()
  for (const shown of phone.show) shown('return')
  expect(first.state.value).toBe('sent')
})

test.each([
  ['paid', async () => answer({}), '竞拍保证金缴纳成功', '已经成功'],
  ['refused', () => Promise.reject('余额不足'), '竞拍保证金缴纳失败：余额不足', undefined],
])(
  'a user who leaves before the answer is told that it was %s; only if paid does the form below warn',
  async (_, reply, said, doubt) => {
    const later = async () => {
      for (const close of phone.close) close()
      return reply()
    }
    const payment = usePayment({ business: '竞拍保证金缴纳', amount: () => 50, send: later, isSentAtOnce: true })
    await payment.submit.run()
    expect(phone.said).toEqual([said])
    expect(below.doubt).toEqual(doubt && expect.stringContaining(doubt))
  },
)
