import type { Answer } from '@/api/answer'
import type { ShopInfo } from '@/api/records/shops'
import { tradeApi } from '@/api/tradeApi'
import { useCardData } from '@/composables/useCardData'
import { useAppStore } from '@/store/modules/app'
import { currentUser } from '@/store/session'

/** The record of a shop that has no data yet. */
export function newShop(): ShopInfo {
  const { shopId = 0, customerId = 0, companyName = '' } = currentUser()
  return { id: shopId, companyId: customerId, companyName }
}

/** The shop of the user's company. */
export async function loadOwnShop(): Promise<Answer<ShopInfo>> {
  if (!currentUser().shopId) await useAppStore().renewUser() // He may have one by now.
  const answer = await tradeApi.shop_info_detail({ id: currentUser().shopId })
  return { ...answer, mess: '', data: answer.data ?? newShop() }
}

/** The shops that the user's company follows; with type 1 those of logistics providers. */
export const useFollowedShops = (type?: '1' | 1 | null, api = tradeApi) =>
  useCardData(
    async () => {
      const answer = await api.shop_info_my_follow({ id: currentUser().shopId, type })
      return { ...answer, data: answer.data ?? [] }
    },
    { renewed: true },
  )
