import { expect, test } from 'vitest'
import { loadRegions } from './regions'

test('a county can be chosen in every city', async () => {
  const cities = (await loadRegions()).flatMap(province => province.children ?? [])
  expect(cities.length).toBeGreaterThan(300)
  expect(cities.filter(city => !city.children?.length)).toEqual([])
})
