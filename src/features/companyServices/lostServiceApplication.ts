import type { LostNotice } from '@/composables/useSubmit'
import { returnTo } from '@/shell/stack'

/** A company applies for a service from a message, which doesn't open any more once the application is there. */
export const lostServiceApplication: LostNotice = {
  text: '申请可能已经提交。请从消息重新进入核对，以免重复提交。',
  look: () => returnTo('/pages/Home/MsgList'),
}
