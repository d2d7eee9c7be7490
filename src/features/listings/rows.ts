import type { ListingForm } from '@/api/commands/listings'
import type { Listing, TypedTerms } from '@/api/records/listing'
import { type Attachments, useAttachments } from '@/composables/useAttachments'
import type { Check } from '@/composables/useForm'
import { countUnits, deliveryTypeOpts, weightUnits } from '@/config/appConfig'
import type { Numeric } from '@/util/bigNumberHelpers'
import { isEmpty } from '@/util/isEmpty'
import { amountChecks, countReg, isDecimal, isZeroAmount } from '@/util/pcValidate'
import { dayOf, getLabelName, percentOf, toFixed } from '@/util/utils'
import { remainingListing, tradingUnit, UNLIMITED, weightText } from './quantity'
import type { ListingSide } from './sides'

/** A listing on its owner's form. */
export interface ListingRow extends TypedTerms {
  id?: number
  /** the label of the delivery type, which is sent too */
  deliveryTypeName: string
  attachments: Attachments
  [LIMITS]?: Pick<Listing, Limit> & { weight: number }
}

type Limit = 'minTradeWeight' | 'maxTradeWeight'

/** The trade limits of an expired listing, and the weight for which they are shown. As a symbol they aren't sent. */
const LIMITS = Symbol('limits')

const pictures = (stored?: Parameters<typeof useAttachments>[1]) =>
  useAttachments({ maxCount: 9, isCompress: 1 }, stored)

export const newRow = (side: ListingSide, taxRate = '3%'): ListingRow => ({
  breed: '',
  spec: '',
  baseCinderRetention: '',
  unqualifiedMaterialType: '',
  [side.yard]: '',
  [side.place]: '',
  num: '',
  numUnit: '件',
  weight: '',
  weightUnit: '吨',
  ...(side.type === 1 && { minTradeWeightUnit: '吨' }),
  price: '',
  minTradeWeight: '',
  maxTradeWeight: '',
  deliveryType: 1,
  deliveryTypeName: '代运',
  deliveryEndTime: '',
  transportEndTime: '',
  taxRate,
  attachments: pictures(),
})

/** The copy has the same pictures, also those that are still being uploaded. */
export const copyListingRow = (row: ListingRow): ListingRow => ({
  ...row,
  attachments: pictures(row.attachments.items),
})

const shared = ({ price, weight, weightUnit, taxRate, attachments, deliveryEndTime, transportEndTime }: Listing) => ({
  weight: weightText(weightUnit === UNLIMITED ? 0 : weight),
  price: toFixed(price),
  taxRate: percentOf(taxRate),
  attachments: pictures(attachments),
  deliveryEndTime: dayOf(deliveryEndTime),
  transportEndTime: dayOf(transportEndTime),
})

/** Fills the form from a listing to change. */
export const rowToEdit = (listing: Listing, side: ListingSide): ListingRow => ({
  ...shared(listing),
  id: listing.id,
  breed: listing.breed,
  spec: listing.spec,
  baseCinderRetention: listing.baseCinderRetention,
  unqualifiedMaterialType: listing.unqualifiedMaterialType,
  [side.yard]: listing[side.yard],
  [side.place]: listing[side.place],
  deliveryType: listing.deliveryType,
  remark: listing.remark,
  num: listing.numNull ? '' : String(listing.num ?? ''),
  numUnit: listing.numUnit || side.countUnit,
  weightUnit: listing.weightUnit || '吨',
  minTradeWeightUnit: listing.minTradeWeightUnit || (side.type === 1 ? listing.weightUnit : undefined),
  minTradeWeight: String(listing.minTradeWeight ?? ''),
  maxTradeWeight: String(listing.maxTradeWeight ?? ''),
  deliveryTypeName: listing.deliveryTypeStr ?? '',
})

const knownUnit = (unit: string | undefined, units: typeof countUnits) =>
  units.find(({ value }) => value === unit)?.value ?? units[0].value

/** Fills the form from an expired listing, to publish what is left of it again. */
export function rowToRepublish(expired: Listing): ListingRow {
  const listing = { ...remainingListing(expired), lockNum: undefined, lockWeight: undefined }
  const weightUnit = knownUnit(tradingUnit(listing), weightUnits) // The price is for this one.
  return {
    ...listing,
    ...shared(listing),
    weightUnit,
    minTradeWeightUnit: weightUnit,
    numUnit: knownUnit(listing.numUnit, countUnits),
    num: listing.num ? String(listing.num) : '',
    minTradeWeight: weightText(listing.minTradeWeight),
    maxTradeWeight: weightText(listing.maxTradeWeight),
    deliveryTypeName: listing.deliveryType === 0 ? '自提' : '代运',
    [LIMITS]: {
      minTradeWeight: expired.minTradeWeight,
      maxTradeWeight: expired.maxTradeWeight,
      weight: listing.weight ?? 0,
    },
  }
}

/**
 * The data to send for a row. Only a changed listing has an id, and goes back with the fields that the form doesn't show.
 * One that is published again becomes a new listing.
 */
export const itemOf = ({ id: _, ...row }: ListingRow, stored?: Listing): ListingForm['item'][number] => ({
  ...stored,
  ...row,
  attachments: row.attachments.ids,
  taxRate: row.taxRate.replace('%', ''),
})

// Changes after an entry or a choice

/** The trade limits of what is left of an expired listing, and of what is entered in its place. */
function limitsWithin(weight: Numeric, limits: NonNullable<ListingRow[typeof LIMITS]>): Record<Limit, string> {
  const within = (name: Limit) => weightText(limits[name] && Math.min(limits[name], Number(weight)))
  return { minTradeWeight: within('minTradeWeight'), maxTradeWeight: within('maxTradeWeight') }
}

/** The trade limits of an expired listing follow its weight, up to what they were. One that was typed stays. */
export function typeWeight(row: ListingRow, weight: string): void {
  const limits = row[LIMITS]
  if (limits && Number(weight)) {
    const [before, now] = [limitsWithin(limits.weight, limits), limitsWithin(weight, limits)]
    for (const name of ['minTradeWeight', 'maxTradeWeight'] as const)
      if (Number(row[name]) === Number(before[name])) row[name] = now[name]
    row[LIMITS] = { ...limits, weight: Number(weight) }
  }
  row.weight = weight
}

export function chooseCountUnit(row: ListingRow, unit: string): void {
  row.numUnit = unit
  if (unit === UNLIMITED) row.num = '0'
}

/** Also changes the trading unit, if the listing has one, because the price and the trade limits are shown in it. */
export function chooseWeightUnit(row: ListingRow, unit: string): void {
  row.weightUnit = unit
  if (unit === UNLIMITED) row.weight = '0'
  else if (row.minTradeWeightUnit) row.minTradeWeightUnit = unit
}

export function chooseDelivery(row: ListingRow, type: number): void {
  row.deliveryType = type
  row.deliveryTypeName = getLabelName(type, deliveryTypeOpts)
}

// Checks

const isWeight = (text: string) => isDecimal(text, 6, 4)
const isLimited = ({ weightUnit }: ListingRow) => weightUnit !== UNLIMITED
/** Whether one amount is larger than the other. False if one of them is missing. */
const isAbove = (one: Numeric, other: Numeric) => !isEmpty(one) && !isEmpty(other) && Number(one) > Number(other)

export function rowChecks(row: ListingRow, side: ListingSide, head: { startTime: string }): Check<ListingRow>[] {
  const { weight, maxTradeWeight } = row
  const places = `${side.weightComplaint}请保留6位正整数,4位小数`

  const boundChecks = (field: 'minTradeWeight' | 'maxTradeWeight', name: string): Check<ListingRow>[] => [
    [field, `请输入${name}`],
    [field, places, each => !isWeight(each[field])],
    [field, `${name}不能为0`, each => isLimited(each) && isZeroAmount(each[field])],
    [field, `请输入不大于${weight}的值`, each => isLimited(each) && isAbove(each[field], each.weight)],
  ]

  return [
    ['breed', '请选择品种'],
    ['spec', '请输入规格'],
    [side.yard, `请输入${side.yardLabel}`],
    [side.place, `请选择${side.placeLabel}`],
    ['num', '请输入6位正整数', ({ num }) => !countReg.test(num)],
    ['num', '不能为0', ({ num, numUnit }) => numUnit !== UNLIMITED && isZeroAmount(num)],
    ['weight', '请输入重量'],
    ['weight', places, each => !isWeight(each.weight)],
    ['weight', '不能为0', each => isLimited(each) && isZeroAmount(each.weight)],
    ['price', '请输入单价'],
    ...amountChecks('price', 6),
    ...boundChecks('minTradeWeight', '最少交易量'),
    [
      'minTradeWeight',
      `请输入不大于${maxTradeWeight}的值`,
      each => isLimited(each) && isAbove(each.minTradeWeight, each.maxTradeWeight),
    ],
    ...boundChecks('maxTradeWeight', '最大交易量'),
    ['deliveryEndTime', '请选择交货截止日期'],
    ['deliveryEndTime', `所选日期需大于等于${side.dateLabel}`, each => each.deliveryEndTime < head.startTime],
    ['transportEndTime', '请选择验货截止日期'],
    ['transportEndTime', '所选日期需大于等于交货截止日', each => each.transportEndTime < each.deliveryEndTime],
    ['attachments', '请添加图片'],
  ]
}
