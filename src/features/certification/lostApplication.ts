import type { CommandName } from '@/api/commandName'
import type { LostNotice } from '@/composables/useSubmit'
import { lookAt } from '@/shell/stack'

/** When no answer came to an application, the list of applications knows whether it was filed. */
export const lostApplication = (of: CommandName): LostNotice => ({
  text: '认证申请可能已经提交。请先到认证审核查询核对，以免重复提交。',
  look: () => lookAt('/pages/Home/AuthList'),
  of,
})
