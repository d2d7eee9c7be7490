let lastId = 1000

export const newId = (): number => ++lastId

export const now = (): number => Date.now()

export const HOUR = 3_600_000
export const DAY = 24 * HOUR

/** One figure of all rows added up, to three places. */
export const total = <Field extends string>(rows: Record<Field, number>[], field: Field): number =>
  Number(rows.reduce((sum, row) => sum + row[field], 0).toFixed(3))

/** One page of a list, as most commands answer it. */
export const pageOf = <Row>(rows: Row[], pageNo: number, pageSize = 10): { list: Row[]; total: number; isLastPage: boolean } =>
  ({ list: rows.slice((pageNo - 1) * pageSize, pageNo * pageSize), total: rows.length, isLastPage: pageNo * pageSize >= rows.length })
