import { expect, test } from 'vitest'
import type { AuctionDish, LiveSession } from '@/api/records/auction'
import { lotFacts } from './liveLot'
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
  const facts = lotFacts({ id: 1, breed: '', spec: '', ...lot }, session as LiveSession).flat()
  expect(['中标会员：', '起拍价：', '成交价：'].map(label => facts.find(fact => fact.label === label)?.value)).toEqual(
    expected,
  )
})

test.each([
  [0, '00时 00分 00秒'],
  [86_399_000, '23时 59分 59秒'],
  [2 * 86_400_000 + 3_661_000, '02天 01时 01分 01秒'],
])('%i ms are %s', (ms, text) => expect(countdownText(ms)).toBe(text))
