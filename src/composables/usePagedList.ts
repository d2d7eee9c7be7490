import { computed, nextTick, ref, shallowRef } from 'vue'
import { asOpening } from '@/api/ahead'
import type { Answer, RowPage } from '@/api/answer'
import { inBackground } from '@/api/commandModule'
import { ignoreRefusal, reasonText } from '@/api/httpRequest'
import { onPageShow, openPageOf, usePage } from '@/shell/page'
import { isEmpty } from '@/util/isEmpty'

const PAGE_SIZE = 10
/** With more new rows than these, the user's place in the list isn't looked for. */
const MOST_NEW = 50

/** Removes blanks around search words, because phone keyboards add one after each word. */
const withoutEdges = (_: string, value: unknown) => (typeof value === 'string' ? value.trim() : value)

const asText = (row: unknown) => JSON.stringify(row)
const hasTwins = (ids: unknown[]) => new Set(ids).size < ids.length

/** A name for each row, by which it is known after a reload: its id, or all it says if the id is missing or shared. */
function namesOf<Row>(rows: Row[], key: (row: Row) => unknown): string[] {
  const seen = new Map<unknown, number>()
  const count = (name: unknown) => seen.set(name, (seen.get(name) ?? 0) + 1).get(name)!
  const ids = rows.map(key)
  ids.forEach(count)
  return rows.map((row, at) => {
    const id = ids[at]
    if (!isEmpty(id) && seen.get(id) === 1) return String(id)
    const text = asText(row)
    return `${text} ${count(text)}`
  })
}

/**
 * A list that is loaded page by page. It loads by itself when it is made, and again whenever the user comes back to the
 * page or to the app. The user keeps the place in the list.
 *
 * `conditions` is called for each first page. Further pages use the same conditions. Rows that were asked for otherwise
 * go at once, and late answers to older questions are dropped. The list ends where the answer says so, where a page only
 * repeats the one before it, and with a page that isn't full. With `end: 'isLastPage'` it goes on after such a page. If a
 * command sends all rows at once, `load` may add `isLastPage` to the answer, which saves a second question.
 *
 *     const list = usePagedList(
 *       () => filter.value,
 *       (conditions, pageNo, pageSize) => tradeApi.page_order({ ...conditions, pageNo, pageSize }),
 *     )
 */
export function usePagedList<Row, Conditions>(
  conditions: () => Conditions | Promise<Conditions>,
  load: (conditions: Conditions, pageNo: number, pageSize: number) => Promise<Answer<RowPage<Row> | null>>,
  {
    end = 'shortPage',
    key = row => (row as { id?: unknown }).id,
  }: {
    end?: 'shortPage' | 'isLastPage'
    /** what tells two rows apart, if that isn't their `id` */
    key?: (row: Row) => unknown
  } = {},
) {
  const page = usePage()
  const openPage = openPageOf()
  const rows = shallowRef<Row[]>([])
  const state = ref<'loading' | 'refreshing' | 'more' | 'end' | 'failed'>('loading')
  /** why it has failed, in the platform's words */
  const reason = ref('')

  /** how often a first page was asked for, each time with new conditions */
  const searches = ref(0)

  /** the filter that is set, in words, and the functions that open it and reset it */
  const narrowing = shallowRef<{ words: readonly string[]; change: () => void; reset: () => void }>()

  let question = 0
  let newest: Promise<void> | undefined
  let asked: Conditions
  /** the conditions of the rows on screen, as JSON */
  let shown = ''
  /** the pages that were last asked for */
  const latest = shallowRef({ from: 1, to: 1 })
  /** how many rows the platform had at the last answer */
  let total = 0
  /** whether `total` really counts the rows of all pages */
  let isTotal = true
  /** A row on screen may not belong to the list any more. So the next page begins somewhere else. */
  let hasMoved = false

  const names = computed(() => new Map(namesOf(rows.value, key).map((name, at) => [rows.value[at], name])))

  /**
   * Adds a page. If records were added since the last one was loaded, it repeats rows that are already there. Some
   * platforms repeat their last page when they are asked for more: then this gives back `known` itself.
   */
  function join(known: Row[], next: Row[]): Row[] {
    const isShared = [known, next].some(some => hasTwins(some.map(key).filter(id => !isEmpty(id))))
    const nameOf = (row: Row) => (isShared || isEmpty(key(row)) ? asText(row) : key(row))
    if (asText(next.map(nameOf)) === asText(known.slice(known.length - next.length).map(nameOf))) return known
    const names = new Set(known.map(nameOf))
    return [...known, ...next.filter(row => isEmpty(key(row)) || !names.has(nameOf(row)))]
  }

  /** Rows that haven't changed stay the same objects, so that they aren't drawn again. */
  function withoutCopies(next: Row[]): Row[] {
    const known = new Map(rows.value.map(row => [asText(row), row]))
    return next.map(row => {
      const text = asText(row)
      const same = known.get(text)
      known.delete(text)
      return same ?? row
    })
  }

  /** How many pages have all rows on screen again, below those that are new. */
  function reach(found: Row[]): number {
    const known = new Set(rows.value.map(key))
    const first = found.findIndex(row => known.has(key(row)))
    const added = Math.min(first < 0 ? found.length : first, MOST_NEW)
    return Math.ceil((rows.value.length + added) / PAGE_SIZE)
  }

  /** If another question overtakes this one, it ends with that, so that nobody takes old rows for new ones. */
  const ask = (...wanted: Parameters<typeof read>): Promise<void> => (newest = read(...wanted))

  /** Loads these pages. `again`: for the same question, whose rows have moved while they were loaded. */
  async function read(from: number, to: number, by: 'itself' | 'user' | 'search', again = false): Promise<void> {
    const mine = ++question
    latest.value = { from, to }
    state.value = by === 'itself' || from > 1 ? 'loading' : 'refreshing'
    const send = by === 'itself' && rows.value.length ? inBackground : <T>(ask: () => T) => ask()
    try {
      if (from === 1 && !again) {
        let wanted = asOpening(openPage, () => send(conditions))
        if (wanted instanceof Promise) {
          if (by === 'search') rows.value = [] // They would stand under the name of the new filter until it is known.
          wanted = await wanted
          if (mine !== question) return newest
        }
        hasMoved = false
        asked = JSON.parse(JSON.stringify(wanted), withoutEdges) as Conditions
        searches.value++
        if (JSON.stringify(asked) !== shown) {
          rows.value = []
          latest.value = { from, to: 1 }
        }
      }
      let found = from === 1 ? [] : rows.value
      let more = true
      for (let pageNo = from; more && pageNo <= latest.value.to; pageNo++) {
        const { data } = await asOpening(openPage, () => send(() => load(asked, pageNo, PAGE_SIZE)))
        if (mine !== question) return newest
        // Somebody has removed a row, so another has moved to a page that is already loaded. Without a new start it
        // would be missing. If the number falls again at once, it counts something else, such as the rows of its page.
        if (isTotal && pageNo > 1 && data?.total && data.total < total) {
          if (!again) return await read(1, latest.value.to, by, true)
          isTotal = false
        }
        total = data?.total ?? 0
        const next = data?.list ?? data?.data ?? []
        const joined = join(found, next)
        more = joined !== found && !data?.isLastPage && (end === 'isLastPage' || next.length >= PAGE_SIZE)
        found = joined
        if (from === 1 && by === 'itself') latest.value = { from, to: Math.max(latest.value.to, reach(found)) }
      }
      rows.value = from === 1 ? withoutCopies(found) : found
      shown = JSON.stringify(asked)
      state.value = more ? 'more' : 'end'
      openPage.hasLoaded = true
    } catch (failure) {
      if (mine === question) {
        reason.value = reasonText(failure)
        state.value = 'failed'
      }
      ignoreRefusal(failure)
      if (mine !== question) return newest
    }
  }

  /** Loads the next page, or tries again what has failed. */
  async function next(): Promise<void> {
    const { from, to } = latest.value
    if (state.value === 'more') await ask(hasMoved ? 1 : to + 1, to + 1, 'itself')
    else if (state.value === 'failed') await ask(from, to, 'user')
  }

  /** Loads all pages on screen again. */
  const renew = (): Promise<void> => ask(1, latest.value.to, 'itself')

  /** Shows what the user has asked for now, from its top: another tab, a filter. */
  function search(): Promise<void> {
    page.scrollToTop()
    return ask(1, 1, 'search')
  }

  /** Shows what was just made, from the top. The user's filter goes, because it might hide it. */
  function showNew(): Promise<void> {
    narrowing.value?.reset()
    return search()
  }

  /** Waits a moment, because the page may have to change the conditions first, or search by itself. */
  async function renewSoon(): Promise<void> {
    const before = question
    await nextTick()
    if (question === before) await renew()
  }
  void renewSoon()
  onPageShow(cause => void (cause !== 'open' && renewSoon()))

  return {
    rows,
    state,
    reason,
    searches,
    narrowing,
    isEmpty: computed(() => state.value === 'end' && !rows.value.length),
    /** The rows on screen could not be loaded again. */
    isOld: computed(() => state.value === 'failed' && latest.value.from === 1 && !!rows.value.length),
    renew,
    /** a name that tells the row from the others, and stays when the list loads again */
    nameOf: (row: Row): string => names.value.get(row) ?? '',

    /** Loads the first page, as a pull-down does. */
    refresh: () => ask(1, 1, 'user'),

    search,
    showNew,
    next,

    /** Shows at once what a step on the platform has changed. The rows stay in the list until it loads again. */
    change(changed: (row: Row) => Row): void {
      rows.value = rows.value.map(changed)
      hasMoved = true
      if (state.value === 'loading' || state.value === 'refreshing') void renew() // The answer may be older.
    },
  }
}

export type PagedListState<Row> = ReturnType<typeof usePagedList<Row, unknown>>
