/*
 * Runs the lookups on the area data itself: addresses, codes and names go in, and province, city
 * and county come out, with nulls or an empty list where they can't be settled.
 */
import { expect, test } from 'vitest'
import { addressCodeToText, addressTextToCode, loadRegions, regionOfAddress } from './regions'

// 鼓楼区 lies in more than one city of 江苏省, so nothing is chosen. Without a province or city in front
// nothing is cut off, and then no county is looked for.
test.each([
  ['安徽省合肥市瑶海区长江东路20号', ['安徽省', '合肥市', '瑶海区']],
  ['合肥市瑶海区长江东路20号', ['安徽省', '合肥市', '瑶海区']],
  ['上海市静安区公槌路1号', ['上海市', '上海市', '静安区']],
  ['江苏省昆山市前进路8号', ['江苏省', '苏州市', '昆山市']],
  ['江苏省鼓楼区中山路1号', []],
  ['鼓楼区中山路1号', []],
  ['安徽省合肥市长江东路20号', []],
  ['', []],
])('the region of "%s" is %j', async (address, region) => expect(await regionOfAddress(address)).toEqual(region))

// 110100 exists, but it is sought only below 340000, so it gives null.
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
  // An empty list would pass the next check, too.
  expect(cities.length).toBeGreaterThan(300)
  expect(cities.filter(city => !city.children?.length)).toEqual([])
})
