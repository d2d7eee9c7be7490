import { expect, test, vi } from 'vitest'
import type { Answer } from '@/api/answer'
import type { RowPage } from './usePagedList'

vi.mock('@/shell/page', () => ({ usePage: () => ({ scrollToTop() {} }), openPageOf: () => ({}), onPageShow() {} }))
const { usePagedList } = await import('./usePagedList')

type Page = RowPage<{ id: number }>

/** A platform that answers when the test says so. */
function slowList(options = {}) {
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
  return { list, filter, asked }
}

const rows = (from: number, count: number) => Array.from({ length: count }, (_, i) => ({ id: from + i }))
const settled = () => new Promise(resolve => setTimeout(resolve))

test('the next page asks with the conditions of the rows on screen', async () => {
  const { list, filter, asked } = slowList()
  void list.first()
  asked[0].answer({ list: rows(0, 10) })
  await settled()
  filter.word = 'typed, not searched for ' // The blank at the end is removed.
  void list.next()
  void list.next()
  expect(asked.slice(1)).toMatchObject([{ word: 'a', pageNo: 2 }])
  asked[1].answer({ list: rows(10, 3) })
  await settled()
  expect(list.rows.value).toEqual(rows(0, 13))
  expect(list.state.value).toBe('end')
  void list.first()
  expect(asked[2]).toMatchObject({ word: 'typed, not searched for', pageNo: 1 })
})

test('an answer to an older question is dropped', async () => {
  const { list, asked } = slowList()
  void list.first()
  void list.first()
  asked[1].answer({ data: rows(2, 1) })
  await settled()
  asked[0].answer({ data: rows(1, 1) })
  await settled()
  expect(list.rows.value).toEqual(rows(2, 1))
})

test('a page that failed is asked for again, and none is skipped', async () => {
  const { list, asked } = slowList()
  void list.first()
  asked[0].answer({ list: rows(0, 10) })
  await settled()
  for (const failure of [1, 2]) {
    void list.next()
    asked[failure].refuse()
    await settled()
    expect(list.state.value).toBe('failed')
  }
  void list.next()
  expect(asked[3].pageNo).toBe(2)
  expect(list.rows.value).toHaveLength(10)
})

test('after a failed search the first page is tried again, with the options that it depends on', async () => {
  const { list, asked } = slowList()
  void list.first()
  asked[0].answer({ list: rows(0, 10) })
  await settled()
  const loadOptions = vi.fn().mockRejectedValueOnce('no').mockResolvedValue(undefined)
  void list.renew(loadOptions)
  await settled()
  expect([list.state.value, asked.length]).toEqual(['failed', 1])
  void list.next()
  await settled()
  asked[1].refuse()
  await settled()
  void list.next()
  asked[2].answer({ list: rows(7, 1) })
  await settled()
  expect(loadOptions).toHaveBeenCalledTimes(2)
  expect(list.rows.value).toEqual(rows(7, 1))
})

test('a failed load keeps the rows, but not under another filter', async () => {
  const { list, filter, asked } = slowList()
  void list.first()
  asked[0].answer({ list: rows(0, 10) })
  await settled()
  void list.first()
  asked[1].refuse()
  await settled()
  expect(list.rows.value).toHaveLength(10)
  filter.word = 'b'
  void list.first()
  asked[2].refuse()
  await settled()
  expect([list.state.value, list.rows.value]).toEqual(['failed', []])
})

test('after coming back, all pages are still there, and no row twice', async () => {
  const { list, asked } = slowList()
  list.knowBy('id')
  void list.first()
  asked[0].answer({ list: rows(0, 10) })
  await settled()
  void list.next()
  asked[1].answer({ list: rows(9, 10) })
  await settled()
  expect(list.rows.value).toEqual(rows(0, 19))
  void list.renew()
  asked[2].answer({ list: rows(5, 10) })
  await settled()
  expect(list.rows.value, 'a page replaced what was on screen').toEqual(rows(0, 19))
  asked[3].answer({ list: rows(15, 3) })
  await settled()
  expect(list.rows.value).toEqual(rows(5, 13))
})

test('where a colleague has taken a row away, the pages are read again, and none is skipped', async () => {
  const { list, asked } = slowList()
  list.knowBy('id')
  void list.first()
  asked[0].answer({ list: rows(0, 10), total: 25 })
  await settled()
  void list.next()
  asked[1].answer({ list: rows(11, 10), total: 24 })
  await settled()
  asked[2].answer({ list: rows(1, 10), total: 24 })
  await settled()
  asked[3].answer({ list: rows(11, 10), total: 24 })
  await settled()
  expect(list.rows.value).toEqual(rows(1, 20))
})

test('rows that share a number are told apart by more than that', async () => {
  const { list, asked } = slowList()
  list.knowBy(row => Math.floor(row.id / 2))
  void list.first()
  asked[0].answer({ list: rows(0, 4) })
  await settled()
  expect(list.rows.value.map(({ id }) => id)).toEqual([0, 2])
})

test.each<[string, Page | null, object, string]>([
  ['a full page', { list: rows(0, 10) }, {}, 'more'],
  ['a short page', { list: rows(0, 9) }, {}, 'end'],
  ['no data', null, {}, 'end'],
  ['a short page that is not the last', { list: rows(0, 1), isLastPage: false }, { end: 'isLastPage' }, 'more'],
  ['a page that does not say whether it is the last', { list: rows(0, 1) }, { end: 'isLastPage' }, 'more'],
  ['an empty page that does not say so either', { list: [] }, { end: 'isLastPage' }, 'end'],
  ['a full last page', { list: rows(0, 10), isLastPage: true }, { end: 'isLastPage' }, 'end'],
])('after %s', async (_, page, options, state) => {
  const { list, asked } = slowList(options)
  void list.first()
  asked[0].answer(page)
  await settled()
  expect(list.state.value).toBe(state)
})
