import type { AuctionSession } from '@/api/records/auction'

/** The props of all cards of a session. */
export interface SessionCardProps {
  id: string
  list: AuctionSession
  /** 'audit': on a page that decides on the session, before there are bids */
  type?: 'audit'
  /** with a heading above the card */
  showHead?: boolean
}
