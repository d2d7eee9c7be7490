import type { SysAttachment } from './attachment'

/** One bid on a lot. Bidders see each other by their codes. */
export interface AuctionBid {
  auctionCompanyCode?: string
  offerTime?: number
  /** yuan; a text, shown as it comes, where the platform has formatted or hidden it */
  offerPrice?: number | string
  /** "领先", "淘汰", "竞价成功", ... */
  statusStr?: string
}

/**
 * A lot (拼盘, 标的), which the platform calls a dish. Prices are yuan, for a unit of weight, or for the whole lot if
 * `dishType` is 1.
 */
export interface AuctionDish {
  id: number
  dishCode?: string
  breed: string
  grandBreed?: string
  spec: string
  /** invoice tax in per cent */
  taxRate?: number
  sellerMaterialName?: string
  deliveryCity?: string
  weight?: number
  weightUnit?: string
  dishType?: number
  /** 0 the buyer fetches it, 1 the seller brings it */
  deliveryType?: number
  deliveryDeadlineNote?: string
  estimatePrice?: number
  startPrice?: number
  /** the step between two bids */
  priceRange?: number
  /** what bidders read about it, as HTML */
  subject?: string
  remark?: string
  estimateAttachment?: SysAttachment | null
  ownershipMaterialAttachment?: SysAttachment | null
  approvalMaterialAttachment?: SysAttachment | null
  /** who has won it, and at which price */
  companyName?: string
  transactionPrice?: number
}

/** The fields of a session that all its records have. `features/auctions/status` explains `status`. */
interface SessionTerms {
  id: number
  auctionSessionCode: string
  auctionSessionName: string
  status: number
  /** who sells, and who holds the auction */
  companyName?: string
  auctionCompanyName?: string
  auctionContacts?: string
  auctionMobile?: string
  beginTime?: number
  publishTime?: number
  /** 1 hides them from bidders */
  publicityStartPrice?: number
  publicityBidPrice?: number
  publicityWinBidMemeber?: number
  /** minutes by which a late bid moves the end */
  delayPeriod?: number
  sysAttachmentList?: SysAttachment[] | null
}

/** A session as bidders see it. */
export interface LiveSession extends SessionTerms {
  /** when the bidding really ends: late bids move it */
  realEndTime?: number
  signUpEndTime?: number
  auctionPeriodMinute?: number
  /** 1: the user watches it */
  isStar?: number
  winNoticeAttachment?: SysAttachment | null
  auctionDishList?: AuctionDish[] | null
  lookerCount?: number
  signUpCount?: number
  bidPriceCount?: number
}

/** How far the bidding on a lot is. */
export interface LivePrice {
  curPrice?: number
  recordList?: AuctionBid[] | null
  bidPriceCount?: number
}

/** A message of the socket: the state of a session, and of the lot with the latest bid. */
export interface AuctionHallMessage extends Required<
  Pick<LiveSession, 'lookerCount' | 'signUpCount' | 'bidPriceCount' | 'status' | 'realEndTime'>
> {
  auctionSessionId: number
  serverTime: number
  dishId: number
  curPrice?: number
  recordList: AuctionBid[]
}

/** A session in the hall. */
export interface HallSession extends Pick<
  SessionTerms,
  'id' | 'auctionSessionCode' | 'auctionSessionName' | 'status' | 'companyName' | 'beginTime'
> {
  taxRate?: number
  auctionDishDTOList?: Pick<AuctionDish, 'breed' | 'weight' | 'weightUnit' | 'deliveryCity'>[] | null
}

/** The deposit to pay before a session is published, or before a company can bid. */
export interface AuctionDeposit {
  /** fen */
  amt?: number
  auctionSessionCode?: string
}

/** A bid as the seller sees it. */
export interface SessionBid {
  companyName?: string
  offerTime?: number
  offerPrice?: number
  /** 2: it has won */
  isWin?: number
  orderId?: number
  orderCode?: string
}

/** A lot with all bids on it, as the seller sees it. */
export interface SessionDish extends Omit<AuctionDish, 'companyName' | 'transactionPrice'> {
  auctionDishWinBidList?: SessionBid[] | null
}

/** One of the companies that a directed session is open to. */
export interface SessionMember {
  companyId?: number
  companyName?: string
  address?: string
  userId?: number
  userName?: string
  userPhone?: string
  businessScope?: string
}

/** A company that wants to bid. */
export interface SessionSignUp extends SessionMember {
  id: number
  /** 1 waits for the seller, 2 approved, 3 refused */
  status: number
  /** yuan; 0 due, 1 paid, 2 given back */
  deposit?: number
  hasDeposit?: number
  createTime?: number
  /** 2: it has won the lot with this code */
  isWin?: number
  dishCode?: string
  orderCode?: string
}

/**
 * A session with all its lists, as its seller and the company that holds it see it. Of the flags 0 is yes and 1 is no.
 */
export interface AuctionSession extends SessionTerms {
  auctionCompanyId?: number
  /** 0: only the members of its list may bid */
  isSpecify?: number
  /** how many have to sign up before it takes place */
  startAuctionEnrollNum?: number
  endTime?: number
  previewTimeBegin?: number
  previewTimeEnd?: number
  previewAddress?: string
  remind?: string
  auctionDishList?: SessionDish[] | null
  /** the lots that are won, each with its winning bid */
  auctionDishWinBidList?: (SessionDish & SessionBid)[] | null
  auctionSessionSpecifyCompanyList?: SessionMember[] | null
  auctionCompanySignUpList?: SessionSignUp[] | null
}

/** A session in the list of its seller, or of the company that is to hold it. */
export interface SessionRow extends Pick<
  AuctionSession,
  | 'id'
  | 'auctionSessionCode'
  | 'auctionSessionName'
  | 'companyName'
  | 'auctionCompanyName'
  | 'beginTime'
  | 'endTime'
  | 'isSpecify'
  | 'status'
> {
  /** for an auction company: 0 another company's, 1 its own */
  sessionSource?: number
  /** "Y": it failed and may be started again */
  showResubmit?: string
}

/** A session's files of one kind. */
export interface SessionFiles {
  typeStr?: string
  sysAttachmentList?: SysAttachment[] | null
}

type LotFigure = 'weight' | 'estimatePrice' | 'startPrice' | 'priceRange'
/** A lot as its form sends it: files by their ids, figures as they were typed or stored. */
export interface LotForm
  extends
    Omit<Partial<AuctionDish>, 'companyName' | 'transactionPrice' | LotFigure>,
    Partial<Record<LotFigure, string | number>> {
  estimateAttachmentId?: string
  ownershipMaterialId?: string
  approvalMaterialId?: string
}

/** A session as its form sends it, new, changed or started again. */
export interface SessionForm extends Omit<
  Partial<AuctionSession>,
  'id' | 'auctionDishList' | 'auctionCompanyId' | 'startAuctionEnrollNum'
> {
  /** empty while it is new */
  id?: number | ''
  auctionCompanyId: number | ''
  /** as it was typed or stored */
  startAuctionEnrollNum: string | number
  /** ids: "7,8" */
  attachs: string
  attachments?: Partial<SysAttachment>[]
  auctionDishList: LotForm[]
  /** the flags in words, and of a stored session by how much a late bid moves its end */
  isSpecifyName?: string
  publicityStartPriceName?: string
  publicityWinBidMemeberName?: string
  publicityBidPriceName?: string
  delayPeriodName?: string
}

/**
 * A session that a company has signed up for or that a user watches, or a lot that the company bids on. Prices are
 * yuan.
 */
export interface MyAuction
  extends
    Pick<
      AuctionSession,
      'auctionSessionCode' | 'auctionSessionName' | 'auctionCompanyName' | 'beginTime' | 'endTime' | 'isSpecify'
    >,
    Partial<
      Pick<
        AuctionDish,
        | 'dishCode'
        | 'breed'
        | 'spec'
        | 'deliveryCity'
        | 'weight'
        | 'weightUnit'
        | 'dishType'
        | 'estimatePrice'
        | 'startPrice'
      >
    > {
  auctionSessionId: number
  auctionSessionStatus?: number
  /** who sells */
  resourceCompanyName?: string
  /** the company's: of its sign-up for the session, or of its bid on the lot */
  status?: number
  approvalOpinion?: string
  /** what it has bid */
  offerPrice?: number
  curPrice?: number
  winTime?: number
  orderCode?: string
}
