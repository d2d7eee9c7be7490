import { tradeApi } from '@/api/tradeApi'
import { useCardData } from '@/composables/useCardData'
import { currentUser } from '@/store/session'

/** The shop of the user's company. Who has none is told nothing. */
export const useOwnShop = () =>
  useCardData(async () => ({ ...(await tradeApi.shop_info_detail({ id: currentUser().shopId })), mess: '' }))

/** The shops that the user's company follows; with type 1 those of logistics providers. */
export const useFollowedShops = (type?: '1' | 1 | null) =>
  useCardData(async () => {
    const answer = await tradeApi.shop_info_my_follow({ id: currentUser().shopId, type })
    return { ...answer, data: answer.data ?? [] }
  })
