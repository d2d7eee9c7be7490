import { beforeEach, expect, test, vi } from 'vitest'
import type { Answer } from '@/api/commandModule'

const page = vi.hoisted(() => ({ isTop: true, close: () => {}, show: () => {}, toasts: [] as unknown[], confirms: true }))
vi.mock('@/shell/page', () => ({
  usePage: () => page,
  onPageClose: (handler: () => void) => { page.close = handler },
  onPageShow: (handler: () => void) => { page.show = handler },
}))
vi.mock('@/shell/feedback', () => ({
  toast: (text: unknown) => text && page.toasts.push(text), ask: async () => page.confirms, showBusy: () => () => {},
}))
const { LostAnswer } = await import('@/util/httpRequest')
const { useSubmit } = await import('./useSubmit')

const done: Answer<null> = { code: 200, mess: '已提交', data: null }

beforeEach(() => {
  Object.assign(page, { isTop: true, toasts: [], confirms: true })
})

test('sends once until the way out has been taken', async () => {
  const send = vi.fn(async () => done)
  const after = vi.fn()
  const { run, busy } = useSubmit({ question: '确认?', send, done: answer => answer.mess, after, wait: 60 })
  const first = run()
  await run()
  await vi.waitFor(() => expect(page.toasts).toEqual(['已提交']), { interval: 1 })
  await run()
  expect(after).not.toHaveBeenCalled()
  await first
  expect(send).toHaveBeenCalledOnce()
  expect(after).toHaveBeenCalledExactlyOnceWith(done)
  expect(busy.value).toBe(false)
})

test('a user who has left by himself is not sent on', async () => {
  const after = vi.fn()
  const { run } = useSubmit({ send: async () => done, after, wait: 5 })
  const sending = run()
  page.close()
  await sending
  expect(after).not.toHaveBeenCalled()
})

test('a form that lies below another page stays locked, and leaves when the user comes back to it', async () => {
  const send = vi.fn(async () => done)
  const after = vi.fn()
  const { run } = useSubmit({ send, after })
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
  const send = vi.fn(async (): Promise<Answer> => { throw '库存不足' })
  const look = vi.fn()
  let wrong: string | undefined = '请输入名称'
  const { run, busy } = useSubmit({ check: () => wrong, question: '确认?', send, lost: { text: '可能已经提交', look } })
  await run()
  expect(page.toasts).toEqual(['请输入名称'])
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

test('when the answer never came, the user is shown where to look', async () => {
  const look = vi.fn()
  const send = async (): Promise<Answer> => { throw new LostAnswer('网络错误') }
  await useSubmit({ send, lost: { text: '可能已经提交', look } }).run()
  expect(look).toHaveBeenCalledOnce()
})

test('what an answer opens, it opens only for a user who still waits', async () => {
  const open = vi.fn()
  const { run } = useSubmit({ send: async () => done, open })
  await run()
  page.isTop = false
  await run()
  expect(open).toHaveBeenCalledOnce()
})
