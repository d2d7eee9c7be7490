/*
 * Checks that a region is named once in an address, however much of it was typed into the details.
 */
import { expect, it } from 'vitest'
import { fullAddress, withoutRegion } from './address'

const YAOHAI = ['安徽省', '合肥市', '瑶海区']
const ADDRESS = '安徽省合肥市瑶海区长江东路20号'

// "合肥市第一中学" loses its city at first, but no district follows, so the details come back whole.
// "吉林市" isn't cut as the province "吉林", because "市" follows.
it.each([
  ['长江东路20号', YAOHAI, ADDRESS],
  [ADDRESS, YAOHAI, ADDRESS],
  ['合肥市瑶海区长江东路20号', YAOHAI, ADDRESS],
  ['瑶海区长江东路20号', YAOHAI, ADDRESS],
  [' 安徽 合肥 瑶海区 长江东路20号', YAOHAI, ADDRESS],
  ['合肥市第一中学', YAOHAI, '安徽省合肥市瑶海区合肥市第一中学'],
  ['合肥路20号', YAOHAI, '安徽省合肥市瑶海区合肥路20号'],
  ['上海市宝山区蕴川路1号', ['上海市', '上海市', '宝山区'], '上海市宝山区蕴川路1号'],
  ['吉林市昌邑区江湾路1号', ['吉林省', '吉林市', '昌邑区'], '吉林省吉林市昌邑区江湾路1号'],
  ['长江东路20号', [], '长江东路20号'],
  [ADDRESS, [undefined, '', null], ADDRESS],
])('%s in %j is %s', (details, region, address) => {
  expect(fullAddress(region, details)).toBe(address)
})

it('nothing is left of a region alone', () => {
  expect(withoutRegion(YAOHAI, '合肥市瑶海区')).toBe('')
})
