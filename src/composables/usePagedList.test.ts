/*
 * Drives a paged list with a platform that the tests control, and checks the rows, the state and
 * the questions sent. `slowList` holds its questions open in `asked`, so a test can answer late,
 * out of order or not at all; other tests pass a load function that answers by itself. Handlers
 * for showing the page pile up in `shown` from test to test, so a test calls the last one, which
 * belongs to the list it has just made.
 */
import { expect, test, vi } from 'vitest'
import type { Answer, RowPage } from '@/api/answer'
import { commandModule } from '@/api/commandModule'
import type { ShowCause } from '@/shell/stack'

const page = { route: 'pages/contactsManage/contactsList', query: {} }
const shown: ((cause: ShowCause) => void)[] = []
// The factory is hoisted above `page` and `shown`, so it may only use them inside functions that
// run later.
vi.mock('@/shell/page', () => ({
  usePage: () => ({ scrollToTop() {} }),
  openPageOf: () => page,
  onPageShow: (handler: (cause: ShowCause) => void) => shown.push(handler),
}))
// Replaces only the sending itself. The other exports stay real, because the code around it needs
// them.
vi.mock('@/api/httpRequest', async original => ({ ...(await original<object>()), httpRequest: vi.fn() }))
const { httpRequest } = await import('@/api/httpRequest')
const { usePagedList } = await import('./usePagedList')
const { useTicks } = await import('./useTicks')

type Row = { id?: number; text?: string }
type Page = RowPage<Row>

/**
 * A timer fires only after the promise callbacks that are already waiting, and those they add,
 * have run.
 */
const settled = () => new Promise(resolve => setTimeout(resolve))

/** A platform that answers when the test says so. The list has asked for its first page. */
async function slowList(options = {}) {
  // One entry for each question, in the order they were sent. Index 0 is the first page, which the
  // list asks for without being told.
  const asked: { word: string; pageNo: number; answer: (page: Page | null) => void; refuse: () => void }[] = []
  const filter = { word: 'a' }
  const list = usePagedList(
    () => filter,
    ({ word }, pageNo) =>
      new Promise<Answer<Page | null>>((resolve, reject) => {
        asked.push({ word, pageNo, answer: data => resolve({ code: 200, mess: '', data }), refuse: () => reject('no') })
      }),
    options,
  )
  // The first question isn't sent at once, so without this wait `asked` could still be empty.
  await settled()
  /** Answers the latest question. */
  async function answer(page: Page | null): Promise<void> {
    asked[asked.length - 1].answer(page)
    await settled()
  }
  async function refuse(): Promise<void> {
    asked[asked.length - 1].refuse()
    await settled()
  }
  return { list, filter, asked, answer, refuse }
}

const rows = (from: number, count: number) => Array.from({ length: count }, (_, i) => ({ id: from + i }))

test('the next page asks with the conditions of the rows on screen', async () => {
  const { list, filter, asked, answer } = await slowList()
  await answer({ list: rows(0, 10) })
  // Changes the same object that the list gets its conditions from, but without a search the next
  // page must still ask for "a".
  filter.word = 'typed, not searched for ' // The blank at the end is removed.
  void list.next()
  // The second call comes while page 2 is on its way and must not send another question.
  void list.next()
  expect(asked.slice(1)).toMatchObject([{ word: 'a', pageNo: 2 }])
  // Three rows are fewer than the ten of a full page, so the list ends here.
  await answer({ list: rows(10, 3) })
  expect(list.rows.value).toEqual(rows(0, 13))
  expect(list.state.value).toBe('end')
  void list.search()
  await settled()
  expect(asked[2]).toMatchObject({ word: 'typed, not searched for', pageNo: 1 })
  expect(list.rows.value, 'rows that were asked for otherwise').toEqual([])
})

test('an answer to an older question is dropped', async () => {
  const { list, asked } = await slowList()
  void list.search()
  await settled()
  asked[1].answer({ data: rows(2, 1) })
  await settled()
  // The first question is answered last. Its row 1 must not replace row 2, which came for the
  // newer search.
  asked[0].answer({ data: rows(1, 1) })
  await settled()
  expect(list.rows.value).toEqual(rows(2, 1))
})

test('a renewal that was overtaken ends with the newest answer', async () => {
  const { list, asked, answer } = await slowList()
  const seen: number[] = []
  void list.renew().then(() => seen.push(list.rows.value.length))
  await settled()
  void list.renew()
  await settled()
  // Answers the first renewal, which the second has overtaken. Its promise has to stay open until
  // the newer answer is there, so that whoever waits for it finds two rows and not one.
  asked[1].answer({ list: rows(0, 1) })
  await settled()
  expect(seen).toEqual([])
  await answer({ list: rows(0, 2) })
  expect(seen).toEqual([2])
})

test('a page that failed is asked for again, and none is skipped', async () => {
  const { list, asked, answer, refuse } = await slowList()
  await answer({ list: rows(0, 10) })
  for (let tries = 1; tries <= 2; tries++) {
    void list.next()
    await refuse()
    expect(list.state.value).toBe('failed')
  }
  void list.next()
  // Index 0 was page 1, and 1 and 2 were the failed tries. The third try still asks for page 2, so
  // a failure doesn't move the page number on.
  expect(asked[3].pageNo).toBe(2)
  expect(list.rows.value).toHaveLength(10)
})

test('what the conditions need is loaded first, and again after a failure', async () => {
  const findPriceSet = vi.fn().mockRejectedValueOnce('no').mockResolvedValue(7)
  const load = vi.fn().mockResolvedValue({ data: { list: rows(0, 1) } })
  const list = usePagedList(async () => ({ priceSet: (await findPriceSet()) as number }), load)
  await settled()
  // The conditions failed, so `load` wasn't called at all. `next` then has to get the conditions
  // again before it asks for page 1.
  expect([list.state.value, load.mock.calls]).toEqual(['failed', []])
  await list.next()
  expect(load.mock.calls).toEqual([[{ priceSet: 7 }, 1, 10]])
})

test('rows go at once when something else is searched for, also while the conditions load', async () => {
  let priceSet: number | Promise<number> = 1
  const load = vi.fn().mockResolvedValue({ data: { list: rows(0, 1) } })
  const list = usePagedList<Row, number>(() => priceSet, load)
  await settled()
  // The conditions are the same as before, so the rows stay until the new answer replaces them.
  void list.search()
  expect(list.rows.value, 'the same again').toHaveLength(1)
  await settled()
  priceSet = 2
  void list.search()
  // Compared without waiting: rows for price set 1 must not stand under a search for 2 while that
  // loads.
  expect(list.rows.value).toEqual([])
  await settled()
  // These conditions never arrive. A renewal keeps the rows meanwhile, but a search takes them
  // away at once, since they may not fit what was asked for.
  priceSet = new Promise(() => {})
  void list.renew()
  expect(list.rows.value).toHaveLength(1)
  void list.search()
  expect(list.rows.value).toEqual([])
})

test('only what the user has asked for complains each time', async () => {
  const sent = vi.mocked(httpRequest).mockResolvedValue({ code: 200, mess: '', data: { list: rows(0, 10) } })
  const api = commandModule<{ page: { answer: Page } }>()
  const list = usePagedList(() => ({}), api.page)
  // The first answer waits for the forms of all answers, which are made then.
  await vi.waitFor(() => expect(list.rows.value).toHaveLength(10), 20_000)
  shown[shown.length - 1]('foreground')
  await settled()
  await list.refresh()
  // The fourth argument of `httpRequest` tells whether the question runs in the background.
  // Opening the list and `refresh` count as asked for by the user, coming to the foreground
  // doesn't.
  expect(sent.mock.calls.map(([, , , inBackground]) => !!inBackground)).toEqual([false, true, false])
}, 30_000)

test('a tick stays while its row is in the list', async () => {
  const { list, answer } = await slowList()
  const ticks = useTicks(list)
  await answer({ list: [{ id: 1 }, { id: 2 }, { id: 3 }] })
  for (const row of list.rows.value.slice(0, 2)) ticks.toggle(row)
  void list.renew()
  await settled()
  // Row 1 is gone and loses its tick. Row 2 keeps it and is handed out with its new text, not as
  // it was when ticked. Row 3 was never ticked.
  await answer({ list: [{ id: 4 }, { id: 3 }, { id: 2, text: 'changed' }] })
  expect(ticks.rows.value).toEqual([{ id: 2, text: 'changed' }])
})

test('what lies above the rows on screen doesn’t push them out when the user comes back', async () => {
  const { list, asked, answer } = await slowList()
  await answer({ list: rows(20, 10) })
  void list.renew()
  await settled()
  // Fifteen rows were added above, so page 1 brings 5 to 14 and none of the rows on screen.
  // Reading goes on up to page 3, which brings back row 29, the last that was there: one question
  // at first and three for the renewal.
  await answer({ list: rows(5, 10) })
  await answer({ list: rows(15, 10) })
  await answer({ list: rows(25, 10) })
  expect(asked).toHaveLength(4)
  expect(list.rows.value).toEqual(rows(5, 30))
})

test('a failed load keeps the rows, but not under another filter', async () => {
  const { list, filter, answer, refuse } = await slowList()
  await answer({ list: rows(0, 10) })
  void list.renew()
  await settled()
  // A failed renewal leaves ten rows that still fit the filter. After the search for "b" they
  // wouldn't, so that failure leaves none.
  await refuse()
  expect(list.rows.value).toHaveLength(10)
  filter.word = 'b'
  void list.search()
  await settled()
  await refuse()
  expect([list.state.value, list.rows.value]).toEqual(['failed', []])
})

test('after coming back, all pages are still there, and no row twice', async () => {
  const { list, asked, answer } = await slowList()
  await answer({ list: rows(0, 10) })
  void list.next()
  // Row 9 comes a second time because the pages overlap, so 20 answered rows make 19 on screen.
  await answer({ list: rows(9, 10) })
  expect(list.rows.value).toEqual(rows(0, 19))
  const [, , , , , sixth] = list.rows.value
  shown[shown.length - 1]('return')
  await settled()
  expect(asked).toHaveLength(3)
  // Two pages were on screen, so the first one alone must not replace them: the list would shrink
  // under the user. Both are swapped in together once the second has come.
  await answer({ list: rows(5, 10) })
  expect(list.rows.value, 'a page replaced what was on screen').toEqual(rows(0, 19))
  await answer({ list: rows(15, 3) })
  expect(list.rows.value).toEqual(rows(5, 13))
  // The answer brought a new object for row 5, but the list goes on using the old one, as nothing
  // in it has changed.
  expect(list.rows.value[0], 'a row was drawn again').toBe(sixth)
})

test('where a colleague has taken a row away, the pages are read again, and none is skipped', async () => {
  const { list, answer } = await slowList()
  await answer({ list: rows(0, 10), total: 25 })
  void list.next()
  // Row 0 was taken away, so row 10 has slipped onto page 1 and page 2 starts with 11. The total
  // falling from 25 to 24 gives that away, and the list reads both pages again.
  await answer({ list: rows(11, 10), total: 24 })
  await answer({ list: rows(1, 10), total: 24 })
  await answer({ list: rows(11, 10), total: 24 })
  expect(list.rows.value).toEqual(rows(1, 20))
})

// Here the total falls from page to page although no row is gone: 10, 10, 5 or 25, 15, 5. If each
// fall made the list begin anew, it would never reach its end.
test.each<[string, (pageNo: number) => number]>([
  ['of its page', pageNo => [10, 10, 5][pageNo - 1]],
  ['that follow', pageNo => 35 - 10 * pageNo],
])('a total that counts the rows %s begins anew only once', async (_, totalOf) => {
  const load = vi.fn((__: object, pageNo: number) =>
    Promise.resolve({ data: { list: rows(pageNo * 10, pageNo < 3 ? 10 : 5), total: totalOf(pageNo) } } as Answer<Page>),
  )
  const list = usePagedList(() => ({}), load)
  await settled()
  // The limit on tries makes a list that keeps starting over fail the test and not hang it.
  for (let tries = 0; tries < 5 && list.state.value !== 'end'; tries++) await list.next()
  expect(list.rows.value).toEqual(rows(10, 25))
  expect(load.mock.calls.length).toBeLessThan(8)
})

test('of the unread messages none is skipped while the user reads', async () => {
  let unread = rows(1, 45)
  const seen = new Set<number>()
  const list = usePagedList(
    () => ({}),
    async (_, pageNo, size) => ({ data: { list: unread.slice((pageNo - 1) * size, pageNo * size) } }) as Answer<Page>,
  )
  await settled()
  while (list.state.value === 'more') {
    for (const { id } of list.rows.value) seen.add(id!)
    const [{ id }] = list.rows.value.filter(({ text }) => !text)
    // Each message that is read leaves the platform's list and moves the rest up. After message 1
    // is read, page 2 would start with 12, and 11 would never be seen.
    unread = unread.filter(row => row.id !== id)
    list.change(row => (row.id === id ? { id, text: 'read' } : row))
    expect(list.rows.value).toContainEqual({ id, text: 'read' })
    await list.next()
  }
  for (const { id } of list.rows.value) seen.add(id!)
  expect(seen.size).toBe(45)
})

test('what was marked as read stays so, although an older answer comes after that', async () => {
  const { list, asked, answer } = await slowList()
  await answer({ list: rows(0, 10) })
  void list.next()
  list.change(row => ({ ...row, text: 'read' }))
  await settled()
  // This page was asked for before the change, so its row 10 isn't added. The list asks again from
  // page 1, and the marks stay.
  asked[1].answer({ list: rows(10, 1) })
  await settled()
  expect(list.rows.value).toEqual(rows(0, 10).map(row => ({ ...row, text: 'read' })))
  expect(asked[2].pageNo).toBe(1)
})

// Rows that can't be told apart by a number must all stay, even if two look the same. With `end`
// set, the short first page doesn't end the list, so `next` really asks again.
test.each<[string, Row[], Row[]]>([
  ['without numbers', [{ text: 'a' }, { text: 'b' }], [{ text: 'a' }]],
  [
    'with a number that others share',
    [
      { id: 1, text: 'a' },
      { id: 1, text: 'b' },
    ],
    [{ id: 1, text: 'c' }],
  ],
])('no row %s is left out', async (_, first, second) => {
  const { list, answer } = await slowList({ end: 'isLastPage' })
  await answer({ list: first })
  void list.next()
  await answer({ list: second })
  expect(list.rows.value).toEqual([...first, ...second])
  // `nameOf` has to give different names even to two equal rows.
  expect(new Set(list.rows.value.map(list.nameOf)).size).toBe(3)
})

const tenOf = (row: (at: number) => Row) => Array.from({ length: 10 }, (_, at) => row(at))
// The second answer equals the first, so it ends the list, even if the platform says that more
// follows. Otherwise `next` would ask forever.
test.each<[string, Row[], object, Partial<Page>]>([
  ['with ids', rows(0, 10), {}, {}],
  ['with a shared id', tenOf(at => ({ id: 1, text: `${at}` })), {}, {}],
  ['without ids', tenOf(at => ({ text: `${at}` })), {}, {}],
  ['that is short and says nothing', rows(0, 3), { end: 'isLastPage' }, {}],
  ['that says it is not the last', rows(0, 3), { end: 'isLastPage' }, { isLastPage: false }],
])('a platform that repeats a page %s is asked only once more', async (_, list, options, said) => {
  // The clone makes new objects each time, so a repeated page can only be known by its content.
  const load = vi.fn(async () => ({ data: { list: structuredClone(list), ...said } }) as Answer<Page>)
  const paged = usePagedList(() => ({}), load, options)
  await settled()
  for (let tries = 0; tries < 5; tries++) await paged.next()
  expect(load).toHaveBeenCalledTimes(2)
  expect([paged.state.value, paged.rows.value]).toEqual(['end', list])
  await paged.renew()
  expect([paged.state.value, paged.rows.value]).toEqual(['end', list])
})

test('a list goes on where so many rows were added that a page brings only known ones', async () => {
  const { list, answer } = await slowList()
  await answer({ list: rows(0, 10) })
  void list.next()
  await answer({ list: rows(10, 10) })
  void list.next()
  // Rows 5 to 14 are all known, but this isn't a repeat of the page before, which had 10 to 19.
  // The list must not end here, as 20 to 24 are still to come.
  await answer({ list: rows(5, 10) })
  expect(list.state.value).toBe('more')
  void list.next()
  await answer({ list: rows(15, 10) })
  expect(list.rows.value).toEqual(rows(0, 25))
})

// Without options a page of fewer than ten rows is the last, unless a full one says that it is.
// With `end` set, a short page proves nothing, and only an empty one ends the list without saying
// so.
test.each<[string, Page | null, object, string]>([
  ['a full page', { list: rows(0, 10) }, {}, 'more'],
  ['a short page', { list: rows(0, 9) }, {}, 'end'],
  ['no data', null, {}, 'end'],
  ['a short page that is not the last', { list: rows(0, 1), isLastPage: false }, { end: 'isLastPage' }, 'more'],
  ['a page that does not say whether it is the last', { list: rows(0, 1) }, { end: 'isLastPage' }, 'more'],
  ['an empty page that does not say so either', { list: [] }, { end: 'isLastPage' }, 'end'],
  ['a full last page', { list: rows(0, 10), isLastPage: true }, {}, 'end'],
])('after %s', async (_, page, options, state) => {
  const { list, answer } = await slowList(options)
  await answer(page)
  expect(list.state.value).toBe(state)
})
