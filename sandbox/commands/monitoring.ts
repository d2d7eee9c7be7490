/*
 * Handles the paid monitoring of vehicles on the road: opening the service, yearly subscriptions,
 * watching single waybills, and paying the fees. A company applies for the service first and can
 * subscribe vehicles once it is approved. Both kinds of purchase compute a fee in hundredths and
 * hand it to apply with two callbacks, check for the conditions and begin for the effects. The fee
 * itself is paid through cost_xun_tong_fee, which names the purchase by its relationCode.
 */
import dayjs from 'dayjs'
import type { Commands } from '../../src/api/commandName.ts'
import { found, type Handlers, need, refuse } from '../contract.ts'
import { allows, findById, holds, now, pageOf } from '../world/basics.ts'
import { checkLatestBankCode } from '../world/codes.ts'
import { fleetOf } from '../world/fleet.ts'
import { checkStatus, findBill, WAYBILL_STATUS } from '../world/freight.ts'
import { later } from '../world/later.ts'
import { tellCompany } from '../world/messages.ts'
import {
  addMonitoringOrder,
  apply,
  billOf,
  FREE_VEHICLE,
  monitoringOrders,
  payFee,
  subscribe,
  subscriptions,
  TRIP_FEE,
  watch,
  watchOf,
  YEAR_FEE,
} from '../world/monitoring.ts'
import { companyOf } from '../world/people.ts'

/**
 * The delay passed to later between an application and its approval.
 */
const APPROVAL_TIME = 20_000

export const monitoring = {
  open_xun_tong_audit_apply(_, user) {
    const company = companyOf(user)
    if (company.openXunTong) throw refuse('请勿重复申请')
    // The state goes from unset to 1 while the application is pending and to 2 once the service is
    // open. Any value already set blocks a second application.
    company.openXunTong = 1
    later(APPROVAL_TIME, () => {
      company.openXunTong = 2
      tellCompany(company, {
        msgType: '在途监控',
        simpleContent: '贵公司的在途监控服务已开通，可以订阅车辆。',
        appJumpUrl: '/pages/onLineMonitor/mySubscriptions',
      })
    })
    return 1
  },

  // A subscription is current while its end time lies after now. A subFlag of 1 lists the current
  // ones and any other value lists those that have ended.
  page_vehicle_sub_info: ({ subFlag, ...query }, user) =>
    pageOf(
      subscriptions.filter(
        ({ company, subEndTime }) => company === user.company && subEndTime > now() === (subFlag === 1),
      ),
      query,
    ),
  vehicle_sub_apply({ subApplyItems }, user) {
    const company = companyOf(user)
    if (company.openXunTong !== 2) throw refuse('请先开通在途监控服务')
    const items = subApplyItems.map(({ id, year }) => {
      // The condition is negated as a whole so that NaN or a missing year fails too.
      if (!(year >= 1 && year <= 5)) throw new Error(`订阅年限${year}不正确`)
      const vehicle = findById(fleetOf(user).vehicles, id)
      return { vehicle, year, fen: vehicle.vehicleNo === FREE_VEHICLE ? 0 : YEAR_FEE * year }
    })
    return apply({
      company,
      fen: items.reduce((sum, { fen }) => sum + fen, 0),
      // Kept apart from the preparation above so that subFlag is read when apply calls this, not
      // when the request arrives.
      check() {
        const taken = items.find(({ vehicle }) => vehicle.subFlag === 1)
        if (taken) throw refuse(`${taken.vehicle.vehicleNo}已订阅`)
      },
      begin() {
        for (const {
          vehicle: { vehicleNo },
          year,
          fen,
        } of items) {
          // The years count from the moment begin runs. The fee is kept in hundredths, so 1500 is
          // recorded as 15.
          subscribe(company, vehicleNo, dayjs().add(year, 'year').valueOf())
          addMonitoringOrder(company, { vehicleNo, subType: 0, subAmt: fen / 100 })
        }
      },
    })
  },

  xun_tong_query_bill_vehicle_detail: ({ vehicleNo, id }, user) =>
    findBill(user, id)
      .vehicles.filter(vehicle => holds(vehicle.vehicleNo, vehicleNo))
      .map(vehicle => {
        const { id, vehicleId, vehicleNo, vehicleColour } = vehicle
        return { id, vehicleId, vehicleNo, vehicleColor: vehicleColour, ...watchOf(vehicle) }
      }),
  xun_tong_watch_apply({ billId, items }, user) {
    const bill = findBill(user, billId)
    // The id and the vehicleId must both match one vehicle of this waybill, otherwise the request
    // is refused.
    const wanted = items.map(item => {
      need(item, 'id', 'vehicleId', 'watchType')
      return {
        ...item,
        vehicle: found(
          bill.vehicles.find(({ id, vehicleId }) => id === item.id && vehicleId === item.vehicleId),
          '车辆不在该运单中',
        ),
      }
    })
    /** The fee of a vehicle, for one side or both. */
    const feeFor = (watchType: number) => TRIP_FEE * (watchType === 3 ? 2 : 1)
    return apply({
      company: companyOf(user),
      fen: wanted.reduce((sum, { watchType }) => sum + feeFor(watchType), 0),
      check() {
        checkStatus(bill, WAYBILL_STATUS.underWay)
        // Watch types are bits: 1 and 2 stand for one side each and 3 for both. If 1 is already
        // watched, asking for 3 gives 3 & 1 = 1 and is refused, while asking for 2 gives 0 and
        // passes.
        const taken = wanted.find(({ vehicle, watchType }) => watchOf(vehicle).xunTongWatchType & watchType)
        if (taken) throw refuse(`${taken.vehicle.vehicleNo}已被该账户监控`)
      },
      begin() {
        for (const { vehicle, watchType } of wanted) {
          watch(vehicle, watchType)
          addMonitoringOrder(companyOf(user), {
            ...billOf(bill),
            vehicleNo: vehicle.vehicleNo,
            subAmt: feeFor(watchType) / 100,
          })
        }
      },
    })
  },

  page_vehicle_order_info: ({ vehicleNo, subTypeList, invoiceStatus, ...query }, user) =>
    pageOf(
      monitoringOrders.filter(
        order =>
          order.company === user.company &&
          holds(order.vehicleNo, vehicleNo) &&
          allows(subTypeList, Number(order.subType)) &&
          allows(invoiceStatus, Number(order.invoiceStatus)),
      ),
      query,
    ),

  cost_xun_tong_fee(request, user) {
    need(request, 'performanceType', 'transamt', 'relationCode')
    // The bank code is checked before the payment is attempted, so the order of these two calls
    // matters.
    checkLatestBankCode(user, request.verifyCode)
    return payFee(user, request.relationCode, request.transamt)
  },
} satisfies Handlers<Commands>
