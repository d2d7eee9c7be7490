/*
 * Serves the commands for shipping a pick-up, correcting the shipped quantities and vehicles, and
 * applying for or cancelling a pick-up. Every read or submit of a shipment first looks the pick-up
 * up for the user and checks its status, so both halves of one screen refuse under the same
 * condition. Reads then turn the pick-up into a bill, while submits hand the form to ship. The
 * import without names is there only for what that module does when it loads.
 */
import type { Commands } from '../../src/api/commandName.ts'
import type { BillToShip, Shipment } from '../../src/api/commands/shipments.ts'
import { type Handlers, need, refuse } from '../contract.ts'
import { filesOf } from '../world/files.ts'
import { findOrder } from '../world/orders.ts'
import type { Person } from '../world/people.ts'
import { applyForPickUp, cancelPickUp, findPickUp, PICK_UP_STATUS, type PickUp, ship } from '../world/pickUps.ts'
import '../world/shipments.ts'
import { pickUpItem, platesOf, wantedOf } from './pickUps.ts'

/** A bill to ship. It may have no vehicle. */
const billOf = (pickUp: PickUp): BillToShip => ({
  deliveryNo: pickUp.deliveryNo,
  orderCode: pickUp.order.orderCode,
  orderType: pickUp.order.orderType,
  vehicleNos: platesOf(pickUp),
  applyTime: pickUp.applyTime,
  companyName: pickUp.buyer.name,
  mobile: pickUp.order.buzMobile,
  resourceCompanyName: pickUp.seller.name,
  resourceMobile: '13800000003',
  deliveryItemList: pickUp.lines.map(line => pickUpItem(line, pickUp.order)),
  vehicleInfoList: pickUp.vehicles,
})

const toShip = (user: Person, id: string): PickUp =>
  findIn(user, id, PICK_UP_STATUS.waitsForShipping, '该提单已发货或已作废')
/**
 * A correction is possible only between shipping and signature, so its message differs from the
 * one for a first shipment.
 */
const shipped = (user: Person, id: string): PickUp =>
  findIn(user, id, PICK_UP_STATUS.waitsForSignature, '该提单已签收，不可修改发货')

function findIn(user: Person, id: string, status: number, mess: string): PickUp {
  const pickUp = findPickUp(user, id)
  if (pickUp.status !== status) throw refuse(mess)
  return pickUp
}

/**
 * Serves the first submit and the later correction alike. The lookup made by the caller has
 * already settled which status is allowed, so nothing here checks it again.
 */
function keep(pickUp: PickUp, form: Shipment, user: Person): void {
  need(form, 'deliveryItemList', 'vehicleInfoList')
  ship(pickUp, form.deliveryItemList, form.vehicleInfoList, user.userName)
}

export const shipments = {
  delivery_send_goods_detail: ({ id }, user) => billOf(toShip(user, id)),
  delivery_send_goods_submit: (form, user) => keep(toShip(user, form.id), form, user),
  update_delivery_send_goods_detail: ({ id }, user) => billOf(shipped(user, id)),
  update_delivery_send_goods_submit: (form, user) => keep(shipped(user, form.id), form, user),

  save_delivery_seller(form, user) {
    need(form, 'orderId', 'applyTime', 'itemDTOList', 'vehicleInfoDTOS')
    const order = findOrder(user, form.orderId)
    // The times are taken out of each vehicle and put back as epoch milliseconds; the other
    // vehicle fields pass through unchanged.
    applyForPickUp(order, wantedOf(order, form.itemDTOList), user, {
      files: filesOf(form.attachmentIds),
      vehicles: form.vehicleInfoDTOS.map(({ startTime, endTime, ...vehicle }) => ({
        ...vehicle,
        startTime: Date.parse(startTime),
        endTime: Date.parse(endTime),
      })),
    })
  },
  cancel_delivery_seller: ({ deliveryId }, user) => cancelPickUp(findPickUp(user, deliveryId), user.userName),
} satisfies Handlers<Commands>
