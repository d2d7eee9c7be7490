import type { CompanyInfo } from '@/api/commands/certification'
import type { UserRecord } from '@/api/records/user'
import { isNaturalPerson } from '@/store/session'
import { allOrders, type MenuAnswer, setMenusAndOrders } from './buyer'
import { type Audience, centres, type MenuEntry } from './centres'

export interface MenuCard {
  name: string
  entries: MenuEntry[]
  columns?: number
}

export interface Viewer {
  user: Partial<UserRecord>
  isLogisticsProvider: boolean
  companyInfo: Partial<CompanyInfo>
}

/** 0 not certified, 1 person certified, 3 company certified */
export const authStatusOf = ({ proveType }: Partial<UserRecord>): number => (proveType === 2 ? 3 : proveType || 0)

/** The kind of user for whom there are special centres; undefined for all others. */
function audienceOf({ user, isLogisticsProvider }: Viewer): Audience | undefined {
  const authStatus = authStatusOf(user)
  if (authStatus > 1) return isLogisticsProvider ? 'provider' : 'trader'
  if (authStatus === 1 && isNaturalPerson(user)) return 'person'
}

function buyerCards(menu: MenuAnswer, { user, isLogisticsProvider }: Viewer): MenuCard[] {
  const authStatus = authStatusOf(user)
  // Employees may buy if the company is certified; others if they are.
  const needed = user.registerProveType === 3 ? 2 : 1
  if (isLogisticsProvider || authStatus < needed) return []
  const { myOrders, myMenus } = setMenusAndOrders(menu, authStatus)
  return [
    { name: '我的订单', entries: myOrders.length ? [allOrders, ...myOrders] : [], columns: 5 },
    { name: '', entries: myMenus },
  ]
}

/** The cards of the my tab: first what the user buys, then the centres. */
export function menuCards(menu: MenuAnswer, viewer: Viewer): MenuCard[] {
  const audience = audienceOf(viewer)
  const centreCards = centres.map(({ name, for: all, rows }) => ({
    name,
    entries: rows.filter(
      row => audience && (row.for ?? all).includes(audience) && !row.unless?.(viewer.companyInfo, viewer.user),
    ),
  }))
  return [...buyerCards(menu, viewer), ...centreCards].filter(({ entries }) => entries.length)
}
