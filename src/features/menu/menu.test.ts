/*
 * Follows the built-in menu through `menuCards` for different kinds of users and compares the
 * titles that each would see. A last test calls `setMenusAndOrders` directly, with menus that lack
 * the buyer's orders.
 */
import { expect, test } from 'vitest'
import { setMenusAndOrders } from './buyer'
import { menuCards, type Viewer } from './cards'
import { mockMenuData } from './mockMenuData'

const cardsOf = (registerProveType: number, proveType: number, about: Partial<Viewer> = {}) => {
  // `about` comes last, so a case with its own `user` replaces the whole user, and
  // `registerProveType` is then undefined.
  const viewer = { user: { registerProveType, proveType }, isLogisticsProvider: false, companyInfo: {}, ...about }
  const cards = menuCards(mockMenuData, viewer)
  // Titles are compared in their order, but the order of the cards is not, as `toEqual` ignores
  // the order of keys. The shortcuts have the key '', the name of their card.
  return Object.fromEntries(cards.map(({ name, entries }) => [name, entries.map(({ title }) => title).join(' ')]))
}

const ORDERS = { 我的订单: '全部 执行中 待开票 交易完成 交易失败' }
const PROVIDER = {
  买家中心: '我的订单 我的提货申请 我的派车 我的签收 我的结算单 我的发票',
  卖家中心: '我的订单 我的发货 我的提货 我的结算 我的发票 我的竞价',
  交易大厅: '竞卖大厅 求购大厅 找店铺 物流需求',
  物流中心: '我的报价单 运单发票 物流跟踪',
  在途监控: '服务介绍与开通 我的订单 我的订阅',
  店铺管理: '店铺管理-交易商',
  基础管理: '我的仓库 我的车辆 我的司机 我的客户 审核列表 账户信息 我的电子签章',
}

// The two numbers are `registerProveType` and `proveType`. [3, 1] gets nothing, because an
// employee needs status 2 to buy; [3, 2] has status 3, which also passes the shortcuts with `auth`
// 1.
test.each<[string, Parameters<typeof cardsOf>, Record<string, string>]>([
  ['a new user', [2, 0], {}],
  ['the manager of a company without certification', [2, 1], { ...ORDERS, '': '我的购物车' }],
  ['his employee', [3, 1], {}],
  [
    'a natural person',
    [1, 1],
    {
      ...ORDERS,
      '': '我的购物车',
      卖家中心: '我的订单 我的提货 我的结算',
      交易大厅: '求购大厅 找店铺',
      基础管理: '账户信息 我的电子签章',
    },
  ],
  [
    'a certified company',
    [3, 2],
    {
      ...ORDERS,
      '': '我的购物车 我的签收 我的结算单',
      ...PROVIDER,
      买家中心: '我的求购 转货权管理 我的提货申请 我的派车 我的运力 我的发票',
      卖家中心: '我的订单 我的资源 我的发货 我的提货 我的结算 我的发票 我的竞卖 我的竞价',
      交易大厅: '竞卖大厅 求购大厅 找店铺',
      物流中心: '我的物流需求 我的运单 运单发票 物流跟踪',
    },
  ],
  ['a logistics provider', [2, 2, { isLogisticsProvider: true }], PROVIDER],
  [
    'one with the monitoring open',
    [2, 2, { isLogisticsProvider: true, companyInfo: { openXunTong: 2 } }],
    { ...PROVIDER, 在途监控: '我的订单 我的订阅' },
  ],
  [
    'one that keeps suppliers',
    [2, 2, { isLogisticsProvider: true, user: { proveType: 2, taxRate: 13 } }],
    { ...PROVIDER, 基础管理: PROVIDER.基础管理.replace('我的客户', '我的供应商') },
  ],
])('%s finds the way into the pages', (_, viewer, cards) => {
  expect(cardsOf(...viewer)).toEqual(cards)
})

test('a menu without the orders leaves no shortcuts either', () => {
  // The orders are the first child of the buyer centre, so `slice(1)` removes just them. The loop
  // also tries a menu in which the whole centre is absent.
  const [buyerCentre, ...others] = mockMenuData.data
  const withoutOrders = { ...buyerCentre, childrenList: buyerCentre.childrenList.slice(1) }
  for (const data of [[withoutOrders, ...others], others]) {
    expect(setMenusAndOrders({ code: 200, data }, 3)).toEqual({ myOrders: [], myMenus: [] })
  }
})
