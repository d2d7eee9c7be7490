import type { CommandName } from '@/api/commandName'
import type { LostNotice } from '@/composables/useSubmit'
import { lookAt } from '@/shell/stack'

/** For opening or changing an account when the answer was lost: the user can look at the account's page. */
export const lostAccount = (of: CommandName): LostNotice => ({
  text: '账户信息可能已经提交。请先到账户信息核对，以免重复提交。',
  look: () => lookAt('/pages/sellerCenter/shopManage/accountInfo'),
  of,
})
