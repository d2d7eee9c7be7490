/*
 * Lists auctions from the bidder's point of view: the sessions a company signed up for, those a
 * user has starred, and the single lots with the state of the company's bid. All three start from
 * the same filter over the sessions, newest first, and build their rows with the same function.
 * The sign-up and star lists show one row for each session, while the bid list shows one for each
 * lot. Nothing here changes a session, and the sort works on a filtered copy.
 */
import type { Commands } from '../../src/api/commandName.ts'
import type { MySessionQuery } from '../../src/api/commands/auctions.ts'
import type { MyAuction } from '../../src/api/records/auction.ts'
import type { Handlers } from '../contract.ts'
import { AUCTION_STATUS, type Lot, mayBid, type Session, sessions, statusOf } from '../world/auctions.ts'
import { allows, holds, isOnDays, isWithin, pageOf } from '../world/basics.ts'
import type { Company } from '../world/companies.ts'
import type { Person } from '../world/people.ts'

/**
 * The filters that all three lists share. The lists differ in how they read the time bounds, so
 * matching takes the comparison as an argument.
 */
type CommonQuery = Pick<
  MySessionQuery,
  | 'auctionSessionCode'
  | 'resourceCompanyName'
  | 'auctionCompanyName'
  | 'beginTimeStart'
  | 'beginTimeEnd'
  | 'endTimeStart'
  | 'endTimeEnd'
>

/** The latest first. */
const matching = (query: CommonQuery, isIn: typeof isOnDays): Session[] =>
  sessions
    .filter(
      ({ code, owner, auctionCompany }) =>
        holds(code, query.auctionSessionCode) &&
        holds(owner.name, query.resourceCompanyName) &&
        holds(auctionCompany?.name, query.auctionCompanyName),
    )
    .filter(
      ({ beginTime, realEndTime }) =>
        isIn(beginTime, query.beginTimeStart, query.beginTimeEnd) &&
        isIn(realEndTime, query.endTimeStart, query.endTimeEnd),
    )
    .sort((a, b) => b.beginTime - a.beginTime)

/**
 * Without a lot, its fields stay undefined and the session fields are still filled. The start
 * price is left out when the terms set publicityStartPrice.
 */
const rowOf = (session: Session, lot?: Lot): MyAuction => ({
  auctionSessionId: session.id,
  auctionSessionCode: session.code,
  auctionSessionName: session.terms.auctionSessionName,
  auctionSessionStatus: statusOf(session),
  resourceCompanyName: session.owner.name,
  auctionCompanyName: session.auctionCompany?.name,
  beginTime: session.beginTime,
  endTime: session.realEndTime,
  isSpecify: session.terms.isSpecify,
  dishCode: lot?.dishCode,
  breed: lot?.breed,
  spec: lot?.spec,
  deliveryCity: lot?.deliveryCity,
  weight: lot?.weight,
  weightUnit: lot?.weightUnit,
  dishType: lot?.dishType,
  estimatePrice: lot?.estimatePrice,
  startPrice: session.terms.publicityStartPrice ? undefined : lot?.startPrice,
})

/** The sessions with the company's sign-ups. Each row shows the session's first lot. */
const sessionsOf = (query: MySessionQuery, { company }: Person) =>
  matching(query, isOnDays)
    .filter(({ terms }) => holds(terms.auctionSessionName, query.auctionSessionName))
    .map(session => ({ session, signUp: session.signUps.find(({ by }) => by === company) }))

/**
 * Bids belong to companies, so a bid by a colleague counts as well.
 */
const hasBid = ({ bids }: Lot, company?: Company) => bids.some(({ by }) => by === company)

/** The status of the company's bid: 0 no bid yet, 1 outbid, 2 leads, 3 has won. */
function stateOf(lot: Lot, company: Company | undefined, isOver: boolean): number {
  // This must come first, because the next line reads bids[0] and an empty list has none.
  if (!hasBid(lot, company)) return 0
  // The first bid in the list counts as the leading one, so new leading bids must be put at the
  // front. With bids by B and then A, A gets 1 and B gets 2, or 3 once the lot is over.
  return lot.bids[0].by !== company ? 1 : isOver ? 3 : 2
}

/** The tab of a lot: running, won, lost, or none. */
function tabOf(status: number, state: number): string {
  // A paused or passing session still belongs to the running tab, whether or not the company has
  // bid.
  if ([AUCTION_STATUS.runs, AUCTION_STATUS.paused, AUCTION_STATUS.passing].includes(status)) return '0'
  // In a dealt session, state 3 gives '1', state 1 gives '2' and state 0 gives the empty string.
  // Sessions with any other status get the empty string too.
  return status === AUCTION_STATUS.dealt && state ? (state === 3 ? '1' : '2') : ''
}

/** The company's sign-ups and bids, and the sessions that the user watches. */
export const myBids = {
  // Sessions without a sign-up by the company are dropped by returning an empty array to flatMap.
  // The status in the row is that of the sign-up, next to the session's own status.
  page_auction_compete_sign_up: (query, user) =>
    pageOf(
      sessionsOf(query, user).flatMap(({ session, signUp }) =>
        signUp && allows(query.statusList, signUp.status)
          ? { ...rowOf(session, session.lots[0]), status: signUp.status, approvalOpinion: signUp.opinion }
          : [],
      ),
      query,
    ),

  // Stars belong to the user, while sign-ups and bids belong to the company. An empty string
  // switches a filter off; other values are compared only as true or false.
  page_auction_compete_sign_up_star: (query, user) =>
    pageOf(
      sessionsOf(query, user)
        .filter(
          ({ session, signUp }) =>
            session.stars.has(user.userId) &&
            (query.isSignUp === '' || !!query.isSignUp === !!signUp) &&
            (query.isBidPrice === '' || !!query.isBidPrice === session.lots.some(lot => hasBid(lot, user.company))),
        )
        .map(({ session }) => rowOf(session, session.lots[0])),
      query,
    ),

  page_auction_compete_bid_price: (query, { company }) =>
    pageOf(
      matching(query, isWithin)
        .filter(session => mayBid(session, company))
        .flatMap(session =>
          session.lots.flatMap(lot => {
            const status = statusOf(session)
            // A bid counts as won only when the session has been dealt. In a session that ended in
            // any other way, the leading bid keeps state 2.
            const state = stateOf(lot, company, status === AUCTION_STATUS.dealt)
            if (tabOf(status, state) !== query.tab || !allows(query.statusList, state)) return []
            if (!holds(`${lot.breed} ${lot.spec}`, query.dishName) || !holds(lot.dishCode, query.dishCode)) return []
            // The win time is the real end time of the session, so the winTime bounds are tested
            // against that.
            const { realEndTime, terms } = session
            if (!isWithin(realEndTime, query.winTimeStart, query.winTimeEnd)) return []
            // The offer price is the company's bid nearest the front of the list. The current
            // price is left out when the terms set publicityBidPrice, and the order code appears
            // only on lots that were won.
            return {
              ...rowOf(session, lot),
              status: state,
              offerPrice: lot.bids.find(({ by }) => by === company)?.price,
              curPrice: terms.publicityBidPrice ? undefined : lot.bids[0]?.price,
              ...(state === 3 && { winTime: realEndTime, orderCode: lot.orderCode }),
            }
          }),
        ),
      query,
    ),
} satisfies Handlers<Commands>
