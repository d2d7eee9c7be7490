import { beforeEach, expect, test, vi } from 'vitest'
import type { Answer } from '@/api/answer'

const page = vi.hoisted(() => ({
  isTop: true,
  close: () => {},
  show: () => {},
  said: [] as unknown[],
  confirms: true as boolean | Promise<boolean>,
}))
vi.mock('@/shell/page', () => ({
  usePage: () => page,
  onPageClose: (handler: () => void) => {
    page.close = handler
  },
  onPageShow: (handler: () => void) => {
    page.show = handler
  },
}))
vi.mock('@/shell/feedback', () => ({
  toast: (text: unknown) => text && page.said.push(text),
  ask: async (text: string) => {
    page.said.push(text)
    return page.confirms
  },
  showBusy: () => () => {},
}))
const { LostAnswer } = await import('@/api/httpRequest')
const { useSubmit } = await import('./useSubmit')

const done: Answer<null> = { code: 200, mess: '已提交', data: null }
const lost = 'harmless'

beforeEach(() => {
  Object.assign(page, { isTop: true, said: [], confirms: true })
})

test('sends once until the way out has been taken', async () => {
  const send = vi.fn(async () => done)
  const after = vi.fn()
  const { run, busy } = useSubmit({ send, done: answer => answer.mess, after, wait: 60, lost })
  const first = run()
  await run()
  await vi.waitFor(() => expect(page.said).toEqual(['已提交']), { interval: 1 })
  await run()
  expect(after).not.toHaveBeenCalled()
  await first
  expect(send).toHaveBeenCalledOnce()
  expect(after).toHaveBeenCalledExactlyOnceWith(done)
  expect(busy.value).toBe(false)
})

test('a user who has left by himself is not sent on', async () => {
  const after = vi.fn()
  const { run } = useSubmit({ send: async () => done, after, wait: 5, lost })
  const sending = run()
  page.close()
  await sending
  expect(after).not.toHaveBeenCalled()
})

test('a question that has outlived its page sends nothing', async () => {
  const send = vi.fn(async () => done)
  page.confirms = new Promise(resolve => setTimeout(resolve, 5, true))
  const sending = useSubmit({ question: '确认?', send, lost }).run()
  await vi.waitFor(() => expect(page.said).toEqual(['确认?']), { interval: 1 })
  page.close()
  await sending
  expect(send).not.toHaveBeenCalled()
})

test('a form that lies below another page stays locked, and leaves when the user comes back to it', async () => {
  const send = vi.fn(async () => done)
  const after = vi.fn()
  const { run } = useSubmit({ send, after, lost })
  page.isTop = false
  const sending = run()
  await new Promise(resolve => setTimeout(resolve))
  await run()
  expect(after).not.toHaveBeenCalled()
  page.isTop = true
  page.show()
  await sending
  expect(after).toHaveBeenCalledOnce()
  expect(send).toHaveBeenCalledOnce()
})

test('what is wrong, and a question refused, send nothing; a refusal lets the user try again', async () => {
  const send = vi.fn(async (): Promise<Answer> => {
    throw '库存不足'
  })
  const look = vi.fn()
  let wrong: string | undefined = '请输入名称'
  const { run, busy } = useSubmit({ check: () => wrong, question: '确认?', send, lost: look })
  await run()
  expect(page.said).toEqual(['请输入名称'])
  wrong = undefined
  page.confirms = false
  await run()
  expect(send).not.toHaveBeenCalled()
  page.confirms = true
  await run()
  expect(send).toHaveBeenCalledOnce()
  expect(look).not.toHaveBeenCalled()
  expect(busy.value).toBe(false)
})

const look = vi.fn()
const TEXT = '订单可能已经提交'
const LOST = '网络错误'

test.each<[string, Parameters<typeof useSubmit>[0]['lost'], boolean, string, boolean]>([
  ['harmless: he may try again', 'harmless', true, LOST, false],
  ['the list is loaded anew', look, true, '未收到平台答复，请核对后再操作', true],
  ['he is led to where he can look', { text: TEXT, look }, true, TEXT, true],
  ['he looks later', { text: TEXT, look }, false, TEXT, false],
  ['of two commands the other one was lost', { text: TEXT, look, of: 'shopping_cart_submit' }, true, LOST, false],
])('no answer came: %s', async (_, lost, confirms, said, looks) => {
  look.mockClear()
  page.confirms = confirms
  await useSubmit({
    send: async () => {
      throw new LostAnswer('check_reverse_invoice', LOST)
    },
    lost,
  }).run()
  expect(page.said).toEqual([said])
  expect(look).toHaveBeenCalledTimes(Number(looks))
})

test('what gets lost after the answer makes nobody doubt it', async () => {
  const after = async () => {
    throw new LostAnswer('page_order', LOST)
  }
  await useSubmit({ send: async () => done, done: '已提交', after, lost: { text: TEXT, look } }).run()
  expect(page.said).toEqual(['已提交', LOST])
})

test('what an answer opens, it opens only for a user who still waits', async () => {
  const open = vi.fn()
  const { run } = useSubmit({ send: async () => done, open, lost })
  await run()
  page.isTop = false
  await run()
  expect(open).toHaveBeenCalledOnce()
})
