import type { ShopInfo } from '@/api/records/shops'
import { tradeApi } from '@/api/tradeApi'
import { useCardData } from '@/composables/useCardData'
import { currentUser } from '@/store/session'

/** The record of a shop that has no data yet. */
function newShop(): ShopInfo {
  const { shopId = 0, customerId = 0, companyName = '' } = currentUser()
  return { id: shopId, companyId: customerId, companyName }
}

/** The shop of the user's company. */
export const useOwnShop = () =>
  useCardData<ShopInfo>(
    async () => ({ ...(await tradeApi.shop_info_detail({ id: currentUser().shopId })), mess: '' }),
    { empty: newShop },
  )

/** The shops that the user's company follows; with type 1 those of logistics providers. */
export const useFollowedShops = (type?: '1' | 1 | null, api = tradeApi) =>
  useCardData(
    async () => {
      const answer = await api.shop_info_my_follow({ id: currentUser().shopId, type })
      return { ...answer, data: answer.data ?? [] }
    },
    { renewed: true },
  )
