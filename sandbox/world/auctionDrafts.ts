import type { AuctionDeposit, LotForm, SessionForm } from '../../src/api/records/auction.ts'
import { refuse } from '../contract.ts'
import {
  giveDepositsBack,
  type Lot,
  type Session,
  sessions,
  SIGN_UP,
  type SignUp,
  STATUS,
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

/**
 * The road of a session from its seller's draft until bidders find it. From then on `auctions.ts` knows how far it is.
 */

const MINUTE = 60_000

/** How long the platform takes for a step of its own: somebody may still want to withdraw. */
const PLATFORM_TIME = 6000

/** What it does with a session that has come so far. */
const PLATFORM_STEPS: { [Status in number]?: (session: Session) => void } = {
  [STATUS.atPlatform]: approve,
  [STATUS.waitsForPublishing]: publish,
  [STATUS.ending]: end,
}

function moveTo(session: Session, status: number): void {
  session.status = status
  const step = PLATFORM_STEPS[status]
  if (step)
    later(PLATFORM_TIME, () => {
      if (session.status === status) step(session)
    })
}

// Who sees which

/** Whether the company that holds the auction has it from somebody else, who may still be writing it. */
const isEntrusted = ({ owner, auctionCompany, status }: Session, company: Company): boolean =>
  auctionCompany === company && owner !== company && status !== STATUS.draft

/** Those that the user's company sells by, and those that it holds for others. The latest come first. */
export const sessionsOf = ({ company }: Person): Session[] =>
  sessions.filter(session => company && (session.owner === company || isEntrusted(session, company))).reverse()

export const findSessionOf = (user: Person, id: unknown): Session =>
  findById(sessionsOf(user), id, '场次不存在或已删除')

/** One that only its owner may move on, and only from there. */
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
    id,
    bids: [],
    estimateAttachment,
    ownershipMaterialAttachment,
    approvalMaterialAttachment,
  }
}

/** What the form says of a session. */
function contentOf(form: SessionForm, owner: Company): Pick<Session, 'terms' | 'auctionCompany' | 'lots'> {
  const { attachs, auctionDishList, ...terms } = form
  return {
    terms: {
      ...terms,
      id: undefined,
      auctionSessionName: terms.auctionSessionName ?? '',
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
    status: STATUS.draft,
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

/** yuan. Who holds auctions has one with the platform already. */
const DEPOSIT = 2000

/**
 * Submits a draft, or a failed session once more: at once, or when its deposit has been paid. Until then it stays where
 * it is.
 */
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
  if (status === STATUS.failed) Object.assign(session, { isSecondTry: true, signUps: [] })
  if (!auctionCompany || auctionCompany === owner) return moveTo(session, STATUS.atPlatform)
  moveTo(session, STATUS.atAuctionCompany)
  tellCompany(auctionCompany, {
    msgType: '竞卖委托',
    simpleContent: `${owner.name}委托贵公司拍卖${session.terms.auctionSessionName}，请审核。`,
    appJumpUrl: `/pages/sellerCenter/auctionManage/aucntionAuditPage?id=${session.id}`,
    closed: () => (session.status === STATUS.atAuctionCompany ? undefined : '该场次已处理'),
  })
}

// Approving, signing, publishing

const contracts = new Map<Session, Contract>()

/** Signs with who holds his auction himself. */
const platform = company('翠岚汇平台运营有限公司', '平台', '91320100MA1CL0001X', '江苏省南京市江宁区翠岚大道1号')

/**
 * The auction company, or the platform, has read what was submitted. A contract that was signed before still counts.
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

/** Rejected or withdrawn, it is its seller's draft again. */
export const sendBack = (session: Session): void => moveTo(session, STATUS.draft)

const isSigning = ({ status }: Session): boolean => status === STATUS.waitsForSignature || status === STATUS.inSignature

function signingStage(session: Session): number {
  const contract = contracts.get(session)
  const signature = contract && lastSignature(contract)?.record.status
  return signature === 1 ? STATUS.waitsForPublishing : signature === 0 ? STATUS.inSignature : STATUS.waitsForSignature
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
  moveTo(session, STATUS.published)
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

/** Who has signed up, and paid where that is due, waits for the seller's word. */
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

// Its end before its time

export function applyForEnd(session: Session): void {
  session.statusBefore = statusOf(session)
  moveTo(session, STATUS.ending)
}

function end(session: Session): void {
  giveDepositsBack(session)
  moveTo(session, STATUS.ended)
}

/**
 * The seller has thought better of a change or of the end: the session goes on where it was, or where its contract has
 * come meanwhile.
 */
export function goOn(session: Session): void {
  session.status = session.statusBefore ?? STATUS.published
  moveTo(session, isSigning(session) ? signingStage(session) : session.status)
}
