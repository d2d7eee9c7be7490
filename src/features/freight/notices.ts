import type { DeliveryReceipt, FreightItem } from '@/api/records/freight'
import { CLEARLY } from '@/features/deliveries/excess'
import { TRUCKLOAD } from '@/features/deliveries/rest'
import { bigAdd, bigMinus, type Numeric, totalOf } from '@/util/bigNumberHelpers'
import { isFar } from '@/util/farPrice'
import { numToThs, sumFormat } from '@/util/utils'

/**
 * For the questions before steps on freight: what would change the answer, with its figures. Empty where nothing is
 * unusual.
 */

const tons = (weight: Numeric) => `${numToThs(Number(weight))}吨`

/** Trucks come whole: a few tons more than there are to carry is usual. */
const isSurplus = (weight: Numeric, wanted: Numeric): boolean => Number(weight) > Number(wanted) * CLEARLY

/** Offering clearly more than there is to carry, which may be nothing any more. */
export const capacityNotice = (capacity: Numeric, what: '待供运力' | '运输重量', wanted: Numeric): string =>
  isSurplus(capacity, wanted) ? `可供运力${tons(capacity)}，超过${what}${tons(wanted)}。` : ''

/** A price that must be a slip, measured by the most that the shipper wants to pay. */
export const priceNotice = (name: '运输单价' | '金额', price: Numeric, ceiling: Numeric): string =>
  isFar(price, ceiling) ? `${name}${sumFormat(price)}元，与拦标价${sumFormat(ceiling)}元相差较大。` : ''

/** How much of a demand's weight is covered by quotes: those accepted before, and those to accept now. */
export interface Coverage {
  wanted?: number
  confirmed?: number
  chosen: number
}

const covered = ({ confirmed, chosen }: Coverage) => bigAdd(confirmed, chosen)
/** For the last few hundred kilograms no other truck comes. */
export function isCovered(coverage: Coverage): boolean {
  const { wanted } = coverage
  const sum = covered(coverage)
  return !!wanted && !isSurplus(wanted, sum) && bigMinus(wanted, sum) < TRUCKLOAD
}

/** Accepting clearly more than is asked for, or ending the demand with less. */
export function coverageNotice(coverage: Coverage, isEnd: boolean): string {
  const { wanted, chosen } = coverage
  const sum = covered(coverage)
  if (!wanted) return ''
  if (chosen && isSurplus(sum, wanted)) return `本次确认后共${tons(sum)}，超过需求的${tons(wanted)}。`
  return isEnd && !isCovered(coverage) ? `其余${tons(bigMinus(wanted, sum))}无人承运。` : ''
}

/** What tells two trips of one truck apart, once they are to be settled. */
const weightOf = ({ settleWeight = 1 }: { settleWeight?: Numeric }): number => Number(settleWeight)

/** A plate that stands twice is settled twice, each time with all that the truck has brought. */
export function plateNotice(vehicles: readonly { vehicleNo?: string; settleWeight?: Numeric }[]): string {
  const twice = vehicles.filter(
    (one, index) =>
      one.vehicleNo &&
      weightOf(one) &&
      vehicles.findIndex(each => each.vehicleNo === one.vehicleNo && weightOf(each) === weightOf(one)) < index,
  )
  const plates = new Set(twice.map(({ vehicleNo }) => vehicleNo))
  return plates.size ? `${[...plates].join('、')}重复出现，可能重复结算。` : ''
}

type Weighed = { [Name in 'deliveryWeight' | 'transportWeight' | 'transportCinderWeight']?: Numeric } & Pick<
  DeliveryReceipt,
  'vehicleNo'
>

/** A slip in the weights of one truck: they differ clearly, or the slag was typed in kilograms. */
function slipsIn({ vehicleNo, deliveryWeight, transportWeight, transportCinderWeight }: Weighed): string {
  const [less, more] = [Number(deliveryWeight), Number(transportWeight)].sort((a, b) => a - b)
  const slips = [
    more > less * CLEARLY ? `发货${tons(deliveryWeight)}，收货${tons(transportWeight)}，相差较大。` : '',
    Number(transportCinderWeight) * 10 > Number(transportWeight)
      ? `收货${tons(transportWeight)}，扣渣${tons(transportCinderWeight)}，扣渣较多。`
      : '',
  ]
  return slips.map(slip => slip && `${vehicleNo}${slip}`).join('')
}

/** A slip in the trucks' weights, which are what is paid. Together they may also be more than was to be carried. */
export function receiptNotice(
  receipts: readonly Weighed[] | null | undefined,
  items: readonly FreightItem[] | null | undefined,
): string {
  const slips = (receipts ?? []).map(slipsIn).join('')
  if (slips) return slips
  const [sum, capacity] = [totalOf(receipts ?? [], 'transportWeight'), totalOf(items ?? [], 'transportCapacity')]
  return capacity && isSurplus(sum, capacity) ? `收货共${tons(sum)}，远超可供运力${tons(capacity)}。` : ''
}
