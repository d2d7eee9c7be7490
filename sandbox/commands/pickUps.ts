/*
 * Takes ordered goods from the pick-up application to the signature, and builds the lists and
 * details shown on the way. save_delivery creates a pick-up from lines of an order, save_transport
 * signs it, and update_transport signs it again with other figures. The views are built from the
 * shared pick-ups on each call through goodsOf, rowOf and signForOf, so a change in one of these
 * reaches several pages. A pick-up goes by its own id until it is signed and by signForId
 * afterwards.
 */
import type { Commands } from '../../src/api/commandName.ts'
import type { ApplicationItem } from '../../src/api/commands/pickUps.ts'
import type {
  OpenLine,
  OpenOrder,
  PickUpItem,
  PickUpRow,
  SignForDetail,
  SignForItem,
} from '../../src/api/records/delivery.ts'
import { type Handlers, need, refuse, Reply } from '../contract.ts'
import { allows, findById, flag, holds, isWithin, pageOf, timeText, total } from '../world/basics.ts'
import { dealsOf, sideOf } from '../world/deals.ts'
import { findGoods, isTransfer } from '../world/dispatch.ts'
import { filesOf } from '../world/files.ts'
import '../world/firstPickUps.ts'
import { findOrder, type Order, SOURCES } from '../world/orders.ts'
import { findPerson, type Person } from '../world/people.ts'
import {
  applyForPickUp,
  cancelPickUp,
  findPickUp,
  findSignFor,
  openOf,
  PICK_UP_STATUS,
  type PickUp,
  type PickUpLine,
  pickUps as all,
  signFor,
  startOf,
} from '../world/pickUps.ts'
import { endPickUpIfSigned } from '../world/settlements.ts'

/**
 * Gives an empty string while no vehicle is assigned.
 */
export const platesOf = ({ vehicles }: PickUp) => vehicles.map(({ vehicleNo }) => vehicleNo).join('、')

/**
 * Needs only an id and an item, so openOrder can also use it for order lines that belong to no
 * pick-up yet. Without a warehouse name the seller's material name takes its place.
 */
const goodsOf = ({ id, item }: Pick<PickUpLine, 'id' | 'item'>, order: Order) => ({
  id,
  breed: item.breed,
  spec: item.spec,
  material: item.material,
  factory: item.factory,
  price: item.price,
  numUnit: item.numUnit,
  weightUnit: item.weightUnit,
  itemDeliveryDate: item.itemDeliveryDate,
  sellerMaterialName: item.sellerMaterialName,
  warehouseName: item.warehouseName ?? item.sellerMaterialName,
  deliveryCity: order.originAddress,
  transportCity: order.transportCity,
})

/**
 * Three pairs of figures stand side by side: num and weight were applied for, deliverNum and
 * deliverWeight were shipped, transportNum and transportWeight were signed for.
 */
export const pickUpItem = (line: PickUpLine, order: Order): PickUpItem => ({
  ...goodsOf(line, order),
  num: line.num,
  weight: line.weight,
  deliverNum: line.deliverNum,
  deliverWeight: line.deliverWeight,
  tareWeight: line.tareWeight,
  grossWeight: line.grossWeight,
  transportNum: line.signNum,
  transportWeight: line.signWeight,
  weightBack: '是',
})

/**
 * The names shift against pickUpItem: num and weight are the signed figures here, and those
 * applied for move to deliveryNum and deliveryWeight. The shipped figures appear twice, also as
 * outStockNum and outStockWeight.
 */
const signForItem = (line: PickUpLine, order: Order): SignForItem => ({
  ...goodsOf(line, order),
  deliveryNum: line.num,
  deliveryWeight: line.weight,
  deliverNum: line.deliverNum,
  deliverWeight: line.deliverWeight,
  outStockNum: line.deliverNum,
  outStockWeight: line.deliverWeight,
  num: line.signNum,
  weight: line.signWeight,
  perWeight: line.item.curWeight,
  type: 0,
  tareWeight: line.tareWeight,
  grossWeight: line.grossWeight,
})

/** The status for a side. The seller has only one for all that waits to be shipped. */
const statusFor = (seller: boolean, status: number) => (seller && [6, 7].includes(status) ? 0 : status)

/**
 * The side affects only the status shown and the buttons; all other fields are the same for buyer
 * and seller.
 */
function rowOf(pickUp: PickUp, side: number) {
  const { order, status, lines } = pickUp
  const isSeller = side === 1
  // These flags drive the buttons. Both sides may cancel while the pick-up waits for vehicles or
  // shipping. The seller ships while it waits for shipping and can edit that once shipped, but
  // gets the sign button only for order type 3.
  const waits = status === PICK_UP_STATUS.waitsForShipping
  const isShipped = status === PICK_UP_STATUS.waitsForSignature
  return {
    id: pickUp.id,
    deliveryNo: pickUp.deliveryNo,
    deliveryStatus: statusFor(isSeller, status),
    orderCode: order.orderCode,
    orderType: order.orderType,
    orderTypeStr: SOURCES[order.orderType] ?? '',
    orderStatus: order.orderStatus,
    lockStatus: order.lockStatus,
    orderBuyerCompanyName: pickUp.buyer.name,
    orderSellerCompanyName: pickUp.seller.name,
    startAddress: startOf(pickUp),
    endAddress: order.transportCity,
    deliveryType: order.deliveryType,
    deliveryTypeStr: order.deliveryTypeStr,
    transportMode: order.transportMode,
    vehicleNos: platesOf(pickUp),
    deliveryNum: total(lines, 'num'),
    deliveryWeight: total(lines, 'weight'),
    outStockNum: total(lines, 'deliverNum'),
    outStockWeight: total(lines, 'deliverWeight'),
    transportNum: total(lines, 'signNum'),
    transportWeight: total(lines, 'signWeight'),
    buzUser: pickUp.buzUser,
    applyTime: pickUp.applyTime,
    applyTimeStr: timeText(pickUp.applyTime),
    deliveryItemList: lines.map(line => pickUpItem(line, order)),
    showCancelBtn: flag(waits || status === PICK_UP_STATUS.waitsForVehicles),
    showSendGoodsBtn: flag(isSeller && waits),
    showEditSendGoodsBtn: flag(isSeller && isShipped),
    showSignBtn: flag(isSeller && isShipped && order.orderType === 3),
  } satisfies PickUpRow
}

const isSigned = ({ status }: PickUp) => status === PICK_UP_STATUS.signed

/** The side that signs for the goods: the seller, if the seller has made the order. */
const signerOf = ({ order }: PickUp): number => (order.orderType === 3 ? 1 : 0)

/**
 * Describes a pick-up as a receipt, signed or not. Before the signature the id is the one that
 * save_transport takes, afterwards the one for update_transport. The edit button needs a signed
 * pick-up, the signing side and an order in status 3, 4 or 31.
 */
function signForOf(pickUp: PickUp, side: number): SignForDetail {
  const { order, lines, receipts } = pickUp
  // Side 0 is fixed because the fields taken from this row do not depend on the side.
  const row = rowOf(pickUp, 0)
  // The numbers for stock-out and signature swap the first two characters of the delivery number:
  // XX0001 gives CK0001 and, once signed, QS0001. The units come from the first line and stay
  // undefined if there is none.
  return {
    id: isSigned(pickUp) ? pickUp.signForId : pickUp.id,
    deliveryNo: pickUp.deliveryNo,
    inventoryOutNo: `CK${pickUp.deliveryNo.slice(2)}`,
    backBillStatus: receipts.length ? 1 : 0,
    transportNo: isSigned(pickUp) ? `QS${pickUp.deliveryNo.slice(2)}` : undefined,
    orderCode: order.orderCode,
    orderType: order.orderType,
    orderTypeStr: row.orderTypeStr,
    orderStatus: order.orderStatus,
    lockStatus: order.lockStatus,
    orderBuyerCompanyName: pickUp.buyer.name,
    startAddress: row.startAddress,
    endAddress: row.endAddress,
    deliveryType: order.deliveryType,
    transportMode: order.transportMode,
    vehicleNos: row.vehicleNos,
    buzUser: pickUp.buzUser,
    buzMobile: pickUp.buzMobile,
    mobile: order.buzMobile,
    resourceMobile: '13800000003',
    saleChannelName: order.saleChannelName,
    remark: pickUp.remark,
    deliveryNum: row.deliveryNum,
    deliveryWeight: row.deliveryWeight,
    outStockNum: row.outStockNum,
    outStockWeight: row.outStockWeight,
    num: row.transportNum,
    weight: row.transportWeight,
    numUnit: lines[0]?.item.numUnit,
    weightUnit: lines[0]?.item.weightUnit,
    deliveryApplyTime: pickUp.applyTime,
    deliveryApplyTimeStr: row.applyTimeStr,
    createTime: pickUp.signTime,
    createTimeStr: pickUp.signTime ? timeText(pickUp.signTime) : '',
    transportItemList: lines.map(line => signForItem(line, order)),
    deliveryItemVOS: row.deliveryItemList,
    vehicleInfoList: pickUp.vehicles,
    sysAttachmentList: pickUp.files,
    backBillLAttachmentList: receipts,
    showEditBtn: flag(isSigned(pickUp) && side === signerOf(pickUp) && [3, 4, 31].includes(order.orderStatus)),
  }
}

/**
 * Shows an order as the form for a new pick-up. Without an origin address, the material name of
 * the first line stands in.
 */
function openOrder(order: Order): OpenOrder {
  const {
    orderId: id,
    orderCode,
    orderType,
    createTime,
    buzUser,
    buzMobile,
    taxRate,
    remark,
    deliveryType,
    saleChannelName,
    transportMode,
  } = order
  // A line stays in the list while its number or its weight is still open. With 0 pieces but 1.5
  // of weight left it is kept; with both at 0 it drops out.
  return {
    id,
    orderCode,
    orderType,
    createTime,
    buzUser,
    buzMobile,
    taxRate,
    remark,
    deliveryType,
    saleChannelName,
    transportMode,
    companyName: order.buyer.name,
    resourceCompanyName: order.seller.name,
    mobile: buzMobile,
    transportCity: order.transportCity,
    originAddress: order.originAddress ?? order.orderItemAOList[0]?.sellerMaterialName,
    orderDeliveryApplyItemVOS: order.orderItemAOList
      .map((item): OpenLine => {
        const open = openOf(order, item)
        // The order of the keys matters: the last spread overrides the cities from goodsOf and the
        // materialName above it. For other order types it spreads false, which adds nothing.
        return {
          ...goodsOf({ id: item.id, item }, order),
          num: item.num,
          weight: item.weight,
          curWeight: item.curWeight,
          itemAmt: item.amount,
          weightTypeStr: '过磅',
          materialName: item.sellerMaterialName,
          waitApplyNum: open.num,
          waitApplyWeight: open.weight,
          // For orders that the seller has made or booked, the buyer's city and yard are in the other fields.
          ...([3, 4].includes(order.orderType) && {
            deliveryCity: order.transportCity,
            materialName: '一号料场',
            transportCity: order.originAddress,
          }),
        }
      })
      .filter(({ waitApplyNum = 0, waitApplyWeight = 0 }) => waitApplyNum > 0 || waitApplyWeight > 0),
  }
}

/**
 * The tab tells which kind of id this is: "0" for a pick-up, "1" for a signature.
 */
const find = (user: Person, id: unknown, tabType?: string) => {
  if (tabType === '0') return findPickUp(user, id)
  if (tabType === '1') return findSignFor(user, id)
  // Without a tab, an id that equals some signForId is taken as a signature first. This test runs
  // over all pick-ups; the user comes in with the lookup that follows.
  return all.find(each => each.signForId === Number(id)) ? findSignFor(user, id) : findPickUp(user, id)
}

/** The goods of an application or a booking. */
export function wantedOf(order: Order, items: ApplicationItem[]) {
  // Number and weight may arrive as text, so they are converted before the checks.
  const wanted = items.map(({ orderItemId, num, weight }) => ({
    item: findById(order.orderItemAOList, orderItemId),
    num: Number(num),
    weight: Number(weight),
  }))
  if (!wanted.length) throw refuse('请选择物资明细')
  // One of the two figures is enough: 5 pieces with weight 0 pass. Text that is not a number
  // becomes NaN and counts as missing, like 0.
  if (wanted.some(({ num, weight }) => !num && !weight)) throw refuse('本次申请数量和重量不能为0')
  return wanted
}

export const pickUps = {
  query_order_deliver_apply: ({ id }, user) => openOrder(findOrder(user, id)),
  // Uses the same lookup as save_delivery, so the goods shown here are the ones that can be
  // applied for.
  query_order_deliver_apply_by_transhipment: ({ id }, user) => openOrder(findGoods(user, id)),
  save_delivery(form, user) {
    need(form, 'orderId', 'transhipmentId', 'orderCode', 'applyTime', 'itemDTOList')
    // The result can be a transfer in the shape of an order, which isTransfer tells apart below.
    const order = findGoods(user, form.orderId)
    // The lines and files are resolved while the arguments are built, so an empty or zero
    // application is refused before a pick-up is created. A transfer starts by waiting for
    // vehicles; for an order no status is passed.
    applyForPickUp(order, wantedOf(order, form.itemDTOList), user, {
      files: filesOf(form.attachmentIds),
      ...(isTransfer(order) && { status: PICK_UP_STATUS.waitsForVehicles }),
    })
  },
  cancel_delivery: ({ deliveryId }, user) => cancelPickUp(findPickUp(user, deliveryId), user.userName),

  page_deliver_admin(query, user) {
    // A missing or empty orderUserType counts as 0, the buyer's side.
    const side = Number(query.orderUserType || 0)
    // The user's id is found through the mobile number on the pick-up, because the query filters
    // by user id.
    const madeByOneOf = ({ buzMobile }: PickUp) => allows(query.buzUserIdList, findPerson(buzMobile)?.userId)
    // The person is filtered on the pick-up, the rest on the finished row. The status filter
    // therefore compares what the side sees: for a seller, statuses 6 and 7 are both found under
    // 0.
    const rows = dealsOf(all, user, side)
      .filter(madeByOneOf)
      .map(pickUp => rowOf(pickUp, side))
      .filter(
        row =>
          holds(row.deliveryNo, query.deliveryNo) &&
          holds(row.orderCode, query.orderCode) &&
          isWithin(row.applyTime, query.beginTime, query.endTime) &&
          allows(query.deliveryStatusList, row.deliveryStatus) &&
          allows(query.deliveryTypeList, row.deliveryType) &&
          allows(query.transportModeList, row.transportMode) &&
          allows(query.orderTypeList, row.orderType) &&
          holds(row.orderBuyerCompanyName, query.orderBuyerCompanyName) &&
          holds(row.orderSellerCompanyName, query.orderSellerCompanyName),
      )
    return pageOf(rows, query)
  },
  query_delivery_detail_admin({ deliveryId }, user) {
    const pickUp = findPickUp(user, deliveryId)
    const { order } = pickUp
    // The side comes from the user's place in the deal, not from the request, and so decides the
    // buttons.
    return {
      ...rowOf(pickUp, sideOf(pickUp, user)),
      buzMobile: pickUp.buzMobile,
      saleChannelName: order.saleChannelName,
      originAddress: startOf(pickUp),
      transportCity: order.transportCity,
      remark: order.remark,
      deliveryItemList: pickUp.lines.map(line => pickUpItem(line, order)),
      vehicleInfoList: pickUp.vehicles,
      sysAttachmentList: pickUp.files,
    }
  },

  query_deliver_sign_apply({ deliveryId }, user) {
    // An unknown id gives undefined here, and the optional chain below leads it to the same reply
    // as a pick-up in another status.
    const pickUp = dealsOf(all, user).find(({ id }) => id === Number(deliveryId))
    if (pickUp?.status !== PICK_UP_STATUS.waitsForSignature) return new Reply(null, { mess: '没有待签收的物资' })
    // The lines are taken out of the detail and returned under the name that this command uses.
    // The status is the raw one, without the seller's merging.
    const { transportItemList, ...detail } = signForOf(pickUp, sideOf(pickUp, user))
    return {
      ...detail,
      applyTime: pickUp.applyTime,
      deliveryStatus: pickUp.status,
      unSignApplyItemVOList: transportItemList,
    }
  },
  save_transport(form, user) {
    need(form, 'deliveryId', 'num', 'weight', 'signTime', 'items')
    const pickUp = findPickUp(user, form.deliveryId)
    // Only shipped goods that wait for a signature can be signed, which stops a second submission.
    // Later changes go through update_transport.
    if (pickUp.status !== PICK_UP_STATUS.waitsForSignature) throw refuse('该提货单已签收，请勿重复提交')
    signFor(
      pickUp,
      form.items.map(item => ({ id: item.deliveryItemId, num: Number(item.num), weight: Number(item.weight) })),
      form.remark,
      user.userName,
    )
    // Must follow signFor, so that the check on the order already includes this signature.
    endPickUpIfSigned(pickUp.order)
  },
  // Finds the pick-up by its signForId. transportItemId is still the id of the pick-up line, since
  // signForItem hands that out, so the same signFor can serve both commands.
  update_transport(form, user) {
    need(form, 'transportId', 'weight', 'signTime', 'items')
    const pickUp = findSignFor(user, form.transportId)
    signFor(
      pickUp,
      form.items.map(item => ({ id: item.transportItemId, num: Number(item.num), weight: Number(item.weight) })),
      form.remark,
      user.userName,
    )
  },

  /** Without a tab it returns the signed goods. */
  page_transport_admin(query, user) {
    const side = Number(query.orderUserType || 0)
    // Waiting goods appear only for the side that has to sign, while signed goods appear for both
    // sides.
    const waits = (pickUp: PickUp) => pickUp.status === PICK_UP_STATUS.waitsForSignature && signerOf(pickUp) === side
    // createTime is the time of signing, so two of the date ranges limit the signature and
    // beginTime to endTime limits the application; a row must lie within all three. backBillStatus
    // is compared with undefined and the empty string because 0 is a real choice: no receipts yet.
    const rows = dealsOf(all, user, side)
      .filter(query.tabType === 0 ? waits : isSigned)
      .map(pickUp => signForOf(pickUp, side))
      .filter(
        row =>
          holds(row.deliveryNo, query.deliveryNo) &&
          holds(row.orderCode, query.orderCode) &&
          holds(row.buzUser, query.buzUserNameLike) &&
          (query.backBillStatus === undefined ||
            query.backBillStatus === '' ||
            row.backBillStatus === query.backBillStatus) &&
          isWithin(row.deliveryApplyTime, query.beginTime, query.endTime) &&
          isWithin(row.createTime, query.signTimeBegin, query.signTimeEnd) &&
          isWithin(row.createTime, query.beginTimeTransport, query.endTimeTransport) &&
          allows(query.deliveryTypeList, row.deliveryType) &&
          allows(query.transportModeList, row.transportMode) &&
          allows(query.orderTypeList, row.orderType) &&
          holds(row.orderBuyerCompanyName, query.orderBuyerCompanyName),
      )
    return pageOf(rows, query)
  },
  query_transport_detail_admin({ transportId, tabType }, user) {
    const pickUp = find(user, transportId, tabType)
    return signForOf(pickUp, sideOf(pickUp, user))
  },
} satisfies Handlers<Commands>
