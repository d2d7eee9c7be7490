import type { LostNotice } from '@/composables/useSubmit'
import { loginOut } from '@/store/session'

/** When nobody knows whether an account is still there, the next login shows it. */
export const lostCancellation: LostNotice = {
  text: '账户可能已经注销。请重新登录核对。',
  look: () => loginOut(),
}
