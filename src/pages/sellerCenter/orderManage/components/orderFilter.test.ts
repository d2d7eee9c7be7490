import { afterEach, expect, test, vi } from 'vitest'
import { getTabList } from '@/config/orderTables'
import { newFilter, orderQuery } from './orderFilter'

const [all, running, invoicing] = getTabList()

afterEach(() => { vi.useRealTimers() })

test('without chosen days the filter asks for the day on which it is used', () => {
  const filter = newFilter()
  for (const day of [1, 2]) {
    vi.useFakeTimers({ now: new Date(2027, 0, day, 23, 59) })
    const midnight = new Date(2027, 0, day).getTime()
    expect(orderQuery(filter, all, 0)).toMatchObject({ beginTime: midnight, endTime: midnight, rangeTime: [midnight, midnight] })
  }
})

test('chosen days are sent as their midnights', () => {
  expect(orderQuery({ ...newFilter(), from: '2027-01-02', to: '2027-01-31' }, all, 0)).toMatchObject({
    beginTime: new Date(2027, 0, 2).getTime(), endTime: new Date(2027, 0, 31).getTime(), rangeTime: ['2027-01-02', '2027-01-31'],
  })
})

test.each([
  ['the tab 全部', all, {}, 0, [3, 4, 31, 41, 42, 5, 10]],
  ['the groups in their order, however they were marked', all, { groups: ['交易失败', '待开票'] }, 0, [5, 99]],
  ['no group', all, { groups: [] }, 0, []],
  ['another tab, whatever is marked on the first', invoicing, { groups: [] }, 1, [5]],
  ['the tab 执行中', running, {}, 1, [3, 4, 31, 41, 42]],
  ['3 for a buyer', { name: '可提货', value: [3] }, {}, 0, [3, 31]],
  ['3 for a seller', { name: '可提货', value: [3] }, {}, 1, [3]],
])('the statuses of %s', (_, tab, about, side, statuses) => {
  expect(orderQuery({ ...newFilter(), ...about }, tab, side).orderStatusList).toEqual(statuses)
})
