import { sameFacts } from '@/util/sameFacts'
import type { Answer, RowPage } from './answer'

const PAGE = 200

/** Loads all rows of a list that the platform returns page by page. */
export async function allRows<Row>(
  load: (paging: { pageNo: number; pageSize: number }) => Promise<Answer<RowPage<Row> | null>>,
): Promise<Row[]> {
  const rows: Row[] = []
  for (let pageNo = 1; ; pageNo++) {
    const { data } = await load({ pageNo, pageSize: PAGE })
    const next = data?.list ?? []
    if (sameFacts(next, rows.slice(-next.length))) return rows // asked for more, it may repeat its last page
    rows.push(...next)
    // The platform may give fewer at once than it is asked for.
    if (!next.length || (data?.isLastPage ?? next.length < PAGE)) return rows
  }
}

/** Loads one record, for `useCardData`, where the platform has no command for it and only lists it among others. */
export async function rowWithId<Row extends { id: number }>(
  id: number,
  load: Parameters<typeof allRows<Row>>[0],
): Promise<Answer<Row | null>> {
  const row = (await allRows(load)).find(row => row.id === id)
  return { code: 200, mess: '', data: row ?? null }
}
