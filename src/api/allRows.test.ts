import { expect, test, vi } from 'vitest'

const said: string[] = []
vi.mock('@/shell/feedback', () => ({ toast: (text: string) => said.push(text) }))
const { allRows, rowWithId } = await import('./allRows')

const stored = Array.from({ length: 450 }, (_, id) => ({ id }))
const load = async ({ pageNo, pageSize }: { pageNo: number; pageSize: number }) => ({
  code: 200,
  mess: '',
  data: { list: stored.slice((pageNo - 1) * pageSize, pageNo * pageSize) },
})

/** However many it is asked for. */
const loadHundred = async ({ pageNo }: { pageNo: number }) => {
  const { data, ...answer } = await load({ pageNo, pageSize: 100 })
  return { ...answer, data: { ...data, isLastPage: pageNo === 5 } }
}

test('a long list comes whole, and a record of it is found wherever it stands', async () => {
  expect(await allRows(load)).toEqual(stored)
  expect(await allRows(loadHundred)).toEqual(stored)
  expect((await rowWithId(449, load)).data).toEqual({ id: 449 })
})

test('who looks for a record that is gone is told so', async () => {
  await expect(rowWithId(450, load)).rejects.toBe('该信息已被删除')
  expect(said).toEqual(['该信息已被删除'])
})
