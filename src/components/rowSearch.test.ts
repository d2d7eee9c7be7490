import { expect, test } from 'vitest'
import { useRowSearch } from './rowSearch'

test('a search that failed says so, keeps the rows, and can be tried again; an older answer changes nothing', async () => {
  const answers: { found: (rows: string[]) => void; refuse: () => void }[] = []
  const { rows, state, searched, search, reset } = useRowSearch(
    () =>
      new Promise<string[]>((found, refuse) => {
        answers.push({ found, refuse: () => refuse('no') })
      }),
    ['青禾'],
  )
  const first = search('远达')
  expect(state.value).toBe('searching')
  answers[0].refuse()
  await first
  expect([state.value, searched.value, rows.value]).toEqual(['failed', '远达', ['青禾']])

  const [older, newer] = [search('远'), search(searched.value)]
  answers[2].found(['远达运输'])
  await newer
  answers[1].refuse()
  await older
  expect([state.value, rows.value]).toEqual(['found', ['远达运输']])

  const late = search('翠')
  reset([])
  answers[3].found(['翠钢'])
  await late
  expect([state.value, searched.value, rows.value]).toEqual(['found', '', []])
})
