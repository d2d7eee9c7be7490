/*
 * Covers the form that answers a listing, from its first values through the checks of what is
 * typed to the data that is sent. SUPPLY answers a demand as a seller and ORDER answers a resource
 * as a buyer, so the same listing gives different labels, required fields and prefilled addresses.
 * The fixture holds the yards and cities of both sides to make a mix-up visible.
 */
import { expect, test } from 'vitest'
import type { Listing } from '@/api/records/listing'
import { firstWrong } from '@/composables/useForm'
import { tradedAmount, type TradeEntry, entryChecks, newEntry, ORDER, SUPPLY, tradeOf } from './supply'

/**
 * The maximum trade of 10 lies below the weight of 12.5, so the two upper bounds can be told
 * apart: 12 breaks only the maximum, while 123456.1234 is stopped by the weight, which is checked
 * first.
 */
const listing: Listing = {
  id: 7,
  resourceCode: 'QG7',
  breed: '重型折旧废钢',
  spec: '厚度≥6mm',
  num: 40,
  numUnit: '个',
  weight: 12.5,
  weightUnit: '吨',
  minTradeWeightUnit: '吨',
  minTradeWeight: 2,
  maxTradeWeight: 10,
  price: 100.01,
  deliveryType: 0,
  deliveryEndTime: 0,
  transportEndTime: 0,
  taxRate: 13,
  startTime: 0,
  endTime: 0,
  status: 1,
  companyId: 3,
  companyName: '滦岭钢铁有限公司',
  sellerMaterialName: '旧料场',
  deliveryCity: '唐山',
  buyerMaterialName: '滦州料场',
  transportCity: '滦州',
}
/**
 * Spread over a listing, this removes the bounds of weight and count, but a maxTradeWeight still
 * applies.
 */
const UNLIMITED = { weight: 0, weightUnit: '不限量', num: 0, numUnit: '不限量' }
const entry: TradeEntry = { saleWeight: '5', saleNum: '', currentNumUnit: '个', yard: '一号料场', place: '丰润' }

// A supply needs no yard or place unless deliveryType is 0; an order needs them either way.
test.each<[typed: Partial<TradeEntry>, wrong: string | undefined, of?: Partial<Listing>, kind?: typeof SUPPLY]>([
  [{}, undefined],
  [{ saleWeight: '' }, '请输入供货重量'],
  [{ saleWeight: '' }, '请输入重量', {}, ORDER],
  [{ saleWeight: '1234567' }, '重量请保留6位正整数,4位小数'],
  [{ saleWeight: '1.23456' }, '重量请保留6位正整数,4位小数'],
  [{ saleWeight: '123456.1234' }, '重量不能超过12.5'],
  [{ saleWeight: '0.0' }, '重量不能为0'],
  [{ saleWeight: '12' }, '重量不能大于10'],
  [{ saleWeight: '1.9' }, '重量不能小于2'],
  // Only the platform knows whether the listing's amounts are what is left.
  [{ saleWeight: '5', saleNum: '12' }, undefined, { lockWeight: 8, lockNum: 29 }],
  [{ saleWeight: '400', saleNum: '999999' }, undefined, { ...UNLIMITED, maxTradeWeight: 500 }],
  [{ saleWeight: '501' }, '重量不能大于500', { ...UNLIMITED, maxTradeWeight: 500 }],
  [{ saleWeight: '12' }, undefined, { minTradeWeight: undefined, maxTradeWeight: undefined }],
  [{ saleNum: '1.5' }, '最多为6位正整数'],
  [{ saleNum: '41' }, '最大数量不能超过40'],
  [{ yard: '' }, '请输入卖家料场'],
  [{ place: '' }, '请输入发货地'],
  [{ yard: '', place: '' }, undefined, { deliveryType: 1 }],
  [{ yard: '', place: '' }, '请输入买家料场', { deliveryType: 1 }, ORDER],
  [{ place: '' }, '请输入收货地', { deliveryType: 1 }, ORDER],
])('entered %o: %s', (typed, wrong, of, kind = SUPPLY) => {
  const changed = { ...listing, ...of }
  expect(firstWrong({ ...entry, ...typed }, entryChecks(changed, kind))?.text).toBe(wrong)
})

test('an amount is exact to the fen', () => {
  // 2.5 × 100.01 is 250.025, which rounds up to 250.03. A lone '.' is no number yet and falls back
  // to the text '0.00'.
  expect(tradedAmount(listing, { saleWeight: '2.5' })).toBe(250.03)
  expect(tradedAmount(listing, { saleWeight: '.' })).toBe('0.00')
})

test('a supply goes out with the whole demand, and leaves it as it was', () => {
  const demand = { ...listing, ...UNLIMITED }
  const begun = newEntry(demand, SUPPLY)
  // The seller's yard stays blank although the listing names one, while the city is taken over.
  // '不限量' can't count pieces, so the unit starts as 件.
  expect(begun).toEqual({ saleWeight: '', saleNum: '', currentNumUnit: '件', yard: '', place: '唐山' })
  // weightUnit remains '不限量' from the demand; the unit of the traded weight is the 吨 of its trade
  // limits.
  expect(tradeOf(demand, { ...begun, saleWeight: '2.5', yard: '一号料场' }, SUPPLY, null)).toEqual({
    ...demand,
    saleWeight: '2.5',
    saleNum: '',
    currentNumUnit: '件',
    currentWeightUnit: '吨',
    num: '',
    weight: '2.5',
    numUnit: '件',
    amount: 250.03,
    sellerMaterialName: '一号料场',
    orderUserType: null,
  })
  expect(demand.weight).toBe(0)
  expect(newEntry(listing, ORDER)).toMatchObject({ yard: '滦州料场', place: '滦州' })
})
