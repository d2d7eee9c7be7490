import type { SysAttachment } from '@/api/records/attachment'
import type { FreightTerms, SettlementRecord, FreightSettlementRow } from '@/api/records/freight'
import type { Check } from '@/composables/useForm'
import { vehicleColours } from '@/config/appConfig'
import { totalOf } from '@/util/bigNumberHelpers'
import { isEmpty } from '@/util/isEmpty'
import { isDecimal } from '@/util/pcValidate'
import { getLabelName, sumFormat, toFixed } from '@/util/utils'
import { amountLeft, type Figures, priceLeft, quotient, withTotals } from './arithmetic'
import { plateNotice } from './notices'
import { isLumpSum } from './vocabulary'

/** A vehicle on the form that settles a waybill. It keeps all fields that it was loaded with. */
export interface RowToSettle extends Omit<FreightSettlementRow, keyof Figures>, Figures {
  vehicleColourName: string
  keyId: string
}

/**
 * Fills the form for a vehicle. A first settlement starts with the contract's price. For a lump sum, the platform sends
 * each vehicle's share, and the price is calculated from it. So are all numbers that the platform has left out.
 */
export function rowToSettle(
  row: FreightSettlementRow,
  index: number,
  isFirst: boolean,
  terms: Pick<FreightTerms, 'competeType'> = {},
): RowToSettle {
  const settleWeight = row.settleWeight ? toFixed(row.settleWeight, 4) : ''
  const known: Figures = {
    settleWeight,
    settlePrice: toFixed(isFirst ? row.quotePrice : row.settlePrice),
    settleAmount: toFixed(row.settleAmount),
    depositFare: String(row.depositFare ?? ''),
    settleTotalAmount: 0,
    // A truck's share of a lump sum says nothing about its weight.
    unweighed: !settleWeight && !isLumpSum(terms),
  }
  const isByAmount = known.unweighed || (isFirst && isLumpSum(terms))
  const reckon = isByAmount ? amountLeft : row.settleAmount ? withTotals : priceLeft
  const reckoned = reckon(known)
  return {
    ...row,
    ...reckoned,
    settleTotalAmount: row.settleTotalAmount || reckoned.settleTotalAmount,
    settleTotalPrice: row.settleTotalPrice || reckoned.settleTotalPrice,
    vehicleColourName: getLabelName(row.vehicleColour, vehicleColours),
    keyId: `${Date.now()}${index}`,
  }
}

/** Settlements without effect: refused by the shipper, or withdrawn by the provider. */
const ENDED = [3, 9]

/** The vehicles of the last settlement if that has ended without effect. */
export function refusedRows(settlements: readonly SettlementRecord[] | null | undefined): FreightSettlementRow[] {
  const [last] = [...(settlements ?? [])].sort((one, other) => (other.settleTime ?? 0) - (one.settleTime ?? 0))
  return last?.status && ENDED.includes(last.status) ? (last.dlvySettleItemList ?? []) : []
}

/** The vouchers of all vehicles. Several may share one. */
export const vouchersOf = (rows: readonly FreightSettlementRow[]): SysAttachment[] => {
  const files = rows.flatMap(({ settleAttachmentList }) => settleAttachmentList ?? [])
  return files.filter(({ id }, index) => files.findIndex(file => file.id === id) === index)
}

/** The row of a vehicle in another version. A plate that stands there twice is found at its own place. */
export function sameVehicle(
  { vehicleNo }: FreightSettlementRow,
  index: number,
  version: readonly FreightSettlementRow[],
): FreightSettlementRow | undefined {
  const isSame = (other?: FreightSettlementRow) => other?.vehicleNo === vehicleNo
  return isSame(version[index]) ? version[index] : version.find(isSame)
}

/**
 * Fills the form for a vehicle that is settled for the first time, or again after a refusal. Then it begins with what was
 * refused. A new weight gives a new amount, except for a lump sum.
 */
export function rowToSettleAgain(
  row: FreightSettlementRow,
  index: number,
  refused: readonly FreightSettlementRow[],
  terms: Pick<FreightTerms, 'competeType'> = {},
): RowToSettle {
  const before = sameVehicle(row, index, refused)
  if (!before) return rowToSettle(row, index, true, terms)
  const { settlePrice, depositFare } = before
  const settleWeight = isEmpty(row.settleWeight) ? before.settleWeight : row.settleWeight
  const isAmountKept = isLumpSum(terms) || Number(settleWeight) === Number(before.settleWeight)
  const settleAmount = isAmountKept ? before.settleAmount : undefined
  const totals = { settleTotalAmount: undefined, settleTotalPrice: undefined }
  const settled = { ...row, settleWeight, settlePrice, settleAmount, depositFare, ...totals }
  // A weight that was worked out from the amount before isn't weighed now either.
  const unweighed = !row.settleWeight && !isLumpSum(terms)
  return { ...rowToSettle(settled, index, isLumpSum(terms), terms), unweighed }
}

/** What was settled for a vehicle: stored, or as it was typed. */
type Settled = { [Name in 'settleWeight' | 'settlePrice' | 'settleAmount']?: number | string } & Pick<
  FreightSettlementRow,
  'quotePrice' | 'vehicleNo'
>

/** The vehicle has delivered nothing. It is settled beside the others, with the fee for its waiting. */
const isIdle = ({ settleWeight, settleAmount }: Settled): boolean => !Number(settleWeight) && !Number(settleAmount)

/** For the provider: a weight may also be missing because the platform doesn't know it. */
export function idleNotice(rows: readonly Settled[]): string {
  const plates = rows.filter(isIdle).map(({ vehicleNo }) => vehicleNo)
  return plates.length ? `${plates.join('、')}没有重量和金额，将按未送货结算。` : ''
}

// Comparison with the contract

/** A missing contract price counts as a different one. */
export const isAtContractPrice = ({ quotePrice, settlePrice }: Settled): boolean =>
  !!quotePrice && quotePrice === Number(settlePrice)

/** The agreed lump sum for all vehicles; 0 if they are paid by the ton. */
export const agreedSum = (terms: Pick<FreightTerms, 'competeType' | 'itemList'>): number =>
  isLumpSum(terms) ? totalOf(terms.itemList ?? [], 'quoteAmount') : 0

/** The truck whose price differs most from the contract, and how many others there are. */
function otherPrices(rows: readonly Settled[]): string {
  const distance = ({ settlePrice, quotePrice = 0 }: Settled) => Math.abs(Number(settlePrice) - quotePrice)
  const [{ vehicleNo = '', settlePrice, quotePrice }] = [...rows].sort((a, b) => distance(b) - distance(a))
  const agreed = quotePrice ? `合同${toFixed(quotePrice)}元/吨` : '合同没有单价'
  const others = rows.length > 1 ? `，另有${rows.length - 1}辆` : ''
  return `${vehicleNo}结算${toFixed(settlePrice)}元/吨，${agreed}${others}。`
}

/** What differs from the contract; empty if it is settled as agreed. */
function difference(terms: Pick<FreightTerms, 'competeType' | 'itemList'>, rows: readonly Settled[]): string {
  const [agreed, settled] = [agreedSum(terms), totalOf(rows, 'settleAmount')]
  if (agreed) return settled === agreed ? '' : `约定一口价${sumFormat(agreed)}元，结算运费${sumFormat(settled)}元。`
  const others = rows.filter(row => !isIdle(row) && !isAtContractPrice(row))
  return others.length ? `${otherPrices(others)}结算单价、合同单价不一致，` : ''
}

/** The question before settling otherwise than agreed, or a truck twice; empty if there is nothing to ask. */
export function askedAboutSum(
  terms: Pick<FreightTerms, 'competeType' | 'itemList'>,
  rows: readonly Settled[],
  more = '',
): string {
  const notice = more + plateNotice(rows) + difference(terms, rows)
  return notice && `${notice}是否确定继续提交?`
}

// Checks

const isZero = (figure: string): boolean => Number(figure) === 0
const hasLeadingZero = (figure: string): boolean => /^0[^.]/.test(figure)

/** Worked out from the amount: the limits for typed prices don't apply. */
const isPriceOfAmount = (row: RowToSettle): boolean => quotient(row.settleAmount, row.settleWeight) === row.settlePrice

const feeCheck: Check<RowToSettle> = [
  'depositFare',
  '押车费请保留5位正整数,2位小数或0',
  row => !isDecimal(row.depositFare, 5, 2),
]
const weightChecks: readonly Check<RowToSettle>[] = [
  ['settleWeight', '重量请保留6位正整数,4位小数', row => !isDecimal(row.settleWeight, 6, 4)],
  // Nobody can type a missing one: it follows from price and amount.
  ['settleWeight', '重量不能为0', row => !!row.settleWeight && isZero(row.settleWeight)],
  ['settleWeight', '请输入正确的数字格式', row => hasLeadingZero(row.settleWeight)],
  ['settlePrice', '请输入运输单价'],
  ['settlePrice', '单价请保留3位正整数,2位小数', row => !isDecimal(row.settlePrice, 3, 2) && !isPriceOfAmount(row)],
  ['settlePrice', '单价不能为0', row => isZero(row.settlePrice)],
  ['settlePrice', '请输入正确的数字格式', row => hasLeadingZero(row.settlePrice)],
]
const amountChecks: readonly Check<RowToSettle>[] = [
  ['settleAmount', '请输入金额'],
  [
    'settleAmount',
    '金额请保留7位正整数,2位小数',
    row => !isDecimal(row.settleAmount, 7, 2) || isZero(row.settleAmount),
  ],
]

/**
 * Plate and driver aren't checked: nobody could correct them here. For its share of a lump sum a truck needs no weight.
 */
export function settlementChecks(
  row: RowToSettle,
  rows: readonly RowToSettle[],
  terms: Pick<FreightTerms, 'competeType'> = {},
): readonly Check<RowToSettle>[] {
  const isPaid = (each: RowToSettle) => !isIdle(each) || !!Number(each.depositFare)
  if (isIdle(row) && rows.some(isPaid)) return [feeCheck]
  const isShare = isLumpSum(terms) && !Number(row.settleWeight)
  return [...(isShare ? [] : weightChecks), ...amountChecks, feeCheck]
}
