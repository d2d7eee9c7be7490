import type {
  AuctionBid,
  AuctionDish,
  AuctionHallMessage,
  AuctionSession,
  LivePrice,
} from '../../src/api/records/auction.ts'
import { found, refuse } from '../contract.ts'
import { add, amountOf, findById, now, weightOf } from './basics.ts'
import type { Company } from './companies.ts'
import { accountBehind, free } from './custody.ts'
import { addOrder } from './orders.ts'

/** Auction sessions, from the seller's draft to the deal. */

/** How far a session is. That it runs or is being counted only time tells: see `statusOf`. */
export const STATUS = {
  draft: 0,
  atPlatform: 1,
  atAuctionCompany: 41,
  waitsForSignature: 42,
  inSignature: 43,
  waitsForPublishing: 22,
  published: 2,
  changing: 21,
  runs: 3,
  paused: 5,
  ending: 31,
  passing: 8,
  failed: 9,
  dealt: 10,
  ended: 99,
}

/** How far a company's sign-up is. */
export const SIGN_UP = { unpaid: -1, waits: 1, approved: 2, refused: 3 }

export interface Bid {
  by: Company
  price: number
  time: number
}

export interface Lot extends Omit<AuctionDish, 'companyName' | 'transactionPrice'> {
  /** the latest first */
  bids: Bid[]
  orderId?: number
  orderCode?: string
}

export interface SignUp {
  id: number
  by: Company
  time: number
  /** see `SIGN_UP` */
  status: number
  /** yuan, and whether it is due (0), paid (1) or given back (2) */
  deposit: number
  hasDeposit: number
  opinion?: string
}

export interface Session {
  id: number
  code: string
  /** what the seller's form holds, by the names that every view of a session has for it */
  terms: Partial<AuctionSession> & Record<string, unknown> & { auctionSessionName: string }
  /** whose goods are sold, and who holds the auction */
  owner: Company
  auctionCompany?: Company
  /** as it was last decided; `statusOf` knows what time has made of it */
  status: number
  publishTime?: number
  beginTime: number
  /** late bids move it */
  endTime: number
  realEndTime: number
  signUpEndTime: number
  /** minutes */
  delayPeriod: number
  /** Nobody in the app looks after it: sign-ups are approved by themselves. */
  isUntended?: true
  /** yuan, for each who signs up */
  signUpDeposit: number
  lots: Lot[]
  signUps: SignUp[]
  /** ids of the users who watch it */
  stars: Set<number>
  lookers: number
  /** yuan that its owner has paid in for it */
  ownDeposit?: number
  /** where it was before its change or its end was applied for */
  statusBefore?: number
  /** it had failed and was started again, which happens once */
  isSecondTry?: boolean
}

export const sessions: Session[] = []

export const findSession = (id: unknown): Session => findById(sessions, id, '场次不存在')

/** How long the platform needs to find the result. */
const COUNTING = 2500

/** A published session runs and ends by itself. Its result is worked out when somebody asks for it. */
export function statusOf(session: Session): number {
  const { status, beginTime, realEndTime, lots } = session
  if (status !== STATUS.published) return status
  if (now() < beginTime) return STATUS.published
  if (now() < realEndTime) return STATUS.runs
  if (now() < realEndTime + COUNTING) return STATUS.passing
  session.status = lots.some(({ bids }) => bids.length) ? STATUS.dealt : STATUS.failed
  for (const lot of lots) if (lot.bids.length) sell(session, lot)
  giveDepositsBack(session)
  return session.status
}

/** Its owner gets his, and so does who has won nothing. */
export function giveDepositsBack(session: Session): void {
  const { owner, ownDeposit, code, lots, signUps } = session
  if (ownDeposit) free(accountBehind(owner), 'bzjamount', ownDeposit, code)
  session.ownDeposit = 0
  for (const signUp of signUps) {
    if (signUp.hasDeposit !== 1 || lots.some(({ bids }) => bids[0]?.by === signUp.by)) continue
    free(accountBehind(signUp.by), 'bzjamount', signUp.deposit, code)
    signUp.hasDeposit = 2
  }
}

/** Who has won a lot gets an order for it. */
function sell({ owner, realEndTime }: Session, lot: Lot): void {
  const [{ by, price }] = lot.bids
  const weight = Number(lot.weight) || 1
  const amount = lot.dishType === 1 ? price : amountOf(weight, price)
  const order = addOrder({
    buyer: by,
    seller: owner,
    orderStatus: 3,
    orderType: 5,
    createTime: realEndTime,
    deliveryType: lot.deliveryType ?? 0,
    dishType: lot.dishType,
    orderItemAOList: [
      {
        breed: lot.breed,
        spec: lot.spec,
        material: '',
        num: 1,
        numUnit: '件',
        curWeight: weightOf(1, weight),
        weight,
        weightUnit: lot.weightUnit ?? '吨',
        price: amount / weight,
        amount,
        sellerMaterialName: lot.sellerMaterialName,
      },
    ],
  })
  Object.assign(lot, { orderId: order.orderId, orderCode: order.orderCode })
}

export const mayBid = ({ signUps }: Session, company: Company | undefined): boolean =>
  signUps.some(({ by, status }) => by === company && status === SIGN_UP.approved)

/** Bidders know each other only by a code. */
const codeOf = ({ id }: Company) => `JM${String(id).padStart(6, '0')}`

export function priceOf(session: Session, { bids }: Lot): LivePrice {
  const isOver = [STATUS.failed, STATUS.dealt].includes(statusOf(session))
  const recordList = bids.map(({ by, price, time }, index): AuctionBid => ({
    auctionCompanyCode: codeOf(by),
    offerTime: time,
    offerPrice: price,
    statusStr: index ? '淘汰' : isOver ? '竞价成功' : '领先',
  }))
  return { curPrice: bids[0]?.price ?? 0, recordList, bidPriceCount: bids.length }
}

const messageOf = (session: Session, lot: Lot): AuctionHallMessage => {
  const { curPrice = 0, recordList } = priceOf(session, lot)
  return {
    auctionSessionId: session.id,
    lookerCount: session.lookers,
    signUpCount: session.signUps.length,
    bidPriceCount: session.lots.reduce((sum, { bids }) => sum + bids.length, 0),
    status: statusOf(session),
    realEndTime: session.realEndTime,
    serverTime: now(),
    dishId: lot.id,
    curPrice,
    recordList: recordList ?? [],
  }
}

type Listener = (code: string, message: AuctionHallMessage) => void
const listeners = new Set<Listener>()

/** The socket hears of each change of a running session. */
export const onAuctionNews = (listener: Listener): unknown => listeners.add(listener)

function tellHall(session: Session, lot = session.lots[0]): void {
  if (lot) for (const tell of listeners) tell(session.code, messageOf(session, lot))
}

/**
 * Lets a session begin or end so many seconds from now. Those who follow it hear of it. The answer is what its pages
 * are opened with.
 */
export function moveSession({ name, begin, end }: { name: string; begin?: number; end?: number }): {
  id: number
  dishIds: number[]
} {
  const session = found(
    sessions.find(({ terms }) => terms.auctionSessionName === name),
    `没有场次${name}`,
  )
  if (begin !== undefined) session.beginTime = now() + begin * 1000
  if (end !== undefined) session.realEndTime = session.endTime = now() + end * 1000
  tellHall(session)
  return { id: session.id, dishIds: session.lots.map(({ id }) => id) }
}

export function bid(session: Session, lot: Lot, by: Company, price: number): void {
  if (statusOf(session) !== STATUS.runs) throw refuse('竞价已结束')
  const [last] = lot.bids
  const lowest = last ? add(last.price, Number(lot.priceRange ?? 0)) : Number(lot.startPrice ?? 0)
  if (!(price >= lowest)) throw refuse(`出价不能低于${lowest.toFixed(2)}元`)
  lot.bids.unshift({ by, price, time: now() })
  // Nobody wins by being the last to tap.
  const late = session.delayPeriod * 60_000
  if (session.realEndTime - now() < late) session.realEndTime = now() + late
  tellHall(session, lot)
}
