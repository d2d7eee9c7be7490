import { debugLog } from '@/util/log'
import { hasPlugin, isNative } from './platform'

/** What outlives the app. Records are kept as JSON text. */
export type StorageKey =
  | 'token'
  | 'userInfo'
  | 'phoneNumber'
  | 'flagId'
  | 'appFileInfo'
  | 'failedPackage'
  | 'securityDepositpaymentOrderId'
  | 'paymentsUnderWay'
  | 'privacyConsent'

/** With these one could act as the user, or learn who he is: they lie in the phone's safe, Keychain or Keystore. */
const SECRETS: readonly string[] = ['token', 'userInfo'] satisfies StorageKey[]
const isSecret = (key: string) => SECRETS.includes(key) && hasPlugin('SecureStorage')

/**
 * The phone's store answers later, and a web view may empty its own: so on a phone all values are read once
 * at start, and written through. A browser has them at hand.
 */
const values = new Map<string, string>()

const plain = () => import('@capacitor/preferences')
const safe = () => import('@aparajita/capacitor-secure-storage')

/** Writes follow one another: the last word counts. */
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
      // An older version of the app had it here.
      if (value && isSecret(key)) write(() => keepSecret(key, value))
    }),
  )
}

/**
 * The plain store has an empty entry for each secret. It ends with the app, while an iPhone's safe still knows who was
 * logged in before the app was deleted.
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
    debugLog('device/storage', failure) // The user logs in again.
    return ''
  }
}

export const storage = {
  get: (key: StorageKey): string => (isNative ? values.get(key) : localStorage.getItem(key)) ?? '',

  set(key: StorageKey, value: string): void {
    if (!isNative) return localStorage.setItem(key, value)
    values.set(key, value)
    write(async () => {
      const { Preferences } = await plain()
      if (!isSecret(key)) return Preferences.set({ key, value })
      await keepSecret(key, value).catch(async failure => {
        await Preferences.remove({ key }) // What the safe still holds may be somebody else's.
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
