import type { UserRecord } from '@/api/records/user'
import { storage } from '@/device/storage'
import { closeLogin, type Route, startOver } from '@/shell/stack'
import { useAppStore } from '@/store/modules/app'
import { currentUser, rememberUser, removeTraces, storeSession } from '@/store/session'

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
 * Stores the session after a login, and opens the next page. If the user's last session had expired, he goes on with the
 * pages that were open. They are closed if it is another user, or if he is in another company now.
 */
export async function loginMethod(user: UserRecord, phone: string, target?: Route): Promise<void> {
  const { customerId } = currentUser()
  const isSameUser = rememberUser()
  storage.set('phoneNumber', phone)
  storeSession({ ...user, mobile: user.mobile || phone })
  const isSame = isSameUser() && customerId === user.customerId
  if (!isSame) removeTraces() // The last session may have ended without a logout.
  const store = useAppStore()
  const goesOn = isSame && closeLogin()
  if (!goesOn) store.forgetUser()
  store.refresh()
  if (!goesOn) await startOver(target ?? '/pages/Home/index')
}
