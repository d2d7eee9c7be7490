import type { AuctionSession } from '@/api/records/auction'

/** What every card of a session is given. */
export interface SessionCardProps {
  id: string
  list: AuctionSession
  /** 'audit': for who decides on it, before anybody has bid */
  type?: 'audit'
  /** with a heading above the card */
  showHead?: boolean
}
