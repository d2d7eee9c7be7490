import { expect, test } from 'vitest'
import { addressCodeToText, addressTextToCode, loadRegions } from './regions'

test.each([
  [
    ['340000', '340100', '340102'],
    ['安徽省', '合肥市', '瑶海区'],
  ],
  [
    [340000, 340100],
    ['安徽省', '合肥市', null],
  ],
  [
    ['110000', '110100', '110101'],
    ['北京市', '北京市', '东城区'],
  ],
  [
    ['340000', '110100', '110101'],
    ['安徽省', null, null],
  ],
  [
    ['990000', '340100', '340102'],
    [null, null, null],
  ],
  [[], [null, null, null]],
])('codes %j are %j', async (codes, names) => {
  expect(await addressCodeToText(codes)).toEqual(names)
})

test('names lead back to their codes', async () => {
  expect(await addressTextToCode(['江苏省', '苏州市', '昆山市'])).toEqual(['320000', '320500', '320583'])
  expect(await addressTextToCode(['江苏', '苏州市'])).toEqual([null, null, null])
})

test('a county can be chosen in every city', async () => {
  const cities = (await loadRegions()).flatMap(province => province.children ?? [])
  expect(cities.length).toBeGreaterThan(300)
  expect(cities.filter(city => !city.children?.length)).toEqual([])
})
