import type { UserRecord } from '@/api/records/user'
import { storage } from '@/device/storage'
import { closeLogin, openAddress, openPages, type Route, startOver } from '@/shell/stack'
import { useAppStore } from '@/store/modules/app'
import { currentUser, removeTraces, storeSession } from '@/store/session'

/** The page to open after the login if the user still has to be certified; undefined for the home tab. */
export function certificationPage({
  registerProveType,
  proveType,
}: Pick<UserRecord, 'registerProveType' | 'proveType'>): Route | undefined {
  if ([1, 2, 3].some(type => type === registerProveType) && proveType !== undefined && !proveType)
    return '/pages/Home/PersonAuth'
  if (registerProveType === 2 && proveType === 1) return '/pages/Home/BusinessAuth'
}

/**
 * Stores the session after a login, and opens the next page. If the user's last session had expired, the pages that
 * were open stay open below, and none of them opens again. They are closed if it is another user, or if he is in
 * another company now.
 */
export async function loginMethod(user: UserRecord, phone: string, target?: Route): Promise<void> {
  const last = currentUser()
  const isSame = last.userId === user.userId && last.customerId === user.customerId
  storage.set('phoneNumber', phone)
  storeSession(user)
  if (!isSame) removeTraces() // The last session may have ended without a logout.
  const store = useAppStore()
  const goesOn = isSame && closeLogin()
  if (!goesOn) store.forgetUser()
  store.refresh()
  if (!goesOn) await startOver(target ?? '/pages/Home/index')
  else if (target && !openPages.value.some(({ route }) => `/${route}` === target)) await openAddress(target, 'back')
}
