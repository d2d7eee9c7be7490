import { beforeEach, expect, test, vi } from 'vitest'
import { shallowRef } from 'vue'
import type { Answer } from '@/api/answer'

const world = vi.hoisted(() => ({
  log: [] as unknown[],
  /** the pages that are covered */
  masks: new Set<unknown>(),
  /** what the user answers to questions */
  confirms: true as boolean | Promise<boolean>,
  close: () => {},
  show: (_cause: string) => {},
  page: { route: 'pages/market/CreateContract' } as { route: string; doubt?: string; onward?: () => unknown },
  top: { value: undefined as unknown },
  /** whether the next page opens */
  loads: true as boolean | Promise<boolean>,
}))
const say = (text: unknown) => text && world.log.push(text)
vi.mock('@/shell/page', () => ({
  openPageOf: () => world.page,
  onPageClose: (handler: () => void) => {
    world.close = handler
  },
  onPageShow: (handler: (cause: string) => void) => {
    world.show = handler
  },
}))
vi.mock('@/shell/stack', () => ({
  get topPage() {
    return world.top
  },
  isOpening: { value: false },
  restartAt: vi.fn(),
  goBack: async () => {
    world.log.push('back')
    world.top.value = world.page
  },
  tellShown: (cause: string) => void world.log.push(`shown: ${cause}`),
  showMade: async ({ page }: { page: string }) => {
    world.log.push(`made: ${page}`)
    if (await world.loads) world.close()
  },
  followLink: async ({ page }: { page: string }) => {
    world.log.push(`open: ${page}`)
    if (world.loads) world.top.value = { route: page }
  },
}))
vi.mock('@/shell/feedback', () => ({
  toast: say,
  tell: say,
  ask: async (text: string) => {
    say(text)
    return world.confirms
  },
  showBusy: (_: string, page = world.top.value) => {
    world.masks.add(page)
    return () => world.masks.delete(page)
  },
}))
vi.mock('@/device/network', () => ({ isOffline: () => false }))
const { LostAnswer } = await import('@/api/httpRequest')
const { recordTitles, SENT_BEFORE, useSubmit } = await import('./useSubmit')
type Lost = import('./useSubmit').Lost

const done: Answer<null> = { code: 200, mess: '已提交', data: null }
const lost = 'harmless'
const WAIT = '正在处理，请稍候'

beforeEach(() => {
  Object.assign(world, {
    log: [],
    confirms: true,
    loads: true,
    page: { route: 'pages/market/CreateContract' },
  })
  world.top.value = world.page
})

test('sends only once until the page is left', async () => {
  const send = vi.fn(async () => done)
  const after = vi.fn()
  const { run, busy } = useSubmit({ send, done: answer => answer.mess, after, wait: 60, lost })
  const first = run()
  await run()
  await vi.waitFor(() => expect(world.log).toEqual([WAIT, '已提交']), { interval: 1 })
  await run()
  expect(after).not.toHaveBeenCalled()
  await first
  expect(send).toHaveBeenCalledOnce()
  expect(after).toHaveBeenCalledExactlyOnceWith(done)
  expect(busy.value).toBe(false)
})

test.each([
  ['a double tap', ['row', 'up'], 100, 1],
  ['two taps', ['row', 'up'], 600, 2],
  ['quick taps on two rows', ['other', 'up'], 100, 2],
  ['quick taps on two buttons of a row', ['row', 'down'], 100, 2],
])('a button that stays after its success sends with %s', async (_, second, pause, times) => {
  const send = vi.fn(async (_row: string, _way: string) => done)
  const { run } = useSubmit({ send, lost })
  vi.stubGlobal('event', { timeStamp: 0 })
  await run('row', 'up')
  vi.stubGlobal('event', { timeStamp: pause })
  await run(second[0], second[1])
  vi.unstubAllGlobals()
  expect(send).toHaveBeenCalledTimes(times)
})

test('while a list loads again, only the row that was sent is locked; a deleted one goes at once', async () => {
  const rows = shallowRef(['a', 'b', 'c'])
  let load = () => {}
  const renew = vi.fn(() => new Promise<void>(resolve => (load = resolve)))
  const send = vi.fn(async (_row: string) => done)
  const list = { rows, renew }
  const close = useSubmit({ send, list })
  const remove = useSubmit({ send, list, removes: true })
  let answer = (_: typeof done) => {}
  send.mockReturnValueOnce(new Promise(resolve => (answer = resolve)))
  const closing = close.run('a')
  await vi.waitFor(() => expect(send).toHaveBeenCalled())
  await remove.run('a')
  answer(done)
  await closing
  expect([close.busy.value, close.busyWith('a'), close.busyWith('b')]).toEqual([false, true, false])
  await close.run('a')
  expect([world.log, send.mock.calls]).toEqual([[WAIT, WAIT], [['a']]])
  load()
  await vi.waitFor(() => expect(close.busyWith('a')).toBe(false))
  await remove.run('b')
  expect([rows.value, remove.busy.value]).toEqual([['a', 'c'], false])
  send.mockRejectedValueOnce('已关闭')
  await close.run('c')
  load()
  await vi.waitFor(() => expect(close.busyWith('c')).toBe(false))
  send.mockRejectedValueOnce(new LostAnswer('close_order', LOST))
  await close.run('c')
  expect([renew.mock.calls.length, close.busy.value, close.busyWith('c')]).toEqual([4, false, true])
})

test('a row that has changed while it is being sent is still the same row', async () => {
  const rows = shallowRef([{ id: 1, status: 0 }])
  const list = { rows, renew: vi.fn(), nameOf: ({ id }: { id: number }) => `${id}` }
  let answer = (_: typeof done) => {}
  const send = vi.fn((_row: object) => new Promise<typeof done>(resolve => (answer = resolve)))
  const remove = useSubmit({ send, list, removes: true })
  const removing = remove.run(rows.value[0])
  await vi.waitFor(() => expect(send).toHaveBeenCalled())
  rows.value = [{ id: 1, status: 1 }] // The user has looked into another app, and the list has loaded again.
  await useSubmit({ send, list }).run(rows.value[0])
  expect([world.log, remove.busyWith(rows.value[0])]).toEqual([[WAIT], true])
  answer(done)
  await removing
  expect([rows.value, send.mock.calls.length]).toEqual([[], 1])
})

test('once the user has left the page, no other page opens', async () => {
  const after = vi.fn()
  const { run } = useSubmit({ send: async () => done, after, wait: 5, lost })
  const sending = run()
  world.close()
  await sending
  expect(after).not.toHaveBeenCalled()
})

test.each([
  ['refused without a word', { code: 408 }, '操作失败，请重试'],
  ['refused with a text that nobody has shown', { mess: '会话已过期' }, '会话已过期'],
  ['stopped by the user', '', undefined],
])('what is %s ends with a word, if one is needed', async (_, reason, text) => {
  const refuse = () => Promise.reject(reason)
  await useSubmit({ send: refuse, lost }).run()
  await useSubmit({ question: refuse, send: async () => done, lost }).run()
  expect(world.log).toEqual(text ? [text, text] : [])
})

test('also a fault of the app ends with a word', async () => {
  const send = () => Promise.reject(new TypeError("reading 'id' of null"))
  await expect(useSubmit({ send, lost }).run()).rejects.toThrow(TypeError)
  expect(world.log).toEqual(['操作失败，请重试'])
})

test('a user who leaves before he could be asked is told that nothing was sent', async () => {
  const send = vi.fn(async () => done)
  const question = async () => {
    world.close()
    return '确认?'
  }
  await useSubmit({ question, send, lost }).run()
  expect([world.log, send.mock.calls.length]).toEqual([['您已离开页面，没有提交'], 0])
})

test('a question that is answered after its page has closed sends nothing', async () => {
  const send = vi.fn(async () => done)
  let confirm = (_yes: boolean) => {}
  world.confirms = new Promise(resolve => (confirm = resolve))
  const sending = useSubmit({ question: '确认?', send, lost }).run()
  await vi.waitFor(() => expect(world.log).toEqual(['确认?']), { interval: 1 })
  world.close()
  confirm(true)
  await sending
  expect(send).not.toHaveBeenCalled()
})

test('a form that lies below another page stays locked, and leaves when the user comes back to it', async () => {
  const send = vi.fn(async () => done)
  const after = vi.fn()
  const { run } = useSubmit({ send, after, lost })
  world.top.value = { route: 'pages/Home/MsgList' }
  const sending = run()
  await new Promise(resolve => setTimeout(resolve))
  await run()
  expect(after).not.toHaveBeenCalled()
  world.top.value = world.page
  world.show('return')
  await sending
  expect(after).toHaveBeenCalledOnce()
  expect(send).toHaveBeenCalledOnce()
})

test('nothing is sent with a mistake in the form or without consent; after a refusal the user can try again', async () => {
  const send = vi.fn(async (): Promise<Answer> => {
    throw '库存不足'
  })
  const look = vi.fn()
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
      throw new LostAnswer('check_reverse_invoice', LOST)
    },
    lost,
  }).run()
  expect([...new Set(world.log)]).toEqual([said])
  expect(look).toHaveBeenCalledTimes(Number(looks))
})

test('an answer that is lost after the submit has succeeded is not taken for its own', async () => {
  const after = async () => {
    throw new LostAnswer('page_order', LOST)
  }
  await useSubmit({ send: async () => done, done: '已提交', after, lost: { text: TEXT, look } }).run()
  expect(world.log).toEqual(['已提交', LOST])
})

test('the page that an answer names opens only if the user is still waiting', async () => {
  const open = vi.fn()
  const { run } = useSubmit({ send: async () => done, open, lost })
  await run()
  world.top.value = { route: 'pages/Home/MsgList' }
  await run()
  expect(open).toHaveBeenCalledOnce()
  expect(world.log).toEqual(['您已离开页面，没有打开'])
})

const DUE = { page: 'pages/sellerCenter/shopManage/performancePayment', query: { info: {} } } as const
const LIST = { page: 'pages/waybill/index' } as const

test('if a payment is due, its page opens at once, and tells the success', async () => {
  const { run, busy } = useSubmit({
    send: async () => done,
    done: '提交成功',
    due: () => DUE,
    next: { made: LIST },
    wait: 60_000,
    lost,
  })
  const sending = run()
  await vi.waitFor(() => expect(world.log).toEqual([`open: ${DUE.page}`]))
  const payment = world.top.value as typeof world.page
  await payment.onward!()
  expect(world.log.slice(1)).toEqual(['back', `made: ${LIST.page}`])
  world.show('return')
  await sending
  expect(busy.value).toBe(false)
})

test.each([
  ['the list', {}, `made: ${LIST.page}`],
  ['the payment', { due: () => DUE }, `open: ${DUE.page}`],
])('a finished form is not sent again if %s did not open, but leads there', async (_, options, opening) => {
  const send = vi.fn(async () => done)
  const { run } = useSubmit({ send, next: { made: LIST }, lost, ...options })
  world.loads = false // A notification has opened another page meanwhile, or the script didn't load.
  await run()
  await run()
  world.show('return')
  await vi.waitFor(() => expect(world.log).toEqual([opening, opening, opening]))
  expect(send).toHaveBeenCalledOnce()
})

test('whoever comes back while the next page still loads is led on at once', async () => {
  world.loads = new Promise(() => {}) // dropped, because a notification has opened another page
  void useSubmit({ send: async () => done, next: { made: LIST }, lost }).run()
  await vi.waitFor(() => expect(world.log).toEqual([`made: ${LIST.page}`]))
  world.show('foreground')
  expect(world.log).toHaveLength(1)
  world.show('return')
  expect(world.log).toHaveLength(2)
})

test('a record that is stored before it is paid is shown on its list, and the form closes', async () => {
  await useSubmit({ send: async () => done, due: () => DUE, next: { made: LIST }, isStored: true, lost }).run()
  expect(world.log).toEqual([`made: ${LIST.page}`, `open: ${DUE.page}`])
})

test.each([
  ['is told that it is done, and the page on screen loads again', {}, 'pages/Home/My', ['shown: return']],
  ['finds the new record on the list', {}, LIST.page, [`made: ${LIST.page}`]],
  [
    'is asked whether to pay what is due',
    { due: () => DUE },
    'pages/Home/My',
    ['shown: return', '提交成功，缴纳款项后生效。是否现在缴纳？', `open: ${DUE.page}`],
  ],
])('a user who leaves while it is being sent %s', async (_, options, below, log) => {
  const after = vi.fn()
  const send = async () => {
    world.top.value = { route: below }
    world.close()
    return done
  }
  await useSubmit({ send, done: '提交成功', next: { made: LIST }, after, lost, ...options }).run()
  expect(world.log.filter(entry => entry !== '提交成功')).toEqual(log)
  expect(after).not.toHaveBeenCalled()
})

test.each([
  ['a payment is due', async () => done, '订单确认成功，缴纳款项后生效。是否现在缴纳？'],
  ['no answer came', () => Promise.reject(new LostAnswer('confirm_order', LOST)), `未收到平台答复，${TEXT}`],
  ['it was refused', () => Promise.reject('库存不足'), '库存不足'],
])('a message over another page says which record it is about: %s', async (_, answer, text) => {
  Object.assign(world.page, { title: '订单确认' })
  const send = () => {
    world.top.value = { route: 'pages/Home/My' }
    world.close()
    return answer()
  }
  const reading = { isTrue: async () => true, reload: vi.fn(), number: () => 'DD012' }
  await useSubmit({ reading, send, done: '订单确认成功', due: () => DUE, lost: { text: TEXT } }).run()
  expect(world.log).toContain(`订单确认 DD012：${text}`)
})

test('a message about a record of a list names it over another page', async () => {
  Object.assign(world.page, { title: '我的订单' })
  const [order, another] = [{}, {}]
  recordTitles.set(order, 'DD011').set(another, 'DD012')
  const send = async () => {
    world.top.value = { route: 'pages/Home/My' }
    return done
  }
  const close = useSubmit({ send: (_: object) => send(), done: '订单关闭完成', list: { renew: vi.fn() } })
  await close.run(another)
  expect(world.log).toEqual(['我的订单 DD012：订单关闭完成'])
})

test('after a lost answer nothing goes out from the page again without a question, until it has succeeded', async () => {
  const send = vi.fn(async () => done).mockRejectedValueOnce(new LostAnswer('create_bill', LOST))
  const lost = { text: TEXT, look }
  // A harmless submit around it must not clear the doubt.
  await useSubmit({ send: () => useSubmit({ send, lost }).run(), lost: 'harmless' }).run()
  const another = useSubmit({ send, lost })
  const AGAIN = `${SENT_BEFORE}确定再次提交？`
  const logOfNext = async () => {
    world.log = []
    await another.run()
    return world.log
  }
  world.confirms = false
  expect([await logOfNext(), send.mock.calls.length]).toEqual([[AGAIN], 1])
  world.confirms = true
  // Still asked after a refusal, which may mean that the first try has succeeded.
  send.mockRejectedValueOnce('库存不足')
  expect(await logOfNext()).toEqual([AGAIN, '库存不足'])
  // Nor does it concern a button on a row, or end by its success.
  world.log = []
  await useSubmit({ send, list: { renew: vi.fn() } }).run()
  expect(world.log).toEqual([])
  world.confirms = false
  world.log = []
  await useSubmit({ question: '是否确认付款？', send, lost }).run()
  expect(world.log, 'one question for both').toEqual([`${SENT_BEFORE}是否确认付款？`])
  world.confirms = true
  expect(await logOfNext()).toEqual([AGAIN])
  expect([await logOfNext(), send.mock.calls.length]).toEqual([[], 5])
})

test('nothing is sent if the record has changed, and after a refusal the record is loaded again', async () => {
  const reading = { isTrue: vi.fn(async () => false), reload: vi.fn() }
  const send = vi.fn(() => Promise.reject('报价已撤销'))
  const { run } = useSubmit({ reading, question: '确认?', send, lost })
  await run()
  expect([send.mock.calls.length, reading.reload.mock.calls.length]).toEqual([0, 0])
  reading.isTrue.mockResolvedValue(true)
  await run()
  expect([send.mock.calls.length, reading.reload.mock.calls.length]).toEqual([1, 1])
})

test('the page is covered while the record is loaded again after the question, also below another page', async () => {
  const isCovered: boolean[] = []
  const watch = async () => !!isCovered.push(world.masks.has(world.page))
  const send = async () => void (await watch())
  const question = async () => {
    world.top.value = { route: 'pages/Home/MsgList' }
    return ''
  }
  await useSubmit({ question, reading: { isTrue: watch, reload: vi.fn() }, send, lost }).run()
  expect(isCovered).toEqual([true, false])
})

test('a user who leaves while the record is loaded again is told that nothing was sent', async () => {
  const send = vi.fn(async () => done)
  const isTrue = async () => {
    world.close()
    return false // The page is closed, so its record isn't loaded.
  }
  await useSubmit({ reading: { isTrue, reload: vi.fn() }, send, lost }).run()
  expect([world.log, send.mock.calls.length]).toEqual([['您已离开页面，没有提交'], 0])
})
