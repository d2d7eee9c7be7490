/*
 * Plays a user's taps on the region picker without rendering it. `tap` restores a choice from an
 * earlier selection, passes it through each tap, and then reads the shown list, the missing level
 * and the selection from the result. The expected names come from the region data that
 * `loadRegions` gives, so they depend on its content and order.
 */
import { expect, test } from 'vitest'
import { loadRegions } from '@/util/regions'
import {
  chooseRegion,
  missingLevel,
  type RegionLevels,
  type RegionSelection,
  restoreChoice,
  returnToLevel,
  selectionOf,
  shownRegions,
} from './regionChoice'

/**
 * Loaded once, before the tests are registered, and shared by them.
 */
const regions = await loadRegions()

/** Opens the picker and taps: a name chooses that row of the shown list, a number taps that level's tab. */
function tap(levels: RegionLevels, taps: (string | number)[], selected: Partial<RegionSelection> = {}) {
  const choice = taps.reduce(
    (choice, at) => {
      // Levels count from 0: 0 is the tab of the provinces, 1 that of the cities.
      if (typeof at === 'number') return returnToLevel(choice, at)
      // A name must stand in the list shown at that moment, or `find` gives undefined despite the
      // `!`.
      return chooseRegion(
        choice,
        shownRegions(regions, choice).find(region => region.label === at)!,
        levels,
      )
    },
    restoreChoice(regions, selected),
  )
  return {
    choice,
    list: shownRegions(regions, choice),
    problem: missingLevel(choice, levels),
    selection: selectionOf(choice),
  }
}

// At the last level the list stays, so another county can replace the first; before it, a choice
// leads on to the next list. Going back to a tab keeps that level's own choice and drops those
// below: after tab 1, 芜湖市 remains and 镜湖区 is gone. With four levels the list of streets is empty,
// so the choice stays incomplete.
test.each<[RegionLevels, (string | number)[], string, string, string | undefined]>([
  [1, [], '', '北京市', '地址需精确到省'],
  [1, ['安徽省'], '安徽省', '北京市', undefined],
  [2, ['安徽省'], '安徽省', '合肥市', '地址需精确到市'],
  [2, ['安徽省', '芜湖市'], '安徽省,芜湖市', '合肥市', undefined],
  [2, ['安徽省', '芜湖市', 0], '安徽省', '北京市', '地址需精确到市'],
  [3, ['安徽省', '芜湖市'], '安徽省,芜湖市', '镜湖区', '地址需精确到地区'],
  [3, ['安徽省', '芜湖市', '镜湖区', '鸠江区'], '安徽省,芜湖市,鸠江区', '镜湖区', undefined],
  [3, ['安徽省', '芜湖市', '镜湖区', 1], '安徽省,芜湖市', '合肥市', '地址需精确到地区'],
  [3, ['安徽省', '芜湖市', '镜湖区', 0, '江苏省'], '江苏省', '南京市', '地址需精确到地区'],
  [4, ['安徽省', '芜湖市', '镜湖区'], '安徽省,芜湖市,镜湖区', 'nothing', '地址需精确到街道'],
])('%i levels, tapping %j: chosen %s, the list begins with %s', (levels, taps, names, first, problem) => {
  const { list, problem: found, selection } = tap(levels, taps)
  expect([selection.fullAreaTextInitial, list[0]?.label ?? 'nothing', found]).toEqual([names, first, problem])
})

test('a selection of two levels names no county', () => {
  // `toEqual` ignores properties that are undefined, so `area` may be missing as well.
  expect(tap(2, ['安徽省', '芜湖市']).selection).toEqual({
    fullAreaTextInitial: '安徽省,芜湖市',
    fullAreaText: '安徽省芜湖市',
    provinceCode: '340000',
    cityCode: '340200',
    areaCode: '',
    streetCode: '',
    provinceObj: { areaCode: '340000', areaName: '安徽省' },
    cityObj: { areaCode: '340200', areaName: '芜湖市' },
    areaObj: {},
    streetObj: {},
    province: '安徽省',
    city: '芜湖市',
    area: undefined,
  })
})

/**
 * Made by the picker itself, so reopening with it checks the round trip.
 */
const confirmed = tap(3, ['安徽省', '芜湖市', '镜湖区']).selection

// Names are restored from the left as far as they are known: 巢湖地区 is dropped and its province
// stays. A province object alone, without `fullAreaTextInitial`, restores nothing.
test.each<[string, Partial<RegionSelection>, string, string]>([
  ['what was confirmed', confirmed, '安徽省,芜湖市,镜湖区', '镜湖区'],
  ['names alone', { fullAreaTextInitial: '安徽省,芜湖市,镜湖区' }, '安徽省,芜湖市,镜湖区', '镜湖区'],
  ['a city with an unknown name', { fullAreaTextInitial: '安徽省,巢湖地区' }, '安徽省', '合肥市'],
  [
    'a province with an unknown code',
    { fullAreaTextInitial: '某省,某市', provinceObj: { areaCode: '99', areaName: '某省' } },
    '某省',
    'nothing',
  ],
  ['three empty names', { fullAreaTextInitial: ',,' }, '', '北京市'],
  ['a province without a region text', { provinceObj: { areaCode: '', areaName: '安徽省' } }, '', '北京市'],
])('reopens with %s', (_, selected, names, first) => {
  // Without taps, the result shows what `restoreChoice` alone has made of the selection.
  const { list, selection } = tap(3, [], selected)
  expect([selection.fullAreaTextInitial, list[0]?.label ?? 'nothing']).toEqual([names, first])
})
