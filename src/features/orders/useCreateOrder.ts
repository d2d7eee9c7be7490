import { tradeApi } from '@/api/tradeApi'
import { useSubmit } from '@/composables/useSubmit'
import { toast, waitVisibly } from '@/shell/feedback'
import { openPage } from '@/shell/stack'

/** The way to an order of the user's own making. Only certified companies have it, and the platform knows which are. */
export const useCreateOrder = (orderUserType: number) =>
  useSubmit({
    send: () => waitVisibly(tradeApi.get_user_info_prove_type()),
    open: ({ data }) =>
      Number(data) === 2
        ? openPage('/pages/market/CreateContract', { orderUserType })
        : toast('当前用户未企业认证，不能创建订单'),
    lost: 'harmless',
  })
