import { shallowRef } from 'vue'
import { onPageShow } from '@/shell/page'
import { currentUser } from '@/store/session'

/** Who is logged in. Whenever the page is shown he is looked at anew: another one may have changed his record. */
export function useCurrentUser() {
  const user = shallowRef(currentUser())
  onPageShow(() => {
    user.value = currentUser()
  })
  return user
}
