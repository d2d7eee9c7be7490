import { tradeApi } from '@/api/tradeApi'
import { useSubmit } from '@/composables/useSubmit'
import { toast, waitVisibly } from '@/shell/feedback'
import { openPage } from '@/shell/stack'

/**
 * Opens the form for an order without a listing. Asks the platform first, because only certified companies may use it.
 */
export const useCreateOrder = (orderUserType: number) =>
  useSubmit({
    send: () => waitVisibly(tradeApi.get_user_info_prove_type()),
    open: ({ data }) =>
      data === 2
        ? openPage('/pages/market/CreateContract', { orderUserType })
        : toast('当前用户未企业认证，不能创建订单'),
    lost: 'harmless',
  })
