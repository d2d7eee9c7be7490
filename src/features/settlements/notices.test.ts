/*
 * Each row lays a change over one signed line and compares the whole text that `askedOfBuyer`
 * returns. An empty text means there is nothing to ask. The rows cover excess weight, a far-off
 * price and taxes that weren't withheld.
 */
import { expect, test } from 'vitest'
import type { SettledLine } from '@/api/records/settlement'
import { askedOfBuyer } from './notices'

const line = {
  id: 1,
  breed: '重废',
  spec: '≥6mm',
  num: 1,
  weight: 2.5,
  weightUnit: '吨',
  settleWeight: 2.5,
  settlePrice: 2600,
  orderItemPrice: 2680,
} as SettledLine
/**
 * A weight of 0 makes `signedOf` fall back to `num`, so 2 is what was signed for.
 */
const MACHINES = { weight: 0, num: 2, weightUnit: '台', settleWeightUnit: '台', settleWeight: 2 }

// 2.5004 is more than 2.5, but both show as 2.500, so no excess is reported.
test.each<[about: string, change: Partial<SettledLine>, notice: string, before?: number]>([
  ['as signed for', {}, ''],
  ['a slip at the point', { settleWeight: 25 }, '重废 ≥6mm结算25.000吨，超过签收2.500吨。'],
  ['less than a kilogram more', { settleWeight: 2.5004 }, ''],
  ['a kilogram more', { settleWeight: 2.501 }, '重废 ≥6mm结算2.501吨，超过签收2.500吨。'],
  ['a digit too few', { settlePrice: 268 }, '重废 ≥6mm单价由2,680.00元改为268.00元。'],
  ['at a price that was changed before', { settlePrice: 1900 }, '', 1950],
  ['machines by their number', MACHINES, ''],
  ['a machine too many', { ...MACHINES, settleWeight: 3 }, '重废 ≥6mm结算3.000台，超过签收2.000台。'],
  ['taxes that are withheld', { totalTaxPaid: 9.43, unTotalTaxPaid: 9.43 }, ''],
  ['taxes that are not withheld', { totalTaxPaid: 0, unTotalTaxPaid: 9.43 }, '重废 ≥6mm未代扣税款。'],
  ['no taxes', { settleAmount: 615, settlementPayment: 615, totalTaxPaid: 0, unTotalTaxPaid: 0 }, ''],
  ['nobody knows what came', { weight: 0 }, ''],
])('both sides are asked about %s', (_, change, notice, before) => {
  // With `before`, 1900 is measured against 1950 instead of the order's 2680.
  expect(askedOfBuyer([{ ...line, ...change }], before ? [{ ...line, settlePrice: before }] : [])).toBe(notice)
})
