/*
 * Checks what a card from `useCardData` shows after loads that overtake each other, fail, find no
 * record or outlive the card. The page and `httpRequest` are mocked, so a test brings the user
 * back by calling `comeBack` with a cause, and decides the answer itself.
 */
import { expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import type { Answer } from '@/api/answer'
import { commandModule } from '@/api/commandModule'
import { currentToast } from '@/shell/feedback'

/**
 * Holds the handler last passed to `onPageShow`, so a test must create its card before it calls
 * this.
 */
let comeBack = (_cause: string) => {}
vi.mock('@/shell/page', () => ({
  openPageOf: () => ({}),
  onPageShow: (handler: typeof comeBack) => (comeBack = handler),
}))
// Replaces `httpRequest` alone; `LostAnswer`, `MissingRight` and `NO_NETWORK`, which the failures
// below are made of, stay the real ones.
vi.mock('@/api/httpRequest', async original => ({ ...(await original<object>()), httpRequest: vi.fn() }))
const { httpRequest, LostAnswer, MissingRight, NO_NETWORK } = await import('@/api/httpRequest')
const { useCardData } = await import('./useCardData')

const settled = () => new Promise(resolve => setTimeout(resolve))

test.each([
  ['the answers come in their order', [0, 1]],
  ['the newer answer comes first', [1, 0]],
])('the newest load counts: %s', async (_, order) => {
  const answers: ((answer: Answer<string>) => void)[] = []
  // The test counts on a card with a given record starting no load by itself, so that `answers[0]`
  // and `answers[1]` belong to the two reloads.
  const card = useCardData(() => new Promise<Answer<string>>(resolve => answers.push(resolve)), { given: 'old' })
  void card.reload()
  void card.reload()
  for (const at of order) {
    answers[at]({ code: 200, mess: '', data: `answer ${at}` })
    await settled()
  }
  expect([card.state.value, card.data.value]).toEqual(['loaded', 'answer 1'])
})

test.each<[string, () => Promise<Answer<string | null>>, string | undefined]>([
  ['comes', async () => ({ code: 200, mess: '', data: 'new' }), 'new'],
  ['is gone', async () => ({ code: 200, mess: '暂无记录', data: null }), undefined],
  ['is refused', () => Promise.reject('未查询到记录'), undefined],
])('a record that is loaded to compare it and %s leaves the page as it is', async (_, load, now) => {
  const card = useCardData(load, { given: 'old' })
  // `again` resolves to undefined even when the load is refused, and the refusal doesn't reach
  // `reason`.
  expect([await card.again(), card.data.value, card.state.value, card.reason.value]).toEqual([now, 'old', 'loaded', ''])
})

test('what loads again by itself, on return, complains only once', async () => {
  const sent = vi.mocked(httpRequest).mockResolvedValue({ code: 200, mess: '', data: 1 })
  const { load } = commandModule<{ load: { answer: number } }>()
  useCardData(load, { renewed: true })
  comeBack('return')
  // The fourth argument tells whether a load runs in the background: not the first one, but the
  // one on return.
  expect(sent.mock.calls.map(([, , , inBackground]) => !!inBackground)).toEqual([false, true])
})

test('on return nothing says again that there is no record, nor that it loads', async () => {
  const { state } = useCardData(() => Promise.resolve({ code: 200, mess: '暂无记录', data: null }), { renewed: true })
  await settled()
  expect(currentToast.value?.text).toBe('暂无记录')
  // Cleared, so that a second toast after the return would be noticed.
  currentToast.value = undefined
  comeBack('return')
  // Read before the second answer is in, when a visible reload would still be 'loading'.
  expect(state.value).toBe('loaded')
  await settled()
  expect(currentToast.value).toBeUndefined()
})

test.each([
  ['after a look into another app', 'foreground', 'loaded'],
  ['after a page above, where the user may have paid', 'return', 'failed'],
])('a load that fails %s (%s) leaves the card %s', async (_, cause, state) => {
  const load = vi.fn().mockRejectedValue('网络错误')
  const card = useCardData(load, { renewed: true, given: 'old' })
  comeBack(cause)
  await settled()
  expect([card.state.value, card.data.value]).toEqual([state, 'old'])
})

test('a load ends when its card is gone', async () => {
  const scope = effectScope()
  const card = scope.run(() => useCardData(() => Promise.resolve({ code: 200, mess: '', data: 1 }), { given: 2 }))!
  const loading = card.reload()
  // Stops the scope before the answer is taken in: `reload` must still resolve, and the 2 must
  // stay.
  scope.stop()
  await loading
  expect(card.data.value).toBe(2)
})

// Being a string doesn't make a failure a refusal: '未查询到记录' gives the empty record and keeps its
// reason, while '系统异常！' counts as no answer.
test.each<[string, unknown, string, object | undefined]>([
  ['is refused', '未查询到记录', 'loaded', {}],
  ['is not answered', new LostAnswer('load', '系统异常！'), 'failed', undefined],
  ['is never sent', NO_NETWORK, 'failed', undefined],
  ['is not answered in the background', '系统异常！', 'failed', undefined],
  ['needs a right', new MissingRight(), 'failed', undefined],
])('where nothing may be stored yet, a load that %s', async (_, failure, state, data) => {
  const card = useCardData<object>(() => Promise.reject(failure), { empty: () => ({}) })
  await settled()
  expect([card.state.value, card.data.value]).toEqual([state, data])
  if (data) expect(card.reason.value).toBe(failure)
})
