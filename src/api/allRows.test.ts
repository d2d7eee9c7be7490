/*
 * Runs `allRows` and `rowWithId` over 450 rows with three loaders, each of which ends the list in
 * another way: by a short page, by `isLastPage`, or by a repeated page.
 */
import { expect, test } from 'vitest'
import { allRows, rowWithId } from './allRows'

/**
 * The ids run from 0 to 449, so 450 is the first that no page has.
 */
const stored = Array.from({ length: 450 }, (_, id) => ({ id }))
const load = async ({ pageNo, pageSize }: { pageNo: number; pageSize: number }) => ({
  code: 200,
  mess: '',
  data: { list: stored.slice((pageNo - 1) * pageSize, pageNo * pageSize) },
})

/** However many it is asked for. */
const loadHundred = async ({ pageNo }: { pageNo: number }) => {
  const { data, ...answer } = await load({ pageNo, pageSize: 100 })
  // Without this flag the first 100 rows, fewer than the 200 asked for, would end the loading.
  return { ...answer, data: { ...data, isLastPage: pageNo === 5 } }
}

/** As it doesn't say which page is the last, it repeats that. */
const loadOn = async ({ pageNo }: { pageNo: number }) => {
  // Page 4 brings rows 300 to 449 again, which must not be added twice.
  const { data, ...answer } = await load({ pageNo: Math.min(pageNo, 3), pageSize: 150 })
  return { ...answer, data: { ...data, isLastPage: false } }
}

test('a long list comes whole, and a record of it is found wherever it stands', async () => {
  expect(await allRows(load)).toEqual(stored)
  expect(await allRows(loadHundred)).toEqual(stored)
  expect(await allRows(loadOn)).toEqual(stored)
  expect((await rowWithId(449, load)).data).toEqual({ id: 449 })
  expect((await rowWithId(450, load)).data).toBeNull()
})
