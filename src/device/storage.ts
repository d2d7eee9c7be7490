import { debugLog } from '@/util/log'
import { hasPlugin, isNative } from './platform'

/** What is kept when the app is closed. Records are stored as JSON. */
export type StorageKey =
  | 'token'
  | 'userInfo'
  | 'phoneNumber'
  | 'flagId'
  | 'appFileInfo'
  | 'failedPackage'
  | 'securityDepositpaymentOrderId'
  | 'unansweredTries'
  | 'privacyConsent'
  | 'openingQuestions'
  | 'clockAhead'

/** With these, others could act as the user or learn who that is. A phone encrypts them by its Keychain or Keystore. */
const SECRETS: readonly string[] = ['token', 'userInfo'] satisfies StorageKey[]
const isSecret = (key: string) => SECRETS.includes(key) && hasPlugin('SecureStorage')

/**
 * All values, on a phone. They are read once at the start, and each change is also written to the phone's own store,
 * because a web view may empty its `localStorage`. A browser uses `localStorage`, not this.
 */
const values = new Map<string, string>()

const plain = () => import('@capacitor/preferences')
const safe = () => import('@aparajita/capacitor-secure-storage')

/** Writes run one after another, so that the last one counts. */
let writing: Promise<unknown> = Promise.resolve()
function write(step: () => Promise<unknown>): void {
  writing = writing.then(step).catch(failure => debugLog('device/storage', failure))
}

export async function openStorage(): Promise<void> {
  if (!isNative) return
  const { Preferences } = await plain()
  const { keys } = await Preferences.keys()
  await Promise.all(
    keys.map(async key => {
      const { value } = await Preferences.get({ key })
      values.set(key, value || (isSecret(key) ? await readSecret(key) : ''))
      // An older version of the app has stored it unencrypted: move it.
      if (value && isSecret(key)) write(() => keepSecret(key, value))
    }),
  )
}

/**
 * Encrypts a secret, and makes an empty entry for it in the plain store. A secret counts only with that entry: deleting
 * the app removes the entry, but an iPhone keeps the secret, which may then belong to another user.
 */
async function keepSecret(key: string, value: string): Promise<void> {
  const [{ Preferences }, { KeychainAccess, SecureStorage }] = await Promise.all([plain(), safe()])
  await SecureStorage.setDefaultKeychainAccess(KeychainAccess.afterFirstUnlockThisDeviceOnly) // in no backup
  await SecureStorage.setItem(key, value)
  await Preferences.set({ key, value: '' })
}

async function readSecret(key: string): Promise<string> {
  try {
    const { SecureStorage } = await safe()
    return (await SecureStorage.getItem(key)) ?? ''
  } catch (failure) {
    debugLog('device/storage', failure) // the user has to log in again
    return ''
  }
}

/** A full storage forgets, as on a phone. It must not stop what the user is doing. */
function keepInBrowser(key: string, value: string): void {
  try {
    localStorage.setItem(key, value)
  } catch (failure) {
    debugLog('device/storage', failure)
  }
}

export const storage = {
  get: (key: StorageKey): string => (isNative ? values.get(key) : localStorage.getItem(key)) ?? '',

  set(key: StorageKey, value: string): void {
    if (!isNative) return keepInBrowser(key, value)
    values.set(key, value)
    write(async () => {
      const { Preferences } = await plain()
      if (!isSecret(key)) return Preferences.set({ key, value })
      await keepSecret(key, value).catch(async failure => {
        await Preferences.remove({ key }) // without the entry, an old secret of another user doesn't count
        throw failure
      })
    })
  },

  remove(key: StorageKey): void {
    if (!isNative) return localStorage.removeItem(key)
    values.delete(key)
    write(async () => {
      const { Preferences } = await plain()
      await Preferences.remove({ key })
      if (!isSecret(key)) return
      const { SecureStorage } = await safe()
      await SecureStorage.removeItem(key)
    })
  },

  /** A stored record; undefined when there is none or it can't be read. */
  getRecord<T>(key: StorageKey): T | undefined {
    try {
      return JSON.parse(storage.get(key)) as T
    } catch {
      return undefined
    }
  },

  setRecord: (key: StorageKey, record: object): void => storage.set(key, JSON.stringify(record)),
}
