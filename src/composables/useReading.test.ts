import { expect, test, vi } from 'vitest'
import { reactive, ref, shallowRef } from 'vue'

const said: string[] = []
const say = (text: string) => said.push(text)
vi.mock('@/shell/feedback', () => ({ tell: async (text: string) => say(text), toast: (text: string) => say(text) }))
vi.mock('@/shell/page', () => ({ openPageOf: () => ({}) }))
const { useFormReading, useReading } = await import('./useReading')
const { useAttachments } = await import('./useAttachments')

const stored = { name: '一号仓', phone: '1' }
const CHANGED = ['仓库信息已更新，请重新核对']

/** What a colleague has stored meanwhile, what the user has edited, and what is in the form when it is sent. */
test.each([
  ['nobody else', {}, { phone: '2' }, { phone: '2' }, true],
  ['a colleague, too', { name: '二号仓' }, { phone: '2' }, { name: '二号仓', phone: '2' }, false],
  ['the user, in an earlier try without an answer', { phone: '2' }, { phone: '2' }, { phone: '2' }, true],
  ['somebody unknown, because it can not be loaded', undefined, { phone: '2' }, { phone: '2' }, false],
])('a record is changed by %s', async (_, theirs, mine, result, goesOut) => {
  said.length = 0
  const record = ref({ ...stored })
  const state = ref<'loaded' | 'failed'>('loaded')
  async function reload(): Promise<void> {
    if (theirs) record.value = { ...stored, ...theirs }
    else state.value = 'failed'
  }
  const form = reactive({ ...stored })
  const reading = useFormReading(form, { card: { state, reload }, fill: () => ({ ...record.value }), subject: '仓库' })
  Object.assign(form, mine)
  expect(await reading.isTrue()).toBe(goesOut)
  expect(form).toEqual({ ...stored, ...result })
  expect(said).toEqual(goesOut ? [] : theirs ? CHANGED : ['加载失败，请重试'])
  // Sent with the next try, because the user has seen the change.
  if (theirs) expect(await reading.isTrue()).toBe(true)
})

test('what loads behind a question or an opinion does not count as read', async () => {
  const price = ref(2100)
  const isAsking = ref(false)
  const card = { state: ref<'loaded'>('loaded'), reload: async () => {} }
  const reading = useReading({ card, matters: () => price.value, subject: '报价', isAsking })
  isAsking.value = true
  reading.begin!()
  price.value = 2000
  expect([await reading.isTrue(), isAsking.value]).toEqual([false, false])
  reading.begin!()
  price.value = 1900
  expect(await reading.isTrue()).toBe(false)
  expect(await reading.isTrue()).toBe(true)
})

test('a form is filled once there is a record, and not sent for one that is gone', async () => {
  const data = ref<{ name: string }>()
  let answer: typeof data.value
  const card = { data, state: ref<'loaded'>('loaded'), reload: async () => void (data.value = answer) }
  const form = reactive({ name: '' })
  const reading = useFormReading(form, { card, fill: () => ({ name: data.value!.name }), subject: '仓库' })
  data.value = answer = { name: '一号仓' }
  expect([form.name, await reading.isTrue()]).toEqual(['一号仓', true])
  answer = undefined
  expect(await reading.isTrue()).toBe(false)
})

test('after a refusal `changed` updates the form', async () => {
  const price = ref(2100)
  const form = { price: 2100 }
  const card = { state: ref<'loaded'>('loaded'), reload: async () => void (price.value = 2000) }
  const changed = () => (form.price = price.value)
  await useReading({ card, matters: () => price.value, subject: '价格', changed }).reload()
  expect(form.price).toBe(2000)
})

test('a list of the record can be edited in the form', async () => {
  const load = () => ({ members: [{ id: 1 }, { id: 2 }] })
  const record = shallowRef(load())
  const card = { state: ref<'loaded'>('loaded'), reload: async () => void (record.value = load()) }
  const fill = () => ({ members: record.value.members }) // the record's own
  const form = reactive(fill())
  const reading = useFormReading(form, { card, fill, subject: '需求' })
  form.members.pop()
  expect([await reading.isTrue(), form.members]).toEqual([true, [{ id: 1 }]])
})

test('a colleague has added a file, and the user has changed nothing', async () => {
  const ids = ref('1')
  const card = { state: ref<'loaded'>('loaded'), reload: async () => void (ids.value = '1,2') }
  const fill = () => ({
    files: useAttachments(
      {},
      ids.value.split(',').map(id => ({ id, name: '', path: '' }) as never),
    ),
  })
  const form = reactive(fill())
  const reading = useFormReading(form, { card, fill, subject: '质检' })
  expect([await reading.isTrue(), form.files.ids]).toEqual([false, '1,2'])
  expect(await reading.isTrue()).toBe(true)
})
