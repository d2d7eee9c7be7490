import type { AuctionDeposit, LotForm, SessionForm } from '../../src/api/records/auction.ts'
import { refuse } from '../contract.ts'
import {
  AUCTION_STATUS,
  giveDepositsBack,
  type Lot,
  type Session,
  sessions,
  SIGN_UP,
  type SignUp,
  statusOf,
} from './auctions.ts'
import { findById, newId, now, removeById, timeText } from './basics.ts'
import { companies, company, type Company } from './companies.ts'
import { owe, waive } from './custody.ts'
import { filesOf } from './files.ts'
import { later } from './later.ts'
import { tellCompany } from './messages.ts'
import type { Person } from './people.ts'
import { addContract, type Contract, lastSignature } from './signing.ts'

/** The steps of a session from the seller's draft until it is published. `auctions.ts` has the rest. */

const MINUTE = 60_000

/** Milliseconds until the platform does its own steps, so that the user can still withdraw. */
const PLATFORM_TIME = 6000

/** The platform's own steps, by the session's status. */
const PLATFORM_STEPS: { [Status in number]?: (session: Session) => void } = {
  [AUCTION_STATUS.atPlatform]: approve,
  [AUCTION_STATUS.waitsForPublishing]: publish,
  [AUCTION_STATUS.ending]: end,
}

function moveTo(session: Session, status: number): void {
  session.status = status
  const step = PLATFORM_STEPS[status]
  if (step)
    later(PLATFORM_TIME, () => {
      if (session.status === status) step(session)
    })
}

// Finding sessions

/** Whether the company holds this session for another seller. It doesn't see that seller's drafts. */
const isEntrusted = ({ owner, auctionCompany, status }: Session, company: Company): boolean =>
  auctionCompany === company && owner !== company && status !== AUCTION_STATUS.draft

/** The sessions of the user's company, and those that it holds for others. The latest come first. */
export const sessionsOf = ({ company }: Person): Session[] =>
  sessions.filter(session => company && (session.owner === company || isEntrusted(session, company))).reverse()

export const findSessionOf = (user: Person, id: unknown): Session =>
  findById(sessionsOf(user), id, '场次不存在或已删除')

/** The user's own session. Refuses if it has another status than these. */
export function ownSession(user: Person, id: unknown, ...statuses: number[]): Session {
  const session = findSessionOf(user, id)
  if (session.owner !== user.company || !statuses.includes(statusOf(session)))
    throw refuse('场次状态已变更，请刷新后再操作')
  return session
}

// The seller's form

function lotOf(
  { estimateAttachmentId, ownershipMaterialId, approvalMaterialId, ...lot }: LotForm,
  { taxRate }: Company,
): Lot {
  const id = lot.id || newId()
  const [[estimateAttachment], [ownershipMaterialAttachment], [approvalMaterialAttachment]] = [
    estimateAttachmentId,
    ownershipMaterialId,
    approvalMaterialId,
  ].map(filesOf)
  return {
    breed: '',
    spec: '',
    dishCode: `PP${String(id).padStart(6, '0')}`,
    taxRate,
    ...lot,
    weight: Number(lot.weight),
    estimatePrice: Number(lot.estimatePrice),
    startPrice: Number(lot.startPrice),
    priceRange: Number(lot.priceRange),
    id,
    bids: [],
    estimateAttachment,
    ownershipMaterialAttachment,
    approvalMaterialAttachment,
  }
}

/** The content of the form. */
function contentOf(form: SessionForm, owner: Company): Pick<Session, 'terms' | 'auctionCompany' | 'lots'> {
  const { attachs, auctionDishList, ...terms } = form
  return {
    terms: {
      ...terms,
      id: undefined,
      auctionSessionName: terms.auctionSessionName ?? '',
      auctionCompanyId: undefined,
      startAuctionEnrollNum: Number(terms.startAuctionEnrollNum),
      sysAttachmentList: filesOf(attachs),
    },
    auctionCompany: companies.find(company => company.id === Number(terms.auctionCompanyId)),
    lots: auctionDishList.map(lot => lotOf(lot, owner)),
  }
}

export function addDraft(form: SessionForm, owner: Company): Session {
  const id = newId()
  const session: Session = {
    id,
    code: `JM${timeText().slice(2, 10).replaceAll('-', '')}${id}`,
    owner,
    status: AUCTION_STATUS.draft,
    beginTime: 0,
    endTime: 0,
    realEndTime: 0,
    signUpEndTime: 0,
    delayPeriod: 0,
    signUpDeposit: 0,
    signUps: [],
    stars: new Set(),
    lookers: 0,
    ...contentOf(form, owner),
  }
  sessions.push(session)
  return session
}

/** A draft is changed, or a failed one before it starts again. */
export const changeDraft = (session: Session, form: SessionForm): unknown =>
  Object.assign(session, contentOf(form, session.owner))

export function deleteDraft(session: Session): void {
  giveDepositsBack(session)
  waive(session.code)
  removeById(sessions, session.id)
}

// The deposit

/** In yuan. Auction companies have deposited money already. */
const DEPOSIT = 2000

/** Submits a draft or a failed session. If a deposit is due, that happens only when it has been paid. */
export function submit(session: Session): AuctionDeposit | null {
  const amount = session.owner.roleType === '拍卖企业' || session.ownDeposit ? 0 : DEPOSIT
  if (!amount) {
    start(session)
    return null
  }
  owe(session.code, () => {
    session.ownDeposit = amount
    start(session)
  })
  return { amt: amount * 100, auctionSessionCode: session.code }
}

function start(session: Session): void {
  const { owner, auctionCompany, status } = session
  if (status === AUCTION_STATUS.failed) Object.assign(session, { isSecondTry: true, signUps: [] })
  if (!auctionCompany || auctionCompany === owner) return moveTo(session, AUCTION_STATUS.atPlatform)
  moveTo(session, AUCTION_STATUS.atAuctionCompany)
  tellCompany(auctionCompany, {
    msgType: '竞卖委托',
    simpleContent: `${owner.name}委托贵公司拍卖${session.terms.auctionSessionName}，请审核。`,
    appJumpUrl: `/pages/sellerCenter/auctionManage/aucntionAuditPage?id=${session.id}`,
    closed: () => (session.status === AUCTION_STATUS.atAuctionCompany ? undefined : '该场次已处理'),
  })
}

// Approving, signing, publishing

const contracts = new Map<Session, Contract>()

/** Signs the contract if the session has no auction company. */
const platform = company('翠岚汇平台运营有限公司', '平台', '91320100MA1CL0001X', '江苏省南京市江宁区翠岚大道1号')

/**
 * The auction company or the platform approves a submitted session. If its contract was signed before, it needs no new
 * one.
 */
export function approve(session: Session): void {
  if (!contracts.has(session)) {
    const { id, code, owner, auctionCompany = platform } = session
    contracts.set(
      session,
      addContract({
        id,
        code,
        templeteType: 23,
        contractType: 2,
        sender: owner,
        other: auctionCompany === owner ? platform : auctionCompany,
        moved: () => isSigning(session) && moveTo(session, signingStage(session)),
      }),
    )
  }
  moveTo(session, signingStage(session))
}

/** Makes a rejected or withdrawn session a draft again. */
export const sendBack = (session: Session): void => moveTo(session, AUCTION_STATUS.draft)

const isSigning = ({ status }: Session): boolean =>
  status === AUCTION_STATUS.waitsForSignature || status === AUCTION_STATUS.inSignature

function signingStage(session: Session): number {
  const contract = contracts.get(session)
  const signature = contract && lastSignature(contract)?.record.status
  return signature === 1
    ? AUCTION_STATUS.waitsForPublishing
    : signature === 0
      ? AUCTION_STATUS.inSignature
      : AUCTION_STATUS.waitsForSignature
}

function publish(session: Session): void {
  const beginTime = now() + 10 * MINUTE
  const endTime = beginTime + 30 * MINUTE
  Object.assign(session, {
    publishTime: now(),
    beginTime,
    endTime,
    realEndTime: endTime,
    signUpEndTime: beginTime,
    delayPeriod: 1,
    signUpDeposit: 1000,
  })
  moveTo(session, AUCTION_STATUS.published)
}

// Sign-ups

export function judgeSignUp({ id, terms }: Session, signUp: SignUp, isApproved: boolean, opinion?: string): void {
  Object.assign(signUp, { status: isApproved ? SIGN_UP.approved : SIGN_UP.refused, opinion })
  const result = isApproved ? '已通过审核，请按时参加竞价' : '被驳回'
  tellCompany(signUp.by, {
    msgType: '竞卖报名',
    simpleContent: `贵公司对${terms.auctionSessionName}的报名${result}${opinion ? `：${opinion}` : '。'}`,
    appJumpUrl: `/pages/AuctionCenter/auctionDetail?id=${id}`,
  })
}

/** Asks the seller to decide on a sign-up, after its deposit has been paid. */
export function askSeller(session: Session, signUp: SignUp): void {
  const { id, owner, terms, isUntended } = session
  signUp.status = SIGN_UP.waits
  if (isUntended) return later(3000, () => judgeSignUp(session, signUp, true))
  tellCompany(owner, {
    msgType: '竞卖报名',
    simpleContent: `${signUp.by.name}已报名${terms.auctionSessionName}，请审核。`,
    appJumpUrl: `/pages/sellerCenter/auctionManage/signUpAucntionAuditPage?id=${id}`,
    closed: () => (signUp.status === SIGN_UP.waits ? undefined : '该报名已审核'),
  })
}

// Ending a session early

export function applyForEnd(session: Session): void {
  session.statusBefore = statusOf(session)
  moveTo(session, AUCTION_STATUS.ending)
}

function end(session: Session): void {
  giveDepositsBack(session)
  moveTo(session, AUCTION_STATUS.ended)
}

/**
 * Withdraws a change or an early end. The session returns to its last status, or to the next one if its contract was
 * signed meanwhile.
 */
export function goOn(session: Session): void {
  session.status = session.statusBefore ?? AUCTION_STATUS.published
  moveTo(session, isSigning(session) ? signingStage(session) : session.status)
}
