import { beforeEach, expect, test, vi } from 'vitest'
import { reactive, ref } from 'vue'

const user = vi.hoisted(() => ({ read: [] as string[], goesOn: true }))
vi.mock('@/shell/feedback', () => ({
  tell: async (text: string) => user.read.push(text),
  toast: (text: string) => user.read.push(text),
  ask: async (text: string) => {
    user.read.push(text)
    return user.goesOn
  },
}))
vi.mock('@/shell/page', () => ({ openPageOf: () => ({}) }))
const { useReading } = await import('./useReading')
const { fillOnce } = await import('./fillOnce')

beforeEach(() => Object.assign(user, { read: [], goesOn: true }))

/** A form for a record that a colleague changes to `theirs` while it is open. */
function openForm(theirs: object) {
  const data = ref<{ 总额: string; members: number[] }>()
  const card = {
    data,
    state: ref<'loading' | 'loaded' | 'failed'>('loading'),
    reason: ref(''),
    reload: async () => void Object.assign(data, { value: { ...data.value!, ...theirs } }),
  }
  const form = reactive({ 总额: '', members: [] as number[] })
  const matters = () => ({ ...data.value! })
  fillOnce(form, card, matters)
  data.value = { 总额: '100.00', members: [1, 2] }
  card.state.value = 'loaded'
  return { card, form, reading: useReading({ card, matters, subject: '订单' }) }
}

const CHANGED = '订单信息已更新：总额由100.00改为120.00。'

test.each([
  ['nobody', {}, true, [], true],
  ['a colleague, and the user goes on', { 总额: '120.00' }, true, [CHANGED], true],
  ['a colleague, and the user looks at it', { 总额: '120.00' }, false, [CHANGED], false],
  ['a colleague, where it has no name', { members: [1] }, true, ['订单信息已更新。'], true],
])('a record was changed by %s', async (_, theirs, goesOn, read, isSent) => {
  const { form, reading } = openForm(theirs)
  user.goesOn = goesOn
  form.members.pop()
  reading.begin!()
  expect([await reading.isWanted(), user.read]).toEqual([isSent, read])
  expect(form, 'only the user changes the form').toEqual({ 总额: '100.00', members: [1] })
  reading.begin!()
  expect([await reading.isWanted(), user.read], 'asked once').toEqual([true, read])
})

test.each([
  ['refused: that is up to the next command', '订单不存在', true, []],
  ['not answered', '', false, ['加载失败，请重试']],
])('the record can’t be loaded again, %s', async (_, reason, isSent, read) => {
  const { card, reading } = openForm({})
  card.reload = async () => void Object.assign(card.state, { value: 'failed' })
  card.reason.value = reason
  expect([await reading.isWanted(), user.read]).toEqual([isSent, read])
})

test('after a refusal the user is told what has changed, and isn’t asked about it again', async () => {
  const { reading } = openForm({ 总额: '120.00' })
  reading.begin!()
  await reading.reload()
  reading.begin!()
  expect([await reading.isWanted(), user.read]).toEqual([true, [CHANGED]])
})
