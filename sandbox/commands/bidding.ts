/*
 * Answers the commands of a running auction: its details, the live price of a lot, and bidding.
 * The lot commands find lot and session together through findLot(). judge() holds the rules for
 * bidding, and both the check and the bid itself use it, so they can't disagree about the same
 * state. Bids are stored by bid(), and the details and the message about winners read them from
 * the lots.
 */
import type { Commands } from '../../src/api/commandName.ts'
import { dealNoticeOf } from '../auctionPictures.ts'
import { found, type Handlers, refuse, Reply } from '../contract.ts'
import {
  AUCTION_STATUS,
  bid,
  findSession,
  livePriceOf,
  type Lot,
  mayBid,
  type Session,
  sessions,
  statusOf,
} from '../world/auctions.ts'
import { total } from '../world/basics.ts'
import type { Company } from '../world/companies.ts'
import '../world/firstAuctions.ts'

function findLot(dishId: unknown): { session: Session; lot: Lot } {
  // Lots don't have to know their session: each is paired with it before the search. The id may
  // come as text, so it is made a number first.
  const wanted = sessions
    .flatMap(session => session.lots.map(lot => ({ session, lot })))
    .find(({ lot }) => lot.id === Number(dishId))
  return found(wanted, '标的不存在')
}

/** Whether a company may bid now: 0 yes, 1 if it really wants to, 2 no. */
function judge(session: Session, lot: Lot, company: Company | undefined): { type: number; msg?: string } {
  const status = statusOf(session)
  // The status is judged before the company, so outside the running time everyone gets the message
  // about time, signed up or not.
  if (status !== AUCTION_STATUS.runs)
    return { type: 2, msg: status === AUCTION_STATUS.published ? '竞价未开始' : '竞价已结束' }
  if (!mayBid(session, company)) return { type: 2, msg: '您的公司未报名或报名未通过审核，不能出价' }
  // The first bid in the list is the leading one. If it is the company's own, another bid is
  // allowed but should be confirmed.
  return lot.bids[0]?.by === company ? { type: 1, msg: '您的出价已领先，是否继续出价？' } : { type: 0 }
}

/** Running auctions, as bidders follow them. */
export const bidding = {
  query_auction_detail({ id }, user) {
    const session = findSession(id)
    const status = statusOf(session)
    // The terms are spread first, so the fields named here win over terms of the same name. The
    // list of bids is taken out of each lot; the buyer and the price are added only once the
    // session is dealt and the lot has a bid. The length is the planned one: 5,400,000 ms between
    // beginning and end give 90 minutes, whatever realEndTime says.
    return {
      ...session.terms,
      id: session.id,
      auctionSessionCode: session.code,
      status,
      companyName: session.owner.name,
      auctionCompanyName: session.auctionCompany?.name,
      publishTime: session.publishTime,
      beginTime: session.beginTime,
      realEndTime: session.realEndTime,
      signUpEndTime: session.signUpEndTime,
      delayPeriod: session.delayPeriod,
      auctionPeriodMinute: Math.round((session.endTime - session.beginTime) / 60_000),
      isStar: session.stars.has(user.userId) ? 1 : 0,
      winNoticeAttachment: status === AUCTION_STATUS.dealt ? dealNoticeOf(session) : null,
      lookerCount: session.lookers,
      signUpCount: session.signUps.length,
      bidPriceCount: total(
        session.lots.map(({ bids }) => bids),
        'length',
      ),
      auctionDishList: session.lots.map(({ bids: [last], ...lot }) => ({
        ...lot,
        ...(status === AUCTION_STATUS.dealt && last && { companyName: last.by.name, transactionPrice: last.price }),
      })),
    }
  },
  query_auction_session_bid_price({ dishId }) {
    const { session, lot } = findLot(dishId)
    return livePriceOf(session, lot)
  },
  check_auction_session_bid_price({ dishId }, { company }) {
    const { session, lot } = findLot(dishId)
    return judge(session, lot, company)
  },
  auction_session_bid_price({ dishId, price }, { company }) {
    const { session, lot } = findLot(dishId)
    const { type, msg = '' } = judge(session, lot, company)
    // Judged again, as things may have changed since the check. Type 1 passes: the question
    // whether to bid against oneself is left to the app.
    if (type === 2) throw refuse(msg)
    bid(session, lot, company!, Number(price))
    return new Reply(null, { mess: '出价成功' })
  },
  query_acution_end_win_msg({ id }) {
    const { terms, lots } = findSession(id)
    // Lots without a bid are left out; the others are named by breed and spec.
    const won = lots.filter(({ bids }) => bids.length).map(({ breed, spec }) => `${breed} ${spec}`)
    return { path: `${terms.auctionSessionName}已成交：${won.join('、')}。请中标单位按公告签订合同并提货。` }
  },
} satisfies Handlers<Commands>
