import { checkable, options } from '@/config/option'
import { getLabelName } from '@/util/utils'
import { type Column, indexColumn, textOrDash, timeColumn } from './columns'
import { priceTypeText, sessionCategoryList } from './sellerAuctionTables'

// The kinds of sessions are the same on both sides.
export { SESSION_CATEGORY_OPTION, sessionCategoryEnum, sessionCategoryList } from './sellerAuctionTables'

/**
 * The labels on the bidder's pages. Trap: the seller's pages have other lists under the same names
 * (`sellerAuctionTables.ts`), and running auctions have labels of their own (`status.ts`).
 */

/** The company's bid on a lot. */
export const AUCTION_RELEASE_STATUS_OPTION_ENUM = { elimination: 1, lead: 2, notdo: 0, success: 3 } as const

/** Trap: two tabs have equal lists, so compare the lists themselves, or the names of the tabs. */
export const AUCTION_TABLIST_OPTION_ENUM = {
  alreadyRegistered: [0],
  underWay: [0],
  iswon: [1],
  notwon: [2],
  isMind: [10],
} as const

const tabs = AUCTION_TABLIST_OPTION_ENUM
const bids = AUCTION_RELEASE_STATUS_OPTION_ENUM

export const AUCTION_TABLIST_OPTION = [
  { label: '已报名', value: tabs.alreadyRegistered, name: 'first' },
  { label: '进行中', value: tabs.underWay, name: 'second' },
  { label: '已中标', value: tabs.iswon, name: 'third' },
  { label: '未中标', value: tabs.notwon, name: 'fourth' },
  { label: '已关注', value: tabs.isMind, name: 'five' },
] as const

/** The status of the session. The last label of a code counts. */
export const AUCTION_TABLIST_OPTION_All = options(
  ['待缴纳保证金返回', -1],
  ['待发布', 0],
  ['发布待审核', 1],
  ['发布待审核', 22],
  ['变更待审核', 21],
  ['待发布', 22],
  ['终止待审核', 31],
  ['待开始', 2],
  ['进行中', 3],
  ['已结束', 10],
  ['已流标', 9],
)

/** The status of the company's sign-up, and those that the filter offers. */
export const SIGN_STATUS_OPTION_All = options(
  ['未报名', 0],
  ['待审核', 1],
  ['已通过', 2],
  ['已驳回', 3],
  ['等待保证金缴纳成功', -1],
)
export const AUCTION_SIGN_AUDIT_STATUS_OPTION = checkable(options(['待审核', 1], ['已通过', 2], ['已驳回', 3]))
export const AUCTION_SIGN_STATUS_OPTION = options(['未报名', 0], ['已报名', 1])
export const AUCTION_COMPETION_STATUS_OPTION = options(['未竞价', 0], ['已竞价', 1])
export const AUCTION_COMPETION_BUYER_STATUS_OPTION = options(['淘汰', 0], ['竞价成功', 1])

/** The status of the company's bid: while the session runs, all ticked at first, and at any time. */
export const AUCTION_RELEASE_STATUS_OPTION = checkable(
  options(['淘汰', bids.elimination], ['领先', bids.lead], ['未竞价', bids.notdo]),
  true,
)
export const AUCTION_RELEASE_STATUS_OPTION_ALL = options(
  ['淘汰', bids.elimination],
  ['领先', bids.lead],
  ['未竞价', bids.notdo],
  ['竞价成功', bids.success],
)

// Tables of the same lists, with the facts that the cards have

const termColumns: readonly Column[] = [
  { label: '场次编号', prop: 'auctionSessionCode', minWidth: 130 },
  { label: '场次名称', prop: 'auctionSessionName', minWidth: 200 },
  { label: '委托公司', prop: 'resourceCompanyName', minWidth: 200, formatter: textOrDash },
  { label: '拍卖公司', prop: 'auctionCompanyName', minWidth: 200, formatter: textOrDash },
  timeColumn('开始时间', 'beginTime'),
  timeColumn('结束时间', 'endTime'),
  { label: '场次类别', prop: 'isSpecify', formatter: code => getLabelName(code, sessionCategoryList) },
  { label: '拼盘号', prop: 'dishCode' },
  { label: '品名', prop: 'breed' },
  { label: '规格', prop: 'spec' },
  { label: '发货地', prop: 'deliveryCity' },
  { label: '重量', prop: 'weight', contentType: 'weight', unit: 'weightUnit' },
  { label: '报盘方式', prop: 'dishType', formatter: priceTypeText },
  { label: '评估价(元)', prop: 'estimatePrice', contentType: 'money' },
  { label: '起拍价(元)', prop: 'startPrice', contentType: 'money' },
]
const sessionStatusColumn: Column = {
  label: '状态',
  prop: 'auctionSessionStatus',
  formatter: code => getLabelName(code, AUCTION_TABLIST_OPTION_All),
}

/** The sessions on the tabs 已报名 and 已关注, each with the `value` of its tab. */
export function getAuctionListColumns(tab: readonly number[]): Column[] {
  const hidden = tab === tabs.isMind
  return [
    ...termColumns,
    { label: '报名状态', prop: 'status', formatter: code => getLabelName(code, SIGN_STATUS_OPTION_All), hidden },
    { label: '审批意见', prop: 'approvalOpinion', hidden },
    sessionStatusColumn,
  ]
}

/** The lots on the other tabs. */
export function getAuctionListColumns2(tab: readonly number[]): Column[] {
  const runs = tab === tabs.underWay
  return [
    ...termColumns,
    { label: '出价(元)', prop: 'offerPrice', contentType: 'money' },
    { label: '当前价', prop: 'curPrice', contentType: 'money', hidden: !runs },
    { ...timeColumn('中标时间', 'winTime'), hidden: runs },
    { label: '竞拍订单号', prop: 'orderCode', formatter: textOrDash, hidden: runs },
    { label: '竞价状态', prop: 'status', formatter: code => getLabelName(code, AUCTION_RELEASE_STATUS_OPTION_ALL) },
    sessionStatusColumn,
  ]
}

/** The bids on a lot. */
export const getAuctionListOfferPriceColumns = (): Column[] => [
  indexColumn,
  { label: '竞买方', prop: 'auctionCompanyCode' },
  { label: '出价时间', prop: 'offerTime', contentType: 'time' },
  { label: '出价(元)', prop: 'offerPrice', contentType: 'money' },
  { label: '状态', prop: 'statusStr', formatter: textOrDash },
]
