import type { RowPage } from '../answer'
import type { Untyped } from '../commandModule'
import type { SysAttachment } from '../records/attachment'
import type {
  AuctionDeposit,
  AuctionSession,
  HallSession,
  LivePrice,
  LiveSession,
  MyAuction,
  SessionFiles,
  SessionForm,
  SessionRow,
} from '../records/auction'
import type { BankOrder } from '../records/payment'

interface OfSession {
  id: number | string
}
export interface HallQuery {
  auctionSessionName: string
  auctionSessionCode: string
  breedSpec: string
  statusList: number[]
  /** -1 any day, 0 today, 3 or 7 so many days ahead */
  beginTimeStatus: number
  /** epoch ms */
  beginTimeStart: number | ''
  beginTimeEnd: number | ''
  pageNo: number
  pageSize: number
}
/** 1 approves, 2 refuses */
interface Decision {
  approvalResult: 1 | 2
  approvalOpinion: string
}
/** fen, for the session with this code */
interface DepositPayment {
  performanceType: 1
  transamt: number
  relationCode: string
}

/** epoch ms, or empty */
type Moment = number | ''
interface MyAuctionQuery {
  auctionSessionCode: string
  resourceCompanyName: string
  auctionCompanyName: string
  beginTimeStart: Moment
  beginTimeEnd: Moment
  endTimeStart: Moment
  endTimeEnd: Moment
  statusList: readonly number[]
}
/**
 * Which sessions. Each last day is sent by its beginning, and counts whole. `statusList`: of the company's sign-ups.
 */
export interface MySessionQuery extends MyAuctionQuery {
  auctionSessionName: string
  /** the chosen days once more */
  startTime: string[]
  endTime: string[]
  isSignUp: number | ''
  isSignUpName: string
  isBidPrice: number | ''
  isBidPriceName: string
  /** Nothing on the screen sets the rest. */
  orderCode: ''
  orderSellerCompanyName: ''
  orderBuyerCompanyName: ''
  orderTypeList: []
}
/** Which lots. `statusList`: of its bids. */
export interface MyLotQuery extends MyAuctionQuery {
  dishName: string
  dishCode: string
  winTimeStart: Moment
  winTimeEnd: Moment
  /** "0" still running, "1" won, "2" lost */
  tab: string
}
interface Paged {
  pageNo: number
  pageSize: number
}
/**
 * Which of the own sessions, and of those that the company holds. Each last day is sent by its beginning, and counts
 * whole.
 */
export interface SessionQuery {
  statusList: readonly number[]
  auctionSessionName: string
  auctionSessionCode: string
  auctionCompanyName: string
  beginTimeStart: Moment
  beginTimeEnd: Moment
  endTimeStart: Moment
  endTimeEnd: Moment
  /** the chosen days once more */
  startTime: string[]
  endTime: string[]
}
/** A row of that list: its id, twice. */
interface OfRow {
  id: number
  todoId: number
}
type MyAuctionPage = RowPage<MyAuction> | null

/** Auctions: the hall and bidding, and sessions from draft to deal. */
export interface AuctionCommands extends Untyped<
  'query_auction_dish' | 'query_bid_price_batch' | 'query_bid_price_batch_time' | 'save_auction_dish' | 'user_detail'
> {
  page_auction_session_hall: { data: HallQuery; answer: RowPage<HallSession> | null }
  /** Countdowns go by the answer's `timeStamp`. */
  query_auction_detail: { data: OfSession; answer: LiveSession | null }
  query_auction_session_bid_price: { data: { dishId: number }; answer: LivePrice | null }
  /** whether the user can bid now: 0 yes, 1 after agreeing to `msg`, 2 no, because of `msg` */
  check_auction_session_bid_price: { data: { dishId: number }; answer: { type: number; msg?: string } | null }
  auction_session_bid_price: { data: { dishId: number; price: number }; answer: unknown }
  /** the address of a picture, or a text */
  query_acution_end_win_msg: { data: OfSession; answer: { path?: string } | null }
  /** adds the user to the number of viewers */
  add_auction_looker: { data: OfSession; answer: unknown }
  auction_session_star: { data: OfSession; answer: unknown }
  auction_session_un_star: { data: OfSession & { todoId?: number }; answer: unknown }
  auction_session_star_query: { data: OfSession; answer: boolean | number | null }
  /** the notice, as a picture in landscape format */
  auction_notice_query: { data: OfSession; answer: { attachmentVO?: SysAttachment | null } | null }
  /** the rules that a bidder agrees to, as a picture */
  check_auction_session_sign_up: { data: OfSession; answer: { path?: string } | null }
  /** Can be sent again: until the deposit is paid, it returns what is due. */
  auction_session_sign_up: { data: OfSession; answer: AuctionDeposit | null }
  cost_auction_sign_up_deposit_bank: { data: DepositPayment; answer: BankOrder | null }
  cost_auction_publish_deposit_bank: { data: DepositPayment; answer: BankOrder | null }
  page_auction_session: {
    data: SessionQuery & Paged
    answer: RowPage<SessionRow> | null
  }
  /** submits a draft; a deposit may be due */
  publish_auction_session: { data: OfRow; answer: AuctionDeposit | null }
  delete_auction_session: { data: OfRow; answer: unknown }
  end_auction_session: { data: OfRow; answer: unknown }
  auction_session_publish_revoke: { data: OfRow; answer: unknown }
  auction_session_update_revoke: { data: OfRow; answer: unknown }
  auction_session_end_revoke: { data: OfRow; answer: unknown }
  save_auction_session: { data: SessionForm; answer: unknown }
  update_auction_session: { data: SessionForm; answer: unknown }
  /** starts a failed session again; a deposit may be due */
  auction_resubmit: { data: SessionForm; answer: AuctionDeposit | null }
  query_auction_session: { data: OfSession; answer: AuctionSession | null }
  /** the same, but only with the sign-ups that wait for a decision */
  query_auction_session_sign_up_audit_detail: { data: OfSession; answer: AuctionSession | null }
  /** all files of a session by kind */
  query_auction_session_attach: { data: OfSession; answer: SessionFiles[] | null }
  auction_session_company_audit: { data: OfSession & Decision; answer: unknown }
  auction_session_sign_up_confirm: { data: Decision & { idList: number[] }; answer: unknown }
  /** the sessions that the company has signed up for, and those that the user watches */
  page_auction_compete_sign_up: { data: MySessionQuery & Paged; answer: MyAuctionPage }
  page_auction_compete_sign_up_star: { data: MySessionQuery & Paged; answer: MyAuctionPage }
  /** the lots that the company bids on, or may */
  page_auction_compete_bid_price: { data: MyLotQuery & Paged; answer: MyAuctionPage }
}
