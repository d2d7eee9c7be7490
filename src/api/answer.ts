/** The answer to every command. */
export interface Answer<T = unknown> {
  code: number
  mess: string
  data: T
  /** "success" when a code or a password was accepted */
  result?: string
  /** the server's time */
  timeStamp?: number
}

/** A page of a list. Some commands call the rows `list`, others `data`. */
export interface RowPage<Row> {
  list?: Row[] | null
  data?: Row[] | null
  isLastPage?: boolean
  /** how many rows there are on all pages */
  total?: number
}
