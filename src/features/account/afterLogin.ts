import type { UserRecord } from '@/api/records/user'
import { storage } from '@/device/storage'
import { closeLogin, openAddress, type Route, startOver } from '@/shell/stack'
import { useAppStore } from '@/store/modules/app'
import { rememberUser, storeSession } from '@/store/session'

/** Where a login leads users whose certification is missing; undefined for the home tab. */
export function certificationPage({
  registerProveType,
  proveType,
}: Pick<UserRecord, 'registerProveType' | 'proveType'>): Route | undefined {
  const is = (value: unknown, number: number) => value != null && Number(value) === number
  if ([1, 2, 3].some(type => is(registerProveType, type)) && is(proveType, 0)) return '/pages/Home/PersonAuth'
  if (is(registerProveType, 2) && is(proveType, 1)) return '/pages/Home/BusinessAuth'
}

/**
 * Stores the session that a login has answered, and goes where the user is sent. Whose session had only run out finds
 * his pages below that, as they were; anybody else finds nothing of the one before.
 */
export async function loginMethod(user: UserRecord, phone: string, target?: Route): Promise<void> {
  const isSameUser = rememberUser()
  storage.set('phoneNumber', phone)
  storeSession(user)
  const store = useAppStore()
  const goesOn = isSameUser() && closeLogin()
  if (!goesOn) store.forgetUser()
  store.refresh()
  if (!goesOn) await startOver(target ?? '/pages/Home/index')
  else if (target) await openAddress(target, 'back')
}
