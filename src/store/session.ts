import { accountApi } from '@/api/accountApi'
import type { UserRecord } from '@/api/records/user'
import { setBadge } from '@/device/badge'
import { storage } from '@/device/storage'
import { restartAt } from '@/shell/stack'

/** Who is logged in. The record lives in the phone's storage, where it outlasts the app. */

export const isLoggedIn = (): boolean => storage.get('token') !== ''

export const currentUser = (): Partial<UserRecord> => storage.getRecord<UserRecord>('userInfo') ?? {}

/** Whether he trades for himself, not for a company. */
export const isNaturalPerson = (): boolean => Number(currentUser().registerProveType) === 1

/** Keeps the session that a login or a renewed login answers. */
export function storeSession(user: UserRecord): void {
  storage.set('token', user.token)
  storage.setRecord('userInfo', user)
}

/** Takes changed fields of the user's record over into the stored one. */
export function HANDLE_LOGIN(changes: Partial<UserRecord>): void {
  storage.setRecord('userInfo', { ...currentUser(), ...changes })
}

/** Ends the session and goes to the login. With `force` the platform has ended it already and is not told. */
export async function loginOut(force = false): Promise<void> {
  if (!force) await accountApi.update_logout_status({ userId: currentUser().userId ?? '' }).catch(() => {})
  void setBadge(0)
  storage.remove('token')
  storage.remove('userInfo')
  await restartAt('/pages/Login/index')
}
