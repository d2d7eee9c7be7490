import type { AuctionBid, AuctionDish, LiveSession } from '@/api/records/auction'
import { type Fact, fact, money, wide } from '@/components/records'
import { getLabelName, isNumber, showAmount, showWeight, sumFormat } from '@/util/utils'
import { PRICE_TYPE_OPTIONS } from './sellerAuctionTables'
import { deliveryFact } from './sessionFacts'
import { isOver } from './status'

/** Hides the middle of the winner's name; of a short name, all but the beginning. */
const maskedName = (name: string): string =>
  name.length > 4 ? `${name.slice(0, 2)}****${name.slice(-2)}` : `${name.slice(0, 1)}****`

/** Once a session is over, its current prices are those of the deals, which may be secret. */
export const isDealSecret = ({ status, publicityBidPrice }: LiveSession): boolean =>
  publicityBidPrice === 1 && isOver(status)

const yuan = (price: AuctionDish['startPrice']) => `￥${sumFormat(price)}`

/** The facts about a lot for bidders, in two parts: the page shows the appraisal's files between them. */
export function lotFacts(lot: AuctionDish, session: LiveSession): [Fact[], Fact[]] {
  const { companyName, transactionPrice } = lot
  const winner = companyName && session.publicityWinBidMemeber === 1 ? maskedName(companyName) : companyName
  return [
    [
      fact('品名：', lot.breed),
      fact('规格：', lot.spec),
      fact('重量：', lot.weight ? showWeight(lot.weight) : '', lot.weightUnit),
      wide('发货地：', lot.deliveryCity),
      wide('中标会员：', winner || '暂无'),
      fact('评估价(元)：', lot.estimatePrice ? showAmount(lot.estimatePrice) : ''),
    ],
    [
      fact('接盘方式：', getLabelName(lot.dishType === 0 ? 0 : 1, PRICE_TYPE_OPTIONS)),
      session.publicityStartPrice === 1 ? fact('起拍价：', '') : money('起拍价：', yuan(lot.startPrice)),
      fact('加价幅度：', yuan(lot.priceRange)),
      fact('拍卖周期：', session.auctionPeriodMinute, '分钟'),
      fact('延时周期：', session.delayPeriod, '分钟/次'),
      transactionPrice
        ? money('成交价：', session.publicityBidPrice === 1 ? '***' : yuan(transactionPrice))
        : fact('成交价：', '暂无'),
      deliveryFact(lot),
    ],
  ]
}

/** Formats bids to show them. The platform may have formatted a price already, so texts stay as they are. */
export const shownBids = (bids: readonly AuctionBid[] | null | undefined, session: LiveSession): AuctionBid[] =>
  (bids ?? []).map(bid => {
    const price = isNumber(bid.offerPrice) ? sumFormat(bid.offerPrice) : bid.offerPrice
    return { ...bid, offerPrice: isDealSecret(session) && bid.statusStr !== '淘汰' ? '***' : price }
  })
