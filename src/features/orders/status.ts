import type { OrderHead } from '@/api/records/order'
import { orderStatusList, sourceEnum } from '@/config/orderTables'

/** What screens call an order's status. The steps between the groups have no words. */
export const orderStatusText = (status: number | undefined): string =>
  orderStatusList.find(({ value }) => value.includes(status!))?.label ?? ''

export const isSelfCreated = ({ orderType }: Pick<OrderHead, 'orderType'>): boolean =>
  orderType === sourceEnum.buyerCreate || orderType === sourceEnum.sellerCreate
