import { ref } from 'vue'
import { accountApi } from '@/api/accountApi'
import type { UserRecord } from '@/api/records/user'
import { setBadge } from '@/device/badge'
import { storage } from '@/device/storage'
import { startOver } from '@/shell/stack'

/** Who is logged in. The record lives in the phone's storage, where it outlasts the app. */

export const isLoggedIn = (): boolean => storage.get('token') !== ''

/** Rises when the stored record changes: what a screen computes from it follows. */
const changes = ref(0)

export function currentUser(): Partial<UserRecord> {
  void changes.value
  return storage.getRecord<UserRecord>('userInfo') ?? {}
}

function store(user: Partial<UserRecord>): void {
  storage.setRecord('userInfo', user)
  changes.value++
}

/** Whether he trades for himself, not for a company. */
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

/** Keeps the session that a login or a renewed login answers. */
export function storeSession(user: UserRecord): void {
  storage.set('flagId', String(user.userId)) // It stays after a logout: who was the last.
  storage.set('token', user.token)
  store(user)
}

/** Takes changed fields of the user's record over into the stored one. */
export const HANDLE_LOGIN = (fields: Partial<UserRecord>): void => store({ ...currentUser(), ...fields })

/** Ends the session and goes to the login. With `force` the platform has ended it already and is not told. */
export async function loginOut(force = false): Promise<void> {
  if (!force) accountApi.update_logout_status({ userId: currentUser().userId ?? '' }).catch(() => {}) // Nobody waits.
  void setBadge(0)
  storage.remove('token')
  storage.remove('userInfo')
  await startOver('/pages/Login/index')
}
