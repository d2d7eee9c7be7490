import { onBackPress } from '@/shell/page'
import { replacePage } from '@/shell/stack'

/** For the pages that take the login's place: the way to it, also for the back key. */
export function useWayToLogin(): () => void {
  const toLogin = () => void replacePage('/pages/Login/index')
  onBackPress(() => {
    toLogin()
    return true
  })
  return toLogin
}
