import type { OrderHead } from '@/api/records/order'
import { orderStatusList, sourceEnum } from '@/config/orderTables'

/** What screens call an order's status. The steps between the groups have no words. */
export const orderStatusText = (status: number | undefined): string =>
  orderStatusList.find(({ value }) => value.includes(status!))?.label ?? ''

export const isSelfCreated = ({ orderType }: Pick<OrderHead, 'orderType'>): boolean =>
  orderType === sourceEnum.buyerCreate || orderType === sourceEnum.sellerCreate

/** What a status means for who reads it, as a tag's colour. */
export const TONES: Record<string, 'waits' | 'good' | 'bad' | 'past'> = {
  // orders
  执行中: 'waits', 待开票: 'waits', 交易成功: 'good', 交易失败: 'bad',
  // pick-up bills
  待签收: 'waits', 待审核: 'waits', 待出库: 'waits', 待派车: 'waits', 已签收: 'good', 已驳回: 'bad', 已作废: 'past',
  // settlements and their changes
  结算待确认: 'waits', 变更待确认: 'waits', 已结算确认: 'good', 变更成功: 'good', 变更驳回: 'bad',
}
