import { ref } from 'vue'
import { accountApi } from '@/api/accountApi'
import { numberIn } from '@/api/inForm'
import type { UserRecord } from '@/api/records/user'
import { setBadge } from '@/device/badge'
import { storage } from '@/device/storage'
import { startOver } from '@/shell/stack'
import { filled } from '@/util/filled'

/** The user who is logged in. The record is in the phone's storage, so it is still there after a restart. */

/** Without a readable record nobody is: the next login stores it anew. */
export const isLoggedIn = (): boolean => storage.get('token') !== '' && !!storage.getRecord('userInfo')

/** Makes `currentUser` reactive: counts the changes of the stored record. */
const changes = ref(0)

export function currentUser(): Partial<UserRecord> {
  void changes.value
  return storage.getRecord<UserRecord>('userInfo') ?? {}
}

/** The numbers in the record. The type asks for all of them. */
const NUMBERS: {
  [Name in keyof UserRecord as NonNullable<UserRecord[Name]> extends number | '' ? Name : never]-?: true
} = { userId: true, registerProveType: true, proveType: true, customerId: true, shopId: true, taxRate: true }

/**
 * Brings the stored record into the form of its type, as the platform's answers are. Older versions of the app have
 * stored it as it came, with texts for some numbers and null for what is missing.
 */
export function bringUserInForm(): void {
  if (!isLoggedIn()) return
  const fields = Object.entries(filled(currentUser()))
  const user = Object.fromEntries(
    fields.map(([name, value]) => [name, name in NUMBERS ? numberIn(String(value)) : value]),
  )
  if (JSON.stringify(user) !== storage.get('userInfo')) store(user)
}

function store(user: Partial<UserRecord>): void {
  storage.setRecord('userInfo', user)
  changes.value++
}

/**
 * Whether the user trades as a person: he registered as one, or still has an account of his own at the bank after a company
 * has let him go. Whoever is certified for a company acts for it.
 */
export const isNaturalPerson = ({ registerProveType, proveType, bankUserId } = currentUser()): boolean =>
  proveType !== 2 && (registerProveType === 1 || (proveType === 1 && !!bankUserId))

/**
 * For what is done after a question to the user or a pause: by then somebody else may be logged in. Answers of the
 * platform need no such check, they only reach the user who asked.
 *
 *     const isSameUser = rememberUser()
 *     await tell('设置成功，请重新登录！')
 *     if (isSameUser()) await loginOut()
 */
export function rememberUser(): () => boolean {
  const id = storage.get('flagId')
  return () => isLoggedIn() && storage.get('flagId') === id
}

/** Stores the session after a login or its renewal. */
export function storeSession(user: Partial<UserRecord> & { token: string }): void {
  storage.set('flagId', String(user.userId ?? user.mobile)) // kept after a logout, to know the last user
  storage.set('token', user.token)
  store(user)
}

/** Changes fields of the stored user record. */
export const HANDLE_LOGIN = (fields: Partial<UserRecord>): void => store({ ...currentUser(), ...fields })

/** Removes what a user leaves on the phone: files he has opened or photographed, and what his pages have asked. */
export function removeTraces(): void {
  storage.remove('openingQuestions')
  // Only a browser can lack the script, and it has no such files.
  import('@/shell/documents').then(({ forgetFiles }) => forgetFiles()).catch(() => {})
}

/**
 * Ends the session and opens the login. With `force` the platform isn't told, because it has ended the session itself.
 */
export async function loginOut(force = false): Promise<void> {
  if (!force) accountApi.update_logout_status({ userId: currentUser().userId ?? '' }).catch(() => {}) // not awaited
  void setBadge(0)
  storage.remove('token')
  storage.remove('userInfo')
  removeTraces()
  await startOver('/pages/Login/index')
}
