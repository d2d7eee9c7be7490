/*
 * Loads a record anew after a colleague's change and checks what `useReading` tells, asks and
 * leaves alone. The texts that the user reads collect in `user.read`, and `user.goesOn` is his
 * answer to a question. Every test calls `begin` before it compares, because that fixes the record
 * on the page as the one he has read; `isWanted` or `tellChanges` then holds it against what
 * `again` loads.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { reactive, ref } from 'vue'

const user = vi.hoisted(() => ({ read: [] as string[], goesOn: true }))
vi.mock('@/shell/feedback', () => ({
  tell: async (text: string) => user.read.push(text),
  ask: async (text: string, { cancelText }: { cancelText: string }) => {
    // Joined with the label of the cancel button, so the expected text also shows which one was
    // offered: 返回修改 for a form, 查看修改 for a decision.
    user.read.push(`${text}${cancelText}`)
    return user.goesOn
  },
}))
// Without a `scroller`, `nameOf` finds no label, so a changed `members` stays without a name.
vi.mock('@/shell/page', () => ({ openPageOf: () => ({}) }))
const { useReading } = await import('./useReading')
const { fillOnce } = await import('./fillOnce')

interface Order {
  id: number
  总额: string
  members: number[]
}
const MINE: Order = { id: 1, 总额: '100.00', members: [1, 2] }

beforeEach(() => Object.assign(user, { read: [], goesOn: true }))

/** A form for a record that a colleague changes to `theirs` while it is open. */
function openForm(theirs?: Partial<Order>, isDecision = false) {
  const data = ref<Order>()
  const card = { data, state: ref('loaded' as const), again: async () => theirs && { ...MINE, ...theirs, id: 2 } }
  const form = reactive({ 总额: '', members: [] as number[] })
  const matters = ({ 总额, members }: Order) => ({ 总额, members })
  fillOnce(form, card, () => matters(data.value!))
  data.value = MINE
  return { data, form, reading: useReading({ card, matters, subject: '订单', isDecision }) }
}

const CHANGED = '订单信息已更新：总额由100.00改为120.00。'

test.each<[string, Partial<Order> | undefined, boolean, string[], boolean]>([
  ['nobody', {}, true, [], true],
  ['a colleague, and the user goes on', { 总额: '120.00' }, true, [`${CHANGED}返回修改`], true],
  ['a colleague, and the user goes back to his form', { 总额: '120.00' }, false, [`${CHANGED}返回修改`], false],
  ['a colleague, where it has no name', { members: [1] }, true, ['订单信息已更新。返回修改'], true],
  ['somebody who has removed it, or nobody can tell: the platform decides', undefined, true, [], true],
])('a record was changed by %s', async (_, theirs, goesOn, read, isSent) => {
  const { data, form, reading } = openForm(theirs)
  user.goesOn = goesOn
  // An edit in the form must not reach the record: if both shared the array, the colleague's `[1]`
  // would equal the old value and his change would go unnoticed.
  form.members.pop()
  reading.begin()
  expect([await reading.isWanted(), user.read]).toEqual([isSent, read])
  expect([form, data.value!.id], 'form and record stay as they are').toEqual([{ 总额: '100.00', members: [1] }, 1])
  // The loaded record now counts as read, so 120.00 is compared with 120.00.
  reading.begin()
  expect([await reading.isWanted(), user.read], 'asked once').toEqual([true, read])
})

test.each([
  ['goes on, with the record that he has read', true, 1],
  ['looks at the new one', false, 2],
])('who decides on a changed record %s', async (_, goesOn, id) => {
  const { data, reading } = openForm({ 总额: '120.00' }, true)
  user.goesOn = goesOn
  reading.begin()
  expect([await reading.isWanted(), user.read, data.value!.id]).toEqual([goesOn, [`${CHANGED}查看修改`], id])
})

test('after a refusal the user is told what has changed, and isn’t asked about it again', async () => {
  const { reading } = openForm({ 总额: '120.00' })
  reading.begin()
  expect(await reading.tellChanges()).toBe(true)
  reading.begin()
  expect([await reading.isWanted(), user.read]).toEqual([true, [CHANGED]])
})

test('who tries again before he could be told is asked', async () => {
  const { reading } = openForm({ 总额: '120.00' })
  reading.begin()
  // Not awaited: the next `begin` raises `question` before the load ends, so this call gives up
  // and `read` keeps 100.00 for the comparison after it.
  const isTold = reading.tellChanges()
  reading.begin()
  expect([await isTold, user.read]).toEqual([false, []])
  expect([await reading.isWanted(), user.read]).toEqual([true, [`${CHANGED}返回修改`]])
})

test('who confirms an old amount after the page has loaded the new one by itself is told', async () => {
  const { data, reading } = openForm({ 总额: '120.00' }, true)
  reading.begin()
  // What counts is the record at the tap, still 100.00, not this one.
  data.value = { ...MINE, 总额: '120.00' }
  expect([await reading.tellChanges(), user.read]).toEqual([true, [CHANGED]])
})
