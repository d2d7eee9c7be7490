/*
 * Serves the order pages: search and totals, confirmation, closing, the end of pick-up, and the
 * details of deliveries, settlements, logs and files. Single orders are fetched for the user
 * through findOrder or findOrderByCode, and the handlers then change the order object in place.
 * The status number steers what is allowed, and a locked order can be neither closed nor finished.
 * Confirming an order with a bond is split in two, because the status changes only when the bond
 * is paid. The firstOrders module is imported only for its side effects.
 */
import type { Commands } from '../../src/api/commandName.ts'
import type { OrderDelivery, OrderQuery } from '../../src/api/commands/orders.ts'
import type { OrderRow } from '../../src/api/records/order.ts'
import { type Handlers, need, refuse } from '../contract.ts'
import { allows, DAY, flag, holds, pageOf, total } from '../world/basics.ts'
import { owe, waive } from '../world/custody.ts'
import { dealsOf, sideOf, tellOtherSide, writeLog } from '../world/deals.ts'
import { filesOf } from '../world/files.ts'
import '../world/firstOrders.ts'
import { freightLog } from '../world/freight.ts'
import { findOrder, findOrderByCode, type Order, orders as allOrders } from '../world/orders.ts'
import { guarantee, releaseAll } from '../world/papers.ts'
import { type Person, proveTypeOf } from '../world/people.ts'
import { PICK_UP_STATUS, type PickUp, pickUpsOf, startOf } from '../world/pickUps.ts'
import { endPickUp } from '../world/settlements.ts'
import { platesOf } from './pickUps.ts'
import { changesOf, settledOf } from './settlements.ts'

/** The latest come first. */
function search(query: OrderQuery, user: Person): Order[] {
  // The filters are taken apart here because some are required and others optional. The code, the
  // time bounds and the status list are used directly, while the rest go through holds and allows.
  const {
    orderUserType,
    orderCode,
    beginTime,
    endTime,
    orderStatusList,
    buzUserLike,
    deliveryTypeList,
    transportModeList,
  } = query
  // endTime marks the start of the last day. Adding DAY and comparing with less than includes that
  // whole day but not the first moment of the next.
  return dealsOf(allOrders, user, orderUserType)
    .filter(
      order =>
        order.orderCode.includes(orderCode) &&
        order.createTime >= beginTime &&
        order.createTime < endTime + DAY &&
        orderStatusList.includes(order.orderStatus) &&
        holds(order.buzUser, buzUserLike) &&
        allows(deliveryTypeList, order.deliveryType) &&
        allows(transportModeList, order.transportMode),
    )
    .sort((a, b) => b.orderCode.localeCompare(a.orderCode))
}

/**
 * The row depends on who asks, since the delivery buttons are shown only to the buyer.
 */
function rowOf(order: Order, user: Person): OrderRow {
  const isBuyer = order.buyer === user.company
  // Signed numbers are added up over the lines of all pick-ups of the order.
  const signed = pickUpsOf(order).flatMap(({ lines }) => lines)
  const { orderId, orderCode, orderStatus, orderType, lockStatus, deliveryType, transportMode, sumAmt } = order
  return {
    orderId,
    orderCode,
    orderStatus,
    orderType,
    lockStatus,
    deliveryType,
    transportMode,
    sumAmt,
    orderSumNum: order.sumNum,
    orderWeight: order.weight,
    orderSignNum: total(signed, 'signNum'),
    orderSignWeight: total(signed, 'signWeight'),
    orderSettleWeight: settledOf(order).weight,
    transportCity: order.transportCity,
    buzUser: order.buzUser,
    buzMobile: order.buzMobile,
    saleChannelName: order.saleChannelName,
    showDelivery: flag(isBuyer),
    showDeliveryCompute: flag(isBuyer),
    showClose: flag(isOpen(order)),
  }
}

/**
 * Each line starts from the order item, and its num and weight are then replaced by the signed
 * values. The spread must therefore stay first.
 */
const deliveryOf = (pickUp: PickUp): OrderDelivery => ({
  deliveryNo: pickUp.deliveryNo,
  deliveryStatus: pickUp.status,
  deliveryApplyTime: pickUp.applyTime,
  startAddress: startOf(pickUp),
  endAddress: pickUp.order.transportCity,
  vehicleNo: platesOf(pickUp),
  orderDeliveryItemList: pickUp.lines.map(({ item, num, weight, deliverNum, deliverWeight, signNum, signWeight }) => ({
    ...item,
    deliveryNum: num,
    deliveryWeight: weight,
    outStockNum: deliverNum,
    outStockWeight: deliverWeight,
    num: signNum,
    weight: signWeight,
  })),
})

/** Whether nothing has been shipped yet. */
const isOpen = ({ orderStatus, lockStatus }: Order): boolean => [3, 32, 33].includes(orderStatus) && !lockStatus

/**
 * Also exported, so that other modules can close an order under the same conditions. The check
 * must come before the status changes, because status 99 no longer counts as open.
 */
export function closeOrder({ id }: { id: number }, user: Person): void {
  const order = findOrder(user, id)
  if (!isOpen(order)) throw refuse('订单当前状态不可关闭')
  order.orderStatus = 99
  releaseAll(order)
  writeLog(order, user.userName, '关闭订单')
}

/** Files that are on the order itself. */
function removeFiles(order: Order, ids: string[]): void {
  // Files are stored in groups, one for each upload. Ids are compared as strings, and an order
  // without attachments yields undefined here.
  const left = order.files.orderAttachList?.map(group => group.filter(({ id }) => !ids.includes(String(id))))
  // Groups that lost their last file are dropped. The files object is replaced, and its other
  // lists are carried over.
  order.files = { ...order.files, orderAttachList: left?.filter(group => group.length) }
}

export const orders = {
  page_order(query, user) {
    need(query, 'beginTime', 'endTime')
    return pageOf(
      search(query, user).map(order => rowOf(order, user)),
      query,
    )
  },
  // Totals cover every order that the search finds, not just the page on display.
  query_sum_Info(query, user) {
    const found = search(query, user)
    return { sumOrderNum: total(found, 'sumNum'), sumOrderWeight: total(found, 'weight') }
  },
  query_order_detail({ orderId }, user) {
    const order = findOrder(user, orderId)
    return { orderAO: { ...order, qualityCheckAttachList: order.files.qualityCheckAttachList } }
  },

  confirm_order({ id, status }, user) {
    const order = findOrder(user, id)
    // Only status 2 awaits confirmation, so a second decision on the same order is refused.
    if (order.orderStatus !== 2) throw refuse('订单已处理，请勿重复操作')
    const side = sideOf(order, user)
    // Kept as a function because it runs either at once or later, when the bond is paid. The link
    // in the message uses 1 - side, since the other party sees the order from the opposite side.
    const decide = () => {
      order.orderStatus = status === '通过' ? 3 : 99
      writeLog(order, user.userName, '订单确认', status)
      tellOtherSide(order, user, {
        msgType: '订单确认',
        simpleContent: `订单${order.orderCode}已${status}`,
        appJumpUrl: `/pages/sellerCenter/orderManage/detail?id=${id}&orderUserType=${1 - side}`,
      })
    }
    // A rejection, or an order without a bond, needs no payment. Any bond payment noted for this
    // order code is waived and the decision takes effect at once.
    if (status !== '通过' || !order.bond) {
      waive(order.orderCode)
      decide()
      return {}
    }
    // Confirmed only when the bond has been paid.
    owe(order.orderCode, (payer, bond) => {
      // Until this callback runs, the order stays at status 2. The decision is made before the
      // guarantee is entered, and the guarantee records the payer, who may differ from the user
      // who confirmed.
      decide()
      guarantee(order, side, bond, payer.userName)
    })
    // Gives the client the code and the amount for the bond payment, whereas the empty object
    // above means that nothing is due.
    return { column1: order.orderCode, column2: order.bond }
  },
  order_finish_delivery({ id }, user) {
    const order = findOrder(user, id)
    // Pick-up can be finished only from status 3 or 31, and not while the order is locked.
    if (![3, 31].includes(order.orderStatus) || order.lockStatus) throw refuse('订单当前状态不可提货完成')
    endPickUp(order)
    writeLog(order, user.userName, '提货完成')
  },
  close_wait_sign_order: closeOrder,

  query_delivery_detail({ orderId }, user) {
    const order = findOrder(user, orderId)
    const pickUps = pickUpsOf(order)
    // Void pick-ups do not count in the totals, but they still appear in the delivery list below.
    const lines = pickUps.filter(({ status }) => status !== PICK_UP_STATUS.void).flatMap(pickUp => pickUp.lines)
    return {
      orderNum: order.sumNum,
      orderWeight: order.weight,
      applyNum: total(lines, 'num'),
      applyWeight: total(lines, 'weight'),
      outStockNum: total(lines, 'deliverNum'),
      outStockWeight: total(lines, 'deliverWeight'),
      signNum: total(lines, 'signNum'),
      signWeight: total(lines, 'signWeight'),
      numUnit: '件',
      weightUnit: '吨',
      orderDeliveryList: pickUps.map(deliveryOf),
    }
  },
  query_settlement_detail({ orderId }, user) {
    const { weight, amount, settlements } = settledOf(findOrder(user, orderId))
    return { orderSettleWeight: weight, orderSettleAmount: amount, weightUnit: '吨', orderSettleAOList: settlements }
  },
  // Lists vehicles of signed pick-ups only. The transport number swaps the first two characters of
  // the delivery number for QS, so AB0012 becomes QS0012.
  query_vehicle_info: ({ orderId }, user) =>
    pickUpsOf(findOrder(user, orderId))
      .filter(({ signTime }) => signTime)
      .flatMap(({ vehicles, deliveryNo, shipTime, signTime }) =>
        vehicles.map(({ vehicleNo = '', startAddress = '', endAddress = '' }) => ({
          transportNo: `QS${deliveryNo.slice(2)}`,
          vehicleNo,
          startAddress,
          endAddress,
          startTime: shipTime,
          endTime: signTime,
        })),
      ),
  order_change: ({ orderId }, user) => ({ orderChangeItemVOList: changesOf(findOrder(user, orderId)) }),
  // Without an orderUserType the code is looked up in the freight log, otherwise in the log of the
  // order.
  query_sys_record_log_detail: ({ orderCode, orderUserType }, user) => ({
    sysRecordLogList: orderUserType === undefined ? freightLog(user, orderCode) : findOrderByCode(user, orderCode).log,
  }),

  query_sys_attach_detail(query, user) {
    const { files } = findOrder(user, query.orderId)
    // The mere presence of onlyOrder selects the short form, whatever its value. It merges all
    // groups into one, so an order without attachments gives a single empty group.
    return 'onlyOrder' in query ? { orderAttachList: [(files.orderAttachList ?? []).flat()] } : files
  },
  order_upload_files({ id, attachmentIds }, user) {
    const order = findOrder(user, id)
    // Each upload is added as a group of its own after the existing ones.
    order.files = { ...order.files, orderAttachList: [...(order.files.orderAttachList ?? []), filesOf(attachmentIds)] }
    writeLog(order, user.userName, '上传附件')
  },
  remove_order_files({ id, attachmentId }, user) {
    const order = findOrder(user, id)
    removeFiles(order, [String(attachmentId)])
    writeLog(order, user.userName, '删除附件')
  },
  // Takes several ids as one comma-separated string and, unlike remove_order_files, writes nothing
  // to the log.
  logic_remove_order_files: ({ id, attachmentIds }, user) => removeFiles(findOrder(user, id), attachmentIds.split(',')),

  get_user_info_prove_type: (_, user) => proveTypeOf(user),
} satisfies Handlers<Commands>
