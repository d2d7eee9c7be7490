/** A to-do message of the platform, as a row of the message list or inside a push message. */
export interface TodoMessage {
  id: number
  /** 0 unread, 1 read */
  readerStatus: number | string
  /** the page to open, with its query */
  appJumpUrl?: string | null
  msgType?: string
  /** epoch ms, or a date as text */
  updateTime?: number | string
  simpleContent?: string
}
