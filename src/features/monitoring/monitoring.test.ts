/*
 * Runs the rules for ordering vehicle monitoring on plain values: which sides are still offered,
 * whether a trip's times are in order, and which page an order leads to.
 */
import { expect, test } from 'vitest'
import { firstWrong } from '@/composables/useForm'
import { detailOf } from './orders'
import { getWatchType, tripChecks } from './vehicles'

// An unknown watcher is treated like nobody, so all three choices remain.
test.each([
  ['nobody', 0, [1, 2, 3]],
  ['the shipper', 1, [2]],
  ['the provider', 2, [1]],
  ['nobody knows who', undefined, [1, 2, 3]],
])('who can be added where %s watches', (_, current, added) => {
  expect(getWatchType(current).map(({ value }) => value)).toEqual(added)
})

// Equal times pass, and one missing time turns the check off. A reversed trip breaks the rule for
// both fields; the message expected here is that of the first check.
test.each([
  ['2027-01-02 08:00:00', '2027-01-01 20:00:00', '计划出发时间不能大于计划到达时间'],
  ['2027-01-02 08:00:00', '2027-01-02 08:00:00', undefined],
  ['2027-01-02 08:00:00', '', undefined],
  ['', '2027-01-01 20:00:00', undefined],
])('a trip from %s to %s', (planStartTime, planArriveTime, wrong) => {
  expect(firstWrong({ planStartTime, planArriveTime }, tripChecks)?.text).toBe(wrong)
})

/**
 * The two sides have different ids and codes, so that mixing them up would fail.
 */
const bill = { buzId: 7, buzCode: 'YD7', buzSecondId: 8, buzSecondCode: 'BJ8' }
test.each([
  ['a subscription', { subType: 0 }, true, undefined],
  ["the shipper's waybill", { subType: 1, ...bill }, false, { type: 1, id: 7, quoteCode: 'YD7' }],
  ["the provider's quote", { subType: 1, ...bill }, true, { type: 2, id: 8, quoteCode: 'BJ8' }],
])('an order leads to %s', (_, order, isProvider, query) => {
  const page = query ? 'pages/waybill/detail' : 'pages/onLineMonitor/mySubscriptions'
  expect(detailOf(order, isProvider)).toEqual({ page, ...(query && { query }) })
})
