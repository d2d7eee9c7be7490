import dayjs from 'dayjs'
import type { OrderQuery } from '@/api/commands/orders'
import { getStatusList, orderSide, orderStatus, type OrderTab } from '@/config/orderTables'
import { platformNow } from '@/util/platformTime'

/** The filter of the order list. */
export interface OrderFilter {
  orderCode: string
  /** "YYYY-MM-DD"; empty for the current day */
  from: string
  to: string
  /** the status groups that the tab "全部" shows */
  groups: string[]
  buzUserLike: string
  deliveryTypeList: number[]
  transportModeList: number[]
}

export const usualGroups = (): string[] =>
  getStatusList(orderSide.buyer, '全部')
    .filter(({ checked }) => checked)
    .map(({ label }) => label)

export const newOrderFilter = (): OrderFilter => ({
  orderCode: '',
  from: '',
  to: '',
  groups: usualGroups(),
  buzUserLike: '',
  deliveryTypeList: [],
  transportModeList: [],
})

/** The query for the platform. */
export function orderQuery(
  { from, to, groups, ...filter }: OrderFilter,
  tab: OrderTab,
  orderUserType: number,
): OrderQuery {
  const midnight = (day: string) =>
    dayjs(day || platformNow())
      .startOf('day')
      .valueOf()
  const beginTime = midnight(from)
  const endTime = midnight(to)
  const choice = getStatusList(orderUserType, tab.name)
  const statuses = choice.length
    ? choice.flatMap(({ label, value }) => (groups.includes(label) ? value : []))
    : tab.value
  const { inForce, partlyPickedUp } = orderStatus
  const withPickedUp =
    orderUserType === orderSide.buyer && statuses.includes(inForce) && !statuses.includes(partlyPickedUp)
  return {
    ...filter,
    orderUserType,
    beginTime,
    endTime,
    rangeTime: from ? [from, to] : [beginTime, endTime],
    orderStatusList: withPickedUp ? [...statuses, partlyPickedUp] : statuses,
    orderTypeList: [],
  }
}
