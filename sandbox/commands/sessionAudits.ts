/*
 * Shows an auction session to its seller and auction company and records what they decide. Reading
 * goes through recordOf, which settles the session's current status first and then builds lots,
 * winners and sign-ups from the same session object. The decisions are split: the auction company
 * passes or sends back the session, while the seller judges the companies that signed up. Both
 * check the status before acting, so a matter that has been decided isn't decided twice.
 */
import type { Commands } from '../../src/api/commandName.ts'
import type { SysAttachment } from '../../src/api/records/attachment.ts'
import type { AuctionSession, SessionFiles, SessionSignUp } from '../../src/api/records/auction.ts'
import { type Handlers, refuse, Reply } from '../contract.ts'
import { approve, findSessionOf, judgeSignUp, sendBack } from '../world/auctionDrafts.ts'
import { AUCTION_STATUS, type Lot, type Session, sessions, SIGN_UP, type SignUp, statusOf } from '../world/auctions.ts'
import { findById } from '../world/basics.ts'
import { companyRecordOf } from '../world/certifications.ts'
import { tellCompany } from '../world/messages.ts'
import { type Person, staffOf } from '../world/people.ts'

/**
 * The order id doubles as the mark of a sale; a lot without one has no winner yet, even if it has
 * bids.
 */
const isSold = (lot: Lot) => lot.orderId !== undefined

/** A lot with its bids. After the session, the first bid has won. */
const dishOf = ({ bids, orderId, orderCode, ...lot }: Lot) => ({
  ...lot,
  auctionDishWinBidList: bids.map(({ by, price, time }, index) => ({
    companyName: by.name,
    offerTime: time,
    offerPrice: price,
    ...(orderId && !index ? { isWin: 2, orderId, orderCode } : { isWin: 1 }),
  })),
})

/**
 * The company counts as a winner if it holds the first bid on a sold lot. Companies are compared
 * as objects, not by id. With several lots won, the codes shown are those of the first one found.
 */
function signUpOf({ lots }: Session, { id, by, time, status, deposit, hasDeposit }: SignUp): SessionSignUp {
  // The first of the company's staff stands as its contact; a company without staff leaves these
  // fields undefined.
  const [contact] = staffOf(by)
  const won = lots.find(lot => isSold(lot) && lot.bids[0].by === by)
  return {
    id,
    companyId: by.id,
    companyName: by.name,
    address: by.address,
    userId: contact?.userId,
    userName: contact?.userName,
    userPhone: contact?.mobile,
    businessScope: companyRecordOf(by)?.businessScope,
    status,
    deposit,
    hasDeposit,
    createTime: time,
    isWin: won ? 2 : 1,
    dishCode: won?.dishCode,
    orderCode: won?.orderCode,
  }
}

function recordOf(session: Session, reader: Person): AuctionSession {
  const { terms, id, code, owner, auctionCompany, publishTime, beginTime, endTime, delayPeriod, lots, signUps } =
    session
  const status = statusOf(session) // This also sells the lots, if the session is over.
  // The lots are read after statusOf has run, so a session that has just ended already shows its
  // winners and orders.
  return {
    ...terms,
    id,
    auctionSessionCode: code,
    status,
    companyName: owner.name,
    auctionCompanyId: auctionCompany?.id,
    auctionCompanyName: auctionCompany?.name,
    publishTime,
    beginTime,
    endTime,
    delayPeriod,
    auctionDishList: lots.map(dishOf),
    auctionDishWinBidList: lots.filter(isSold).map(lot => {
      // The first bid is the winning one on a sold lot. Its fields are spread over the lot's so
      // that the row carries the winner's name and price, and orderId comes last to override the
      // one the bid brought along.
      const {
        auctionDishWinBidList: [winner],
        ...dish
      } = dishOf(lot)
      // The auction company sees the order's number, but can't open the order.
      return { ...dish, ...winner, orderId: owner === reader.company ? lot.orderId : undefined }
    }),
    auctionCompanySignUpList: signUps.map(signUp => signUpOf(session, signUp)),
  }
}

function filesOf({ terms, lots }: Session): SessionFiles[] {
  // Lots without the paper in question are dropped, so the lists hold real files only.
  const papers = (field: 'estimateAttachment' | 'ownershipMaterialAttachment' | 'approvalMaterialAttachment') =>
    lots.map(lot => lot[field]).filter((file): file is SysAttachment => !!file)
  // Groups that end up empty are left out: a session with nothing but an estimate gives a single
  // group.
  return [
    { typeStr: '场次附件', sysAttachmentList: terms.sysAttachmentList ?? [] },
    { typeStr: '评估附件', sysAttachmentList: papers('estimateAttachment') },
    { typeStr: '所有权证明材料', sysAttachmentList: papers('ownershipMaterialAttachment') },
    { typeStr: '批准文件材料', sysAttachmentList: papers('approvalMaterialAttachment') },
  ].filter(({ sysAttachmentList }) => sysAttachmentList.length)
}

/** A session for its seller and the auction company, and their decisions. */
export const sessionAudits = {
  query_auction_session: ({ id }, user) => recordOf(findSessionOf(user, id), user),
  query_auction_session_attach: ({ id }, user) => filesOf(findSessionOf(user, id)),

  // Only the session's auction company may decide, and only while the session waits for it. An
  // approvalResult of 1 passes it; any other value sends it back. The seller is told after the
  // change, so a refused call sends no message.
  auction_session_company_audit({ id, approvalResult }, user) {
    const session = findSessionOf(user, id)
    if (session.auctionCompany !== user.company || session.status !== AUCTION_STATUS.atAuctionCompany)
      throw refuse('该场次已处理')
    if (approvalResult === 1) approve(session)
    else sendBack(session)
    tellCompany(session.owner, {
      msgType: '竞卖委托',
      simpleContent: `${user.company!.name}已${approvalResult === 1 ? '通过' : '驳回'}${session.terms.auctionSessionName}。`,
      appJumpUrl: `/pages/sellerCenter/auctionManage/auctionDetail?id=${session.id}`,
    })
  },

  query_auction_session_sign_up_audit_detail({ id }, user) {
    // The sign-ups are taken out and put back filtered, so the seller gets the full session but
    // just the companies still waiting for a decision.
    const { auctionCompanySignUpList, ...session } = recordOf(findSessionOf(user, id), user)
    return {
      ...session,
      auctionCompanySignUpList: auctionCompanySignUpList?.filter(({ status }) => status === SIGN_UP.waits),
    }
  },
  auction_session_sign_up_confirm({ idList, approvalResult, approvalOpinion }, user) {
    if (!approvalOpinion.trim()) throw refuse('请填写审核意见')
    // Searching the seller's own sessions alone makes another seller's sign-up look as if it
    // didn't exist.
    const own = sessions.filter(({ owner }) => owner === user.company)
    const chosen = idList.map(id =>
      findById(
        own.flatMap(({ signUps }) => signUps),
        id,
        '该报名不存在',
      ),
    )
    // Everything is checked before the first sign-up is judged, so a batch goes through as a whole
    // or not at all: if 7 waits and 8 has been judged, sending both leaves 7 waiting. An empty
    // list is refused too.
    if (!chosen.length || chosen.some(({ status }) => status !== SIGN_UP.waits)) throw refuse('该报名已审核')
    for (const signUp of chosen) {
      // judgeSignUp needs the session as well. One is sure to be found, since the sign-ups were
      // collected from these same sessions.
      judgeSignUp(
        own.find(({ signUps }) => signUps.includes(signUp))!,
        signUp,
        approvalResult === 1,
        approvalOpinion,
      )
    }
    return new Reply(null, { mess: approvalResult === 1 ? '审核通过' : '驳回成功' })
  },
} satisfies Handlers<Commands>
