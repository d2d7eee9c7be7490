import type { OrderHead } from '@/api/records/order'
import { orderStatusList, sourceEnum } from '@/config/orderTables'

/** The label of an order's status: that of its group in `orderStatusList`. Some statuses have none. */
export const orderStatusText = (status: number | undefined): string =>
  orderStatusList.find(({ value }) => value.includes(status!))?.label ?? ''

export const isSelfCreated = ({ orderType }: Pick<OrderHead, 'orderType'>): boolean =>
  orderType === sourceEnum.buyerCreate || orderType === sourceEnum.sellerCreate
