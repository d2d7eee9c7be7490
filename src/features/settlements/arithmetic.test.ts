/*
 * Pins the figures of settlement lines as exact texts. One base line of 2.5 at 250 less a forfeit
 * of 10 gives 615.00, and most cases are spread copies of it with a few fields replaced. New lines
 * go through `withTaxes`, edits through `typed`, which returns just the changed fields. The edit
 * table compares these with `toEqual`, so a field that changes unexpectedly fails a case as surely
 * as a wrong figure.
 */
import { describe, expect, it } from 'vitest'
import { settledAmount, isTaxed, type Line, ratesOf, type Terms, type Typed, typed, withTaxes } from './arithmetic'

/**
 * Empty texts count as 0 in sums, and they reveal whether a calculation filled a field in.
 */
const NOTHING = {
  cinderWeight: '',
  thiForfeit: '',
  obtForfeit: '',
  othForfeit: '',
  handAmount: '',
  exclusiveTaxAmount: '',
  vatPaid: '',
  incomeTaxPaid: '',
  surTaxPaid: '',
  totalTaxPaid: '',
  unVatPaid: '',
  unIncomeTaxPaid: '',
  unSurTaxPaid: '',
  unTotalTaxPaid: '',
  settlementPayment: '',
}
const line: Line = {
  ...NOTHING,
  settleWeight: '2.5000',
  price: '250.00',
  oveForfeit: '10',
  amount: settledAmount(250, 2.5, { oveForfeit: 10 }),
}
/**
 * The scales give 30 - 12.5 = 17.5 of goods. Type 0 and a unit of mass are both needed before a
 * typed weight can change the cinder.
 */
const weighed: Line = { ...line, type: 0, transportWeightUnit: '吨', grossWeight: 30, tareWeight: 12.5 }

const untaxed: Terms = { rates: ratesOf(), taxed: false, priceFollows: true }
const taxed = { ...untaxed, taxed: true }
const BLOCK = { addTax: 1, personalTax: 0.5, vatSurcharge: 5 }

describe('the taxes of a new line', () => {
  // Net is 615 / 1.01 = 608.9109, so VAT is 6.09 and income tax 3.04. The surcharge is 5 % of the
  // unrounded VAT, 0.30. The total adds the rounded taxes: 6.09 + 3.04 + 0.30 = 9.43, which leaves
  // 605.57.
  it('come to the fen at the general rates', () => {
    expect(withTaxes(line, taxed)).toMatchObject({
      amount: '615.00',
      exclusiveTaxAmount: '608.91',
      vatPaid: '6.09',
      unVatPaid: '6.09',
      incomeTaxPaid: '3.04',
      unIncomeTaxPaid: '3.04',
      surTaxPaid: '0.30',
      unSurTaxPaid: '0.30',
      totalTaxPaid: '9.43',
      unTotalTaxPaid: '9.43',
      settlementPayment: '605.57',
      handAmount: '246.16',
    })
  })

  // At 12 % the withheld surcharge is 0.73, while the `un` fields keep the 5 % of `payment`. The
  // to-hand price falls too, because it uses the withholding rates. The city tax of 7 must not
  // count, as the shop has rates.
  it('follow the shop where it withholds at a rate of its own', () => {
    const rates = ratesOf(JSON.stringify({ payment: BLOCK, withholding: { ...BLOCK, vatSurcharge: 12 } }), 7)
    expect(withTaxes(line, { ...taxed, rates })).toMatchObject({
      surTaxPaid: '0.73',
      totalTaxPaid: '9.86',
      settlementPayment: '605.14',
      unSurTaxPaid: '0.30',
      unTotalTaxPaid: '9.43',
      handAmount: '245.99',
    })
  })

  // `toEqual` on the whole line proves that the tax fields stay empty.
  it('are none where the buyer withholds none, but the to-hand price is there', () => {
    expect(withTaxes(line, untaxed)).toEqual({ ...line, handAmount: '246.16' })
  })
})

// City tax is added only if the settings can be read but have no `payment`: 5 + 7 = 12. Without
// readable settings it is ignored. With `payment` alone, withholding falls back to the general 5.
it.each<[what: string, config: string | undefined, cityTax: number | undefined, withheld: number, paid: number]>([
  ['no settings', undefined, 7, 5, 5],
  ['settings that are null', 'null', 7, 5, 5],
  ['settings that cannot be read', '{payment', 7, 5, 5],
  ['settings without rates', '{}', 7, 12, 12],
  ['settings without rates, and no city tax', '{}', undefined, 5, 5],
  ['rates for what is paid alone', '{"payment":{"addTax":1,"personalTax":0.5,"vatSurcharge":8}}', 7, 5, 8],
])('a shop with %s has its surcharges', (_, config, cityTax, withheld, paid) => {
  const { withholding, payment } = ratesOf(config, cityTax)
  expect([withholding.vatSurcharge, payment.vatSurcharge]).toEqual([withheld, paid])
})

it.each([
  [1, 0.01, true],
  [1, 0.03, false],
  [0, 0.01, false],
])('with the flag %j at the rate %j taxes are withheld: %j', (flag, rate, expected) =>
  expect(isTaxed(flag, rate)).toBe(expected),
)

const atTotalPrice = { ...untaxed, priceFollows: false }
/**
 * A price of zero counts as no price, so a typed weight works the price out from the amount: (615
 * + 10) / 5 = 125.00.
 */
const unpriced = { ...line, price: '0.00' }
/**
 * 1.15 * 1.5 is exactly 1.725, half a fen, which has to round up. The forfeit is emptied so that
 * nothing else moves the amount.
 */
const atHalfAFen = { ...line, price: '1.15', oveForfeit: '' }
/**
 * The agreed 100.00 differs from what the line would calculate, 3 * 33.3 - 10 = 89.90, so a
 * needless recalculation would show.
 */
const forAHundred = { ...line, settleWeight: '3', price: '33.3', amount: '100.00' }

// Each row lists all the changes expected from one typed text; without terms of its own it runs
// untaxed. Cinder and weight are split from the smaller of the signed weight and 17.5: signed for
// 15, cinder of 0.02 leaves 14.98, but signed for 17.8, cinder of 0.3 leaves 17.2. If nothing is
// left, the weight is emptied and the amount stays. A typed "0" equals the empty cinder before it,
// so nothing follows.
it.each<[what: string, line: Line, field: Typed, text: string, changes: Partial<Line>, terms?: Terms]>([
  // what was typed stays as it was typed
  ['a weight makes the amount', line, 'settleWeight', ' 3 ', { settleWeight: '3', amount: '740.00' }],
  ['an amount is rounded as it is written', atHalfAFen, 'settleWeight', '1.5', { settleWeight: '1.5', amount: '1.73' }],
  [
    'a weight makes the price where there is only an amount',
    unpriced,
    'settleWeight',
    '5',
    { settleWeight: '5', price: '125.00' },
  ],
  ['but not at a total price', unpriced, 'settleWeight', '5', { settleWeight: '5' }, atTotalPrice],
  ['no weight changes nothing', weighed, 'settleWeight', '', { settleWeight: '' }],
  [
    'a weight makes the cinder',
    weighed,
    'settleWeight',
    '17.2',
    { settleWeight: '17.2', amount: '4290.00', cinderWeight: '0.3000' },
  ],
  [
    'a weight without cinder',
    weighed,
    'settleWeight',
    '17.5',
    { settleWeight: '17.5', amount: '4365.00', cinderWeight: '' },
  ],
  [
    'a weight above what the scales say, without cinder',
    { ...weighed, cinderWeight: '0.3000' },
    'settleWeight',
    '17.54',
    { settleWeight: '17.54', amount: '4375.00', cinderWeight: '' },
  ],
  [
    'cinder makes the weight',
    weighed,
    'cinderWeight',
    '0.3',
    { cinderWeight: '0.3', settleWeight: '17.2000', amount: '4290.00' },
  ],
  [
    'cinder comes off what was signed for, not off what the scales said',
    { ...weighed, uncleaned: 15, settleWeight: '15.0000', amount: '3740.00' },
    'cinderWeight',
    '0.02',
    { cinderWeight: '0.02', settleWeight: '14.9800', amount: '3735.00' },
  ],
  [
    'a weight makes the cinder of what was signed for',
    { ...weighed, uncleaned: 15 },
    'settleWeight',
    '14.9',
    { settleWeight: '14.9', amount: '3715.00', cinderWeight: '0.1000' },
  ],
  [
    'cinder comes off what the scales said if more was signed for',
    { ...weighed, uncleaned: 17.8, settleWeight: '17.8000', amount: '4440.00' },
    'cinderWeight',
    '0.3',
    { cinderWeight: '0.3', settleWeight: '17.2000', amount: '4290.00' },
  ],
  ['cinder alone leaves no weight', weighed, 'cinderWeight', '17.5', { cinderWeight: '17.5', settleWeight: '' }],
  [
    'more cinder than goods leaves none either',
    weighed,
    'cinderWeight',
    '18',
    { cinderWeight: '18', settleWeight: '' },
  ],
  ['a cinder of 0.3 begins with a 0', weighed, 'cinderWeight', '0', { cinderWeight: '0' }],
  [
    'cinder of goods never weighed, nor their taxes',
    { ...weighed, grossWeight: 0 },
    'cinderWeight',
    '0.3',
    { cinderWeight: '0.3' },
    taxed,
  ],
  [
    'weight of goods never weighed',
    { ...weighed, grossWeight: undefined },
    'settleWeight',
    '3',
    { settleWeight: '3', amount: '740.00' },
  ],
  ['cinder in another unit', { ...weighed, transportWeightUnit: '件' }, 'cinderWeight', '0.3', { cinderWeight: '0.3' }],
  [
    'a price makes the amount and the to-hand price',
    line,
    'price',
    '200',
    { price: '200', amount: '490.00', handAmount: '196.93' },
  ],
  [
    'a to-hand price makes the price',
    line,
    'handAmount',
    '246.16',
    { handAmount: '246.16', price: '250.00', amount: '615.00' },
  ],
  [
    'an amount makes the price, and leaves the to-hand price',
    line,
    'amount',
    '490',
    { amount: '490', price: '200.00' },
  ],
  ['but not at a total price', line, 'amount', '490', { amount: '490' }, atTotalPrice],
  [
    'a forfeit makes the amount anew',
    { ...line, amount: '1.00' },
    'othForfeit',
    '5',
    { othForfeit: '5', amount: '610.00' },
  ],
  // leaving a field writes its places out
  ['an agreed amount outlives a look at the price', forAHundred, 'price', '33.30', { price: '33.30' }],
  [
    'a withheld tax changes its total and the payment',
    withTaxes(line, taxed),
    'vatPaid',
    '7',
    { vatPaid: '7', totalTaxPaid: '10.34', settlementPayment: '604.66' },
    taxed,
  ],
])('%s', (_, line, field, text, changes, terms = untaxed) => expect(typed(line, field, text, terms)).toEqual(changes))

// A tax typed by hand lasts only until the amount changes. The net of 101 is 100, so VAT returns
// from 7 to 1.00, and the payment is 101 - 1.00 - 0.50 - 0.05 = 99.45. The price becomes (101 +
// 10) / 2.5 = 44.40.
it('works typed taxes out anew with the next amount', () => {
  const edited = { ...withTaxes(line, taxed), vatPaid: '7' }
  expect(typed(edited, 'amount', '101', taxed)).toMatchObject({
    price: '44.40',
    vatPaid: '1.00',
    settlementPayment: '99.45',
  })
})
