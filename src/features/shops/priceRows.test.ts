/*
 * Follows the price rows of a shop from the stored record to the form and back to what is sent. In
 * between it checks the conversion between a price and its to-hand price, the complaints about
 * wrong entries and the ids to delete. Receipt prices carry two bounds, each with a to-hand price;
 * freight prices have a single price and a car type.
 */
import { describe, expect, it } from 'vitest'
import type { FreightPrice, ReceiptPrice } from '@/api/records/shops'
import { firstWrong } from '@/composables/useForm'
import { omit } from '@/util/omit'
import {
  deletedIds,
  freightPriceChecks,
  freightPriceRow,
  type FreightPriceRow,
  newFreightPriceRow,
  newReceiptPriceRow,
  priceFor,
  receiptPriceChecks,
  type ReceiptPriceRow,
  receiptPriceRow,
  sentFreightPriceRow,
  sentReceiptPriceRow,
  typedPrice,
  withHandPrices,
} from './priceRows'
import { GENERAL_RATES, shopRates } from './toHandPrice'

/**
 * Rates may be texts or numbers, as both occur in the stored JSON.
 */
const own = { addTax: '2', personalTax: '1.00', vatSurcharge: 10 }

// Unreadable or incomplete settings fall back to the general rates, so a shop never ends up
// without any.
it.each([
  ['no text', undefined, GENERAL_RATES],
  ['a text that is no JSON', '{withholding', GENERAL_RATES],
  ['only the other group', JSON.stringify({ payment: own }), GENERAL_RATES],
  ['rates of its own', JSON.stringify({ withholding: own }), own],
])('a shop with %s withholds at its rates', (_, taxConfig, withholding) =>
  expect(shopRates(taxConfig).withholding).toEqual(withholding),
)

describe('the to-hand price', () => {
  // The 968.32 can be followed by hand: 1000 / 1.01 is 990.10 before tax. Of that, 2 % is 19.80, a
  // surcharge of 10 % on it 1.98, and 1 % is 9.90. Together 31.68 is withheld. At 3 and 13 per
  // cent nothing is, and the text stays as typed.
  it.each([
    ['1000.00', 1, GENERAL_RATES, '984.65'],
    ['1000.00', 1, own, '968.32'],
    ['', 1, GENERAL_RATES, ''],
    ['1000', 3, GENERAL_RATES, '1000'],
    ['1000', 13, own, '1000'],
  ])('of %j at %j %%', (maxPrice, taxRate, rates, maxHomePrice) =>
    expect(withHandPrices({ ...newReceiptPriceRow(), maxPrice, taxRate }, rates)).toMatchObject({
      minHomePrice: '',
      maxHomePrice,
    }),
  )

  // The way back: 984.65 in hand at 1 per cent needs a price of 1000.00. Empty and zero give no
  // price, but an unreadable text gives 0.00, an amount that the checks of the row refuse.
  it.each([
    ['984.65', 1, '1000.00'],
    ['500', 3, '500.00'],
    ['', 1, ''],
    ['0', 3, ''],
    ['abc', 1, '0.00'],
    ['abc', 13, '0.00'],
  ])('%j at %j %% asks for %j', (hand, taxRate, price) =>
    expect(priceFor(hand, { ...newReceiptPriceRow(), taxRate }, GENERAL_RATES)).toBe(price),
  )
})

// Each bound remembers for itself which of its two prices was typed. Here the lower one starts
// from the hand and the upper one from the price, so a change of rate moves opposite halves.
it('of a price and its to-hand price, the one typed last stays when the rate is chosen', () => {
  const at = (row: ReceiptPriceRow, taxRate: number) => withHandPrices({ ...row, taxRate }, GENERAL_RATES)
  const prices = ({ minPrice, minHomePrice, maxPrice, maxHomePrice }: ReceiptPriceRow) => [
    [minPrice, minHomePrice],
    [maxPrice, maxHomePrice],
  ]
  let row = typedPrice(newReceiptPriceRow(), 'minPrice', { hand: '984.65' }, GENERAL_RATES)
  row = typedPrice(row, 'maxPrice', { price: '1000' }, GENERAL_RATES)
  // No rate of 1 per cent is chosen yet, so price and to-hand price are equal.
  expect(prices(row)).toEqual([
    ['984.65', '984.65'],
    ['1000', '1000'],
  ])
  // In the copy of a row, too.
  expect(prices(at(omit(row, ['id']) as ReceiptPriceRow, 1))).toEqual([
    ['1000.00', '984.65'],
    ['1000', '984.65'],
  ])
  // Typing a price replaces the earlier to-hand price as the fixed half. At 3 per cent the 500
  // therefore stays, and the to-hand price follows it.
  row = typedPrice(at(row, 1), 'minPrice', { price: '500' }, GENERAL_RATES)
  expect(prices(at(row, 3))).toEqual([
    ['500', '500'],
    ['1000', '1000'],
  ])
})

/**
 * A `minPrice` of 0 stands for a missing bound: the form shows it as empty, and saving turns it
 * back into 0.
 */
const stored: ReceiptPrice = {
  id: 7,
  companyId: 3,
  breed: '废钢',
  spec: '≥6mm',
  minPrice: 0,
  maxPrice: 1000,
  deliveryType: 0,
  taxRate: 1,
  buyerMaterialName: '一号料场',
  transportCity: '南京',
}

it('saves a price with one bound and with what the form did not show', () => {
  const row = receiptPriceRow(stored, GENERAL_RATES)
  expect(row).toMatchObject({ minPrice: '', maxPrice: '1000.00', minHomePrice: '', maxHomePrice: '984.65' })
  // The second argument holds the stored records. Their `unionId` must not be sent along, while
  // the id and the company have to survive.
  const sent = sentReceiptPriceRow(row, [{ ...stored, unionId: 5 }])
  expect(sent).not.toHaveProperty('unionId')
  expect(sent).toMatchObject({
    ...stored,
    minPrice: 0,
    maxPrice: 1000,
    minHomePrice: 0,
    maxHomePrice: 984.65,
    deliveryTypeName: '自提',
    taxRateName: '1%',
  })
})

it.each<[what: string, changes: Partial<ReceiptPriceRow>, complaint: string | undefined]>([
  ['one bound', {}, undefined],
  ['bounds in order', { minPrice: '999.99' }, undefined],
  ['bounds in disorder', { minPrice: '1000.01' }, '请输入大于1000.01的数字'],
  ['a price of nothing', { maxPrice: '0.00' }, '金额不能为0'],
  ['a to-hand price with three places', { maxHomePrice: '1.234' }, '金额请保留6位正整数,2位小数'],
  ['a rate that nobody chose', { taxRate: 3, taxRateName: '' }, '请选择税率'],
])('a receipt price with %s', (_, changes, complaint) => {
  // The row is passed to the checks as well, so they must be built again after each change.
  const row = { ...receiptPriceRow(stored, GENERAL_RATES), ...changes }
  expect(firstWrong(row, receiptPriceChecks(row))?.text).toBe(complaint)
})

const PLACE = '3位正整数,2位小数'
const route = {
  ...newFreightPriceRow(),
  startAddress: '湖北省-武汉市-青山区',
  endAddress: '江苏省-南京市-江宁区',
  carType: 2,
  price: '3.2',
}

// 999.99 is accepted and 1000 has a digit too many. Car type 9 fails because the list offers only
// 2.
it.each<[changes: Partial<FreightPriceRow>, complaint: string | undefined]>([
  [{}, undefined],
  [{ price: '999.99' }, undefined],
  [{ price: '' }, '请输入运输单价'],
  [{ price: '1000' }, `运输单价请保留${PLACE}`],
  [{ price: '12.345' }, `运输单价请保留${PLACE}`],
  [{ price: '0.00' }, '运输单价不能为0'],
  [{ carType: 9 }, '请选择车型'],
])('a freight price with %j', (changes, complaint) =>
  expect(firstWrong({ ...route, ...changes }, freightPriceChecks([{ label: '高栏车', value: 2 }]))?.text).toBe(
    complaint,
  ),
)

// With an empty list no car type could be found, yet an untouched row must still be savable. Its
// type passes, and the name is taken from the stored record.
it('takes a stored freight price also while the car types are missing', () => {
  const stored = { ...route, id: 1, price: 3.2, carTypeName: '高栏车' } as FreightPrice
  const row = freightPriceRow(stored)
  expect(firstWrong(row, freightPriceChecks([]))).toBeUndefined()
  expect(sentFreightPriceRow(row, [stored], []).carTypeName).toBe('高栏车')
})

// Of the stored 1, 2 and 3 only 2 is left. The copy has no id, so it neither keeps a stored row
// alive nor adds an id to delete.
it('deletes what was stored and is gone, but no copy', () => {
  const row = (id?: number) => ({ id, isChecked: 0 as const })
  expect(deletedIds([row(1), row(2), row(3)], [row(2), row()])).toEqual([1, 3])
})
