import type { CommandName } from '@/api/commandName'
import type { LostNotice } from '@/composables/useSubmit'
import { lookAt } from '@/shell/stack'

/** For an application whose answer was lost: the user can look in the list of applications. */
export const lostApplication = (of: CommandName): LostNotice => ({
  text: '认证申请可能已经提交。请先到认证审核查询核对，以免重复提交。',
  look: () => lookAt('/pages/Home/AuthList'),
  of,
})
