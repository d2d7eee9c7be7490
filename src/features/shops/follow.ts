import { tradeApi } from '@/api/tradeApi'
import { useSubmit } from '@/composables/useSubmit'

interface Followed {
  id: number
  companyName: string
}

/** Ends the follow of a shop, once the user has confirmed it. `reload` loads anew what he sees of it. */
export const useUnfollow = (reload: () => unknown) =>
  useSubmit({
    question: ({ companyName }: Followed) => `是否确认取关${companyName}店铺？`,
    grave: true,
    send: ({ id }) => tradeApi.shop_info_cancel_follow({ id }),
    done: '取关成功',
    wait: 500,
    after: reload,
    lost: reload,
  })
