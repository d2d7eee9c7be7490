import { checkable, type Option, options } from '@/config/option'
import type { Numeric } from '@/util/bigNumberHelpers'
import { getLabelName } from '@/util/utils'
import { type Column, indexColumn, textOrDash, timeColumn } from './columns'

/**
 * The labels on the seller's pages. Trap: the bidder's pages have other lists under the same names
 * (`bidderAuctionTables.ts`), and running auctions have labels of their own (`status.ts`).
 */

/** `status` of a session. */
export const AUCTION_TABLIST_OPTION_All = options(
  ['待缴纳保证金返回', -1],
  ['待提交', 0],
  ['提交待平台审核', 1],
  ['待发布', 22],
  ['变更待审核', 21],
  ['终止待审核', 31],
  ['待开始', 2],
  ['进行中', 3],
  ['已结束', 10],
  ['已流标', 9],
  ['提交待拍卖公司审核', 41],
  ['待签署', 42],
  ['签署中', 43],
  ['暂停中', 5],
  ['已终止', 99],
)

/** The statuses of each tab. */
export const AUCTION_TABLIST_OPTION_ENUM = {
  awaitRelease: [0],
  awaitAudit: [1, 21, 31, 41],
  awaitSigned: [42, 43],
  awaitPlatformPublish: [22],
  awaitStart: [2],
  underWay: [3, 5],
  isOver: [10],
  isAborted: [9],
  isStop: [99],
} as const satisfies Record<string, readonly number[]>

export const AUCTION_RELEASE_STATUS_OPTION_ENUM = {
  await_release_audit: 1,
  await_release_back_audit: 22,
  await_edit_audit: 21,
  await_end_audit: 31,
  await_company_audit: 41,
} as const
export const AUCTION_UNDER_WAY_STATUS_OPTION_ENUM = { underWay: 3, pending: 5 } as const
export const AUCTION_AWAIT_SING_STATUS_OPTION_ENUM = { underWay: 42, pending: 43 } as const

const audits = AUCTION_RELEASE_STATUS_OPTION_ENUM
const running = AUCTION_UNDER_WAY_STATUS_OPTION_ENUM
const signing = AUCTION_AWAIT_SING_STATUS_OPTION_ENUM

// The choices in the filters of the tabs with several statuses, all ticked at first
export const AUCTION_RELEASE_STATUS_OPTION = checkable(
  options(
    ['待平台审核', audits.await_release_audit],
    ['待拍卖公司审核', audits.await_company_audit],
    ['变更待审核', audits.await_edit_audit],
    ['终止待审核', audits.await_end_audit],
  ),
  true,
)
export const AUCTION_UNDER_WAY_STATUS_OPTION = checkable(
  options(['进行中', running.underWay], ['暂停中', running.pending]),
  true,
)
export const AUCTION_AWAIT_SING_STATUS_OPTION = checkable(
  options(['待签署', signing.underWay], ['签署中', signing.pending]),
  true,
)

const groups = AUCTION_TABLIST_OPTION_ENUM

/** Each `value` is the very list of its group. `parts` are the choices in its filter. */
export const AUCTION_TABLIST_OPTION: readonly (Option<readonly number[]> & {
  name: string
  parts?: readonly Option[]
})[] = [
  { label: '待提交', value: groups.awaitRelease, name: 'first' },
  { label: '审核中', value: groups.awaitAudit, name: 'second', parts: AUCTION_RELEASE_STATUS_OPTION },
  { label: '待签署', value: groups.awaitSigned, name: 'seven', parts: AUCTION_AWAIT_SING_STATUS_OPTION },
  { label: '待平台发布', value: groups.awaitPlatformPublish, name: 'eight' },
  { label: '待开始', value: groups.awaitStart, name: 'third' },
  { label: '进行中', value: groups.underWay, name: 'fourth', parts: AUCTION_UNDER_WAY_STATUS_OPTION },
  { label: '已结束', value: groups.isOver, name: 'five' },
  { label: '已流标', value: groups.isAborted, name: 'six' },
  { label: '已终止', value: groups.isStop, name: 'nine' },
]

/** `isSpecify` of a session. Only listed members may bid in a directed one. */
export const sessionCategoryEnum = { orientation: 0, nondirectional: 1 } as const
export const sessionCategoryList = options(
  ['定向', sessionCategoryEnum.orientation],
  ['非定向', sessionCategoryEnum.nondirectional],
)
export const SESSION_CATEGORY_OPTION = options(
  ['是', sessionCategoryEnum.orientation],
  ['否', sessionCategoryEnum.nondirectional],
)

/** `sessionSource` of a session, for auction companies: another seller's, or their own. */
export const SESSION_SOUREC_STATUS_OPTION = options(['委托', 0], ['自建', 1])

/** `dishType` and `deliveryType` of a lot. */
export const PRICE_TYPE_OPTIONS = options(['按单价', 0], ['按总价', 1])
export const DELIVERY_TYPE_OPTIONS = options(['自提', 0], ['代运', 1])

export const priceTypeText = (dishType: Numeric): string => getLabelName(dishType === 1 ? 1 : 0, PRICE_TYPE_OPTIONS)

/** Whether a company or a bid has won, by its `isWin`. */
export const isWinText = (isWin: Numeric): string => (isWin === 2 ? '是' : '否')

// Tables of the same records

/** `kind` is 2 for an auction company and 1 for any other seller, `group` the `value` of the tab. */
export function getAuctionListColumns(kind: number, group: readonly number[]): Column[] {
  const isAuctionCompany = kind === 2
  const isDraft = group === groups.awaitRelease
  return [
    { label: '场次编号', prop: 'auctionSessionCode', minWidth: 130 },
    { label: '场次名称', prop: 'auctionSessionName', minWidth: 200 },
    { label: '委托公司', prop: 'companyName', minWidth: 200, formatter: textOrDash, hidden: !isAuctionCompany },
    { label: '拍卖公司', prop: 'auctionCompanyName', minWidth: 200, formatter: textOrDash, hidden: isAuctionCompany },
    timeColumn('开始时间', 'beginTime'),
    timeColumn('结束时间', 'endTime'),
    { ...timeColumn('发布时间', 'publishTime'), hidden: isDraft },
    {
      label: '场次类别',
      prop: 'isSpecify',
      minWidth: 80,
      formatter: code => getLabelName(code, sessionCategoryList),
    },
    {
      label: '场次来源',
      prop: 'sessionSource',
      minWidth: 80,
      formatter: code => getLabelName(code, SESSION_SOUREC_STATUS_OPTION),
      hidden: !isAuctionCompany || isDraft,
    },
    {
      label: '状态',
      prop: 'status',
      minWidth: 100,
      formatter: code => getLabelName(code, AUCTION_TABLIST_OPTION_All),
    },
  ]
}

const lotColumns: readonly Column[] = [
  { label: '拼盘号', prop: 'dishCode', minWidth: 120 },
  { label: '拼盘名称', prop: 'dishName' },
  { label: '品名', prop: 'breed' },
  { label: '规格', prop: 'spec' },
  { label: '开票税率', prop: 'taxRate', contentType: 'percent' },
  { label: '料场名称', prop: 'sellerMaterialName' },
  { label: '发货地', prop: 'deliveryCity', minWidth: 160 },
  { label: '重量', prop: 'weight', contentType: 'weight', unit: 'weightUnit' },
  { label: '报盘方式', prop: 'dishTypeStr' },
  { label: '提货方式', prop: 'deliveryTypeStr' },
  { label: '起拍价(元)', prop: 'startPrice', contentType: 'money' },
  { label: '加价幅度(元)', prop: 'priceRange', contentType: 'money', minWidth: 160 },
  { label: '备注', prop: 'remark' },
]

/** Lots with the bids on them. */
export const getBidInfoColumns = (): Column[] => [
  indexColumn,
  ...lotColumns,
  { label: '买受方', prop: 'companyName' },
  { label: '出价时间', prop: 'offerTime', contentType: 'time' },
  { label: '出价(元)', prop: 'offerPrice', contentType: 'money' },
  { label: '中标订单号', prop: 'orderCode', minWidth: 120 },
]

/** Lots before there are bids. */
export const getAuditColumns = (): Column[] => [{ ...indexColumn, minWidth: 100 }, ...lotColumns]

const contactColumns: readonly Column[] = [
  indexColumn,
  { label: '会员名称', prop: 'companyName', minWidth: 120 },
  { label: '公司地址', prop: 'address', minWidth: 160 },
  { label: '联系人', prop: 'userName' },
  { label: '联系方式', prop: 'userPhone' },
]
const scopeColumn: Column = { label: '经营范围', prop: 'businessScope' }
const depositColumns: readonly Column[] = [
  { label: '保证金(元)', prop: 'deposit', contentType: 'money', needZero: true },
  { label: '保证金状态', prop: 'hasDeposit' },
]

/** The members of a directed session. */
export const getMemberInfoColumns = (): Column[] => [...contactColumns, scopeColumn]

export const getSignUpInfoColumns = (): Column[] => [
  ...getMemberInfoColumns(),
  ...depositColumns,
  { label: '是否中标', prop: 'isWin', formatter: isWinText },
  { label: '中标拼盘号', prop: 'dishCode', minWidth: 120 },
  { label: '中标订单号', prop: 'orderCode', minWidth: 120 },
  { label: '状态', prop: 'status' },
]

/** Sign-ups to tick and decide on. */
export const getSignUpInfoAuditColumns = (): Column[] => [
  { label: '', prop: 'selection', type: 'selection', minWidth: 55, align: 'center' },
  ...contactColumns,
  { label: '报名时间', prop: 'createTime', contentType: 'time' },
  scopeColumn,
  ...depositColumns,
]
