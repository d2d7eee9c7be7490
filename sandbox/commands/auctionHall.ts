import dayjs from 'dayjs'
import type { AuctionCommands, HallQuery } from '../../src/api/commands/auctions.ts'
import type { AuctionDeposit } from '../../src/api/records/auction.ts'
import { biddingTerms, noticeOf } from '../auctionPictures.ts'
import { found, type Handlers, refuse, Reply } from '../contract.ts'
import { askSeller } from '../world/auctionDrafts.ts'
import { findSession, type Session, sessions, type SignUp, statusOf } from '../world/auctions.ts'
import { allows, holds, isWithin, newId, now, pageOf } from '../world/basics.ts'
import { freeze, orderAtBank, payDues, tryAtBank } from '../world/custody.ts'
import '../world/firstAuctions.ts'
import { tellCompany } from '../world/messages.ts'

const HALL = [2, 3, 5, 9, 10]
const [UNPAID, WAITS, APPROVED] = [-1, 1, 2]
const AUDIT_TIME = 3000

/** Without a range of days the one that was chosen by its name counts. */
function isDue(beginTime: number, { beginTimeStatus, beginTimeStart, beginTimeEnd }: HallQuery): boolean {
  const today = dayjs().startOf('day')
  const [from, to] = beginTimeStart || beginTimeEnd || beginTimeStatus < 0
    ? [beginTimeStart, beginTimeEnd]
    : [today.valueOf(), today.add(beginTimeStatus, 'day').valueOf()]
  // The last day counts whole.
  return isWithin(beginTime, from || undefined, to ? dayjs(to).endOf('day').valueOf() : undefined)
}

/** Who holds a session that was made in the app decides there. */
function askApproval(session: Session, signUp: SignUp): void {
  signUp.status = WAITS
  if (!session.isUntended) return askSeller(session, signUp)
  setTimeout(() => {
    signUp.status = APPROVED
    tellCompany(signUp.by, {
      msgType: '竞卖报名', simpleContent: `贵公司对${session.terms.auctionSessionName}的报名已通过审核，请按时参加竞价。`,
      appJumpUrl: `/pages/AuctionCenter/auctionDetail?id=${session.id}`,
    })
  }, AUDIT_TIME).unref()
}

/** The hall, and the way to a right to bid. */
export const auctionHall: Handlers<AuctionCommands> = {
  page_auction_session_hall(query) {
    const { auctionSessionName, auctionSessionCode, breedSpec, statusList } = query
    const rows = sessions.filter(session => HALL.includes(statusOf(session)) && allows(statusList, statusOf(session))
      && holds(session.terms.auctionSessionName, auctionSessionName) && holds(session.code, auctionSessionCode)
      && (!breedSpec || session.lots.some(({ breed, spec }) => holds(breed, breedSpec) || holds(spec, breedSpec)))
      && isDue(session.beginTime, query))
    return pageOf(rows.sort((a, b) => a.beginTime - b.beginTime).map(session => ({
      id: session.id, auctionSessionCode: session.code, auctionSessionName: session.terms.auctionSessionName, status: statusOf(session),
      companyName: session.owner.name, beginTime: session.beginTime, taxRate: session.lots[0]?.taxRate,
      auctionDishDTOList: session.lots.map(({ breed, weight, weightUnit, deliveryCity }) => ({ breed, weight, weightUnit, deliveryCity })),
    })), query)
  },

  add_auction_looker({ id }) {
    findSession(id).lookers++
  },
  auction_session_star({ id }, { userId }) {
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
    return { path: biddingTerms.path }
  },
  auction_session_sign_up({ id }, { company }) {
    const session = findSession(id)
    const by = found(company?.certified ? company : undefined, '请先完成企业认证')
    if (by === session.owner) throw refuse('不能报名本公司的场次')
    if (statusOf(session) !== 2 || now() > session.signUpEndTime) throw refuse('报名已截止')
    const { isSpecify, auctionSessionSpecifyCompanyList: members } = session.terms
    if (isSpecify === 0 && !members?.some(({ companyId }) => companyId === by.id)) throw refuse('该场次仅限定向会员报名')
    const known = session.signUps.find(signUp => signUp.by === by)
    if (known && known.status !== UNPAID) throw refuse('贵公司已报名，请勿重复报名')

    const deposit = session.signUpDeposit
    const signUp = known ?? { id: newId(), by, time: now(), status: UNPAID, deposit, hasDeposit: 0 }
    if (!known) session.signUps.push(signUp)
    if (!deposit) askApproval(session, signUp)
    const due: AuctionDeposit = { amt: deposit * 100, auctionSessionCode: session.code }
    return new Reply(due, { mess: '报名成功' })
  },

  cost_auction_sign_up_deposit_bank({ transamt, relationCode }, user) {
    const session = found(sessions.find(({ code }) => code === relationCode), '场次不存在')
    const signUp = found(session.signUps.find(({ by, status }) => by === user.company && status === UNPAID), '保证金已缴纳，请勿重复操作')
    if (transamt !== signUp.deposit * 100) throw refuse('交易金额不正确')
    return orderAtBank(tryAtBank(() => {
      const result = freeze(user, 'bzjamount', signUp.deposit, relationCode)
      signUp.hasDeposit = 1
      askApproval(session, signUp)
      return result
    }))
  },
  cost_auction_publish_deposit_bank: ({ transamt, relationCode }, user) =>
    orderAtBank(payDues(user, 'bzjamount', transamt / 100, relationCode)),
}
