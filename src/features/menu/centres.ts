/*
 * Describes the centres of the my tab as plain data, from which `menuCards` picks the rows for one
 * viewer. It first compares the viewer's audience with the row's list, or with the centre's if the
 * row has none, and then asks `unless`. A centre without any row left is dropped, and a viewer
 * without an audience gets no centre at all. Several pages serve both buyers and sellers, and the
 * query tells them which side is meant.
 */
import type { CompanyInfo } from '@/api/commands/certification'
import type { UserRecord } from '@/api/records/user'
import { orderSide } from '@/config/orderTables'
import { keepsSuppliers } from '@/features/partners/partners'
import type { PageLink } from '@/shell/pageLinks'

/** An icon of the my tab that opens a page. */
export type MenuEntry = { title: string; icon: string } & PageLink

/** 'trader': companies that trade. 'provider': logistics providers. 'person': natural persons who sell goods. */
export type Audience = 'trader' | 'provider' | 'person'

/**
 * A row's `for` replaces the centre's list and does not just narrow it. So 卖家中心 is for companies,
 * yet a natural person sees it with the rows marked `ALL`, such as 我的提货.
 */
type Row = MenuEntry & {
  /** who sees it, if not everybody who sees the centre */
  for?: readonly Audience[]
  /**
   * Hides the row if it returns true, and is asked only after the audience fits. Both records may
   * be incomplete, so a condition has to give a sensible answer for missing fields.
   */
  unless?: (company: Partial<CompanyInfo>, user: Partial<UserRecord>) => boolean
}

interface Centre {
  name: string
  /**
   * The default for rows without a list of their own. It does not keep others out of the centre if
   * a row names them.
   */
  for: readonly Audience[]
  rows: readonly Row[]
}

/**
 * `as const` keeps the literal types. Without it this would be a `string[]`, which does not fit
 * `readonly Audience[]`.
 */
const COMPANIES = ['trader', 'provider'] as const
const ALL = ['trader', 'provider', 'person'] as const

/**
 * Used as a whole query here, and spread next to `tabIndex` for the order shortcuts of the buyer.
 */
export const asBuyer = { orderUserType: orderSide.buyer }
const asSeller = { orderUserType: orderSide.seller }

/**
 * One page for both sides: the rows in 买家中心 and 卖家中心 differ in their query only.
 */
const ORDERS = 'pages/sellerCenter/orderManage/index'

/**
 * Shared with the buyer's shortcuts, where traders find it. The centre repeats it for providers
 * only, who get no shortcuts, so nobody sees it twice. The rows add `for` to a copy, which leaves
 * this entry without an audience.
 */
export const signed: MenuEntry = {
  title: '我的签收',
  icon: 'completed-o',
  page: 'pages/buyerCenter/signManage/index',
  query: asBuyer,
}
/**
 * The title is also a key: the shortcut appears only if the menu's buyer centre has an entry of
 * exactly this name. Changing it here alone would remove the shortcut.
 */
export const settled: MenuEntry = {
  title: '我的结算单',
  icon: 'balance-list-o',
  page: 'pages/buyerCenter/settlementMange/index',
  query: asBuyer,
}

/** The centres of the my tab with their icons, in their order. */
export const centres: readonly Centre[] = [
  {
    name: '买家中心',
    for: COMPANIES,
    rows: [
      // All others have these in cards of their own.
      { title: '我的订单', icon: 'orders-o', page: ORDERS, query: asBuyer, for: ['provider'] },
      { title: '我的求购', icon: 'bullhorn-o', page: 'pages/buyerCenter/publishPurchase/index', for: ['trader'] },
      {
        title: '转货权管理',
        icon: 'exchange',
        page: 'pages/buyerCenter/transferGoodsManage/index',
        query: asBuyer,
        for: ['trader'],
      },
      { title: '我的提货申请', icon: 'tosend', page: 'pages/buyerCenter/pickUpManage/index', query: asBuyer },
      { title: '我的派车', icon: 'guide-o', page: 'pages/buyerCenter/dispatchManage/index', query: asBuyer },
      {
        title: '我的运力',
        icon: 'logistics',
        page: 'pages/buyerCenter/capacityManage/index',
        query: asBuyer,
        for: ['trader'],
      },
      { ...signed, for: ['provider'] },
      { ...settled, for: ['provider'] },
      { title: '我的发票', icon: 'bill-o', page: 'pages/buyerCenter/invoiceManage/index' },
    ],
  },
  {
    name: '卖家中心',
    for: COMPANIES,
    rows: [
      {
        title: '我的订单',
        icon: 'orders-o',
        page: ORDERS,
        query: asSeller,
        for: ALL,
      },
      { title: '我的资源', icon: 'shop-o', page: 'pages/sellerCenter/publishResource/index', for: ['trader'] },
      { title: '我的发货', icon: 'logistics', page: 'pages/sellerCenter/deliverManage/index', query: asSeller },
      {
        title: '我的提货',
        icon: 'tosend',
        page: 'pages/sellerCenter/pickUpManage/index',
        query: asSeller,
        for: ALL,
      },
      {
        title: '我的结算',
        icon: 'gold-coin-o',
        page: 'pages/sellerCenter/settlementMange/index',
        query: asSeller,
        for: ALL,
      },
      { title: '我的发票', icon: 'bill-o', page: 'pages/sellerCenter/invoiceManage/index' },
      { title: '我的竞卖', icon: 'medal-o', page: 'pages/sellerCenter/auctionManage/index', for: ['trader'] },
      { title: '我的竞价', icon: 'chart-trending-o', page: 'pages/buyerCenter/auctionManage/index' },
    ],
  },
  {
    name: '交易大厅',
    for: ALL,
    rows: [
      { title: '竞卖大厅', icon: 'fire-o', page: 'pages/AuctionCenter/index', for: COMPANIES },
      { title: '求购大厅', icon: 'newspaper-o', page: 'pages/ShopCenter/index' },
      { title: '找店铺', icon: 'search', page: 'pages/Shop/shopList' },
      { title: '物流需求', icon: 'logistics', page: 'pages/managementLogistics/index', for: ['provider'] },
    ],
  },
  {
    name: '物流中心',
    for: COMPANIES,
    rows: [
      { title: '我的报价单', icon: 'cash-o', page: 'pages/myLogistics/quotationIndex', for: ['provider'] },
      { title: '我的物流需求', icon: 'description-o', page: 'pages/myLogistics/index', for: ['trader'] },
      { title: '我的运单', icon: 'logistics', page: 'pages/waybill/index', for: ['trader'] },
      { title: '运单发票', icon: 'bill-o', page: 'pages/myLogistics/logisticsInvoiceIndex' },
      { title: '物流跟踪', icon: 'aim', page: 'pages/logisticsCenter/index' },
    ],
  },
  {
    name: '在途监控',
    for: COMPANIES,
    rows: [
      {
        title: '服务介绍与开通',
        icon: 'info-o',
        page: 'pages/onLineMonitor/index',
        // The introduction goes away at status 2. While the company's data is still empty,
        // `openXunTong` is undefined and the row stays.
        unless: ({ openXunTong }) => openXunTong === 2,
      },
      { title: '我的订单', icon: 'orders-o', page: 'pages/onLineMonitor/myOrder' },
      { title: '我的订阅', icon: 'eye-o', page: 'pages/onLineMonitor/mySubscriptions' },
    ],
  },
  {
    name: '店铺管理',
    for: COMPANIES,
    rows: [{ title: '店铺管理-交易商', icon: 'shop-o', page: 'pages/sellerCenter/shopManage/index' }],
  },
  {
    name: '基础管理',
    for: COMPANIES,
    rows: [
      { title: '我的仓库', icon: 'wap-home-o', page: 'pages/storeManage/index' },
      { title: '我的车辆', icon: 'logistics', page: 'pages/carManage/index' },
      { title: '我的司机', icon: 'manager-o', page: 'pages/carManage/myDriver' },
      {
        title: '我的客户',
        icon: 'friends-o',
        page: 'pages/mySimpleLevy/index',
        // The exact opposite of the condition of the next row. Both rows open the same page, so a
        // company sees one of them, under the name that suits it; change the two conditions
        // together.
        unless: (_, user) => keepsSuppliers(user),
      },
      {
        title: '我的供应商',
        icon: 'friends-o',
        page: 'pages/mySimpleLevy/index',
        // A user with `proveType` 2 and `taxRate` 13, for example, gets this row in place of 我的客户.
        unless: (_, user) => !keepsSuppliers(user),
      },
      { title: '审核列表', icon: 'todo-list-o', page: 'pages/Home/auditStarShop' },
      { title: '账户信息', icon: 'ecard-pay', page: 'pages/sellerCenter/shopManage/accountInfo', for: ALL },
      { title: '我的电子签章', icon: 'sign', page: 'pages/Home/electronicSeal/index', for: ALL },
    ],
  },
]
