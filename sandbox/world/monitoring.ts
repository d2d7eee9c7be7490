import dayjs from 'dayjs'
import type { MonitoringFee } from '../../src/api/commands/monitoring.ts'
import type { FreightVehicle } from '../../src/api/records/freight.ts'
import type { MonitoringOrder, VehicleSubscription } from '../../src/api/records/monitoring.ts'
import type { PaymentResult } from '../../src/api/records/payment.ts'
import { found, refuse } from '../contract.ts'
import { DAY, newId, now } from './basics.ts'
import { carrier, type Company, hauler, recycler } from './companies.ts'
import { accountOf, pay } from './custody.ts'
import './firstFreight.ts'
import { fleetBehind } from './fleet.ts'
import { type Waybill, WAYBILL_STATUS, waybills } from './freight.ts'
import type { Person } from './people.ts'

/** The monitoring of vehicles: subscriptions, orders, and orders that wait for their payment. */

export const subscriptions: (VehicleSubscription & { company: Company; subEndTime: number })[] = []
export const monitoringOrders: (MonitoringOrder & { company: Company })[] = []

/** The fees in fen: for a vehicle and a year; for a vehicle, a waybill and each side. */
export const YEAR_FEE = 36_000
export const TRIP_FEE = 1250
/** A vehicle whose monitoring costs nothing. */
export const FREE_VEHICLE = '鄂A6203挂'

interface Applied {
  company: Company
  fen: number
  /** refuses if the monitoring has begun meanwhile */
  check: () => void
  begin: () => void
}

/** Orders that wait for their payment, by the code to pay for. */
const waiting = new Map<string, Applied>()

/** Orders monitoring. It begins when the fee has been paid, or at once if there is none. */
export function apply(applied: Applied): MonitoringFee {
  applied.check()
  const code = `JK${newId()}`
  if (applied.fen) waiting.set(code, applied)
  else applied.begin()
  return { amt: applied.fen, resourceCodeList: [code] }
}

export function payFee(user: Person, code: string, fen: number): PaymentResult {
  const applied = found(waiting.get(code), '该业务已支付，请勿重复操作')
  if (applied.company !== user.company || applied.fen !== fen) throw refuse('交易金额不正确')
  applied.check()
  const result = pay(accountOf(user), undefined, fen / 100, { transtype: 49, relationCode: code, businessType: 5 })
  waiting.delete(code)
  applied.begin()
  return result
}

/** The latest come first. */
export function addMonitoringOrder(company: Company, order: MonitoringOrder): void {
  monitoringOrders.unshift({
    company,
    subOrderCode: `XT${dayjs().format('YYYYMMDD')}${newId()}`,
    createTime: now(),
    invoiceStatus: 0,
    ...order,
  })
}

export function subscribe(company: Company, vehicleNo: string, subEndTime: number): void {
  const vehicle = found(
    fleetBehind(company).vehicles.find(vehicle => vehicle.vehicleNo === vehicleNo),
    '车辆不存在',
  )
  vehicle.subFlag = subEndTime > now() ? 1 : 0
  subscriptions.unshift({ company, vehicleNo, vehicleColor: vehicle.vehicleColor, subEndTime })
}

/** Whether a vehicle is monitored, and by whom: 1 the shipper, 2 the provider, 3 both. */
export const watchOf = ({ xunTongWatch = '未开通在途监控', xunTongWatchType = 0 }: FreightVehicle) => ({
  xunTongWatch,
  xunTongWatchType,
})

export function watch(vehicle: FreightVehicle, side: number): void {
  vehicle.xunTongWatchType = watchOf(vehicle).xunTongWatchType | side
  vehicle.xunTongWatch = '监控中'
}

export const billOf = ({ id, quoteCode, billId, billCode }: Waybill): MonitoringOrder => ({
  subType: 1,
  buzId: billId,
  buzCode: billCode,
  buzSecondId: id,
  buzSecondCode: quoteCode,
})

// What there is at the beginning

carrier.openXunTong = 2
subscribe(carrier, '鄂A6171', now() - 40 * DAY)
subscribe(carrier, '鄂A6156挂', now() + 200 * DAY)
addMonitoringOrder(carrier, {
  vehicleNo: '鄂A6171',
  subType: 0,
  subAmt: 360,
  createTime: now() - 405 * DAY,
  invoiceStatus: 2,
})
addMonitoringOrder(carrier, {
  vehicleNo: '鄂A6156挂',
  subType: 0,
  subAmt: 360,
  createTime: now() - 165 * DAY,
  invoiceStatus: 1,
})

// On one trip a vehicle is watched by nobody, one by the shipper, and one by both.
const trip = waybills.find(
  ({ buyer, seller, status }) => buyer === recycler && seller === hauler && status === WAYBILL_STATUS.underWay,
)!
trip.vehicles.slice(1).forEach((vehicle, index) => watch(vehicle, [1, 3][index]))
addMonitoringOrder(recycler, { ...billOf(trip), vehicleNo: trip.vehicles[1].vehicleNo, subAmt: 12.5 })
