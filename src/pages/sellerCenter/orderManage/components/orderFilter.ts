import dayjs from 'dayjs'
import type { OrderQuery } from '@/api/commands/orders'
import { type Days, FIRST_DAY } from '@/components/filterFields'
import { getStatusList, orderSide, orderStatus, type OrderTab } from '@/config/orderTables'
import { dayOf, today } from '@/util/utils'

/** The filter of the order list. */
export interface OrderFilter {
  orderCode: string
  /** "YYYY-MM-DD"; empty for the usual days */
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

/** The days that count if the user has set none: an order's number is searched on all days. */
export const usualDays = ({ orderCode, from }: OrderFilter): Days =>
  orderCode && !from ? ['', ''] : [today(), today()]

/** The query for the platform. */
export function orderQuery(whole: OrderFilter, tab: OrderTab, orderUserType: number): OrderQuery {
  const { from, to, groups, ...filter } = whole
  const [first, last] = usualDays(whole)
  const midnight = (day: string | number | Date) => dayjs(day).startOf('day').valueOf()
  const beginTime = midnight(from || first || FIRST_DAY)
  const endTime = midnight(to || last || today())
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
    rangeTime: from ? [from, dayOf(endTime)] : [beginTime, endTime],
    orderStatusList: withPickedUp ? [...statuses, partlyPickedUp] : statuses,
    orderTypeList: [],
  }
}
