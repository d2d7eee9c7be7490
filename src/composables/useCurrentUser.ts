import { shallowRef } from 'vue'
import { onPageShow } from '@/shell/page'
import { currentUser } from '@/store/session'

/** The user who is logged in. Read again whenever the page is shown, because another page may have changed it. */
export function useCurrentUser() {
  const user = shallowRef(currentUser())
  onPageShow(() => {
    user.value = currentUser()
  })
  return user
}
