import type { DeliveryVehicle, PickUpItem } from '@/api/records/delivery'
import type { Check } from '@/composables/useForm'
import { bigMinus, type Numeric } from '@/util/bigNumberHelpers'
import { isDecimal, isInteger } from '@/util/pcValidate'
import { toFixed } from '@/util/utils'
import { driverChecks, NO_COLOUR, type VehicleRow, vehiclesToSend } from './vehicles'

type Amount = 'deliverNum' | 'tareWeight' | 'grossWeight' | 'deliverWeight'

/** A line of a bill with what the yard has loaded of it, as typed. */
export interface LineToShip extends Omit<PickUpItem, Amount>, Record<Amount, string> {}

const filled = (amount: Numeric): string => (Number(amount) ? String(amount) : '')

export const linesToShip = (items: readonly PickUpItem[] | null | undefined): LineToShip[] =>
  (items ?? []).map(item => ({
    ...item,
    deliverNum: filled(item.deliverNum),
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

/** What the scales say has been loaded; a missing weighing counts as 0. */
export const netWeight = ({ tareWeight, grossWeight }: LineToShip): string =>
  tareWeight || grossWeight ? toFixed(bigMinus(grossWeight, tareWeight), 4) : ''

/** Machines and vehicles are counted: they need no weights, and theirs is typed. */
export const isCounted = ({ weightUnit = '' }: Pick<LineToShip, 'weightUnit'>): boolean =>
  ['台', '辆'].includes(weightUnit)

const WEIGHTS = [
  ['tareWeight', '请输入皮重'],
  ['grossWeight', '请输入毛重'],
  ['deliverWeight', '请输入重量'],
] as const

export const lineChecks = (line: LineToShip): Check<LineToShip>[] => [
  ['deliverNum', '最多为6位正整数', ({ deliverNum }) => !isInteger(deliverNum) || deliverNum.length > 6],
  ...WEIGHTS.flatMap(([field, missing]): Check<LineToShip>[] => [
    ...(isCounted(line) ? [] : [[field, missing] as const]),
    [field, '重量请保留6位正整数,4位小数', line => !isDecimal(line[field], 6, 4)],
    [field, '重量不能为0', line => line[field] === '0'],
  ]),
]

/** What stands in the place of a plate where there is none. Such a vehicle has no colour either. */
export const hasPlate = ({ vehicleNo }: Pick<VehicleRow, 'vehicleNo'>): boolean => vehicleNo !== '无车牌'

const TIME_ORDER = { startTime: '起始运输时间需小于送达时间', endTime: '送达时间需大于起始运输时间' }

/** Why a vehicle can't have been on its way at these times, told from the field that was filled last. */
export const wrongTimes = ({ startTime, endTime }: VehicleRow, changed: keyof typeof TIME_ORDER): string | undefined =>
  startTime && endTime && startTime > endTime ? TIME_ORDER[changed] : undefined

export const vehicleChecks: readonly Check<VehicleRow>[] = [
  ['vehicleNo', '请输入车牌号'],
  ['vehicleColour', '请选择车牌号颜色', vehicle => hasPlate(vehicle) && vehicle.vehicleColour === NO_COLOUR],
  ...driverChecks,
  ['startAddress', '请输入始发地'],
  ['endAddress', '请输入目的地'],
  ['startTime', '请选择起始运输时间'],
  ['startTime', TIME_ORDER.startTime, vehicle => !!wrongTimes(vehicle, 'startTime')],
]

/** Where the sign-for says "-", a shipment leaves the colour out. */
export const shippedVehicles = (rows: readonly VehicleRow[]): DeliveryVehicle[] =>
  vehiclesToSend(rows).map((vehicle, index) =>
    hasPlate(rows[index]) ? vehicle : { ...vehicle, vehicleColour: undefined },
  )
