import type { FreightPrice, ReceiptPrice, SentFreightPrice, SentReceiptPrice, TaxRates } from '@/api/records/shops'
import type { Check } from '@/composables/useForm'
import { deliveryTypeOpts } from '@/config/appConfig'
import type { Option } from '@/config/option'
import { carTypeChecks } from '@/features/fleet/vehicles'
import { omit } from '@/util/omit'
import { amountChecks, isDecimal, isZeroAmount } from '@/util/pcValidate'
import { getLabelName, percentOf, toFixed } from '@/util/utils'
import { fromHand, toHand } from './toHandPrice'

/** A price on the form for a shop's price list. */
export interface PriceRow {
  /** missing for a new price */
  id?: number
  /** 1: it is ticked */
  isChecked: 0 | 1
}

/** The stored price of a row, because the fields that the form doesn't show are sent back, too. */
export const storedOf = <Price extends { id: number; unionId?: unknown }>(row: PriceRow, stored: readonly Price[]) =>
  omit(stored.find(({ id }) => id === row.id) ?? {}, ['unionId']) as Partial<Price>

/** The ids of the stored prices that are no longer on the form. */
export const deletedIds = (stored: readonly Pick<PriceRow, 'id'>[], rows: readonly PriceRow[]): number[] =>
  stored.flatMap(({ id }) => (id !== undefined && !rows.some(row => row.id === id) ? id : []))

// Prices of a logistics provider

export interface FreightPriceRow extends PriceRow, Pick<FreightPrice, 'startAddress' | 'endAddress' | 'remark'> {
  carType: number | ''
  price: string
  /** the region that was chosen last */
  province?: string
  city?: string
  area?: string
}

export const newFreightPriceRow = (): FreightPriceRow => ({
  startAddress: '',
  endAddress: '',
  carType: '',
  remark: '',
  price: '',
  isChecked: 0,
})

export const freightPriceRow = (stored: FreightPrice): FreightPriceRow => ({
  id: stored.id,
  startAddress: stored.startAddress,
  endAddress: stored.endAddress,
  carType: stored.carType,
  remark: stored.remark,
  price: toFixed(stored.price),
  isChecked: 0,
})

export const sentFreightPriceRow = (
  row: FreightPriceRow,
  stored: readonly FreightPrice[],
  carTypes: readonly Option[],
): SentFreightPrice => {
  const before = storedOf(row, stored)
  return { ...before, ...row, carTypeName: getLabelName(row.carType, carTypes) || before.carTypeName || '' }
}

/** The price that a row replaces; undefined if it is for another route by now. */
export function freightPriceBefore(row: FreightPriceRow, stored: readonly FreightPrice[]): number | undefined {
  const { startAddress, endAddress, price } = storedOf(row, stored)
  return startAddress === row.startAddress && endAddress === row.endAddress ? price : undefined
}

export const freightPriceChecks = (carTypes: readonly Option[]): Check<FreightPriceRow>[] => [
  ['startAddress', '请选择始发地'],
  ['endAddress', '请选择目的地'],
  ...carTypeChecks(carTypes),
  ['price', '请输入运输单价'],
  ['price', '运输单价请保留3位正整数,2位小数', ({ price }) => !isDecimal(price, 3, 2)],
  ['price', '运输单价不能为0', ({ price }) => isZeroAmount(price)],
]

// Prices of a buyer

/** The to-hand price of each bound. */
const HAND = { minPrice: 'minHomePrice', maxPrice: 'maxHomePrice' } as const
export type Bound = keyof typeof HAND

/** The prices of a row whose to-hand price was typed last. As a symbol it isn't sent. */
const BY_HAND = Symbol('typed by hand')

/** Prices are texts as typed, which may be incomplete. One bound may be empty. */
export interface ReceiptPriceRow
  extends PriceRow, Pick<ReceiptPrice, 'breed' | 'spec' | 'buyerMaterialName' | 'transportCity' | 'remark'> {
  minPrice: string
  maxPrice: string
  /** the prices less the withheld taxes */
  minHomePrice: string
  maxHomePrice: string
  [BY_HAND]?: readonly Bound[]
  deliveryType: number | null
  taxRate: number
  /** "3%". Trap: a new row has a rate already, but this is empty until the user chooses one. */
  taxRateName: string
}

export const newReceiptPriceRow = (): ReceiptPriceRow => ({
  breed: '',
  spec: '',
  minPrice: '',
  maxPrice: '',
  minHomePrice: '',
  maxHomePrice: '',
  deliveryType: null,
  buyerMaterialName: '',
  transportCity: '',
  taxRate: 3,
  taxRateName: '',
  remark: '',
  isChecked: 0,
})

/** Whether the buyer withholds the seller's taxes: only at a rate of 1 %. */
const isTaxed = ({ taxRate }: Pick<ReceiptPriceRow, 'taxRate'>) => taxRate === 1

/**
 * The row with its to-hand prices. Of a price and its to-hand price, the one that was typed last stays, and the other
 * follows.
 */
export function withHandPrices<Row extends ReceiptPriceRow>(row: Row, withholding: TaxRates): Row {
  const left = (price: string) =>
    !isTaxed(row) ? price : price === '' || Number.isNaN(Number(price)) ? '' : toHand(price, withholding)
  const bound = (price: Bound) =>
    row[BY_HAND]?.includes(price)
      ? { [price]: priceFor(row[HAND[price]], row, withholding) }
      : { [HAND[price]]: left(row[price]) }
  return { ...row, ...bound('minPrice'), ...bound('maxPrice') }
}

/** The changes in a row after typing a price or a to-hand price. */
export function typedPrice(
  row: ReceiptPriceRow,
  price: Bound,
  typed: { price: string } | { hand: string },
  withholding: TaxRates,
): ReceiptPriceRow {
  const others = (row[BY_HAND] ?? []).filter(each => each !== price)
  return withHandPrices(
    'hand' in typed
      ? { ...row, [HAND[price]]: typed.hand.trim(), [BY_HAND]: [...others, price] }
      : { ...row, [price]: typed.price.trim(), [BY_HAND]: others },
    withholding,
  )
}

/**
 * The price that belongs to a to-hand price. Empty for an empty one. An invalid number gives 0, which the form refuses.
 */
export function priceFor(hand: string, row: ReceiptPriceRow, withholding: TaxRates): string {
  const price = isTaxed(row) ? fromHand(hand, withholding) : toFixed(hand)
  return Number(price) || Number.isNaN(Number(hand)) ? price : ''
}

export function receiptPriceRow(stored: ReceiptPrice, withholding: TaxRates): ReceiptPriceRow {
  const text = (price?: number) => (price ? toFixed(price) : '')
  return withHandPrices(
    {
      id: stored.id,
      breed: stored.breed,
      spec: stored.spec,
      buyerMaterialName: stored.buyerMaterialName,
      transportCity: stored.transportCity,
      remark: stored.remark,
      minPrice: text(stored.minPrice),
      maxPrice: text(stored.maxPrice),
      minHomePrice: '',
      maxHomePrice: '',
      taxRate: stored.taxRate,
      taxRateName: percentOf(stored.taxRate),
      deliveryType: stored.deliveryType === 0 ? 0 : 1,
      isChecked: 0,
    },
    withholding,
  )
}

export const sentReceiptPriceRow = (
  { deliveryType, ...row }: ReceiptPriceRow,
  stored: readonly ReceiptPrice[],
): SentReceiptPrice => ({
  ...storedOf(row, stored),
  ...row,
  deliveryType: deliveryType!,
  deliveryTypeName: getLabelName(deliveryType, deliveryTypeOpts),
  minPrice: Number(row.minPrice),
  maxPrice: Number(row.maxPrice),
  minHomePrice: Number(row.minHomePrice),
  maxHomePrice: Number(row.maxHomePrice),
})

/** The required fields of a row, which are checked before all else. */
export const missingInReceipt: Check<ReceiptPriceRow>[] = [
  ['minPrice', '含税单价不能为空', ({ minPrice, maxPrice }) => !minPrice && !maxPrice],
  ['buyerMaterialName', '买家料场不能为空'],
  ['transportCity', '收货地不能为空'],
]

function rangeChecks(
  row: ReceiptPriceRow,
  min: 'minPrice' | 'minHomePrice',
  max: 'maxPrice' | 'maxHomePrice',
): Check<ReceiptPriceRow>[] {
  return [
    ...amountChecks(min, 6),
    ...amountChecks(max, 6),
    [
      max,
      `请输入大于${row[min]}的数字`,
      row => !!row[min] && !!Number(row[max]) && Number(row[max]) < Number(row[min]),
    ],
  ]
}

export const receiptPriceChecks = (row: ReceiptPriceRow): Check<ReceiptPriceRow>[] => [
  ['breed', '请选择品名'],
  ['spec', '请输入规格'],
  ...rangeChecks(row, 'minPrice', 'maxPrice'),
  ...rangeChecks(row, 'minHomePrice', 'maxHomePrice'),
  ['deliveryType', '请选择交货方式'],
  ['taxRateName', '请选择税率'],
]
