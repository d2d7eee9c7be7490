import { expect, test } from 'vitest'
import { loadRegions, regionOfAddress } from './regions'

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

test('a county can be chosen in every city', async () => {
  const cities = (await loadRegions()).flatMap(province => province.children ?? [])
  expect(cities.length).toBeGreaterThan(300)
  expect(cities.filter(city => !city.children?.length)).toEqual([])
})
