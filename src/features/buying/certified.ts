import { certificationPage } from '@/features/account/afterLogin'
import { ask, tell } from '@/shell/feedback'
import { openPage } from '@/shell/stack'
import { currentUser } from '@/store/session'

/** Prices, and orders from the mall, are for certified companies. */
export const mayBuy = (): boolean => Number(currentUser().proveType) === 2

/** Tells who may not buy what he lacks, with the way there where he can go it himself. */
export async function askToCertify(): Promise<void> {
  const text = '企业认证后才能查看价格和下单'
  const way = certificationPage(currentUser())
  if (!way) await tell(text)
  else if (await ask(`${text}，是否去认证？`, { confirmText: '去认证' })) await openPage(way)
}
