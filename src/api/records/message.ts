/** A to-do message of the platform, as a row of the message list or inside a push message. */
export interface TodoMessage {
  id: number
  /** 0 unread, 1 read */
  readerStatus: number
  /** the page to open, with its query */
  appJumpUrl?: string | null
  msgType?: string
  updateTime?: number
  simpleContent?: string
}
