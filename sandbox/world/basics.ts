let lastId = 1000

export const newId = (): number => ++lastId

export const now = (): number => Date.now()

/** One page of a list, as most commands answer it. */
export const pageOf = <Row>(rows: Row[], pageNo: number, pageSize = 10): { list: Row[]; total: number; isLastPage: boolean } =>
  ({ list: rows.slice((pageNo - 1) * pageSize, pageNo * pageSize), total: rows.length, isLastPage: pageNo * pageSize >= rows.length })
