import type { UserRecord } from '@/api/records/user'
import { storage } from '@/device/storage'
import { openPage, restartAt, type Route } from '@/shell/stack'
import { useAppStore } from '@/store/modules/app'
import { storeSession } from '@/store/session'

/** Where a login leads users whose certification is missing; undefined for the home tab. */
export function certificationPage({
  registerProveType,
  proveType,
}: Pick<UserRecord, 'registerProveType' | 'proveType'>): Route | undefined {
  const is = (value: unknown, number: number) => value != null && Number(value) === number
  if ([1, 2, 3].some(type => is(registerProveType, type)) && is(proveType, 0)) return '/pages/Home/PersonAuth'
  if (is(registerProveType, 2) && is(proveType, 1)) return '/pages/Home/BusinessAuth'
}

/** Stores the session that a login has answered, and goes where the user is sent. */
export async function loginMethod(user: UserRecord, phone: string, target?: Route): Promise<void> {
  storage.set('flagId', String(user.userId))
  storage.set('phoneNumber', phone)
  storeSession(user)
  const store = useAppStore()
  store.forgetUser()
  store.refresh()
  await (target ? openPage(target) : restartAt('/pages/Home/index'))
}
