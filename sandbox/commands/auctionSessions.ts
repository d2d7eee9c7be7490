/*
 * Answers the commands with which a seller or an auction company manages its sessions. The page
 * query turns the user's sessions into rows and filters those. Each other command gets its session
 * from ownSession(), naming the statuses in which the step applies, and leaves the change itself
 * to a function of auctionDrafts.ts. The order of these nested calls matters: the session is
 * looked up before anything is changed.
 */
import type { Commands } from '../../src/api/commandName.ts'
import type { SessionQuery } from '../../src/api/commands/auctions.ts'
import type { SessionRow } from '../../src/api/records/auction.ts'
import { type Handlers, Reply } from '../contract.ts'
import { applyForEnd, deleteDraft, goOn, ownSession, sendBack, sessionsOf, submit } from '../world/auctionDrafts.ts'
import { AUCTION_STATUS, type Session, statusOf } from '../world/auctions.ts'
import { allows, flag, holds, isOnDays, pageOf } from '../world/basics.ts'
import type { Company } from '../world/companies.ts'
import '../world/firstAuctionDrafts.ts'

const {
  draft,
  atPlatform,
  atAuctionCompany,
  waitsForSignature,
  inSignature,
  waitsForPublishing,
  published,
  changing,
  ending,
  failed,
} = AUCTION_STATUS

function rowOf(session: Session, company: Company | undefined): SessionRow {
  const { id, code, terms, owner, auctionCompany, beginTime, endTime, isSecondTry } = session
  // A session seen by its auction company isn't its own: it gets sessionSource 0 and no offer to
  // submit it again. The owner gets that offer for a failed session, but not when it already was a
  // second try.
  const [status, isOwn] = [statusOf(session), owner === company]
  return {
    id,
    auctionSessionCode: code,
    auctionSessionName: terms.auctionSessionName,
    companyName: owner.name,
    auctionCompanyName: auctionCompany?.name,
    beginTime,
    endTime,
    isSpecify: terms.isSpecify,
    status,
    sessionSource: isOwn ? 1 : 0,
    showResubmit: flag(isOwn && status === failed && !isSecondTry),
  }
}

/**
 * All conditions must hold. They look at the finished row, so a status is judged as it is shown.
 */
const isWanted = (row: SessionRow, query: SessionQuery): boolean =>
  allows(query.statusList, row.status) &&
  holds(row.auctionSessionName, query.auctionSessionName) &&
  holds(row.auctionSessionCode, query.auctionSessionCode) &&
  holds(row.auctionCompanyName, query.auctionCompanyName) &&
  isOnDays(row.beginTime!, query.beginTimeStart, query.beginTimeEnd) &&
  isOnDays(row.endTime!, query.endTimeStart, query.endTimeEnd)

/**
 * For commands that answer with a message but no data.
 */
const told = (mess: string) => new Reply(null, { mess })

/** Sessions before they are published, for the seller and the auction company. */
export const auctionSessions = {
  page_auction_session: (query, user) =>
    pageOf(
      sessionsOf(user)
        .map(session => rowOf(session, user.company))
        .filter(row => isWanted(row, query)),
      query,
    ),

  publish_auction_session({ id }, user) {
    // What submit() returns is the answer's data, unlike in the commands below.
    return new Reply(submit(ownSession(user, id, draft)), { mess: '场次提交成功' })
  },
  delete_auction_session({ id }, user) {
    deleteDraft(ownSession(user, id, draft))
    return told('删除成功')
  },
  auction_session_publish_revoke({ id }, user) {
    // A submission can be taken back while it is with the platform or with the auction company.
    sendBack(ownSession(user, id, atPlatform, atAuctionCompany))
    return told('撤销成功')
  },
  auction_session_update_revoke({ id }, user) {
    // Revoking a change and revoking an ending both let the session go on; they differ only in the
    // status they start from.
    goOn(ownSession(user, id, changing))
    return told('撤销成功')
  },
  auction_session_end_revoke({ id }, user) {
    goOn(ownSession(user, id, ending))
    return told('撤销成功')
  },
  end_auction_session({ id }, user) {
    // Covers the steps from waiting for the signature up to being published.
    applyForEnd(ownSession(user, id, waitsForSignature, inSignature, waitsForPublishing, published))
    return told('终止申请已提交')
  },
} satisfies Handlers<Commands>
