import { type Option, options } from '@/config/option'

/** The labels on the seller's pages. Trap: bidders have other labels for the same codes, in `status.ts`. */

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
  /** submitted, but its deposit hasn't been paid */
  awaitDeposit: [-1],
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
const AUCTION_UNDER_WAY_STATUS_OPTION_ENUM = { underWay: 3, pending: 5 } as const
export const AUCTION_AWAIT_SING_STATUS_OPTION_ENUM = { underWay: 42, pending: 43 } as const

const audits = AUCTION_RELEASE_STATUS_OPTION_ENUM
const running = AUCTION_UNDER_WAY_STATUS_OPTION_ENUM
const signing = AUCTION_AWAIT_SING_STATUS_OPTION_ENUM

const AUCTION_RELEASE_STATUS_OPTION = options(
  ['待平台审核', audits.await_release_audit],
  ['待拍卖公司审核', audits.await_company_audit],
  ['变更待审核', audits.await_edit_audit],
  ['终止待审核', audits.await_end_audit],
)
const AUCTION_UNDER_WAY_STATUS_OPTION = options(['进行中', running.underWay], ['暂停中', running.pending])
const AUCTION_AWAIT_SING_STATUS_OPTION = options(['待签署', signing.underWay], ['签署中', signing.pending])

const groups = AUCTION_TABLIST_OPTION_ENUM

/** `parts` are the choices in the filter of a tab with several statuses. */
export const AUCTION_TABLIST_OPTION: readonly (Option<readonly number[]> & {
  name: string
  parts?: readonly Option[]
})[] = [
  { label: '待提交', value: [...groups.awaitRelease, ...groups.awaitDeposit], name: 'first' },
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

/** `sessionSource` of a session, for auction companies: another seller's, or their own. */
export const SESSION_SOUREC_STATUS_OPTION = options(['委托', 0], ['自建', 1])
