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

/** `status` of a session. Whether it is running depends on the time: see `statusOf`. */
export const AUCTION_STATUS = {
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

/** `status` of a company's sign-up. */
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
  /** the content of the seller's form */
  terms: Partial<AuctionSession> & Record<string, unknown> & { auctionSessionName: string }
  /** the seller, and the company that holds the auction */
  owner: Company
  auctionCompany?: Company
  /** the last stored status; `statusOf` returns the current one */
  status: number
  publishTime?: number
  beginTime: number
  /** moved by late bids */
  endTime: number
  realEndTime: number
  signUpEndTime: number
  /** minutes */
  delayPeriod: number
  /** sign-ups are approved automatically, because nobody can log in as its seller */
  isUntended?: true
  /** the deposit of each bidder in yuan */
  signUpDeposit: number
  lots: Lot[]
  signUps: SignUp[]
  /** ids of the users who watch it */
  stars: Set<number>
  lookers: number
  /** the seller's deposit in yuan */
  ownDeposit?: number
  /** the status before a change or an early end was requested */
  statusBefore?: number
  /** it has failed before; a session can be started again only once */
  isSecondTry?: boolean
}

export const sessions: Session[] = []

export const findSession = (id: unknown): Session => findById(sessions, id, '场次不存在')

/** Milliseconds until the platform has the result. */
const COUNTING = 2500

/** The current status. A published session starts and ends by its times; the lots are sold here, when somebody asks. */
export function statusOf(session: Session): number {
  const { status, beginTime, realEndTime, lots } = session
  if (status !== AUCTION_STATUS.published) return status
  if (now() < beginTime) return AUCTION_STATUS.published
  if (now() < realEndTime) return AUCTION_STATUS.runs
  if (now() < realEndTime + COUNTING) return AUCTION_STATUS.passing
  session.status = lots.some(({ bids }) => bids.length) ? AUCTION_STATUS.dealt : AUCTION_STATUS.failed
  for (const lot of lots) if (lot.bids.length) sell(session, lot)
  giveDepositsBack(session)
  return session.status
}

/** Returns the deposits of the seller, and of bidders who have won nothing. */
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

/** Makes an order for the winner of a lot. */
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

export function livePriceOf(session: Session, { bids }: Lot): LivePrice {
  const isOver = [AUCTION_STATUS.failed, AUCTION_STATUS.dealt].includes(statusOf(session))
  const recordList = bids.map(({ by, price, time }, index): AuctionBid => ({
    auctionCompanyCode: codeOf(by),
    offerTime: time,
    offerPrice: price,
    statusStr: index ? '淘汰' : isOver ? '竞价成功' : '领先',
  }))
  return { curPrice: bids[0]?.price ?? 0, recordList, bidPriceCount: bids.length }
}

const messageOf = (session: Session, lot: Lot): AuctionHallMessage => {
  const { curPrice = 0, recordList } = livePriceOf(session, lot)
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

/** Calls the listener for each change of a running session. */
export const onAuctionNews = (listener: Listener): unknown => listeners.add(listener)

function tellHall(session: Session, lot = session.lots[0]): void {
  if (lot) for (const tell of listeners) tell(session.code, messageOf(session, lot))
}

/**
 * Lets a session begin or end so many seconds from now, and reports that by the socket. Returns the query for its
 * pages.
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
  if (statusOf(session) !== AUCTION_STATUS.runs) throw refuse('竞价已结束')
  const [last] = lot.bids
  const lowest = last ? add(last.price, Number(lot.priceRange ?? 0)) : Number(lot.startPrice ?? 0)
  if (!(price >= lowest)) throw refuse(`出价不能低于${lowest.toFixed(2)}元`)
  lot.bids.unshift({ by, price, time: now() })
  // A late bid moves the end, so that others can still answer it.
  const late = session.delayPeriod * 60_000
  if (session.realEndTime - now() < late) session.realEndTime = now() + late
  tellHall(session, lot)
}
