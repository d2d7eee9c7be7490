import type { LostNotice } from '@/composables/useSubmit'
import { lookAt } from '@/shell/stack'

/** For an application for a service whose answer was lost. If it was filed, its message doesn't open any more. */
export const lostServiceApplication: LostNotice = {
  text: '申请可能已经提交。请从消息重新进入核对，以免重复提交。',
  look: () => lookAt('/pages/Home/MsgList'),
}
