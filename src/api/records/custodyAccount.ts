import type { SysAttachment } from './attachment'

/** An account at the custody bank, whose amounts are yuan. Several commands answer parts of it. */
export interface CustodyAccount {
  name?: string
  /** the user at the bank; empty without an account there */
  bankUserId?: string
  meruserid?: string
  /** 0 not certified, 1 person certified, 2 company certified */
  proveType?: number
  bankName?: string
  /** empty while no card is bound */
  bankCardNo?: string
  /** the bank's code */
  bankcode?: string
  /** the phone number that the bank has for it */
  reserveMobile?: string
  usableamount?: number
  /** has to be sent back when the monitoring's fee is paid */
  performanceType?: number
  /** frozen: deposits, performance bonds, balances, withdrawals */
  bzjamount?: number
  lyjamount?: number
  wkamount?: number
  ctmount?: number
  /** what the shop's deposit comes to, how much of it is paid, and what is due */
  shopDeposit?: number
  costShopDeposit?: number
  waitShopDeposit?: number
}

/** A bank card with its whole number. */
export interface BoundCard {
  name?: string
  bankCardNo?: string
  bankName?: string
}

/** What happened on an account, with its amount in yuan. */
export interface AccountFlow {
  transtypeStr: string
  custorderid: string
  /** of the order, the listing or the waybill */
  relationCode?: string | null
  ordertime?: number
  transamt?: number
  /** the other party */
  tradeName?: string | null
  sysAttachmentList?: SysAttachment[] | null
}
