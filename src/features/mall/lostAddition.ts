import type { LostNotice } from '@/composables/useSubmit'
import { lookAt } from '@/shell/stack'

/** For putting goods into the cart when the answer was lost. */
export const lostAddition: LostNotice = {
  text: '商品可能已经加入购物车。请先查看购物车，以免重复加入。',
  look: () => lookAt('/pages/market/Cart'),
}
