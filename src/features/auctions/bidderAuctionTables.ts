import { options } from '@/config/option'

/**
 * The labels on the bidder's pages. Trap: for the same codes, the seller's pages have other labels
 * (`sellerAuctionTables.ts`), and so have running auctions (`status.ts`).
 */

/** Trap: two tabs have the same value, so compare them by `name`. */
export const BID_TABLIST_OPTION = [
  { label: '已报名', value: [0], name: 'first' },
  { label: '进行中', value: [0], name: 'second' },
  { label: '已中标', value: [1], name: 'third' },
  { label: '未中标', value: [2], name: 'fourth' },
  { label: '已关注', value: [10], name: 'five' },
] as const

/** The status of the session. */
export const BID_SESSION_STATUS_OPTION_ALL = options(
  ['待缴纳保证金返回', -1],
  ['待发布', 0],
  ['发布待审核', 1],
  ['变更待审核', 21],
  ['待发布', 22],
  ['终止待审核', 31],
  ['待开始', 2],
  ['进行中', 3],
  ['暂停中', 5],
  ['已结束', 8],
  ['已结束', 10],
  ['已流标', 9],
  ['已终止', 99],
)

/** The status of the company's sign-up, and those that the filter offers. */
export const SIGN_STATUS_OPTION_All = options(
  ['未报名', 0],
  ['待审核', 1],
  ['已通过', 2],
  ['已驳回', 3],
  ['等待保证金缴纳成功', -1],
)
export const AUCTION_SIGN_AUDIT_STATUS_OPTION = options(['待审核', 1], ['已通过', 2], ['已驳回', 3])
export const AUCTION_SIGN_STATUS_OPTION = options(['未报名', 0], ['已报名', 1])
export const AUCTION_COMPETION_STATUS_OPTION = options(['未竞价', 0], ['已竞价', 1])

/** The status of the company's bid on a lot: while the session runs, and at any time. */
export const BID_STATUS_OPTION = options(['淘汰', 1], ['领先', 2], ['未竞价', 0])
export const BID_STATUS_OPTION_ALL = [...BID_STATUS_OPTION, ...options(['竞价成功', 3])]
