/*
 * Pins down where figures on freight become unusual: in covering a demand, offering capacity,
 * repeating plates and weighing receipts. An empty text means that there is nothing to tell, so
 * ordinary figures stand beside similar slips. The tolerances are imported from the deliveries
 * feature, so a change there can break cases here.
 */
import { expect, test } from 'vitest'
import { capacityNotice, type Coverage, coverageNotice, isCovered, plateNotice, receiptNotice } from './notices'

// Accepting 64 and 64 for 126 gives 128, which is still usual, but 126 twice gives 252. Of 126.5,
// accepting 126 leaves 0.5, less than a truckload, so the demand counts as covered. Accepting 63
// leaves 63.5, which is told when the demand ends.
test.each<[string, Coverage, isEnd: boolean, notice: string, covered: boolean]>([
  ['a part', { wanted: 126, chosen: 63 }, false, '', false],
  ['the rest', { wanted: 126, confirmed: 63, chosen: 63 }, true, '', true],
  [
    'all of it twice',
    { wanted: 126, confirmed: 126, chosen: 126 },
    false,
    '本次确认后共252吨，超过需求的126吨。',
    true,
  ],
  ['the rest with whole trucks', { wanted: 126, confirmed: 64, chosen: 64 }, false, '', true],
  ['all but what fills no truck', { wanted: 126.5, confirmed: 63, chosen: 63 }, true, '', true],
  ['nothing more', { wanted: 126, confirmed: 130, chosen: 0 }, true, '', true],
  ['a part, and no more', { wanted: 126.5, chosen: 63 }, true, '其余63.5吨无人承运。', false],
  ['a demand without a weight', { chosen: 63 }, true, '', false],
])('who accepts %s reads what is unusual', (_, coverage, isEnd, notice, covered) => {
  expect(coverageNotice(coverage, isEnd)).toBe(notice)
  expect(isCovered(coverage)).toBe(covered)
})

// Nothing left and an unknown rest differ: 32 is clearly more than 0, but undefined becomes NaN,
// and no comparison with NaN holds.
test.each([
  ['a whole truck for the rest', '32', 30, ''],
  ['ten times as much', '320', 32, '可供运力320吨，超过待供运力32吨。'],
  ['for what others carry', '32', 0, '可供运力32吨，超过待供运力0吨。'],
  ['where the rest is unknown', '320', undefined, ''],
])('who offers %s', (_, capacity, open, notice) => expect(capacityNotice(capacity, '待供运力', open)).toBe(notice))

// Trips are told apart by weight as a number, so "31.9800" equals 31.98. Rows without a plate or
// with a weight of 0 are skipped.
test('a plate that stands twice is named once', () => {
  const [one, other, none] = [{ vehicleNo: '鄂A6102挂' }, { vehicleNo: '鄂A6128' }, {}]
  expect(plateNotice([one, other, none, none])).toBe('')
  expect(plateNotice([one, other, one, one])).toBe('鄂A6102挂重复出现，可能重复结算。')

  const settled = (...weights: (number | string)[]) => weights.map(settleWeight => ({ ...one, settleWeight }))
  expect(plateNotice(settled('31.9800', '32.1', 0, 0)), 'two trips').toBe('')
  expect(plateNotice(settled('31.9800', 31.98)), 'one trip').toContain('重复结算')
})

const items = [{ id: 1, transportCapacity: 64 }]
// Slag of 20 is too much because 20 × 10 is above 32, while 3 × 10 stays below 31.98. In the last
// case both weights agree with each other, so only their sum against the capacity of 64 shows the
// slip.
test.each<[string, [delivered: number | string, arrived: number | string, slag?: number | string][], string]>([
  [
    'trucks as usual',
    [
      [32.1, 31.98, 3],
      ['32', '32.4'],
    ],
    '',
  ],
  ['a slip in one figure', [['32.1', '3.198']], '鄂A6102挂发货32.1吨，收货3.198吨，相差较大。'],
  ['slag in kilograms', [[32.1, 32, '20']], '鄂A6102挂收货32吨，扣渣20吨，扣渣较多。'],
  ['the same slip in both', [['321', '319.8']], '收货共319.8吨，远超可供运力64吨。'],
])('receipts of %s', (_, weights, notice) =>
  expect(
    receiptNotice(
      weights.map(([deliveryWeight, transportWeight, transportCinderWeight]) => ({
        vehicleNo: '鄂A6102挂',
        deliveryWeight,
        transportWeight,
        transportCinderWeight,
      })),
      items,
    ),
  ).toBe(notice),
)
