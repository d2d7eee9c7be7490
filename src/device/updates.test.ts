/*
 * Checks which failed downloads are blamed on the package, and that neither a wrong version nor a
 * failed start goes unnoticed. The pretended plugin reports the given percentages and then fails,
 * while the signature is really verified, with a key pair made for this run. The mocks read
 * `phone` when they are called, so a test fills it first.
 */
import { sign } from 'node:crypto'
import { expect, test, vi } from 'vitest'
import { downloadPackage, hasFailed, UnusablePackage } from './updates'

const phone = vi.hoisted(() => ({ platform: '', tell: (_: unknown) => {}, percents: [] as number[], failed: '' }))
/**
 * Hoisted, because the mocked settings below need the key before `./updates` is loaded. It is
 * exported as PKCS#1, since `isOurs` puts `KEY_HEAD` in front of the bytes, and that head fits
 * only 2048 bits.
 */
const keys = await vi.hoisted(async () => {
  const { generateKeyPairSync } = await import('node:crypto')
  const encoding = { type: 'pkcs1', format: 'pem' } as const
  return generateKeyPairSync('rsa', { modulusLength: 2048, privateKeyEncoding: encoding, publicKeyEncoding: encoding })
})

vi.mock('@/config/settings', () => ({ UPDATE_KEY: keys.publicKey.replaceAll('\n', '\\n') }))
vi.mock('./http', () => ({
  // The proof covers '1.0.12 c' whatever is asked for. For 99.0.0, `isOurs` verifies '99.0.0 c'
  // against it and fails.
  getJson: async () => ({
    checksum: 'c',
    sessionKey: 's',
    proof: sign('sha256', Buffer.from('1.0.12 c'), keys.privateKey).toString('base64'),
  }),
}))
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
      // The last percentage decides. Android needs more than 70, so 70 is still the network and 71
      // the package; on iOS 70 is enough, as the limit is 69.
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

test('a signed package can not come as another version', async () => {
  phone.percents = []
  await expect(downloadPackage('https://files/p.zip', '99.0.0')).rejects.toThrow('Not signed as version 99.0.0')
})

test('a version that was taken back is remembered, though the plugin tells of it once', async () => {
  expect(await hasFailed('1.0.12')).toBe(false)
  phone.failed = '1.0.12'
  // The first call stores the version and uses up the plugin's report, so the second can only know
  // it from the storage.
  expect([await hasFailed('1.0.12'), await hasFailed('1.0.12'), await hasFailed('1.0.13')]).toEqual([true, true, false])
})
