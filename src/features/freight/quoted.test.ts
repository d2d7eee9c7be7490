/*
 * Pins down which message an offer gets first, when a price has to be confirmed, and what is sent.
 * Each case lays its change over a fresh offer, so the cases don't affect each other. The same
 * goods are run by the ton and as a lump sum, because the two are checked on different fields.
 */
import { expect, test } from 'vitest'
import { firstWrong } from '@/composables/useForm'
import { isAboveCeiling, newOffer, type Offer, offerChecks, offerToSend } from './quoted'

/**
 * The cap in the messages follows from these: 100 × (1 + 10 / 100) = 110, written as 110.00.
 */
const item = { id: 7, breed: '螺纹钢', weight: 96.5, price: 100, maxPriceRate: 10 }
const byTon = { competeType: 0 }
const lumpSum = { competeType: 1 }
const offer: Offer = { transportCapacity: '32', quotePrice: '99.5', quoteAmount: '' }

test.each<[Partial<Offer>, string | undefined, boolean]>([
  [{}, undefined, false],
  [{ transportCapacity: '' }, '请输入可供运力', false],
  [{ transportCapacity: '100000' }, '重量请保留5位正整数,4位小数', false],
  [{ transportCapacity: '0.0' }, '可供运力不能为0', false],
  [{ quotePrice: '' }, '请输入运输单价', false],
  [{ quotePrice: '99.555' }, '单价请保留3位正整数,2位小数', false],
  [{ quotePrice: '0.00' }, '运输单价不能为0', false],
  [{ quotePrice: '100' }, undefined, false],
  [{ quotePrice: '110' }, undefined, true],
  [{ quotePrice: '110.01' }, '请输入不超过110.00的数值', true],
])('by the ton, %o says %s', (change, text, asks) => {
  const changed = { ...offer, ...change }
  expect(firstWrong(changed, offerChecks(item, byTon))?.text).toBe(text)
  expect(isAboveCeiling(item, changed, byTon)).toBe(asks)
})

test.each([
  ['', '请输入金额'],
  ['1000000', '金额请保留6位正整数,2位小数'],
  ['0.0', '金额不能为0'],
  ['110', undefined],
  ['110.01', '请输入不超过110.00的数值'],
])('as a lump sum, "%s" says %s', (quoteAmount, text) => {
  const changed = { ...newOffer(item), quoteAmount }
  expect(firstWrong(changed, offerChecks(item, lumpSum))?.text).toBe(text)
  // Even 110, above the price of 100, asks nothing here: isAboveCeiling is false for a lump sum.
  expect(isAboveCeiling(item, changed, lumpSum)).toBe(false)
})

test('an amount goes out as it was worked out, and a lump sum is for the whole weight', () => {
  // 12.5 × 3.3333 = 41.66625 goes out as a number, the typed fields as texts.
  expect(offerToSend(item, { transportCapacity: '3.3333', quotePrice: '12.5', quoteAmount: '' }, byTon)).toEqual({
    ...item,
    id: '',
    demandItemId: 7,
    transportCapacity: '3.3333',
    quotePrice: '12.5',
    quoteAmount: 41.66625,
  })
  expect(offerToSend(item, { ...newOffer(item), quoteAmount: '105' }, lumpSum)).toEqual({
    ...item,
    id: '',
    demandItemId: 7,
    transportCapacity: 96.5,
    quoteAmount: '105',
  })
})
