import { computed, nextTick, ref, shallowRef } from 'vue'
import type { Answer } from '@/api/answer'
import { closeWithoutRight, ignoreRefusal } from '@/api/httpRequest'
import { showBusy } from '@/shell/feedback'
import { onPageShow, openPageOf, usePage } from '@/shell/page'
import { isEmpty } from '@/util/isEmpty'

/** Pages of rows as the platform answers them: some commands call the rows `list`, others `data`. */
export interface RowPage<Row> {
  list?: Row[] | null
  data?: Row[] | null
  isLastPage?: boolean
  /** how many rows there are on all pages */
  total?: number
}

/** What tells two rows apart: a field, or where rows share that, made of several. */
export type RowKey<Row> = keyof Row | ((row: Row) => unknown)

export const keyOf = <Row>(row: Row, key: RowKey<Row>): unknown => (typeof key === 'function' ? key(row) : row[key])

const PAGE_SIZE = 10

/** A phone's keyboard puts a blank behind a word. It isn't searched for. */
const withoutEdges = (_: string, value: unknown) => (typeof value === 'string' ? value.trim() : value)

/**
 * A list that is loaded page by page.
 *
 * `conditions` is read when a first page is asked for; further pages are asked for with the same conditions,
 * whatever has been typed or chosen since. An answer to an older question is dropped. The end is known by a page that
 * is not full, or with `end` by the answer's `isLastPage`. Trap: a list that comes whole must say so itself, or it is
 * loaded again and again.
 *
 *     const list = usePagedList(
 *       () => ({ ...filter, pageSize: 10 }),
 *       (conditions, pageNo) => tradeApi.page_order({ ...conditions, pageNo }),
 *     )
 *     onPageShow(() => list.first())
 */
export function usePagedList<Row, Conditions>(
  conditions: () => Conditions,
  load: (conditions: Conditions, pageNo: number) => Promise<Answer<RowPage<Row> | null>>,
  { end = 'shortPage' }: { end?: 'shortPage' | 'isLastPage' } = {},
) {
  const page = usePage()
  const openPage = openPageOf()
  const rows = shallowRef<Row[]>([])
  const state = ref<'new' | 'loading' | 'refreshing' | 'more' | 'end' | 'failed'>('new')

  /** counts the questions for a first page: each takes up the conditions anew */
  const searches = ref(0)

  /** what the list's filter leaves in it, and what opens that */
  const narrowing = shallowRef<{ words: readonly string[]; change: () => void }>()

  let question = 0
  let asked: Conditions
  /** what the rows on screen were asked for with */
  let shown = ''
  /** the pages that were asked for last */
  let latest = { from: 1, to: 1 }
  /** what has to be loaded before the next first page */
  let prepare: (() => Promise<unknown>) | undefined
  let key: RowKey<Row> | undefined
  /** how many rows the platform had when it was asked last */
  let total = 0

  /** Where new records have come in since the last page, the next one begins with rows that are there already. */
  function withoutDoubles(all: Row[]): Row[] {
    const known = new Set<unknown>()
    return all.filter(row => {
      const id = key && keyOf(row, key)
      return isEmpty(id) || (!known.has(id) && !!known.add(id))
    })
  }

  async function ask(from: number, to = from, wait: 'loading' | 'refreshing' = 'loading'): Promise<void> {
    const mine = ++question
    latest = { from, to }
    state.value = wait
    try {
      if (prepare) {
        await prepare()
        if (mine !== question) return
        prepare = undefined
      }
      if (from === 1) {
        asked = JSON.parse(JSON.stringify(conditions()), withoutEdges) as Conditions
        searches.value++
      }
      const found: Row[] = from === 1 ? [] : [...rows.value]
      let more = true
      for (let pageNo = from; more && pageNo <= to; pageNo++) {
        const { data } = await load(asked, pageNo)
        if (mine !== question) return
        // Somebody has taken a row away meanwhile: one that stood on this page has moved to the page before.
        if (pageNo > 1 && data?.total && data.total < total) {
          total = data.total
          return await ask(1, to, wait)
        }
        total = data?.total ?? 0
        const next = data?.list ?? data?.data ?? []
        found.push(...next)
        more = end === 'shortPage' ? next.length >= PAGE_SIZE : next.length > 0 && !data?.isLastPage
      }
      rows.value = withoutDoubles(found)
      openPage.doubt = undefined // The list shows whether what was sent without an answer has arrived.
      shown = JSON.stringify(asked)
      state.value = more ? 'more' : 'end'
      openPage.hasLoaded = true
    } catch (reason) {
      if (mine === question) {
        state.value = 'failed'
        closeWithoutRight(openPage, reason)
        // Under a new filter the rows of the old one would pass for what it has found.
        if (JSON.stringify(asked) !== shown) rows.value = []
      }
      ignoreRefusal(reason)
    }
  }

  /** Loads the next page, or tries again what has failed. */
  async function next(): Promise<void> {
    if (state.value === 'more') await ask(latest.to + 1)
    else if (state.value === 'failed') await ask(latest.from, latest.to)
  }

  // The session may have ended instead. A page that renews its list by itself has begun to by then.
  onPageShow(async cause => {
    await nextTick()
    if (cause !== 'open' && state.value === 'failed') void next()
  })

  return {
    rows,
    state,
    searches,
    narrowing,
    isEmpty: computed(() => state.value === 'end' && !rows.value.length),

    /** Loads the first page; the rows on screen stay until it has come. */
    first: () => ask(1),

    /** Loads the first page as a pull-down does. */
    refresh: () => ask(1, 1, 'refreshing'),

    /**
     * Loads all pages on screen again when the user comes back: they are up to date, and he keeps his place. What the
     * conditions depend on can be loaded before: `renew(loadOptions)`.
     */
    renew(before?: () => Promise<unknown>): Promise<void> {
      prepare = before ?? prepare
      return ask(1, latest.to)
    },

    /** Loads the first page for a search: the user waits, and sees the list from its top. */
    async search(): Promise<void> {
      page.scrollToTop()
      await ask(1).finally(showBusy())
    },

    next,

    /** Before another tab is loaded: the old tab's rows must not stand under the new tab's name meanwhile. */
    clear(): void {
      rows.value = []
    },

    /** `PagedList` says by what the rows are known, so that none stands there twice. */
    knowBy(rowKey: RowKey<Row>): void {
      key = rowKey
    },
  }
}

export type PagedListState<Row> = ReturnType<typeof usePagedList<Row, unknown>>
