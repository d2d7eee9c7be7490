/*
 * Answers the commands of the public hall: searching sessions, following them, reading their
 * papers, signing up and paying deposits. Signing up has two steps when a deposit is due:
 * auction_session_sign_up records an unpaid sign-up and returns the amount, then
 * cost_auction_sign_up_deposit_bank freezes the money and passes the sign-up to the seller.
 * Without a deposit the first step does both. The sign-ups, stars and looker counts are kept on
 * the shared session objects.
 */
import dayjs from 'dayjs'
import type { Commands } from '../../src/api/commandName.ts'
import type { HallQuery } from '../../src/api/commands/auctions.ts'
import type { AuctionDeposit } from '../../src/api/records/auction.ts'
import { biddingTerms, noticeOf } from '../auctionPictures.ts'
import { found, type Handlers, refuse, Reply } from '../contract.ts'
import { askSeller } from '../world/auctionDrafts.ts'
import { AUCTION_STATUS, findSession, sessions, SIGN_UP, statusOf } from '../world/auctions.ts'
import { allows, holds, isOnDays, newId, now, pageOf } from '../world/basics.ts'
import { freeze, orderAtBank, payDues, tryAtBank } from '../world/custody.ts'
import '../world/firstAuctions.ts'
import { companyOf } from '../world/people.ts'

/**
 * Sessions in other statuses stay out of the hall, even if the query's statusList asks for them.
 */
const SHOWN = [
  AUCTION_STATUS.published,
  AUCTION_STATUS.runs,
  AUCTION_STATUS.paused,
  AUCTION_STATUS.failed,
  AUCTION_STATUS.dealt,
]

/** Whether a session begins in the chosen range; without dates, the choice "today" or the like counts. */
function isDue(beginTime: number, { beginTimeStatus, beginTimeStart, beginTimeEnd }: HallQuery): boolean {
  // One given date is enough to make the choice of days count for nothing. Without dates, a
  // beginTimeStatus of 3 gives the range from the start of today to the start of the day three
  // days later, and a negative one sets no dates at all.
  const today = dayjs().startOf('day')
  const [from, to] =
    beginTimeStart || beginTimeEnd || beginTimeStatus < 0
      ? [beginTimeStart, beginTimeEnd]
      : [today.valueOf(), today.add(beginTimeStatus, 'day').valueOf()]
  return isOnDays(beginTime, from, to)
}

/** The hall, and signing up for a session. */
export const auctionHall = {
  page_auction_session_hall(query) {
    const { auctionSessionName, auctionSessionCode, breedSpec, statusList } = query
    // filter() makes a new array, so the sorting below doesn't reorder the shared sessions.
    const rows = sessions.filter(
      session =>
        SHOWN.includes(statusOf(session)) &&
        allows(statusList, statusOf(session)) &&
        holds(session.terms.auctionSessionName, auctionSessionName) &&
        holds(session.code, auctionSessionCode) &&
        (!breedSpec || session.lots.some(({ breed, spec }) => holds(breed, breedSpec) || holds(spec, breedSpec))) &&
        isDue(session.beginTime, query),
    )
    return pageOf(
      rows
        .sort((a, b) => a.beginTime - b.beginTime)
        .map(session => ({
          id: session.id,
          auctionSessionCode: session.code,
          auctionSessionName: session.terms.auctionSessionName,
          status: statusOf(session),
          companyName: session.owner.name,
          beginTime: session.beginTime,
          taxRate: session.lots[0]?.taxRate,
          auctionDishDTOList: session.lots.map(({ breed, weight, weightUnit, deliveryCity }) => ({
            breed,
            weight,
            weightUnit,
            deliveryCity,
          })),
        })),
      query,
    )
  },

  add_auction_looker({ id }) {
    // Counts calls, not people: the same user adds one each time.
    findSession(id).lookers++
  },
  auction_session_star({ id }, { userId }) {
    // Stars are a set of user ids, so following twice changes nothing.
    findSession(id).stars.add(userId)
    return new Reply(null, { mess: '关注成功' })
  },
  auction_session_un_star({ id }, { userId }) {
    findSession(id).stars.delete(userId)
    return new Reply(null, { mess: '取消关注成功' })
  },
  auction_session_star_query: ({ id }, { userId }) => findSession(id).stars.has(userId),

  auction_notice_query: ({ id }) => ({ attachmentVO: noticeOf(findSession(id)) }),
  check_auction_session_sign_up({ id }) {
    findSession(id)
    // The terms are the same paper for every session.
    return { path: biddingTerms.path }
  },
  auction_session_sign_up({ id }, user) {
    const session = findSession(id)
    const by = companyOf(user)
    // Companies are compared as objects, here and below, so both sides must come from the same
    // records.
    if (by === session.owner) throw refuse('不能报名本公司的场次')
    // Both are needed: the sign-up time can end while the session is still in the status
    // "published".
    if (statusOf(session) !== AUCTION_STATUS.published || now() > session.signUpEndTime) throw refuse('报名已截止')
    const { isSpecify, auctionSessionSpecifyCompanyList: members } = session.terms
    // A 0 in isSpecify limits the session to the listed companies. If the list is missing, nobody
    // can sign up.
    if (isSpecify === 0 && !members?.some(({ companyId }) => companyId === by.id))
      throw refuse('该场次仅限定向会员报名')
    // An unpaid sign-up doesn't count as a repetition. It is used again below, so a company that
    // broke off before paying can come back without a second entry.
    const known = session.signUps.find(signUp => signUp.by === by)
    if (known && known.status !== SIGN_UP.unpaid) throw refuse('贵公司已报名，请勿重复报名')

    const deposit = session.signUpDeposit
    const signUp = known ?? { id: newId(), by, time: now(), status: SIGN_UP.unpaid, deposit, hasDeposit: 0 }
    if (!known) session.signUps.push(signUp)
    // With a deposit, the seller is asked only after the payment.
    if (!deposit) askSeller(session, signUp)
    // The bank's amounts are in hundredths of the deposit's unit: 500 yuan are sent as 50000.
    const due: AuctionDeposit = { amt: deposit * 100, auctionSessionCode: session.code }
    return new Reply(due, { mess: '报名成功' })
  },

  cost_auction_sign_up_deposit_bank({ transamt, relationCode }, user) {
    const session = found(
      sessions.find(({ code }) => code === relationCode),
      '场次不存在',
    )
    // Only an unpaid sign-up is looked for, so one that has moved on to another status can't be
    // paid again.
    const signUp = found(
      session.signUps.find(({ by, status }) => by === user.company && status === SIGN_UP.unpaid),
      '保证金已缴纳，请勿重复操作',
    )
    if (transamt !== signUp.deposit * 100) throw refuse('交易金额不正确')
    return orderAtBank(
      tryAtBank(() => {
        // Freezing comes first: if it throws, the sign-up isn't marked as paid and the seller
        // isn't asked.
        const result = freeze(user, 'bzjamount', signUp.deposit, relationCode)
        signUp.hasDeposit = 1
        askSeller(session, signUp)
        return result
      }),
    )
  },
  // Turned back from hundredths: 50000 becomes 500.
  cost_auction_publish_deposit_bank: ({ transamt, relationCode }, user) =>
    orderAtBank(payDues(user, 'bzjamount', transamt / 100, relationCode)),
} satisfies Handlers<Commands>
