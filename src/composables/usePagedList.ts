import { computed, nextTick, ref, shallowRef } from 'vue'
import { asOpening } from '@/api/ahead'
import type { Answer } from '@/api/answer'
import { closeWithoutRight, ignoreRefusal } from '@/api/httpRequest'
import { showBusy } from '@/shell/feedback'
import { onPageShow, openPageOf, usePage } from '@/shell/page'
import { isEmpty } from '@/util/isEmpty'

/** A page of rows. Some commands call the rows `list`, others `data`. */
export interface RowPage<Row> {
  list?: Row[] | null
  data?: Row[] | null
  isLastPage?: boolean
  /** how many rows there are on all pages */
  total?: number
}

/** What identifies a row: a field, or a function if no single field is unique. */
export type RowKey<Row> = keyof Row | ((row: Row) => unknown)

export const keyOf = <Row>(row: Row, key: RowKey<Row>): unknown => (typeof key === 'function' ? key(row) : row[key])

const PAGE_SIZE = 10

/** Removes blanks around search words, because phone keyboards add one after each word. */
const withoutEdges = (_: string, value: unknown) => (typeof value === 'string' ? value.trim() : value)

/**
 * A list that is loaded page by page.
 *
 * `conditions` is called for each first page. Further pages use the same conditions, even if the user has changed the
 * filter since. Late answers to older requests are dropped. The list ends with a page that isn't full, or with
 * `end: 'isLastPage'` where the answer says so. Trap: if a command sends all rows at once, use `isLastPage`, which
 * `load` may have to add to the answer. Otherwise the list loads the same rows again and again.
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

  /** how often a first page was asked for, each time with new conditions */
  const searches = ref(0)

  /** the filter that is set, in words, and the function that opens it */
  const narrowing = shallowRef<{ words: readonly string[]; change: () => void }>()

  let question = 0
  let asked: Conditions
  /** the conditions of the rows on screen, as JSON */
  let shown = ''
  /** the pages that were last asked for */
  let latest = { from: 1, to: 1 }
  /** loads what the conditions depend on, before the next first page */
  let prepare: (() => Promise<unknown>) | undefined
  let key: RowKey<Row> | undefined
  /** how many rows the platform had at the last answer */
  let total = 0

  /** If records were added since the last page was loaded, the next one repeats rows that are already there. */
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
        await asOpening(openPage, prepare)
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
        const { data } = await asOpening(openPage, () => load(asked, pageNo))
        if (mine !== question) return
        // Somebody has removed a row, so another has moved to a page that is already loaded. Without a new start it
        // would be missing.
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
      openPage.doubt = undefined // The list now shows whether an earlier try without an answer has succeeded.
      shown = JSON.stringify(asked)
      state.value = more ? 'more' : 'end'
      openPage.hasLoaded = true
    } catch (reason) {
      if (mine === question) {
        state.value = 'failed'
        closeWithoutRight(openPage, reason)
        // Otherwise the rows of the old filter would look like results of the new one.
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

  // Tries again when the user comes back, because the load may have failed when the session ended. Waits a tick, so
  // that a page that loads its list itself does so first.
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

    /** Loads the first page. The rows on screen stay until it has loaded. */
    first: () => ask(1),

    /** Loads the first page as a pull-down does. */
    refresh: () => ask(1, 1, 'refreshing'),

    /**
     * Loads all pages on screen again when the user comes back. The user keeps the place in the list. What the
     * conditions depend on can be loaded first: `renew(loadOptions)`.
     */
    renew(before?: () => Promise<unknown>): Promise<void> {
      prepare = before ?? prepare
      return ask(1, latest.to)
    },

    /** Loads the first page for a search: covers the page meanwhile, and shows the list from its top. */
    async search(): Promise<void> {
      page.scrollToTop()
      await ask(1).finally(showBusy())
    },

    next,

    /** Removes the rows before another tab is loaded, so that they aren't shown under its name. */
    clear(): void {
      rows.value = []
    },

    /** `PagedList` calls this with what identifies a row, so that no row is shown twice. */
    knowBy(rowKey: RowKey<Row>): void {
      key = rowKey
    },
  }
}

export type PagedListState<Row> = ReturnType<typeof usePagedList<Row, unknown>>
