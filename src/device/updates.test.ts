import { expect, test, vi } from 'vitest'
import { downloadPackage, hasFailed, UnusablePackage } from './updates'

const phone = vi.hoisted(() => ({ platform: '', tell: (_: unknown) => {}, percents: [] as number[], failed: '' }))

vi.mock('@/config/settings', () => ({ UPDATE_KEY: 'key' }))
vi.mock('./http', () => ({ getJson: async () => ({ checksum: 'c', sessionKey: 's' }) }))
vi.mock('./platform', () => ({
  isNative: true,
  get platform() {
    return phone.platform
  },
}))
vi.mock('./storage', () => {
  const kept = new Map<string, string>()
  return { storage: { get: (key: string) => kept.get(key) ?? '', set: kept.set.bind(kept) } }
})
vi.mock('@capgo/capacitor-updater', () => ({
  CapacitorUpdater: {
    async getFailedUpdate() {
      const { failed } = phone
      phone.failed = ''
      return failed && { bundle: { version: failed } }
    },
    list: async () => ({ bundles: [] }),
    addListener: async (_: string, tell: typeof phone.tell) => {
      phone.tell = tell
      return { remove() {} }
    },
    async download() {
      for (const percent of phone.percents) phone.tell({ type: 'download', data: { percent } })
      throw new Error('Failed to download')
    },
  },
}))

/** How far the plugin counts before it gives up. */
test.each([
  ['android', 'the network ends', [0, 5, 70], false],
  ['android', 'the signature is wrong', [0, 5, 70, 71], true],
  ['ios', 'the network ends', [0], false],
  ['ios', 'the signature is wrong', [0, 70], true],
])('on %s, %s', async (platform, _, percents, isUnusable) => {
  Object.assign(phone, { platform, percents })
  const failure = await downloadPackage('https://files/p.zip', '1.0.12').catch(reason => reason)
  expect(failure instanceof UnusablePackage).toBe(isUnusable)
})

test('a version that was taken back is remembered, though the plugin tells of it once', async () => {
  expect(await hasFailed('1.0.12')).toBe(false)
  phone.failed = '1.0.12'
  expect([await hasFailed('1.0.12'), await hasFailed('1.0.12'), await hasFailed('1.0.13')]).toEqual([true, true, false])
})
