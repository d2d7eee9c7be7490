import { expect, it } from 'vitest'
import { getVehicleTypeList, vehicleTypeList } from './appConfig'
import { getPickUpStatusList, getSourceList } from './hostConfig'
import { getStatusList, getTabList, sourceList } from './orderTables'

it('hands out rows that a screen may tick', () => {
  for (const [build, shared] of [
    [getVehicleTypeList, vehicleTypeList],
    [getSourceList, sourceList],
  ] as const) {
    const rows = build()
    expect(rows).toEqual(shared.map(row => ({ ...row, checked: false })))
    rows[0].checked = true
    expect(build()[0].checked).toBe(false)
    expect(shared[0]).not.toHaveProperty('checked')
    expect(build(true).every(row => row.checked)).toBe(true)
  }
})

it('names the pick-up statuses for the buyer only on the number 0', () => {
  const first = (kind?: number | string) => getPickUpStatusList(kind)[0]
  expect(first()).toEqual({ label: '待签收', value: 0, checked: false })
  expect([first(1).label, first('0').label]).toEqual(['待提货', '待提货'])
})

it('leaves failed orders out of "全部"', () => {
  expect(getTabList().map(tab => tab.value)).toEqual([[3, 4, 31, 41, 42, 5, 10], [3, 4, 31, 41, 42], [5], [10], [99]])
  expect(getStatusList(0, '全部').map(chip => chip.checked)).toEqual([true, true, true, false])
  expect(getStatusList(0, '执行中')).toEqual([])
})
