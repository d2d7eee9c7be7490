import { ref } from 'vue'
import { accountApi } from '@/api/accountApi'
import type { UserRecord } from '@/api/records/user'
import { setBadge } from '@/device/badge'
import { storage } from '@/device/storage'
import { startOver } from '@/shell/stack'

/** The user who is logged in. The record is in the phone's storage, so it is still there after a restart. */

/** Without a readable record nobody is: the next login stores it anew. */
export const isLoggedIn = (): boolean => storage.get('token') !== '' && !!currentUser().userId

/** Makes `currentUser` reactive: counts the changes of the stored record. */
const changes = ref(0)

export function currentUser(): Partial<UserRecord> {
  void changes.value
  return storage.getRecord<UserRecord>('userInfo') ?? {}
}

function store(user: Partial<UserRecord>): void {
  storage.setRecord('userInfo', user)
  changes.value++
}

/** Whether the user trades as a person, not for a company. */
export const isNaturalPerson = (): boolean => Number(currentUser().registerProveType) === 1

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
export function storeSession(user: UserRecord): void {
  storage.set('flagId', String(user.userId)) // kept after a logout, to know the last user
  storage.set('token', user.token)
  store(user)
}

/** Changes fields of the stored user record. */
export const HANDLE_LOGIN = (fields: Partial<UserRecord>): void => store({ ...currentUser(), ...fields })

/**
 * Ends the session and opens the login. With `force` the platform isn't told, because it has ended the session itself.
 */
export async function loginOut(force = false): Promise<void> {
  if (!force) accountApi.update_logout_status({ userId: currentUser().userId ?? '' }).catch(() => {}) // not awaited
  void setBadge(0)
  storage.remove('token')
  storage.remove('userInfo')
  await startOver('/pages/Login/index')
}
