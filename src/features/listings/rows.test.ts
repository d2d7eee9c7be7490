/*
 * Follows a listing through its owner's form: from the stored record to a row of texts, through
 * typing and unit choices that change the row in place, to the checks and the data that is sent.
 * Editing and republishing start from the same stored record but differ in what they keep, so most
 * cases vary that one record. The checks run on a separately filled row, and firstWrong yields
 * just the first complaint, which makes the order of the checks part of what is tested.
 */
import { expect, test } from 'vitest'
import type { Listing } from '@/api/records/listing'
import { firstWrong } from '@/composables/useForm'
import {
  chooseCountUnit,
  chooseWeightUnit,
  itemOf,
  type ListingRow,
  newRow,
  rowChecks,
  rowToEdit,
  rowToRepublish,
  typeWeight,
} from './rows'
import { type ListingSide, purchaseDemands, resources } from './sides'

const stored: Listing = {
  id: 7,
  resourceCode: 'QG7',
  startTime: new Date(2026, 11, 1).getTime(),
  endTime: new Date(2026, 11, 31).getTime(),
  status: 1,
  companyId: 1,
  companyName: '青禾',
  breed: '重型折旧废钢',
  spec: '≥6mm',
  num: 0,
  numUnit: '不限量',
  weight: 12.5,
  weightUnit: '千克',
  minTradeWeightUnit: '千克',
  minTradeWeight: 5,
  maxTradeWeight: 7.25,
  price: 300,
  deliveryType: 0,
  deliveryTypeStr: '自提',
  deliveryEndTime: new Date(2026, 11, 5).getTime(),
  transportEndTime: new Date(2026, 11, 6, 8).getTime(),
  taxRate: 13,
  attachments: [
    { id: 3, path: '/3.png' },
    { id: 4, path: '/4.png' },
  ],
}

test('a stored listing keeps what the form shows and what it does not', () => {
  // Weight and price are padded to fixed decimals, but the limits pass through String() and stay
  // '5' and '7.25'.
  const row = rowToEdit(stored, purchaseDemands)
  expect(row).toMatchObject({
    num: '0',
    numUnit: '不限量',
    weight: '12.5000',
    price: '300.00',
    minTradeWeight: '5',
    maxTradeWeight: '7.25',
    taxRate: '13%',
    deliveryTypeName: '自提',
    deliveryEndTime: '2026-12-05',
    transportEndTime: '2026-12-06',
  })
  // itemOf drops the row's own id, so the 7 comes from the stored record, as does resourceCode,
  // which the row doesn't hold. Row values are spread later and win over stored ones.
  expect(itemOf(row, stored)).toMatchObject({ id: 7, resourceCode: 'QG7', taxRate: '13', attachments: '3,4' })

  // numNull must empty the count even though num is still 0. The missing count unit then comes
  // from the side: 件 for a demand, 车 for a resource.
  const bare = {
    ...stored,
    numNull: true,
    numUnit: undefined,
    weightUnit: undefined,
    minTradeWeightUnit: undefined,
    transportEndTime: 0,
  }
  expect(rowToEdit(bare, purchaseDemands)).toMatchObject({
    num: '',
    numUnit: '件',
    weightUnit: '吨',
    transportEndTime: '',
  })
  expect(rowToEdit(bare, resources)).toMatchObject({ num: '', numUnit: '车', weightUnit: '吨' })
})

// Each pair holds changes to the stored record and the fields expected in the new row. With 9.5 of
// 12.5 locked, 3 is left, so both limits, 5 and 7.25, drop to 3. A weight unit of '不限量' gives way
// to the unit of the trade limits, because the price is stated in it; if that is missing too, the
// first known unit is taken.
test.each<[Partial<Listing>, Partial<ListingRow>]>([
  [
    {},
    {
      num: '',
      numUnit: '件',
      weightUnit: '千克',
      minTradeWeightUnit: '千克',
      minTradeWeight: '5.0000',
      maxTradeWeight: '7.2500',
    },
  ],
  [
    { num: 4, numUnit: '车', deliveryType: 1 },
    { num: '4', numUnit: '车', deliveryTypeName: '代运' },
  ],
  [
    { num: 4, numUnit: '车', lockNum: 3, lockWeight: 9.5 },
    { num: '1', weight: '3.0000', minTradeWeight: '3.0000', maxTradeWeight: '3.0000' },
  ],
  // The price stays, and so does its unit.
  [
    { weight: 0, weightUnit: '不限量' },
    { weight: '0.0000', price: '300.00', weightUnit: '千克', minTradeWeightUnit: '千克' },
  ],
  [
    { weight: 0, weightUnit: '不限量', minTradeWeightUnit: undefined },
    { weightUnit: '吨', minTradeWeightUnit: '吨' },
  ],
])('an expired listing with %j is published anew with %j', (changes, expected) => {
  const row = rowToRepublish({ ...stored, ...changes })
  expect(row).toMatchObject(expected)
  // Without a stored record nothing puts the id back, so the platform gets a new listing instead
  // of a change to the expired one.
  expect(itemOf(row)).not.toHaveProperty('id')
})

test('the trade limits of an expired listing rise again with its weight', () => {
  const row = rowToRepublish({ ...stored, weight: 100, lockWeight: 70, maxTradeWeight: 50 })
  expect(row).toMatchObject({ weight: '30.0000', minTradeWeight: '5.0000', maxTradeWeight: '30.0000' })
  // Typing passes through intermediate values. The empty text counts as 0 and leaves the limits
  // alone, '1' lowers both to 1, '10' gives 5 and 10, and '100' gives 5 and 50. This works because
  // the original limits are kept beside the shown ones.
  for (const typed of ['', '1', '10', '100']) typeWeight(row, typed)
  expect(row).toMatchObject({ weight: '100', minTradeWeight: '5.0000', maxTradeWeight: '50.0000' })
  // At a weight of 100 the derived maximum would be 50. Since 20 differs from it, the value counts
  // as typed by the user and is no longer adjusted.
  Object.assign(row, { maxTradeWeight: '20' })
  typeWeight(row, '60')
  expect(row.maxTradeWeight).toBe('20')

  const unbounded = rowToRepublish({ ...stored, maxTradeWeight: undefined })
  typeWeight(unbounded, '60')
  expect(unbounded.maxTradeWeight).toBe('')
})

test('the trading unit follows the weight unit where a listing has one', () => {
  const resource = rowToEdit(stored, resources)
  chooseWeightUnit(resource, '台')
  expect(resource).toMatchObject({ weightUnit: '台', minTradeWeightUnit: '台' })

  // A new resource row has no trading unit, and choosing a weight unit must not add one.
  const fresh = newRow(resources)
  chooseWeightUnit(fresh, '台')
  expect(fresh).not.toHaveProperty('minTradeWeightUnit')

  const demand = newRow(purchaseDemands)
  // '不限量' can't be a price's unit, so the trading unit stays at 吨 while the weight becomes '0'.
  chooseWeightUnit(demand, '不限量')
  chooseCountUnit(demand, '不限量')
  expect(demand).toMatchObject({ weight: '0', num: '0', minTradeWeightUnit: '吨' })
})

/**
 * Holds the yards and places of both sides, so one base serves either. Pictures are left out: a
 * row without other mistakes ends at '请添加图片', the last check, which proves that all earlier ones
 * passed.
 */
const filled = {
  breed: 'H型钢',
  spec: '400×200',
  buyerMaterialName: '一厂',
  transportCity: '南京市',
  sellerMaterialName: '北岭',
  deliveryCity: '唐山市',
  num: '10',
  weight: '20',
  price: '3600',
  minTradeWeight: '1',
  maxTradeWeight: '20',
  deliveryEndTime: '2027-01-05',
  transportEndTime: '2027-01-06',
}

test.each<[ListingSide, Partial<ListingRow>, string | undefined]>([
  [purchaseDemands, {}, '请添加图片'],
  [purchaseDemands, { breed: '' }, '请选择品种'],
  [purchaseDemands, { transportCity: '' }, '请选择收货地'],
  [resources, { sellerMaterialName: '' }, '请输入卖家料场'],
  [purchaseDemands, { num: '' }, '请添加图片'],
  [purchaseDemands, { num: '1.5' }, '请输入6位正整数'],
  [purchaseDemands, { num: '0' }, '不能为0'],
  [purchaseDemands, { num: '0', numUnit: '不限量' }, '请添加图片'],
  [purchaseDemands, { weight: '1234567' }, '请保留6位正整数,4位小数'],
  [resources, { weight: '1.23456' }, '重量请保留6位正整数,4位小数'],
  [purchaseDemands, { weight: '0.0000' }, '不能为0'],
  [purchaseDemands, { price: '1.005' }, '金额请保留6位正整数,2位小数'],
  [purchaseDemands, { price: '0.00' }, '金额不能为0'],
  [purchaseDemands, { minTradeWeight: '0' }, '最少交易量不能为0'],
  [purchaseDemands, { minTradeWeight: '21' }, '请输入不大于20的值'],
  [purchaseDemands, { minTradeWeight: '9', maxTradeWeight: '8' }, '请输入不大于8的值'],
  [purchaseDemands, { maxTradeWeight: '20.0001' }, '请输入不大于20的值'],
  // As numbers, not as texts.
  [purchaseDemands, { minTradeWeight: '9', maxTradeWeight: '10' }, '请添加图片'],
  [purchaseDemands, { weight: '0', weightUnit: '不限量', maxTradeWeight: '500' }, '请添加图片'],
  [purchaseDemands, { deliveryEndTime: '2026-12-31' }, '所选日期需大于等于发布日期'],
  [resources, { deliveryEndTime: '2026-12-31' }, '所选日期需大于等于上架日期'],
  [purchaseDemands, { transportEndTime: '2027-01-04' }, '所选日期需大于等于交货截止日'],
])('$0.name with %j: %s', (side, changes, expected) => {
  // The row is completed before rowChecks sees it, because the texts about upper bounds quote its
  // weight and maximum when the checks are built.
  const row = { ...newRow(side), ...filled, ...changes }
  expect(firstWrong(row, rowChecks(row, side, { startTime: '2027-01-01' }))?.text).toBe(expected)
})
