import { computed, ref, shallowRef } from 'vue'
import type { Answer } from '@/api/commandModule'
import { showBusy } from '@/shell/feedback'
import { usePage } from '@/shell/page'
import { ignoreRefusal } from '@/util/httpRequest'

/** Pages of rows as the platform answers them: some commands call the rows `list`, others `data`. */
export interface RowPage<Row> {
  list?: Row[] | null
  data?: Row[] | null
  isLastPage?: boolean
}

const PAGE_SIZE = 10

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
  const rows = shallowRef<Row[]>([])
  const state = ref<'new' | 'loading' | 'refreshing' | 'more' | 'end' | 'failed'>('new')

  let question = 0
  let asked: Conditions
  /** the page that was asked for last */
  let latest = 0
  /** what has to be loaded before the next first page */
  let prepare: (() => Promise<unknown>) | undefined

  async function ask(pageNo: number, wait: 'loading' | 'refreshing' = 'loading'): Promise<void> {
    const mine = ++question
    latest = pageNo
    state.value = wait
    try {
      if (prepare) {
        await prepare()
        if (mine !== question) return
        prepare = undefined
      }
      if (pageNo === 1) asked = JSON.parse(JSON.stringify(conditions())) as Conditions
      const { data } = await load(asked, pageNo)
      if (mine !== question) return
      const found = data?.list ?? data?.data ?? []
      rows.value = pageNo === 1 ? found : [...rows.value, ...found]
      const more = end === 'shortPage' ? found.length >= PAGE_SIZE : found.length > 0 && !data?.isLastPage
      state.value = more ? 'more' : 'end'
    }
    catch (reason) {
      if (mine === question) state.value = 'failed'
      ignoreRefusal(reason)
    }
  }

  return {
    rows,
    state,
    isEmpty: computed(() => state.value === 'end' && !rows.value.length),

    /** Loads the first page; the rows on screen stay until it has come. */
    first: () => ask(1),

    /** Loads the first page as a pull-down does. What its conditions rest on can be loaded before: `refresh(loadOptions)`. */
    refresh(before?: () => Promise<unknown>): Promise<void> {
      prepare = before ?? prepare
      return ask(1, 'refreshing')
    },

    /** Loads the first page for a search: the user waits, and sees the list from its top. */
    async search(): Promise<void> {
      page.scrollToTop()
      await ask(1).finally(showBusy())
    },

    /** Loads the next page, or tries again the page that failed. */
    async next(): Promise<void> {
      if (state.value === 'more') await ask(latest + 1)
      else if (state.value === 'failed') await ask(latest)
    },
  }
}

export type PagedListState<Row> = ReturnType<typeof usePagedList<Row, unknown>>
