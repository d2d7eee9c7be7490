import type { Untyped } from '../commandModule'
import type { AuctionDeposit, HallSession, LivePrice, LiveSession } from '../records/auction'
import type { BankOrder } from '../records/payment'

interface OfSession { id: number | string }
/** fen, for the session with this code */
interface DepositPayment { performanceType: 1; transamt: number; relationCode: string }

/** Auctions: the hall and bidding, and sessions from draft to deal. */
export interface AuctionCommands extends Untyped<
  | 'auction_notice_query'
  | 'auction_resubmit'
  | 'auction_session_company_audit'
  | 'auction_session_end_revoke'
  | 'auction_session_publish_revoke'
  | 'auction_session_sign_up_confirm'
  | 'auction_session_star_query'
  | 'auction_session_update_revoke'
  | 'check_auction_session_sign_up'
  | 'delete_auction_session'
  | 'end_auction_session'
  | 'page_auction_compete_bid_price'
  | 'page_auction_compete_sign_up'
  | 'page_auction_compete_sign_up_star'
  | 'page_auction_session'
  | 'publish_auction_session'
  | 'query_auction_dish'
  | 'query_auction_session'
  | 'query_auction_session_attach'
  | 'query_auction_session_sign_up_audit_detail'
  | 'query_bid_price_batch'
  | 'query_bid_price_batch_time'
  | 'save_auction_dish'
  | 'save_auction_session'
  | 'update_auction_session'
  | 'user_detail'
> {
  page_auction_session_hall: { data: object; answer: { list?: HallSession[] | null } | null }
  /** The answer's `timeStamp` is the clock that bidders go by. */
  query_auction_detail: { data: OfSession; answer: LiveSession | null }
  query_auction_session_bid_price: { data: { dishId: number }; answer: LivePrice | null }
  /** whether the user may bid now: 0 yes, 1 once he has agreed to `msg`, 2 no, because of `msg` */
  check_auction_session_bid_price: { data: { dishId: number }; answer: { type: number; msg?: string } | null }
  auction_session_bid_price: { data: { dishId: number; price: string }; answer: unknown }
  /** the address of a picture, or a text */
  query_acution_end_win_msg: { data: OfSession; answer: { path?: string } | null }
  /** counts the user among those who look on */
  add_auction_looker: { data: OfSession; answer: unknown }
  auction_session_star: { data: OfSession; answer: unknown }
  auction_session_un_star: { data: OfSession & { todoId?: number }; answer: unknown }
  auction_session_sign_up: { data: OfSession; answer: AuctionDeposit | null }
  cost_auction_sign_up_deposit_bank: { data: DepositPayment; answer: BankOrder | null }
  cost_auction_publish_deposit_bank: { data: DepositPayment; answer: BankOrder | null }
}
