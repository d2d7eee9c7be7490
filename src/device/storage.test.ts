/*
 * Plays several starts of the app on one pretended phone, to check what a login leaves behind.
 * Each `run` loads the storage module afresh, so what it held in memory is gone, and only
 * `phone.plain` and the `localStorage` behind the safe carry over to the next start. Tests change
 * the flags in `phone` between starts, and `beforeEach` sets them back.
 */
import { beforeEach, expect, test, vi } from 'vitest'

/** The phone: its plain store, which backups and cables can read, and beside it the safe, here the plugin's own for browsers. */
const phone = vi.hoisted(() => ({
  plain: new Map<string, string>(),
  safeIsBroken: false,
  hasSafe: true,
  isNative: true,
}))

vi.mock('./platform', () => ({
  get isNative() {
    return phone.isNative
  },
  hasPlugin: () => phone.hasSafe,
}))
vi.mock('@capacitor/preferences', () => ({
  Preferences: {
    keys: async () => ({ keys: [...phone.plain.keys()] }),
    get: async ({ key }: { key: string }) => ({ value: phone.plain.get(key) ?? null }),
    set: async ({ key, value }: { key: string; value: string }) => void phone.plain.set(key, value),
    remove: async ({ key }: { key: string }) => void phone.plain.delete(key),
  },
}))
const write = localStorage.setItem
Object.assign(localStorage, {
  setItem(key: string, value: string) {
    // Only writing breaks. Reading still works, so a secret that was stored before can still be
    // found.
    if (phone.safeIsBroken) throw new Error('broken')
    write(key, value)
  },
})

beforeEach(() => {
  phone.plain.clear()
  Object.assign(phone, { safeIsBroken: false, hasSafe: true, isNative: true })
  localStorage.clear()
})

/** Starts the app, lets it do something, and closes it when all is written. */
async function run<T>(act: (storage: typeof import('./storage').storage) => T): Promise<T> {
  // Without this, the import below would return the module already loaded, with its filled
  // `values`, and nothing would have to be read again.
  vi.resetModules()
  await import('@aparajita/capacitor-secure-storage') // On a busy machine that takes longer than the writing below.
  const { openStorage, storage } = await import('./storage')
  await openStorage()
  const result = act(storage)
  // `set`, `remove` and the move at the start only queue their writes and return no promise to
  // wait for.
  await new Promise(resolve => setTimeout(resolve, 20))
  return result
}

const tokenAtStart = () => run(storage => storage.get('token'))
const readable = () => JSON.stringify([...phone.plain])

test('who is logged in stays so, and nothing that lies in the clear tells who', async () => {
  phone.plain.set('token', 'abc').set('userInfo', '{"name":"王建国"}').set('phoneNumber', '138') // by an older version
  expect(await tokenAtStart()).toBe('abc')
  // The move empties the values but keeps the keys: `token` and `userInfo` now have '' here, while
  // `phoneNumber` is no secret and keeps '138'.
  expect(readable()).not.toMatch(/abc|王建国/)
  expect(
    await run(storage => [storage.get('token'), storage.getRecord('userInfo'), storage.get('phoneNumber')]),
  ).toEqual(['abc', { name: '王建国' }, '138'])
})

test('the next start knows the last who has logged in, or nobody', async () => {
  await run(storage => {
    // Three writes wait in the queue. Side by side, the removal could finish last and take 'b'
    // with it.
    storage.set('token', 'a')
    storage.remove('token')
    storage.set('token', 'b')
  })
  expect(await tokenAtStart()).toBe('b')
  await run(storage => storage.remove('token'))
  expect(await tokenAtStart()).toBe('')
})

test('an app that was deleted and installed again knows nobody, though the safe still does', async () => {
  await run(storage => storage.set('token', 'abc'))
  phone.plain.clear()
  // `openStorage` goes through the keys of the plain store, so without an entry it doesn't ask the
  // safe for its 'abc'.
  expect(await tokenAtStart()).toBe('')
})

test('without a safe: who was logged in stays so, a new login ends with the app, and never becomes another', async () => {
  phone.plain.set('token', 'old')
  phone.safeIsBroken = true
  expect(await tokenAtStart()).toBe('old')
  // The first start failed to move 'old', but it empties the plain value only after the safe has
  // taken it, so the second start still finds it.
  expect(await tokenAtStart()).toBe('old')

  phone.safeIsBroken = false
  await tokenAtStart() // moves it
  phone.safeIsBroken = true
  expect(await run(storage => (storage.set('token', 'new'), storage.get('token')))).toBe('new')
  // The safe still holds 'old'. The failed `set` has removed the empty plain entry, or this start
  // would read 'old' from the safe.
  expect(await tokenAtStart()).toBe('')
})

test('an installed app that is older than the safe goes on as it did', async () => {
  phone.hasSafe = false
  await run(storage => storage.set('token', 'abc'))
  expect(await tokenAtStart()).toBe('abc')
  phone.hasSafe = true
  expect(await tokenAtStart()).toBe('abc')
  expect(readable()).not.toContain('abc')
})

test.each([true, false])('a storage that takes nothing more stops nobody; on a phone: %s', async isNative => {
  Object.assign(phone, { isNative, safeIsBroken: true })
  // On a phone the failure ends in the `catch` of the queue, in a browser in that of
  // `keepInBrowser`. If `set` threw, `run` would reject.
  expect(await run(storage => storage.set('token', 'abc'))).toBeUndefined()
})
