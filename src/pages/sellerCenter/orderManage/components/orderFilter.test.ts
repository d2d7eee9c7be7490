/*
 * Checks how a filter, a tab and the user's side become the query for orders: the span of days,
 * sent as local midnights in milliseconds, and the list of statuses.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { getTabList, orderSide, orderStatus } from '@/config/orderTables'
import { newOrderFilter, orderQuery } from './orderFilter'

/**
 * Taken by position, so these names depend on the order of the tabs in the config.
 */
const [all, running, invoicing] = getTabList()
const { buyer, seller } = orderSide
const { inForce, partlyPickedUp, waitsForInvoice, done, failed } = orderStatus

afterEach(() => {
  vi.useRealTimers()
})

test('without chosen days the filter asks for the day on which it is used', () => {
  const filter = newOrderFilter()
  // The same filter is used on two days. A default day fixed when the filter was made would fail
  // in the second round.
  for (const day of [1, 2]) {
    vi.useFakeTimers({ now: new Date(2027, 0, day, 23, 59) })
    const midnight = new Date(2027, 0, day).getTime()
    expect(orderQuery(filter, all, buyer)).toMatchObject({
      beginTime: midnight,
      endTime: midnight,
      rangeTime: [midnight, midnight],
    })
  }
})

test('an order number is searched on all days, unless some are chosen', () => {
  const filter = { ...newOrderFilter(), orderCode: 'XS7' }
  const midnight = new Date().setHours(0, 0, 0, 0)
  // `new Date(2015, 0)` is 1 January 2015, where the span starts if there is an order number but
  // no chosen day.
  expect(orderQuery(filter, all, buyer)).toMatchObject({ beginTime: new Date(2015, 0).getTime(), endTime: midnight })
  expect(orderQuery({ ...filter, from: '2027-01-02' }, all, buyer).beginTime).toBe(new Date(2027, 0, 2).getTime())
})

test('chosen days are sent as their midnights', () => {
  // The two times become numbers, while `rangeTime` keeps the chosen days as texts.
  expect(orderQuery({ ...newOrderFilter(), from: '2027-01-02', to: '2027-01-31' }, all, buyer)).toMatchObject({
    beginTime: new Date(2027, 0, 2).getTime(),
    endTime: new Date(2027, 0, 31).getTime(),
    rangeTime: ['2027-01-02', '2027-01-31'],
  })
})

// The second column is laid over a new filter. The order of the statuses counts: 交易失败 is marked
// before 待开票, yet `waitsForInvoice` comes first. For a buyer `inForce` also brings
// `partlyPickedUp`, for a seller it stays alone.
test.each([
  ['the tab 全部', all, {}, buyer, [...running.value, waitsForInvoice, done]],
  [
    'the groups in their order, however they were marked',
    all,
    { groups: ['交易失败', '待开票'] },
    buyer,
    [waitsForInvoice, failed],
  ],
  ['no group', all, { groups: [] }, buyer, []],
  ['another tab, whatever is marked on the first', invoicing, { groups: [] }, seller, [waitsForInvoice]],
  ['the tab 执行中', running, {}, seller, running.value],
  ['orders in force for a buyer', { name: '可提货', value: [inForce] }, {}, buyer, [inForce, partlyPickedUp]],
  ['orders in force for a seller', { name: '可提货', value: [inForce] }, {}, seller, [inForce]],
])('the statuses of %s', (_, tab, about, side, statuses) => {
  expect(orderQuery({ ...newOrderFilter(), ...about }, tab, side).orderStatusList).toEqual(statuses)
})
