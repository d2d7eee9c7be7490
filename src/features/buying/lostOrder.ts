import type { LostNotice } from '@/composables/useSubmit'
import { orderSide } from '@/config/orderTables'
import type { PageLink } from '@/shell/pageLinks'
import { lookAt } from '@/shell/stack'

const query = { tabIndex: 0, orderUserType: orderSide.buyer }

/** The list where a buyer finds a new order. */
export const newestOrders: PageLink = { page: 'pages/sellerCenter/orderManage/index', query }

/** For an order whose answer was lost. */
export const lostOrder: LostNotice = {
  text: '订单可能已经提交。请先到订单列表核对，以免重复下单。',
  look: () => lookAt('/pages/sellerCenter/orderManage/index', query),
}
