import { computed, shallowRef } from 'vue'
import type { OrderDetail } from '@/api/commands/orders'
import { tradeApi } from '@/api/tradeApi'
import { getStatusList, sourceList } from '@/config/orderTables'
import { toast } from '@/shell/feedback'
import { onPageShow, usePage } from '@/shell/page'
import { ignoreRefusal } from '@/util/httpRequest'

/** What an order's cards are given by the page that shows them. */
export interface OrderCardProps {
  id: number | string
  /** 0 buyer, 1 seller */
  orderUserType?: number
  orderCode?: string
  /** the card stands on the confirmation page and offers the decision */
  confirm?: boolean
}

/** The order list, the order and its confirmation: which side, which tab, which order, read anew on every show. */
export function useOrderPage() {
  const page = usePage()
  const current = shallowRef(page.number('tabIndex'))
  const orderUserType = page.number('orderUserType')
  const id = page.number('id', NaN)
  const tabName = shallowRef('')
  const order = shallowRef<OrderDetail>()
  const loading = shallowRef(!!id)

  async function getDetails(): Promise<void> {
    try {
      const { data, mess } = await tradeApi.query_order_detail({ orderId: id, orderUserType })
      if (data) order.value = data
      else toast(mess)
    }
    catch (reason) {
      ignoreRefusal(reason)
    }
    loading.value = false
  }

  onPageShow(() => {
    if (id) void getDetails()
  })

  return {
    current, orderUserType, id, tabName, loading, getDetails, sourceList,
    orderCode: computed(() => order.value?.orderAO?.orderCode ?? ''),
    orderType: computed(() => order.value?.orderAO?.orderType),
    statusList: computed(() => getStatusList(orderUserType, tabName.value)),
  }
}
