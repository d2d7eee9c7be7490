/*
 * Runs `useSubmit` from tap to next page and checks what the user is told, what is sent and where
 * he is led. The shell, the storage, the session and the network are replaced by mocks that work
 * on one object, `world`: a test sets in it how the user answers and whether pages load, and reads
 * from `world.log` every text and page change in order. `world.page` is the page of the form, and
 * it is on top until a page change puts another object into `world.top`. Each test starts with an
 * empty log, empty storage and a new page.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { shallowRef } from 'vue'
import type { Answer } from '@/api/answer'

/**
 * Hoisted, because the factories of `vi.mock` run before the rest of the module and need it.
 */
const world = vi.hoisted(() => ({
  log: [] as unknown[],
  /** how many steps cover the app */
  covers: 0,
  /** what the user answers to questions */
  confirms: true,
  // Replaced by the handler of the latest `useSubmit`, so a test can call it to act as if the page
  // were shown again.
  show: (_cause: string) => {},
  page: {} as {
    route: string
    query: object
    touched: Map<unknown, unknown>
    /**
     * Lies on the page and not in one `useSubmit`, so a list that loads again blocks the row
     * buttons of all of them.
     */
    isSettling?: boolean
    onward?: () => unknown
  },
  top: { value: undefined as unknown },
  /** whether the next page opens */
  loads: true,
  /** what is on the phone */
  stored: {} as Record<string, string>,
  company: 1,
}))
/**
 * Leaves no trace of an empty text: without `done`, `toast` is called with undefined, and the log
 * stays as it is.
 */
const say = (text: unknown) => text && world.log.push(text)
vi.mock('@/shell/page', () => ({
  openPageOf: () => world.page,
  onPageShow: (handler: (cause: string) => void) => {
    world.show = handler
  },
}))
vi.mock('@/shell/stack', () => ({
  get topPage() {
    return world.top
  },
  goBack: async () => {
    world.log.push('back')
    // The same object as before, so `isTop` holds again and `finish` can lead on from the form.
    world.top.value = world.page
  },
  showMade: async ({ page }: { page: string }) => {
    world.log.push(`made: ${page}`)
    // If the page doesn't load, the form stays on top. That is what lets the next tap or return
    // try `onward` again.
    if (world.loads) world.top.value = { route: page }
  },
  followLink: async ({ page }: { page: string }) => {
    world.log.push(`open: ${page}`)
    if (world.loads) world.top.value = { route: page }
  },
}))
vi.mock('@/shell/feedback', () => ({
  STILL_WAITING: '正在处理，请稍候',
  toast: say,
  tell: say,
  ask: async (text: string, { about }: { about?: string } = {}) => {
    say(about ? `${about}：${text}` : text)
    return world.confirms
  },
  hasBegun: () => world.covers > 0,
  // A count and not a flag, so a test can set 1 for another step that is under way, which
  // `hasBegun` then reports.
  waitWithUser: () => {
    world.covers++
    return () => world.covers--
  },
}))
vi.mock('@/device/storage', () => ({
  storage: {
    // Kept as JSON text, so what is read back is a copy, as after a restart.
    getRecord: (key: string) => world.stored[key] && JSON.parse(world.stored[key]),
    setRecord: (key: string, record: unknown) => (world.stored[key] = JSON.stringify(record)),
  },
}))
vi.mock('@/store/session', () => ({ currentUser: () => ({ customerId: world.company }) }))
vi.mock('@/device/network', () => ({ isOffline: () => false }))
const { LostAnswer } = await import('@/api/httpRequest')
const { recordTitles, useSubmit } = await import('./useSubmit')
type Lost = import('./useSubmit').Lost

const done: Answer<null> = { code: 200, mess: '已提交', data: null }
/**
 * With this no try is noted, so no question about an earlier one gets into the log.
 */
const lost = 'harmless'
const WAIT = '正在处理，请稍候'

/** Opens the page anew, as after a restart of the app. */
function openPage(query = {}): void {
  world.page = { route: 'pages/market/CreateContract', query, touched: new Map() }
  world.top.value = world.page
}

beforeEach(() => {
  Object.assign(world, { log: [], covers: 0, confirms: true, loads: true, stored: {}, company: 1 })
  openPage()
})

test('the app is covered from the tap until the next page is open, and nothing goes out twice', async () => {
  const covered: unknown[] = []
  const watch = () => covered.push(world.covers)
  const send = vi.fn(async () => (watch(), done))
  const { run, busy } = useSubmit({
    question: async () => (watch(), ''),
    send,
    done: answer => answer.mess,
    after: watch,
    wait: 20,
    next: watch,
    lost,
  })
  const first = run()
  // The first call has set `current` before its first `await`, so this one only gets the text to
  // wait.
  await run()
  await first
  // The four readings come from `question`, `send`, `after` and `next`: the cover must not be
  // lifted between them, and is gone at the end.
  expect([covered, world.covers, busy.value]).toEqual([[1, 1, 1, 1], 0, false])
  expect([world.log, send.mock.calls.length]).toEqual([[WAIT, '已提交'], 1])
})

test.each([
  ['a double tap', ['row', 'up'], 100, 1],
  ['two taps', ['row', 'up'], 600, 2],
  ['quick taps on two rows', ['other', 'up'], 100, 2],
  ['quick taps on two buttons of a row', ['row', 'down'], 100, 2],
])('a button that stays after its success sends with %s', async (_, second, pause, times) => {
  const send = vi.fn(async (_row: string, _way: string) => done)
  const { run } = useSubmit({ send, lost })
  // `run` takes the time of a tap from the global event. From 0 to 100 is less than `DOUBLE_TAP`,
  // 500, so the second call is dropped if all its arguments are the same; 600 is a new tap.
  vi.stubGlobal('event', { timeStamp: 0 })
  await run('row', 'up')
  vi.stubGlobal('event', { timeStamp: pause })
  await run(second[0], second[1])
  vi.unstubAllGlobals()
  expect(send).toHaveBeenCalledTimes(times)
})

test('while a list loads again after a step, its buttons do nothing; a deleted row goes at once', async () => {
  const rows = shallowRef([{ id: 1 }, { id: 2 }])
  let load = () => {}
  const list = {
    rows,
    renew: vi.fn(() => new Promise<void>(resolve => (load = resolve))),
    // Rows are compared by this name. By identity, `busyWith` would miss a row that has been
    // loaded again as a new object.
    nameOf: ({ id }: { id: number }) => `${id}`,
  }
  const send = vi.fn(async (_row: object) => done)
  const close = useSubmit({ send, list })
  const remove = useSubmit({ send, list, removes: true })
  await close.run(rows.value[0])
  // The row is another object once it has loaded.
  expect([close.busyWith({ id: 1 }), close.busyWith({ id: 2 }), world.covers]).toEqual([true, false, 0])
  // `remove` has no `current` of its own yet. What stops it is `page.isSettling`, which `close`
  // has set.
  await remove.run(rows.value[1])
  expect([world.log, send.mock.calls.length, world.page.isSettling]).toEqual([[WAIT], 1, true])
  // What isn't about its rows works, and goes on working.
  const other = useSubmit({ send: async () => done, done: '已导出', lost })
  for (let time = 0; time < 2; time++) await other.run()
  expect(world.log).toEqual([WAIT, '已导出', '已导出'])
  load()
  await vi.waitFor(() => expect(close.busyWith({ id: 1 })).toBe(false))
  // `renew` never writes to `rows` here, so row 2 can only be missing below because `removes` has
  // filtered it out.
  await remove.run(rows.value[1])
  load()
  expect(rows.value).toEqual([{ id: 1 }])
  // It also loads again after a refusal and after a lost answer.
  await vi.waitFor(() => expect(world.page.isSettling).toBe(false))
  send.mockRejectedValueOnce('已关闭')
  await close.run(rows.value[0])
  expect(list.renew).toHaveBeenCalledTimes(3)
})

test('the question that a button on a card asks names its record', async () => {
  const order = {}
  recordTitles.set(order, 'DD011')
  const { run } = useSubmit({ question: '是否删除?', send: async (_: object) => done, list: { renew: vi.fn() } })
  // One record in an array is named like the record itself. With two, a single title would
  // mislead, so the question stands alone.
  for (const subject of [order, [order], [order, {}]]) await run(subject)
  expect(world.log).toEqual(['DD011：是否删除?', 'DD011：是否删除?', '是否删除?'])
})

test.each([
  ['refused without a word', { code: 408 }, '操作失败，请重试'],
  ['refused with a text that nobody has shown', { mess: '会话已过期' }, '会话已过期'],
  ['stopped by the user', '', undefined],
])('what is %s ends with a word, if one is needed', async (_, reason, text) => {
  // Used as `send` and as `question`, since they fail on different ways: the first is caught by
  // `fail`, the second only by the `catch` in `run`.
  const refuse = () => Promise.reject(reason)
  await useSubmit({ send: refuse, lost }).run()
  await useSubmit({ question: refuse, send: async () => done, lost }).run()
  expect(world.log).toEqual(text ? [text, text] : [])
})

test('also a fault of the app ends with a word', async () => {
  const send = () => Promise.reject(new TypeError("reading 'id' of null"))
  // `fail` passes an `Error` on without a word, and the `catch` in `run` shows the text and throws
  // again. So it is told once, and the fault still gets out.
  await expect(useSubmit({ send, lost }).run()).rejects.toThrow(TypeError)
  expect(world.log).toEqual(['操作失败，请重试'])
})

test('nothing is sent with a mistake in the form or without consent; after a refusal the user can try again', async () => {
  const send = vi.fn(async (): Promise<Answer> => {
    throw '库存不足'
  })
  const look = vi.fn()
  // Read anew on each run: one `useSubmit` goes through a mistake, a refused consent and a refusal
  // by the platform, and none of them may block the next try.
  let wrong: string | undefined = '请输入名称'
  const { run, busy } = useSubmit({ check: () => wrong, question: '确认?', send, lost: look })
  await run()
  expect(world.log).toEqual(['请输入名称'])
  wrong = undefined
  world.confirms = false
  await run()
  expect(send).not.toHaveBeenCalled()
  world.confirms = true
  await run()
  expect(send).toHaveBeenCalledOnce()
  // A refusal is an answer, so `lost` has no part in it.
  expect(look).not.toHaveBeenCalled()
  expect(busy.value).toBe(false)
})

const look = vi.fn()
const TEXT = '订单可能已经提交'
const LOST = '网络错误'

test.each<[string, Lost, boolean, string, boolean]>([
  ['harmless: the user may try again', 'harmless', true, LOST, false],
  ['the list is loaded anew', look, true, '未收到平台答复，请核对后再操作', true],
  ['the user goes to check', { text: TEXT, look }, true, `未收到平台答复，${TEXT}`, true],
  ['the user checks later', { text: TEXT, look }, false, `未收到平台答复，${TEXT}`, false],
  ['of two commands the other one was lost', { text: TEXT, look, of: 'shopping_cart_submit' }, true, LOST, false],
])('no answer came: %s', async (_, lost, confirms, said, looks) => {
  look.mockClear()
  world.confirms = confirms
  await useSubmit({
    send: async () => {
      // In the last case `of` names another command than this one, so it is treated as a refusal
      // and shows its own message.
      throw new LostAnswer('check_reverse_invoice', LOST)
    },
    lost,
  }).run()
  expect([...new Set(world.log)]).toEqual([said])
  expect(look).toHaveBeenCalledTimes(Number(looks))
})

test('an answer that is lost after the submit has succeeded is not taken for its own', async () => {
  // Fails in `conclude`, outside the `catch` that belongs to `deliver`. So only its message is
  // shown, not the notice that the submit may have been done.
  const after = async () => {
    throw new LostAnswer('page_order', LOST)
  }
  await useSubmit({ send: async () => done, done: '已提交', after, lost: { text: TEXT, look } }).run()
  expect(world.log).toEqual(['已提交', LOST])
})

test('the page that an answer names opens only if the user is still waiting, who may leave meanwhile or begin another step', async () => {
  const open = vi.fn()
  // Logs 0 where nothing else is going on, because with `open` the app isn't covered. The 1 is the
  // other step, and it keeps the page from opening and the success from being told.
  const send = vi.fn(async () => (world.log.push(world.covers), done))
  const { run } = useSubmit({ send, open, done: '已打开', lost })
  await run()
  world.covers = 1 // another step
  await run()
  world.covers = 0
  world.top.value = { route: 'pages/Home/MsgList' }
  await run()
  expect([open.mock.calls.length, world.log]).toEqual([1, [0, '已打开', 1, 0]])
})

const DUE = { page: 'pages/sellerCenter/shopManage/performancePayment', query: { info: {} } } as const
const LIST = { page: 'pages/waybill/index' } as const

test('if a payment is due, its page opens at once; the form closes once that is paid', async () => {
  const { run } = useSubmit({ send: async () => done, done: '提交成功', due: () => DUE, next: { made: LIST }, lost })
  await run()
  expect(world.log).toEqual([`open: ${DUE.page}`])
  // Called when the payment is done. It goes back before it finishes, because the form leads on
  // only while it is on top.
  await (world.top.value as typeof world.page).onward!()
  expect(world.log.slice(1)).toEqual(['back', `made: ${LIST.page}`])
})

test.each([
  ['the list', {}, `made: ${LIST.page}`],
  ['the payment', { due: () => DUE }, `open: ${DUE.page}`],
])('a finished form is not sent again if %s did not open, but leads there', async (_, options, opening) => {
  const send = vi.fn(async () => done)
  const { run } = useSubmit({ send, next: { made: LIST }, lost, ...options })
  world.loads = false // The script of the page didn't load.
  await run()
  await run()
  // The handler doesn't wait for the page to open, so the third entry in the log is waited for.
  world.show('return')
  await vi.waitFor(() => expect(world.log).toEqual([opening, opening, opening]))
  expect(send).toHaveBeenCalledOnce()
})

test('a record that is stored before it is paid is shown on its list, and the form closes', async () => {
  await useSubmit({ send: async () => done, due: () => DUE, next: { made: LIST }, isStored: true, lost }).run()
  // In this order the list lies below the payment page, so going back from there doesn't lead to a
  // form that could store the record twice.
  expect(world.log).toEqual([`made: ${LIST.page}`, `open: ${DUE.page}`])
})

test('who doesn’t go on with a changed record sends nothing; after a refusal it is loaded again', async () => {
  const reading = { begin: vi.fn(), isWanted: vi.fn(async () => false), tellChanges: vi.fn(async () => false) }
  const send = vi.fn(() => Promise.reject('报价已撤销'))
  const { run } = useSubmit({ reading, question: '确认?', send, lost })
  await run()
  // Who declines hasn't been refused, so there is nothing to explain. Only the refused `send` in
  // the second run leads to `tellChanges`.
  expect([send.mock.calls.length, reading.tellChanges.mock.calls.length]).toEqual([0, 0])
  reading.isWanted.mockResolvedValue(true)
  await run()
  expect([send.mock.calls.length, reading.tellChanges.mock.calls.length]).toEqual([1, 1])
})

const noAnswer = () => Promise.reject(new LostAnswer('create_bill', LOST))
/**
 * Stays pending for good, so the try is noted before `send` but never ended, as when the app is
 * closed meanwhile.
 */
const never = () => new Promise<typeof done>(() => {})
const AGAIN = /^上次（\d\d:\d\d）未收到平台答复，可能已经成功。是否确认提交？$/

/** What the user reads who sends the same again. */
test.each<[string, () => Promise<typeof done>, boolean]>([
  ['a slow answer', () => new Promise(resolve => setTimeout(() => resolve(done), 20)), false],
  ['a refusal', () => Promise.reject('库存不足'), false],
  ['the end of the session', () => Promise.reject('登录过期，请重新登录'), false],
  ['a lost answer', noAnswer, true],
  ['a restart of the app before the answer', never, true],
])('after %s', async (_, answer, isInDoubt) => {
  const options = { question: '是否确认提交？', lost: { text: TEXT } }
  const first = useSubmit({ ...options, send: answer }).run()
  // `never` would hold up the test, so it goes on after 50 ms. The slow answer needs 20 and is in
  // by then.
  await Promise.race([first, new Promise(resolve => setTimeout(resolve, 50))])
  openPage()
  const next = async (company = 1, query = {}) => {
    Object.assign(world, { company, log: [] })
    openPage(query)
    // Refused on purpose: such a try ends without clearing the doubt about an earlier one, so the
    // loop can ask twice and expect the same.
    await useSubmit({ ...options, send: () => Promise.reject('库存不足') }).run()
    return world.log[0]
  }
  // After a refusal the first try is still in doubt, whichever way leads to the form. It is no matter of another record,
  // or of another company.
  for (const query of [{}, { tabIndex: 1 }])
    expect(await next(1, query)).toEqual(isInDoubt ? expect.stringMatching(AGAIN) : '是否确认提交？')
  expect([await next(2), await next(1, { id: 7 })]).toEqual(['是否确认提交？', '是否确认提交？'])
  openPage()
  world.company = 1
  // Only a success settles the doubt: after it the usual question comes back without the notice.
  await useSubmit({ ...options, send: async () => done }).run()
  expect(await next()).toBe('是否确认提交？')
})
