/*
 * Answers searches by hand to check `useRowSearch` when one fails or comes late, and tries
 * `hasWords` on case, width, spaces and an empty search.
 */
import { expect, test } from 'vitest'
import { hasWords, useRowSearch } from './rowSearch'

test('a search that failed says so, keeps the rows, and can be tried again; an older answer changes nothing', async () => {
  const answers: { found: (rows: string[]) => void; refuse: () => void }[] = []
  const { rows, state, searched, search } = useRowSearch(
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

  // The failed search used `answers[0]`, so these two wait on 1 and 2. The newer is answered
  // first; the older one's refusal must then leave 'found' in place.
  const [older, newer] = [search('远'), search(searched.value)]
  answers[2].found(['远达运输'])
  await newer
  answers[1].refuse()
  await older
  expect([state.value, rows.value]).toEqual(['found', ['远达运输']])
})

test.each([
  ['HRB400E', 'hrb400', true],
  ['H型钢', 'h型钢', true],
  ['H型钢', 'Ｈ型钢', true],
  ['Q355B', ' q355b ', true],
  ['高线', '', true],
  ['HRB400E', 'hrb500', false],
])('%s is found by "%s": %s', (text, words, isFound) => {
  expect(hasWords(text, words)).toBe(isFound)
})
