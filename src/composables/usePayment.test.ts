import { beforeEach, describe, expect, test, vi } from 'vitest'
import { ref } from 'vue'

const phone = vi.hoisted(() => ({
  offline: false,
  close: [] as (() => void)[],
  show: [] as ((cause: string) => void)[],
  said: [] as unknown[],
  asked: [] as unknown[],
  stored: undefined as unknown,
  user: 1,
  isLoggedIn: true,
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
  tellShown: (cause: string) => comeBack(cause),
  openPages: { value: [page, below] },
  pageBelow: () => below,
  topPage: { value: page },
}))
vi.mock('@/shell/feedback', () => ({
  currentToast: {},
  showBusy: () => () => {},
  toast: (text: unknown) => text && phone.said.push(text),
  tell: async (text: string, { title = '' } = {}) => phone.said.push([title, text].filter(Boolean).join(' ')),
  ask: async (text: unknown) => phone.asked.push(text),
}))
vi.mock('@/device/storage', () => ({
  storage: {
    getRecord: () => phone.stored && JSON.parse(phone.stored as string),
    setRecord: (_: string, record: unknown) => {
      phone.stored = JSON.stringify(record)
    },
    remove: () => {
      phone.stored = undefined
    },
  },
}))
vi.mock('@/store/session', () => ({
  currentUser: () => ({ userId: phone.user }),
  isLoggedIn: () => phone.isLoggedIn,
}))
vi.mock('@/device/network', () => ({ isOffline: () => phone.offline }))
vi.mock('@/api/commandModule', () => ({ quietly: (api: object) => api }))
vi.mock('@/api/accountApi', () => ({
  accountApi: { get_payment_flow_result: ({ orderId }: { orderId: number }) => bank.resultOf(orderId) },
}))
const { LostAnswer } = await import('@/api/httpRequest')
const { usePayment } = await import('./usePayment')

const answer = <T>(data: T) => ({ code: 200, mess: '操作成功', data })
const lost = () => Promise.reject(new LostAnswer('cost_performance_amount_bank', '系统异常！'))
const BANK_TIME = 12_000

/** What is due, what the account has, and what has been paid, in fen. */
const bank = {
  due: 0,
  balance: 0,
  paid: [] as number[],
  /** when each order is finished, and how */
  orders: [] as { from: number; status: number }[],
  /** what happens to the next payment, if it isn't carried out as usual */
  next: '' as '' | 'answer late' | 'answer lost' | 'never arrives' | 'session ends' | 'page closes',
  resultOf: vi.fn(),

  carryOut(fen: number): boolean {
    const isCovered = fen <= this.balance
    if (isCovered) {
      this.paid.push(fen)
      this.balance -= fen
      this.due -= fen
    }
    return isCovered
  },
  async take(fen: number, isAnsweredLater: boolean) {
    const { next } = this
    this.next = ''
    if (next === 'never arrives') return lost()
    if (next === 'page closes') closePage()
    if (next === 'session ends') {
      phone.isLoggedIn = false
      return Promise.reject('登录过期，请重新登录')
    }
    const isPaid = this.carryOut(fen)
    if (next === 'answer late') await new Promise(resolve => setTimeout(resolve, BANK_TIME))
    if (next === 'answer lost') return lost()
    if (!isAnsweredLater && !isPaid) return Promise.reject('余额不足')
    this.orders.push({ from: Date.now() + BANK_TIME, status: isPaid ? 2 : 3 })
    return answer({ orderId: this.orders.length, transamt: fen })
  },
}

beforeEach(() => {
  vi.useFakeTimers()
  Object.assign(phone, { offline: false, close: [], show: [], said: [], asked: [], user: 1, isLoggedIn: true })
  phone.stored = below.doubt = undefined
  Object.assign(bank, { due: 500, balance: 10_000, paid: [], orders: [], next: '' })
  bank.resultOf = vi.fn(async (orderId: number) => {
    const { from, status } = bank.orders[orderId - 1]
    return answer({ status: Date.now() < from ? 1 : status, result: '余额不足', transamt: bank.paid[0] })
  })
})

/** Whether the amount is loaded by the page, and whether the bank answers later. `isBrief` and others: as in the app. */
const WAYS = {
  'a balance': { isLoaded: true, isLater: true },
  'a bond, or the deposit of a session': { isLoaded: false, isLater: true },
  'a bond for a trade against a listing': { isLoaded: false, isLater: true, isShared: true },
  "the shop's deposit": { isLoaded: true, isLater: false },
  "a listing's deposit": { isLoaded: false, isLater: false },
  'the monitoring fee': { isLoaded: false, isLater: false, isSentAtOnce: true },
  'a withdrawal': { isLoaded: true, isLater: true, isBrief: true },
}
type Way = Partial<(typeof WAYS)['a withdrawal'] & (typeof WAYS)['the monitoring fee']> & {
  isShared?: boolean
  isQuick?: boolean
  of?: string
}

/** Opens the payment page. The form proposes what is due, and shows the balance. */
function open({ isLoaded, isLater = true, of = 'XS1', ...way }: Way = {}) {
  Object.assign(phone, { close: [], show: [] })
  const form = { fen: bank.due, balance: bank.balance }
  async function reload() {
    form.balance = bank.balance
    if (isLoaded) form.fen = Math.min(form.fen, bank.due)
  }
  const payment = usePayment<{ orderId: number }>({
    business: '尾款支付',
    verb: '支付',
    of,
    account: { state: ref('loaded' as const), reload },
    amount: () => form.fen / 100,
    send: fen => bank.take(fen, isLater),
    order: isLater ? ({ orderId }) => orderId : undefined,
    reading: isLoaded ? { isTrue: async () => true, reload } : undefined,
    ...way,
  })
  return Object.assign(payment, { form })
}

const wait = (ms: number) => vi.advanceTimersByTimeAsync(ms)
function closePage(): void {
  phone.show = []
  phone.close.forEach(close => close())
}
const comeBack = (cause = 'foreground') => phone.show.forEach(show => show(cause))

describe.each(Object.entries(WAYS))('%s', (_, way: Way) => {
  /** Opens the page and finds the form, after at most one message. */
  async function openForm(...messages: string[]) {
    phone.said = []
    const payment = open(way)
    await wait(0)
    expect([payment.state.value, phone.said]).toEqual(['form', messages])
    return payment
  }

  test('a part is paid and the page closed, then the rest', async () => {
    const first = await openForm()
    first.form.fen = 200
    await first.submit.run()
    closePage()
    await wait(BANK_TIME)
    const second = await openForm(...(way.isLater && !way.isBrief ? ['上次支付2.00元已成功'] : []))
    await second.submit.run()
    await wait(BANK_TIME + 5000)
    expect([second.state.value, bank.paid]).toEqual(['done', [200, 300]])
    expect(phone.asked).toEqual(['支付2.00元，是否确认提交信息?', '支付3.00元，是否确认提交信息?'])
  })

  test('a refusal leads back to the form, and with more money it is paid', async () => {
    const payment = await openForm()
    payment.form.fen = 200
    bank.balance = 100
    await payment.submit.run()
    await wait(BANK_TIME + 5000)
    expect([payment.state.value, payment.form, phone.said]).toEqual([
      'form',
      { fen: 200, balance: 100 },
      ['支付失败 余额不足'],
    ])
    bank.balance = 1000
    await payment.submit.run()
    await wait(BANK_TIME + 5000)
    expect([payment.state.value, bank.paid]).toEqual(['done', [200]])
  })

  test('after a lost answer nothing goes out again unless the user confirms that', async () => {
    bank.next = 'answer lost'
    await (await openForm()).submit.run()
    closePage()
    const again = open(way)
    await wait(0)
    expect([again.state.value, again.isUnsure.value, bank.paid]).toEqual(['sent', true, [500]])
    await again.tryAgain()
    expect([phone.asked.pop(), again.state.value]).toEqual([
      '上次支付5.00元的结果未知，可能已经成功。确定再次支付？',
      'form',
    ])
    // Who doesn't pay then is asked again the next time.
    comeBack()
    expect([again.state.value, open(way).state.value]).toEqual(['form', 'sent'])
  })

  test.each([
    ['paid', 10_000, way.isLoaded || way.isShared ? 'form' : 'done'],
    ['refused', 0, 'form'],
  ])(
    'an answer that comes after the page was closed, %s, is known to the page that is open by then',
    async (_, balance, state) => {
      bank.balance = balance
      bank.next = 'answer late'
      void (await openForm()).submit.run()
      await wait(0)
      closePage()
      const again = open(way)
      await wait(0)
      expect([again.state.value, again.isUnsure.value]).toEqual(['sent', true])
      await wait(BANK_TIME * 3)
      expect([again.state.value, again.isUnsure.value, bank.paid.length]).toEqual([state, false, balance ? 1 : 0])
    },
  )

  test('the same falls due again: the old result is not taken for the new one', async () => {
    const first = await openForm()
    await first.submit.run()
    await wait(BANK_TIME + 5000)
    expect(first.state.value).toBe('done')
    closePage()
    bank.due = 500
    await (await openForm()).submit.run()
    closePage()
    await wait(BANK_TIME)
    bank.due = 500
    const third = await openForm(...(way.isLater && !way.isBrief ? ['上次支付5.00元已成功'] : []))
    await third.submit.run()
    await wait(BANK_TIME + 5000)
    expect([third.state.value, bank.paid]).toEqual(['done', [500, 500, 500]])
  })
})

test.each([
  [1.15, 115],
  ['730754.34', 73_075_434],
  [164.385, 16_439],
])('%s yuan are %s fen', async (yuan, fen) => {
  const send = vi.fn(lost)
  const account = { state: ref('loaded' as const), reload: async () => {} }
  await usePayment({ business: '尾款支付', account, amount: () => yuan, send }).submit.run()
  expect(send).toHaveBeenCalledExactlyOnceWith(fen)
})

test('nothing is sent for 0, nor without a network, and the form stays', async () => {
  const payment = open()
  payment.form.fen = 0
  await payment.submit.run()
  Object.assign(phone, { offline: true })
  payment.form.fen = 1
  await payment.submit.run()
  expect([payment.state.value, bank.paid, phone.said.length]).toEqual(['form', [], 2])
})

test.each([
  ['a bond', {}],
  ['a trade against a listing', { isShared: true }],
  ['a withdrawal', { isBrief: true }],
])(
  'the bank refuses %s only after the page was closed: the next time the user is told, and can pay',
  async (_, way) => {
    bank.balance = 0
    await open(way).submit.run()
    closePage()
    await wait(BANK_TIME)
    const again = open(way)
    await wait(0)
    expect([again.state.value, phone.said, phone.stored]).toEqual(['form', ['上次支付5.00元失败：余额不足'], undefined])
  },
)

test.each([{ isShared: true }, { isBrief: true }])(
  'with %o the next payment need not wait for the last one, whose result is not taken for its own',
  async way => {
    await open(way).submit.run()
    closePage()
    bank.due = 500
    const next = open(way)
    await wait(0)
    expect([next.state.value, phone.said]).toEqual(['form', []])
    await next.submit.run()
    await wait(BANK_TIME - 1)
    expect(next.state.value).toBe('sent')
    await wait(5000)
    expect([next.state.value, bank.paid, phone.said, phone.stored]).toEqual(['done', [500, 500], [], undefined])
  },
)

test('a withdrawal with a wrong code doesn’t hide that the bank refuses the one before', async () => {
  bank.balance = 0
  const first = open({ isBrief: true })
  await first.submit.run()
  closePage()
  const next = open({ isBrief: true, send: () => Promise.reject('验证码错误') } as Way)
  await next.submit.run()
  await wait(BANK_TIME)
  comeBack()
  await wait(0)
  expect(phone.said).toEqual(['支付失败 验证码错误', '上次支付5.00元失败：余额不足'])
})

test('if the session ends while paying, the form stands there again after the login', async () => {
  const payment = open({ isSentAtOnce: true })
  bank.next = 'session ends'
  await payment.submit.run()
  expect([payment.state.value, phone.said]).toEqual(['form', []])
})

test.each([
  [{ isLoaded: true }, 'form', ['上次支付5.00元已成功']],
  [{ isLoaded: false }, 'done', []],
])('one still under way shows as such. Once it is done, %o shows what is due now', async (way, state, messages) => {
  await open(way).submit.run()
  closePage()
  const again = open(way)
  await wait(0)
  expect(again.state.value).toBe('sent')
  await wait(BANK_TIME + 5000)
  expect([again.state.value, phone.said, phone.stored]).toEqual([state, messages, undefined])
})

const statuses = (...answers: (number | string)[]) =>
  bank.resultOf.mockImplementation(async () => {
    const status = answers.shift()
    return typeof status === 'string' ? Promise.reject(status) : answer({ status })
  })

test.each([
  ['is done', [1, 1, 2, 3], {}, 'done', 3],
  ['has failed', [1, 3, 2], {}, 'form', 2],
  ['is in a state that nobody knows', [4, 2], {}, 'sent', 1],
  ['has left the state that nobody knows', [4, 2, 3], { isBrief: true }, 'done', 2],
  ['is refused an answer', ['银行订单不存在', 2], {}, 'sent', 1],
  ['is done, at once for a quick one', [1, 2], { isQuick: true }, 'done', 2],
])('the bank is asked every 5 s until the order %s', async (_, answers, way, state, questions) => {
  statuses(...answers)
  const payment = open(way)
  await payment.submit.run()
  await wait(4999)
  expect(bank.resultOf).toHaveBeenCalledTimes('isQuick' in way ? 1 : 0)
  await wait(60_000)
  expect([payment.state.value, payment.isUnsure.value]).toEqual([state, false])
  expect(bank.resultOf).toHaveBeenCalledTimes(questions)
})

test('if the bank does not repeat the amount, the result has the one that was sent', async () => {
  statuses(2)
  const payment = open({ isQuick: true })
  await payment.submit.run()
  await wait(0)
  expect([payment.state.value, payment.result.value.costAmount]).toEqual(['done', 5])
})

test('if the bank refuses to tell about a payment, the next time it can be made again, unless the bank knows it by then', async () => {
  await open().submit.run()
  closePage()
  statuses('银行订单不存在', '网络错误', 1, '银行订单不存在', '银行订单不存在')
  const again = open()
  await wait(0)
  expect([again.state.value, again.isUnsure.value]).toEqual(['sent', true])
  comeBack() // without a network
  await again.tryAgain()
  expect([again.state.value, again.isUnsure.value, phone.asked.length]).toEqual(['sent', false, 1])
  const last = open()
  await wait(0)
  await last.tryAgain()
  expect([last.state.value, phone.asked.length]).toEqual(['form', 2])
})

test.each([
  ['the payment', 500, 0],
  ['the bank', 6500, 1],
])(
  'after the page is closed the bank is not asked, even if an answer of %s was on its way',
  async (_, left, questions) => {
    const later = <T>(data: T) => new Promise<T>(resolve => setTimeout(() => resolve(data), 1000))
    bank.resultOf.mockImplementation(() => later(answer({ status: 1 })))
    void open({ send: () => later(answer({ orderId: 7 })) } as Way).submit.run()
    await wait(left)
    closePage()
    await wait(60_000)
    expect(bank.resultOf).toHaveBeenCalledTimes(questions)
  },
)

test('a payment is remembered for its user and for what was paid, and no longer than a week', async () => {
  await open().submit.run()
  closePage()
  expect(below.doubt).toContain('指令已发出')
  statuses(1, 1)
  expect(open({ of: 'XS2' }).state.value).toBe('form')
  phone.user = 2
  expect(open().state.value).toBe('form')
  phone.user = 1
  expect(open().state.value).toBe('asking')
  await wait(7 * 24 * 3_600_000)
  expect(open().state.value).toBe('form')
})

test.each([
  ['is refused', 0, false, ['sent', true]],
  ['fails at the bank', 0, true, ['sent', true]],
  ['succeeds', 1000, true, ['form', false]],
])('a second try that %s leaves the first in doubt, unless it is paid', async (_, balance, isLater, next) => {
  bank.next = 'never arrives'
  const payment = open({ isLater })
  await payment.submit.run()
  await payment.tryAgain()
  bank.balance = balance
  await payment.submit.run()
  await wait(BANK_TIME + 5000)
  closePage()
  expect(!!below.doubt).toBe(!balance) // Otherwise the form below would store the same again.
  const again = open({ isLater })
  expect([again.state.value, again.isUnsure.value]).toEqual(next)
})

test('who is about to pay again is told that the first try has succeeded after all', async () => {
  bank.next = 'answer late'
  void open({ isLater: false }).submit.run()
  await wait(0)
  closePage()
  const again = open({ isLater: false })
  await again.tryAgain()
  phone.said = []
  await wait(BANK_TIME)
  expect([again.state.value, phone.said]).toEqual(['form', ['尾款支付成功', '上次支付5.00元已成功']])
})

test('an open form notices that the same was paid from another page meanwhile', async () => {
  const first = open({ isLoaded: true })
  const { show } = phone
  await open().submit.run()
  await wait(BANK_TIME)
  phone.show = show
  comeBack('return')
  await wait(0)
  expect([first.state.value, first.form.fen, phone.said]).toEqual(['form', 0, ['上次支付5.00元已成功']])
})

test('nothing is sent if the same was paid from another page since the user confirmed', async () => {
  const first = open({
    reading: {
      async isTrue() {
        const { show } = phone
        await open().submit.run()
        phone.show = show
        comeBack('return')
        return true
      },
    },
  } as Way)
  await first.submit.run()
  expect(bank.paid).toEqual([500])
})

test.each([
  ['paid', 1000, '尾款支付成功', '已经成功'],
  ['refused', 0, '尾款支付失败：余额不足', undefined],
])(
  'a user who leaves before the answer is told that it was %s; only if paid does the form below warn',
  async (_, balance, said, doubt) => {
    bank.balance = balance
    bank.next = 'page closes'
    await open({ isLater: false }).submit.run()
    expect(phone.said).toEqual([said])
    expect(below.doubt).toEqual(doubt && expect.stringContaining(doubt))
  },
)
