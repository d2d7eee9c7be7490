/** The answer to every command. Codes are numbers or texts. */
export interface Answer<T = unknown> {
  code: number | string
  mess: string
  data: T
  /** "success" when a code or a password was accepted */
  result?: string
  /** the server's time */
  timeStamp?: number
}
