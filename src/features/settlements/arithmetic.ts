import type { Forfeits, ReverseTaxes } from '@/api/records/settlement'
import type { TaxConfig, TaxRates } from '@/api/records/shops'
import { fromHand, GENERAL_RATES, readTaxConfig, toHand } from '@/features/shops/toHandPrice'
import { bigMinus, bigMultipy, type Numeric } from '@/util/bigNumberHelpers'
import { toFixed } from '@/util/utils'

/**
 * Calculates the numbers of a settlement line. Trap: products, sums and differences of weights and prices are exact
 * decimals, but everything else is double precision, from left to right. The platform calculates like this, and the
 * results must be the same to the fen.
 */

/** The terms of the order that the numbers depend on. */
export interface Terms {
  rates: TaxConfig
  /** the buyer withholds the seller's taxes */
  taxed: boolean
  /** a new amount changes the price */
  priceFollows: boolean
}

/** A line on the form. Its numbers are texts as typed, which may be incomplete. */
export interface Line extends Record<keyof Forfeits | keyof ReverseTaxes, string> {
  settleWeight: string
  cinderWeight: string
  price: string
  amount: string
  /** the price less the withheld taxes */
  handAmount: string
  type?: number
  transportWeightUnit?: string
  grossWeight?: number
  tareWeight?: number
  /** the weight that the line came with, and its cinder */
  uncleaned?: number
}

/** Whether the buyer withholds the seller's taxes: if the buyer issues the invoice for the seller, at a rate of 1 %. */
export const isTaxed = (invoiceReverseFlag?: number, taxRate?: number): boolean =>
  invoiceReverseFlag === 1 && taxRate === 0.01

/** The tax rates of a shop. If its settings have none, the order's city tax is added to the general surcharge. */
export function ratesOf(taxConfig?: string, cityTax = 0): TaxConfig {
  const config = readTaxConfig(taxConfig)
  const general = {
    ...GENERAL_RATES,
    vatSurcharge: Number(GENERAL_RATES.vatSurcharge) + (config && !config.payment ? cityTax : 0),
  }
  return {
    withholding: { ...general, ...(config?.payment && config.withholding) },
    payment: { ...general, ...config?.payment },
  }
}

/**
 * Whether cinder and forfeits can be deducted: only for type 0. Trap: merged goods may have no type, which is not 0.
 */
export const isDeductible = ({ type }: Pick<Line, 'type'>): boolean => type === 0

type SomeForfeits = { [Name in keyof Forfeits]?: Numeric }

const sumOf = ({ oveForfeit, thiForfeit, obtForfeit, othForfeit }: SomeForfeits): number =>
  Number(oveForfeit ?? 0) + Number(thiForfeit ?? 0) + Number(obtForfeit ?? 0) + Number(othForfeit ?? 0)

export const settledAmount = (price: Numeric, weight: Numeric, forfeits: SomeForfeits): string =>
  toFixed(bigMultipy(price, weight) - sumOf(forfeits))

const paidFor = ({
  amount,
  vatPaid,
  incomeTaxPaid,
  surTaxPaid,
}: Pick<Line, 'amount' | 'vatPaid' | 'incomeTaxPaid' | 'surTaxPaid'>) => ({
  totalTaxPaid: toFixed(Number(vatPaid) + Number(incomeTaxPaid) + Number(surTaxPaid)),
  settlementPayment: toFixed(Number(amount) - Number(vatPaid) - Number(incomeTaxPaid) - Number(surTaxPaid)),
})

function taxesOf(amount: string, { withholding, payment }: TaxConfig): Record<keyof ReverseTaxes, string> {
  const net = Number(amount) / 1.01
  const taxes = (rates: TaxRates) => {
    const [addTax, personalTax, vatSurcharge] = [rates.addTax, rates.personalTax, rates.vatSurcharge].map(Number)
    return [(net * addTax) / 100, (net * personalTax) / 100, (((net * addTax) / 100) * vatSurcharge) / 100].map(tax =>
      toFixed(tax),
    )
  }
  const [vatPaid, incomeTaxPaid, surTaxPaid] = taxes(withholding)
  const [unVatPaid, unIncomeTaxPaid, unSurTaxPaid] = taxes(payment)
  return {
    exclusiveTaxAmount: toFixed(net),
    vatPaid,
    incomeTaxPaid,
    surTaxPaid,
    ...paidFor({ amount, vatPaid, incomeTaxPaid, surTaxPaid }),
    unVatPaid,
    unIncomeTaxPaid,
    unSurTaxPaid,
    unTotalTaxPaid: toFixed(Number(unVatPaid) + Number(unIncomeTaxPaid) + Number(unSurTaxPaid)),
  }
}

/** Adds the to-hand price and the taxes to a line that is settled for the first time. */
export const withTaxes = <NewLine extends Line>(line: NewLine, { taxed, rates }: Terms): NewLine => ({
  ...line,
  ...(taxed && taxesOf(line.amount, rates)),
  handAmount: toHand(line.price, rates.withholding),
})

/** Whether it is a number other than 0. */
const isSet = (figure: Numeric): boolean => !!Number(figure)

/** Whether the goods were weighed on a scale. Only then the cinder can be calculated from the weights. */
const isWeighed = ({ grossWeight, transportWeightUnit = '' }: Line): boolean =>
  isSet(grossWeight) && ['千克', '吨', '克'].includes(transportWeightUnit)

/**
 * The goods with their cinder, less `part`; an empty text unless it is more than 0. Trap: that isn't always gross - tare
 * weight. Less may have been signed for, and cinder must not bring that back.
 */
function restOf({ grossWeight, tareWeight, uncleaned }: Line, part: string): string {
  const goods = Math.min(uncleaned || Infinity, bigMinus(grossWeight, tareWeight))
  const rest = toFixed(bigMinus(goods, part), 4)
  return Number(rest) > 0 ? rest : ''
}

type Follow = (line: Line, terms: Terms) => Partial<Line>

const newAmount: Follow = line =>
  isSet(line.price) && isSet(line.settleWeight) ? { amount: settledAmount(line.price, line.settleWeight, line) } : {}

const newPrice: Follow = (line, { priceFollows }) =>
  priceFollows && isSet(line.amount) && isSet(line.settleWeight)
    ? { price: toFixed((Number(line.amount) + sumOf(line)) / Number(line.settleWeight)) }
    : {}

const byWeight: Follow = (line, terms) => (isSet(line.price) ? newAmount(line, terms) : newPrice(line, terms))

/** How a typed number changes the others of its line, before the taxes. */
const FOLLOWING = {
  settleWeight: (line, terms) => ({
    ...byWeight(line, terms),
    ...(isDeductible(line) &&
      isWeighed(line) &&
      isSet(line.settleWeight) && { cinderWeight: restOf(line, line.settleWeight) }),
  }),
  cinderWeight(line, terms) {
    const weight = { settleWeight: restOf(line, line.cinderWeight) }
    return { ...weight, ...byWeight({ ...line, ...weight }, terms) }
  },
  price: (line, terms) => ({ ...newAmount(line, terms), handAmount: toHand(line.price, terms.rates.withholding) }),
  handAmount(line, terms) {
    const price = fromHand(line.handAmount, terms.rates.withholding)
    return { price, ...newAmount({ ...line, price }, terms) }
  },
  amount: newPrice,
  oveForfeit: newAmount,
  thiForfeit: newAmount,
  obtForfeit: newAmount,
  othForfeit: newAmount,
} satisfies Partial<Record<keyof Line, Follow>>

/** The numbers that can be typed. */
export type Typed = keyof typeof FOLLOWING | 'vatPaid' | 'incomeTaxPaid' | 'surTaxPaid'

/**
 * The changes in a line after typing. The field itself keeps its text. Other numbers change only if the value is
 * different: leaving a field may turn "5" into "5.00", and that must not change an agreed amount.
 */
export function typed(line: Line, field: Typed, text: string, terms: Terms): Partial<Line> {
  const own = { [field]: text.trim() }
  if (Number(own[field]) === Number(line[field]) || (field === 'cinderWeight' && !isWeighed(line))) return own
  const edited = { ...line, ...own }
  if (!(field in FOLLOWING)) return { ...own, ...paidFor(edited) }
  const follow: Follow = FOLLOWING[field as keyof typeof FOLLOWING]
  const changes = { ...own, ...follow(edited, terms) }
  return { ...changes, ...(terms.taxed && taxesOf({ ...edited, ...changes }.amount, terms.rates)) }
}
