/** What the platform answers to every command. Codes come as numbers or as text. */
export interface Answer<T = unknown> {
  code: number | string
  mess: string
  data: T
  /** "success" when a code or a password was accepted */
  result?: string
  /** the server's time */
  timeStamp?: number
}
