/*
 * Checks what bidders see of a lot and its bids when a session hides the winner or prices, and how
 * a countdown reads. The tables give partial records, so whatever a row leaves out is undefined in
 * the functions under test.
 */
import { expect, test } from 'vitest'
import type { AuctionBid, AuctionDish, LiveSession } from '@/api/records/auction'
import { lotFacts, shownBids } from './liveLot'
import { countdownText } from './status'

const won = { companyName: '磐石锻造有限公司', transactionPrice: 62_500, startPrice: 61_000 }
const hidden = { publicityStartPrice: 1, publicityBidPrice: 1, publicityWinBidMemeber: 1 }

test.each<[string, Partial<AuctionDish>, Partial<LiveSession>, string[]]>([
  ['shows who has won at which price', won, {}, ['磐石锻造有限公司', '￥61,000.00', '￥62,500.00']],
  ['hides what the session hides', won, hidden, ['磐石****公司', '', '***']],
  ['a short name shows its beginning alone', { ...won, companyName: '刘满仓' }, hidden, ['刘****', '', '***']],
  ['five characters have two ends', { ...won, companyName: '东澜再生行' }, hidden, ['东澜****生行', '', '***']],
  ['without a deal there is nothing to hide', { startPrice: 0 }, hidden, ['暂无', '', '暂无']],
])('%s', (_, lot, session, expected) => {
  // Flattened, so that a fact is found by its label in either part.
  const facts = lotFacts({ id: 1, breed: '', spec: '', ...lot }, session as LiveSession).flat()
  expect(['中标会员：', '起拍价：', '成交价：'].map(label => facts.find(fact => fact.label === label)?.value)).toEqual(
    expected,
  )
})

// In status 3 the flag hides nothing yet. In status 10 the leading bid is the deal and reads ***,
// while the bid marked 淘汰 keeps its price.
test.each([
  [3, 1, ['62,500.00', '62,490.00']],
  [10, 1, ['***', '62,490.00']],
  [10, 0, ['62,500.00', '62,490.00']],
])('in status %i, with secret deals %i, the bids read %j', (status, publicityBidPrice, prices) => {
  const bids = [
    { offerPrice: 62_500, statusStr: status === 3 ? '领先' : '竞价成功' },
    { offerPrice: 62_490, statusStr: '淘汰' },
  ] as AuctionBid[]
  const session = { status, publicityBidPrice } as LiveSession
  expect(shownBids(bids, session).map(({ offerPrice }) => offerPrice)).toEqual(prices)
})

// 86,399,000 ms is one second short of a day, so no days are named.
test.each([
  [0, '00时 00分 00秒'],
  [86_399_000, '23时 59分 59秒'],
  [2 * 86_400_000 + 3_661_000, '02天 01时 01分 01秒'],
])('%i ms are %s', (ms, text) => expect(countdownText(ms)).toBe(text))
