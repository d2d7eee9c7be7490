/*
 * Checks how a page reads its query and how it hands results to the page below. Each test starts
 * from a fresh stack, opens a page by its route and then reads it through `seen`, which calls
 * `usePage` as a component on the top page would. `usePage` throws if the name isn't the route on
 * top, so `seen` also proves which page was opened.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { createApp, ref } from 'vue'
import type { PageRoute } from '@/config/pages'

// `vi.hoisted` runs before the imports, so a global `history` exists by the time `page` and
// `stack` load.
vi.hoisted(() => Object.assign(globalThis, { history: { replaceState() {} } }))

const { pageKey, usePage } = await import('./page')
const { openPage, restartAt, startStack, topPage } = await import('./stack')

const files = Object.fromEntries(
  ['Login/index', 'Login/Agreement', 'market/ConfirmOrder', 'market/DeliveryRequest'].map(name => [
    `./pages/${name}.vue`,
    async () => ({ default: {} }),
  ]),
)

/** What the component on top sees of its page. */
const seen = <Name extends PageRoute>(name: Name) =>
  createApp({})
    .provide(pageKey, topPage.value!)
    .runWithContext(() => usePage(name))

// Leaves `Login/index` on top, which the hand-back test relies on when it calls `seen` without
// opening a page first.
beforeEach(() => startStack(files))

test('a query is read as what it was, whether it came from a page or from an address', async () => {
  for (const query of [
    { id: 7, orderCode: 'XS1' },
    { id: '7', orderCode: 'XS1' },
  ]) {
    await restartAt('/pages/market/DeliveryRequest', query as { id: number })
    const page = seen('pages/market/DeliveryRequest')
    expect([page.number('id'), page.text('id'), page.text('orderCode'), page.text('isTransport')]).toEqual([
      7,
      '7',
      'XS1',
      '',
    ])
  }
  // Above 9007199254740991 a number loses its last digits, so `number` returns the text unchanged.
  const long = '1752345678901234567'
  await restartAt('/pages/market/DeliveryRequest', { id: long as never })
  expect(seen('pages/market/DeliveryRequest').number('id'), 'an id with more digits than a number holds').toBe(long)
  await restartAt('/pages/Login/Agreement', { id: 22, fromUs: true })
  expect(seen('pages/Login/Agreement').record('fromUs')).toBe(true)
})

test('a record is a copy: a form that changes it changes nothing of the page that handed it over', async () => {
  const data = [{ companyName: 'A' }] as never
  await openPage('/pages/market/ConfirmOrder', { data })
  const page = seen('pages/market/ConfirmOrder')
  // `record` builds its value anew at each call, so emptying this copy must not show in the next
  // one.
  page.record('data')!.pop()
  expect(page.record('data')).toEqual(data)
})

test('a page hands back to the one below', async () => {
  const agreed = ref(false)
  const setContactsData = vi.fn()
  const form = seen('pages/Login/index')
  form.offer({ isChecked: agreed })
  // A second offer is merged into the first: `isChecked` is still there below.
  form.offer({ setContactsData })
  await openPage('/pages/Login/Agreement', { id: 22 })
  const { below } = seen('pages/Login/Agreement')
  // A plain `true` is assigned, and it has to arrive in the ref `agreed` that the form offered.
  below.isChecked = true
  below.setContactsData?.({} as never)
  // The form never offered this one, so the optional call does nothing and must not throw.
  below.setAdressData?.({} as never)
  expect(agreed.value).toBe(true)
  expect(setContactsData).toHaveBeenCalledOnce()
})

/** Never run: the type check reads it. */
export function misspelt(): void {
  // @ts-expect-error it needs its id
  void openPage('/pages/Login/Agreement')
  // @ts-expect-error a query key
  void openPage('/pages/Login/Agreement', { id: 22, formUs: true })
  // @ts-expect-error a route
  void openPage('/pages/Login/Agrement')
  const page = usePage('pages/contactsManage/contactsList')
  // @ts-expect-error a query key
  page.text('pagetype')
  // @ts-expect-error a hand-back
  page.below.setContactData?.()
  // @ts-expect-error a hand-back
  page.offer({ checked: true })
  // @ts-expect-error a title button
  page.onButton({ 新增联系人: () => {} })
  // @ts-expect-error the filter button opens its sheet by itself
  usePage('pages/addressManage/addressList').onButton({ 新增地址() {}, filter() {} })
}
