import type { Answer } from '@/api/answer'
import type { MenuNode } from '@/api/commands/profile'
import { asBuyer, type MenuEntry, settled, signed } from './centres'

const order = (title: string, icon: string, tabIndex: number): MenuEntry => ({
  title,
  icon,
  page: 'pages/sellerCenter/orderManage/index',
  query: { tabIndex, ...asBuyer },
})

export const allOrders = order('全部', 'orders-o', 0)

const buyerOrders = [
  order('执行中', 'clock-o', 1),
  order('待开票', 'bill-o', 2),
  order('交易完成', 'passed', 3),
  order('交易失败', 'close', 4),
]

/** A shortcut for users whose certification status is above `auth`. */
type Shortcut = MenuEntry & { auth: number }

const buyerMenus: Shortcut[] = [
  { title: '我的购物车', icon: 'cart-o', page: 'pages/market/Cart', auth: 0 },
  { ...signed, auth: 1 },
  { ...settled, auth: 1 },
]

export type MenuAnswer = Readonly<Pick<Answer<readonly MenuNode[]>, 'code' | 'data'>>

/** The buyer's orders and shortcuts that the user may see, by the platform's menu and the user's certification. */
export function setMenusAndOrders(
  { code, data }: MenuAnswer,
  authStatus: number,
): { myOrders: MenuEntry[]; myMenus: MenuEntry[] } {
  const centre = Number(code) === 200 ? data.find(({ model }) => model === 'buyerCenter_app') : undefined
  const names = centre?.childrenList.map(({ name }) => name) ?? []
  if (!names.includes('我的订单')) return { myOrders: [], myMenus: [] }
  return {
    myOrders: buyerOrders,
    myMenus: buyerMenus.filter(({ title, auth }) => names.includes(title) && auth < authStatus),
  }
}
