import { isNative } from './platform'

/** What outlives the app. Records are kept as JSON text. */
export type StorageKey =
  | 'token'
  | 'userInfo'
  | 'phoneNumber'
  | 'flagId'
  | 'appFileInfo'
  | 'securityDepositpaymentOrderId'
  | 'paymentsUnderWay'
  | 'privacyConsent'

/**
 * The phone's store answers later, and a web view may empty its own: so on a phone all values are read once
 * at start, and written through. A browser has them at hand.
 */
const values = new Map<string, string>()

const plugin = () => import('@capacitor/preferences')

export async function openStorage(): Promise<void> {
  if (!isNative) return
  const { Preferences } = await plugin()
  const { keys } = await Preferences.keys()
  await Promise.all(keys.map(async key => values.set(key, (await Preferences.get({ key })).value ?? '')))
}

export const storage = {
  get: (key: StorageKey): string => (isNative ? values.get(key) : localStorage.getItem(key)) ?? '',

  set(key: StorageKey, value: string): void {
    if (!isNative) return localStorage.setItem(key, value)
    values.set(key, value)
    void plugin().then(({ Preferences }) => Preferences.set({ key, value }))
  },

  remove(key: StorageKey): void {
    if (!isNative) return localStorage.removeItem(key)
    values.delete(key)
    void plugin().then(({ Preferences }) => Preferences.remove({ key }))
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
