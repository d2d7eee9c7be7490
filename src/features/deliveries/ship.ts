import type { BillToShip } from '@/api/commands/shipments'
import type { DeliveryVehicle, PickUpItem } from '@/api/records/delivery'
import type { Check } from '@/composables/useForm'
import { bigMinus } from '@/util/bigNumberHelpers'
import { fieldChecks, isDecimal, isNum, isZeroWeight } from '@/util/pcValidate'
import { toFixed } from '@/util/utils'
import { restText } from './rest'
import {
  deliveryDriverChecks,
  NO_COLOUR,
  type DeliveryVehicleRow,
  deliveryVehicleRows,
  vehiclesToSend,
} from './vehicles'

type Amount = 'deliverNum' | 'tareWeight' | 'grossWeight' | 'deliverWeight'

/** A line of a bill, with the loaded amounts as typed. */
export interface LineToShip extends Omit<PickUpItem, Amount>, Record<Amount, string> {}

const filled = (amount?: number): string => (amount ? String(amount) : '')

const wasShipped = ({ deliverNum, deliverWeight }: PickUpItem) => !!(deliverNum || deliverWeight)

/** The count to begin with. If other lines were shipped, a line with 0 pieces has stayed behind and keeps its 0. */
const countOf = (item: PickUpItem, items: readonly PickUpItem[]): string =>
  filled(item.deliverNum) || (!wasShipped(item) && items.some(wasShipped) ? '0' : '')

export const linesToShip = (items: readonly PickUpItem[] | null | undefined): LineToShip[] =>
  (items ?? []).map((item, _, all) => ({
    ...item,
    deliverNum: countOf(item, all),
    tareWeight: filled(item.tareWeight),
    grossWeight: filled(item.grossWeight),
    deliverWeight: filled(item.deliverWeight) && toFixed(item.deliverWeight, 4),
  }))

export const shippedLines = (lines: readonly LineToShip[]): PickUpItem[] =>
  lines.map(line => ({
    ...line,
    deliverNum: Number(line.deliverNum),
    tareWeight: Number(line.tareWeight),
    grossWeight: Number(line.grossWeight),
    deliverWeight: Number(line.deliverWeight),
  }))

/** The net weight from the two weighings. A missing one counts as 0. */
export const netWeight = ({ tareWeight, grossWeight }: LineToShip): string =>
  tareWeight || grossWeight ? toFixed(bigMinus(grossWeight, tareWeight), 4) : ''

/** Whether goods are counted, not weighed: machines and vehicles. Their weight can be left out or typed. */
export const isCounted = ({ weightUnit = '' }: Pick<LineToShip, 'weightUnit'>): boolean =>
  ['台', '辆'].includes(weightUnit)

const WEIGHTS = [
  ['tareWeight', '请输入皮重'],
  ['grossWeight', '请输入毛重'],
  ['deliverWeight', '请输入重量'],
] as const

const isWeighed = ({ tareWeight, grossWeight, deliverWeight }: LineToShip) =>
  !!(tareWeight || grossWeight || deliverWeight)

/** Of a line that stays in the yard there is nothing to weigh. */
export const isLeftOut = ({ deliverNum }: Pick<LineToShip, 'deliverNum'>): boolean => /^0+$/.test(deliverNum)

export const shippedLineChecks = (line: LineToShip): Check<LineToShip>[] => [
  ...fieldChecks('deliverNum', isNum),
  // Without weights, machines need a count.
  ...(isCounted(line) && !isWeighed(line) ? [['deliverNum', '请输入发货数量'] as const] : []),
  ...WEIGHTS.flatMap(([field, missing]): Check<LineToShip>[] => [
    ...(isCounted(line) || (isLeftOut(line) && !isWeighed(line)) ? [] : [[field, missing] as const]),
    [field, '重量请保留6位正整数,4位小数', line => !isDecimal(line[field], 6, 4)],
    ...fieldChecks(field, isZeroWeight),
  ]),
]

export const nothingShipped = (lines: readonly LineToShip[]): string | undefined =>
  lines.some(line => Number(line.deliverNum) || Number(line.deliverWeight)) ? undefined : '请至少发一种物资'

// For the question before shipping

/** What this bill can't send any more after that. */
export function lostByShipping(lines: readonly LineToShip[]): string {
  const rest = restText(lines.map(line => ({ ...line, doneNum: line.deliverNum, doneWeight: line.deliverWeight })))
  return rest && `其余${rest}不能再按此提单发货。`
}

/** The trucks that the bill loses for good, also by a correction. */
export function lostVehicles(vehicles: readonly VehicleToShip[]): string {
  const absent = vehicles.filter(({ isAbsent }) => isAbsent).map(({ vehicleNo }) => vehicleNo)
  return absent.length ? `${absent.join('、')}未到场，不能再加入此提单。` : ''
}

/** A vehicle that was announced. The seller can say that it has not come. */
export interface VehicleToShip extends DeliveryVehicleRow {
  isAbsent?: boolean
  /** The row of a bill without vehicles. It can stay empty: the goods may go by rail. */
  isSpare?: boolean
}

/** Whether a vehicle takes part in the shipment. */
export const isComing = ({ isAbsent, isSpare, ...row }: VehicleToShip): boolean =>
  !isAbsent && !(isSpare && !SPARE_FIELDS.some(field => row[field]))
const SPARE_FIELDS = ['vehicleNo', 'driver', 'phone', 'idCard', 'startTime', 'endTime'] as const

/**
 * The announced vehicles of a bill, or an empty row if there are none. Trap: a booked vehicle is stored with the same
 * time for start and arrival. Until the goods are shipped, both are unknown.
 */
export function vehiclesToShip({ vehicleInfoList, deliveryItemList }: BillToShip): VehicleToShip[] {
  const [line] = deliveryItemList ?? []
  const isShipped = deliveryItemList?.some(wasShipped)
  const named = vehicleInfoList?.length
    ? vehicleInfoList
    : [
        {
          isSpare: true,
          startAddress: line?.deliveryCity || line?.sellerMaterialName,
          endAddress: line?.transportCity ?? '',
        },
      ]
  return deliveryVehicleRows(named).map(vehicle => ({
    ...vehicle,
    vehicleNo: vehicle.vehicleNo ?? '',
    ...(!isShipped && vehicle.startTime === vehicle.endTime && { startTime: '', endTime: '' }),
  }))
}

/** Whether the vehicle has a plate. "无车牌" means that it has none, and so no plate colour. */
export const hasPlate = ({ vehicleNo }: Pick<DeliveryVehicleRow, 'vehicleNo'>): boolean =>
  vehicleNo?.trim() !== '无车牌'

const arrivesBefore = ({ startTime, endTime }: DeliveryVehicleRow) => !!startTime && !!endTime && startTime > endTime

export const shippedVehicleChecks: readonly Check<DeliveryVehicleRow>[] = [
  ['vehicleNo', '请输入车牌号'],
  ['vehicleColour', '请选择车牌号颜色', vehicle => hasPlate(vehicle) && vehicle.vehicleColour === NO_COLOUR],
  ...deliveryDriverChecks,
  ['startAddress', '请输入始发地'],
  ['endAddress', '请输入目的地'],
  ['startTime', '请选择起始运输时间'],
  ['startTime', '起始运输时间需小于送达时间', arrivesBefore],
  ['endTime', '送达时间需大于起始运输时间', arrivesBefore],
]

/**
 * The vehicles that have come, as they are sent. Without a plate the colour is left out; signing for goods sends "-".
 */
export function shippedVehicles(rows: readonly VehicleToShip[]): DeliveryVehicle[] {
  const come = rows
    .filter(isComing)
    .map(({ isAbsent: _, isSpare: __, ...row }) => ({ ...row, vehicleNo: row.vehicleNo?.trim() }))
  return vehiclesToSend(come).map(vehicle => (hasPlate(vehicle) ? vehicle : { ...vehicle, vehicleColour: undefined }))
}
