import type { LostNotice } from '@/composables/useSubmit'
import { loginOut } from '@/store/session'

/** When the answer to closing an account is lost, the next login shows whether it still exists. */
export const lostCancellation: LostNotice = {
  text: '账户可能已经注销。请重新登录核对。',
  look: () => loginOut(),
}
