/*
 * Checks the figures of a freight settlement from loading to the last question before it is sent.
 * The first table calls `priceLeft` and `amountLeft` directly, as after an edit. The later tests
 * build rows with `rowToSettle` or `rowToSettleAgain`, edit some of them with `amountLeft`, and
 * pass them to the checks and questions. Most expectations name just the figures that matter,
 * since `toMatchObject` ignores the others.
 */
import { describe, expect, it, test } from 'vitest'
import type { FreightSettlementRow } from '@/api/records/freight'
import { firstWrong } from '@/composables/useForm'
import { amountLeft, type Figures, priceLeft } from './arithmetic'
import {
  askedAboutSum,
  idleNotice,
  refusedRows,
  type RowToSettle,
  rowToSettle,
  rowToSettleAgain,
  settlementChecks,
  vouchersOf,
} from './settleRows'

/**
 * The total starts at 0, so a total in an expectation must have been calculated by the function
 * under test.
 */
const row = (settleWeight: string, settlePrice: string, settleAmount: string, depositFare = ''): Figures => ({
  settleWeight,
  settlePrice,
  settleAmount,
  depositFare,
  settleTotalAmount: 0,
})

/**
 * The mark turns the calculation round: `amountLeft` then derives the weight from amount and
 * price, and leaves the price alone.
 */
const unweighed = (...figures: Parameters<typeof row>): Figures => ({ ...row(...figures), unweighed: true })

test.each<[string, (row: Figures) => Figures, Figures, Partial<Figures>]>([
  [
    'a price makes the amount',
    priceLeft,
    row('10.0000', '12.34', '0.00'),
    { settleAmount: '123.40', settleTotalPrice: '12.34' },
  ],
  [
    'a fee counts in the totals alone',
    amountLeft,
    row('10.0000', '12.34', '123.40', '50'),
    {
      settleAmount: '123.40',
      settlePrice: '12.34',
      settleTotalAmount: 173.4,
      settleTotalPrice: '17.34',
    },
  ],
  [
    'an amount makes the price',
    amountLeft,
    row('10.0000', '12.34', '123.45'),
    { settlePrice: '12.35', settleAmount: '123.45' },
  ],
  ['and a price another one', priceLeft, row('10.0000', '12.34', '123.45'), { settleAmount: '123.40' }],
  ['a few kilograms round the amount', priceLeft, row('0.3333', '10.00', '0.00'), { settleAmount: '3.33' }],
  [
    'and then the price',
    amountLeft,
    row('0.3333', '10.00', '3.33', '5'),
    { settlePrice: '9.99', settleTotalAmount: 8.33 },
  ],
  [
    'without a weight the amount makes it',
    amountLeft,
    unweighed('', '45.00', '1000'),
    { settleWeight: '22.222', settleTotalPrice: '45.00' },
  ],
  [
    'and makes it anew where it was mistyped',
    amountLeft,
    unweighed('2.222', '45.00', '1000'),
    { settleWeight: '22.222', settlePrice: '45.00' },
  ],
  [
    'also if the price is typed after it',
    priceLeft,
    unweighed('', '45.00', '1000'),
    { settleWeight: '22.222', settleAmount: '1000' },
  ],
  ['or takes it away', amountLeft, unweighed('2.222', '45.00', '0', '80'), { settleWeight: '', settleTotalAmount: 80 }],
  [
    'but makes none without a price',
    amountLeft,
    unweighed('', '0.00', '1000'),
    { settleWeight: '', settleTotalAmount: 1000, settleTotalPrice: undefined },
  ],
  [
    'what is no number counts as 0',
    amountLeft,
    row('10.0000', '12.34', '1x', '5'),
    { settlePrice: '0.00', settleTotalAmount: 5 },
  ],
])('%s', (_, left, typed, expected) => expect(left(typed)).toMatchObject(expected))

const loaded: FreightSettlementRow = {
  id: 7,
  vehicleNo: '鄂A1',
  vehicleColour: '3',
  driver: '李强',
  settleWeight: 32.05,
  quotePrice: 118,
}

describe('a row as it is loaded', () => {
  // 32.05 × 118 = 3781.90. The loaded weight is shown with 4 places.
  it('begins at the contract price with all its figures', () =>
    expect(rowToSettle(loaded, 0, true)).toMatchObject({
      id: 7,
      settleWeight: '32.0500',
      settlePrice: '118.00',
      settleAmount: '3781.90',
      settleTotalAmount: 3781.9,
      settleTotalPrice: '118.00',
      vehicleColourName: '黄绿色',
      quotePrice: 118,
    }))

  // The price would make 3781.90, but the amount that came with the row wins, and the fee is added
  // to it: 3000 + 50 = 3050.
  it('keeps an amount that the price would not come to', () =>
    expect(rowToSettle({ ...loaded, settleAmount: 3000, depositFare: 50 }, 0, true)).toMatchObject({
      settleAmount: '3000.00',
      settleTotalAmount: 3050,
    }))

  // 1180 / 118 = 10.000, with the 3 places of a calculated weight.
  it('gets its weight from the amount if it came without one', () =>
    expect(rowToSettle({ ...loaded, settleWeight: undefined, settleAmount: 1180 }, 0, true)).toMatchObject({
      settleWeight: '10.000',
      settleAmount: '1180.00',
    }))

  // The price follows from the share, 45000 / 32.05 = 1404.06, and the contract price of 100 is
  // not used.
  it('has its share of a lump sum, whatever a ton would cost', () =>
    expect(
      rowToSettle({ ...loaded, quotePrice: 100, settleAmount: 45_000 }, 0, true, { competeType: 1 }),
    ).toMatchObject({ settlePrice: '1404.06', settleAmount: '45000.00', settleTotalAmount: 45_000 }))

  // 0 and no weight at all must behave alike. The weight stays empty until an amount is typed,
  // then 500 / 118 = 4.237.
  it.each([0, undefined])('gets its weight from what is typed, if it came with %s', weight => {
    const row = rowToSettle({ ...loaded, settleWeight: weight }, 0, true)
    expect(row).toMatchObject({ settleWeight: '', settleAmount: '0.00' })
    expect(amountLeft({ ...row, settleAmount: '500' })).toMatchObject({ settleWeight: '4.237', settlePrice: '118.00' })
  })

  // With `false` as the third argument the stored figures are kept. The total price is still the
  // number 121.44, whereas `withTotals` would have made a text of it.
  it('is changed from how it was settled', () =>
    expect(
      rowToSettle(
        {
          ...loaded,
          settlePrice: 120.5,
          settleAmount: 3862,
          depositFare: 30,
          settleTotalAmount: 3892,
          settleTotalPrice: 121.44,
        },
        0,
        false,
      ),
    ).toMatchObject({
      settlePrice: '120.50',
      settleAmount: '3862.00',
      depositFare: '30',
      settleTotalAmount: 3892,
      settleTotalPrice: 121.44,
    }))
})

// The refused price and fee are kept, and the amount follows a new weight: 30 × 120 = 3600, with
// the fee 3800. For a lump sum the amount is kept instead and the price follows: 3846 / 30 =
// 128.20. Another truck gets nothing from the refused row, although the id is the same, and starts
// at the contract price.
test.each<[about: string, now: Partial<FreightSettlementRow>, competeType: number, figures: Partial<RowToSettle>]>([
  ['as it was', {}, 0, { settlePrice: '120.00', settleAmount: '3846.00', settleTotalAmount: 4046 }],
  [
    'weighed anew',
    { settleWeight: 30 },
    0,
    { settlePrice: '120.00', settleAmount: '3600.00', settleTotalAmount: 3800 },
  ],
  ['weighed anew, for a lump sum', { settleWeight: 30 }, 1, { settlePrice: '128.20', settleAmount: '3846.00' }],
  ['another truck', { vehicleNo: '鄂A2' }, 0, { settlePrice: '118.00', depositFare: '' }],
])('a settlement after a refusal begins with what was refused: %s', (_, now, competeType, figures) => {
  const settled = {
    settleWeight: 32.05,
    settlePrice: 120,
    settleAmount: 3846,
    depositFare: 200,
    settleTotalAmount: 4046,
  }
  const vehicle = { ...loaded, vehicleNo: '鄂A1', settleWeight: 32.05 }
  // The figures have to come from the second settlement, which has the later time and is the one
  // that lists a vehicle.
  const refused = refusedRows([
    { id: 1, status: 9, settleTime: 1, dlvySettleItemList: [] },
    { id: 2, status: 3, settleTime: 2, dlvySettleItemList: [{ ...vehicle, ...settled, id: 7 }] },
  ])
  expect(rowToSettleAgain({ ...vehicle, ...now }, 0, refused, { competeType })).toMatchObject({
    id: loaded.id,
    ...figures,
  })
})

test('a truck that nobody has weighed gets its weight from the amount after a refusal, too', () => {
  // The same truck twice: as it is loaded now, without a weight, and as it was refused, with the
  // weight calculated then.
  const [unweighed, refused] = [undefined, 22.222].map(settleWeight => ({ ...loaded, settleWeight }))
  const row = rowToSettleAgain(unweighed, 0, [{ ...refused, settlePrice: 45, settleAmount: 1000 }])
  expect(row).toMatchObject({ settleWeight: '22.2220', settleAmount: '1000.00' })
  // The row has a weight by now, yet it must still count as unweighed. Otherwise the new amount
  // would change the price instead of giving 900 / 45 = 20.000.
  expect(amountLeft({ ...row, settleAmount: '900' })).toMatchObject({ settleWeight: '20.000', settlePrice: '45.00' })
})

test('a voucher that several trucks share is there once', () => {
  const [scales, contract] = [5, 6].map(id => ({ id, path: `/${id}.png` }))
  // The first truck has both vouchers, the second repeats one, and the third has null for its
  // list, which counts as none.
  const rows = [[scales, contract], [scales], null].map(settleAttachmentList => ({ ...loaded, settleAttachmentList }))
  expect(vouchersOf(rows)).toEqual([scales, contract])
})

const valid = rowToSettle(loaded, 0, true)
const idle = { settleWeight: '0.0000', settleAmount: '0.00' }
/**
 * The checks get all rows of the settlement as well, because a row without weight and amount is
 * judged differently when others stand beside it.
 */
const wrongWith = (row: RowToSettle, ...others: RowToSettle[]) =>
  firstWrong(row, settlementChecks(row, [row, ...others]))?.text

// Each change is laid over a valid row of 32.05 tons at 118.00. The price 1404.06 is too long
// beside the amount 3781.90, but passes beside 45000.00, from which it results.
test.each<[string | undefined, Partial<RowToSettle>]>([
  [undefined, {}],
  // They are only shown: nobody could correct them here.
  [undefined, { phone: '02788886666', cardNumber: '4201', driver: '', vehicleColour: undefined }],
  // The weight can't be typed, so what is missing for it is named.
  ['请输入运输单价', { settleWeight: '', settlePrice: '' }],
  ['重量不能为0', idle],
  [undefined, { ...idle, depositFare: '80' }],
  ['请输入运输单价', { settlePrice: '' }],
  ['单价不能为0', { settlePrice: '0.00' }],
  ['请输入正确的数字格式', { settlePrice: '012' }],
  ['金额请保留7位正整数,2位小数', { settleAmount: '0.00' }],
  ['金额请保留7位正整数,2位小数', { settleAmount: '12345678' }],
  ['单价请保留3位正整数,2位小数', { settlePrice: '1404.06' }],
  [undefined, { settlePrice: '1404.06', settleAmount: '45000.00' }],
  [undefined, { depositFare: '0' }],
  ['押车费请保留5位正整数,2位小数或0', { depositFare: '12.345' }],
])('says %s', (text, changes) => expect(wrongWith({ ...valid, ...changes })).toBe(text))

test.each(['0.0000', ''])('a vehicle that delivered nothing is settled beside others: weight "%s"', settleWeight => {
  // `settleWeight` has to follow `idle` in the spread, or the weight under test would be replaced
  // by 0.0000.
  const nothing = { ...valid, ...idle, settleWeight, vehicleNo: '鄂A1' }
  expect(wrongWith({ ...nothing, depositFare: '80' }, valid)).toBeUndefined()
  expect(wrongWith({ ...nothing, depositFare: '80.123' }, valid)).toBe('押车费请保留5位正整数,2位小数或0')
  expect(idleNotice([valid, nothing])).toBe('鄂A1没有重量和金额，将按未送货结算。')
})

test('a truck that nobody has weighed can have its share of a lump sum', () => {
  const terms = { competeType: 1 }
  // 1500 at the contract price of 100 would make a weight of 15.000. For a lump sum it has to stay
  // empty, and the checks must accept that when they get the same terms.
  const row = rowToSettle({ ...loaded, settleWeight: undefined, quotePrice: 100 }, 0, true, terms)
  const share = amountLeft({ ...row, settleAmount: '1500', depositFare: '50' })
  expect(share).toMatchObject({ settleWeight: '', settleAmount: '1500', settleTotalAmount: 1550 })
  expect(firstWrong(share, settlementChecks(share, [share, valid], terms))).toBeUndefined()
})

const DIFFERS = '结算单价、合同单价不一致，是否确定继续提交?'

// A contract price of 0 is treated like a missing one, so even 0.00 against 0 raises the question.
// The idle row beside it is never named.
test.each([
  ['', 12.3, '12.30'],
  [`鄂A1结算12.31元/吨，合同12.30元/吨。${DIFFERS}`, 12.3, '12.31'],
  [`鄂A1结算12.30元/吨，合同没有单价。${DIFFERS}`, undefined, '12.30'],
  [`鄂A1结算0.00元/吨，合同没有单价。${DIFFERS}`, 0, '0.00'],
])('asks "%s": the contract says %s, settled at %s', (question, quotePrice, settlePrice) =>
  expect(askedAboutSum({ competeType: 0 }, [{ ...valid, quotePrice, settlePrice }, idle])).toBe(question),
)

test('of many trucks at another price, the one farthest from it is named', () => {
  // Against 118, the price 11.8 is 106.20 away and 120 only 2. The last truck agrees, so two
  // others remain to be counted.
  const prices = ['120', '11.8', '120', '118']
  const rows = prices.map((settlePrice, index) => ({ ...valid, vehicleNo: `鄂A${index}`, settlePrice }))
  expect(askedAboutSum({ competeType: 0 }, rows)).toBe(`鄂A1结算11.80元/吨，合同118.00元/吨，另有2辆。${DIFFERS}`)
})

test('a lump sum is compared as a whole', () => {
  const terms = { competeType: 1, itemList: [{ id: 1, quoteAmount: 5000 }] }
  // The amounts of all rows are added up, texts and numbers alike: 3000 + 2000 meets the agreed
  // 5000, so nothing is asked.
  expect(askedAboutSum(terms, [{ settleAmount: '3000.00' }, { settleAmount: 2000 }])).toBe('')
  expect(askedAboutSum(terms, [{ settleAmount: 3050 }])).toBe(
    '约定一口价5,000.00元，结算运费3,050.00元。是否确定继续提交?',
  )
})
