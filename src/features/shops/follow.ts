import { tradeApi } from '@/api/tradeApi'
import { useSubmit } from '@/composables/useSubmit'

interface Followed {
  id: number
  companyName: string
}

/** Stops following a shop after a question. `reload` updates the page. */
export const useUnfollow = (reload: () => unknown) =>
  useSubmit({
    question: ({ companyName }: Followed) => `是否确认取关${companyName}店铺？`,
    grave: true,
    send: ({ id }) => tradeApi.shop_info_cancel_follow({ id }),
    done: '取关成功',
    list: { renew: reload },
  })
