import { certificationPage } from '@/features/account/afterLogin'
import { ask, tell } from '@/shell/feedback'
import { openPage } from '@/shell/stack'
import { currentUser } from '@/store/session'

/** Whether the user may see prices and order from the mall: only certified companies may. */
export const mayBuy = (): boolean => currentUser().proveType === 2

/** Tells a user who may not buy why, and offers to open the certification if the user can do it. */
export async function askToCertify(): Promise<void> {
  const text = '企业认证后才能查看价格和下单'
  const way = certificationPage(currentUser())
  if (!way) await tell(text)
  else if (await ask(`${text}，是否去认证？`, { confirmText: '去认证' })) await openPage(way)
}
