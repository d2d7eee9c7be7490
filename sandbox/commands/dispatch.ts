/*
 * Serves the way of goods from transfer and pick-up to the vehicles that fetch them. A pick-up has
 * lines; a plan sends one vehicle for parts of those lines, and what no plan has taken is still
 * left to dispatch. Small builders turn these world objects into the records the app expects, and
 * the handlers filter, build and page. Capacities are the vehicles with drivers that a company has
 * registered, and one must be enabled before it can be used for a plan. Access is narrowed by
 * dealsOf for transfers, pick-ups and plans, and by company for capacities.
 */
import type { Commands } from '../../src/api/commandName.ts'
import type {
  Capacity as CapacityRecord,
  DispatchItem,
  DispatchPlanRow,
  PickUpToDispatch,
  Transfer as TransferRecord,
} from '../../src/api/records/dispatch.ts'
import { type Handlers, need, refuse } from '../contract.ts'
import { allows, findById, flag, holds, isWithin, pageOf, removeById, total } from '../world/basics.ts'
import { buyer } from '../world/companies.ts'
import { dealsOf } from '../world/deals.ts'
import {
  APPROVAL,
  capacities as allCapacities,
  type Capacity,
  keepReceipts,
  leftOf,
  type Plan,
  plans,
  plansOf,
  register,
  send,
  type Transfer,
  transfers,
} from '../world/dispatch.ts'
import { filesOf } from '../world/files.ts'
import { waybillVehicles } from '../world/firstDispatch.ts'
import { findPerson, type Person } from '../world/people.ts'
import { findPickUp, openOf, PICK_UP_STATUS, type PickUp, type PickUpLine, pickUps, startOf } from '../world/pickUps.ts'

/**
 * Capacities belong to the company of the person who registered them, so colleagues share them.
 * The handlers that change one look it up in this list, which keeps other companies' vehicles out
 * of reach.
 */
const capacitiesOf = ({ company }: Person) => allCapacities.filter(({ by }) => by.company === company)

/**
 * Takes the person object out of the record and puts a name and a company id in its place. The
 * company must be set, which holds for a person with whom the capacity was registered as a company
 * member.
 */
const capacityRecord = ({ by, ...capacity }: Capacity): CapacityRecord => ({
  ...capacity,
  creator: by.userName,
  companyId: by.company!.id,
})

/**
 * Builds the app's record from a transfer and its settled parts. The entries of settled are
 * matched to the items by position, so both lists must keep the same order; an item without an
 * entry gets undefined for its settled values.
 */
function transferRecord(transfer: Transfer): TransferRecord {
  const {
    orderId,
    transhipmentCode,
    orderCode,
    saleChannelName,
    deliveryType,
    transportMode,
    registration,
    settled,
    orderItemAOList: items,
  } = transfer
  // These totals decide settleStatus below: of 10 pieces, 0 settled gives 0, 4 settled gives 1 and
  // 10 settled gives 2. The delivery button needs registration 1 and at least one item with pieces
  // still open.
  const [num, settleNum] = [total(items, 'num'), total(settled, 'num')]
  return {
    id: orderId,
    transhipmentCode,
    orderCode,
    channelName: saleChannelName,
    deliveryType,
    fromOwnerName: transfer.fromOwnerName,
    toOwnerName: transfer.buyer.name,
    creator: transfer.buzUser,
    applyTime: transfer.applyTime,
    status: registration,
    settleStatus: settleNum === num ? 2 : settleNum ? 1 : 0,
    num,
    weight: total(items, 'weight'),
    settleNum,
    settleWeight: total(settled, 'weight'),
    showDeliveryBtn: registration === 1 && items.some(item => openOf(transfer, item).num > 0),
    transhipmentItemList: items.map(
      ({ breed, material, spec, factory, warehouseName, num, numUnit, weight, weightUnit, isRailway }, index) => ({
        breed,
        material,
        spec,
        factory,
        warehouseName,
        storageArea: 'B区3排',
        num,
        numUnit,
        weight,
        weightUnit,
        isRailway,
        transportMode,
        settleNum: settled[index]?.num,
        settleWeight: settled[index]?.weight,
      }),
    ),
  }
}

/**
 * The fields that a pick-up row and a plan row have in common. Units are taken from the first line
 * and stay undefined when there are no lines.
 */
const wayOf = ({ order, ...pickUp }: PickUp) => ({
  originAddress: startOf({ order, ...pickUp }),
  targetAddress: order.transportCity,
  deliveryType: order.deliveryType,
  transportMode: order.transportMode,
  orderType: order.orderType,
  numUnit: pickUp.lines[0]?.item.numUnit,
  weightUnit: pickUp.lines[0]?.item.weightUnit,
})

/**
 * Sums the pick-up three times: what was ordered for delivery, what its plans have taken and what
 * is left. The rest comes from leftOf line by line, the same source that toSend uses, so list and
 * detail agree.
 */
function pickUpRow(pickUp: PickUp): PickUpToDispatch {
  const { id, deliveryNo, order, buzUser, applyTime, lines } = pickUp
  const sent = plansOf(pickUp).flatMap(plan => plan.lines)
  const left = lines.map(line => leftOf(pickUp, line))
  return {
    ...wayOf(pickUp),
    id,
    deliveryNo,
    orderCode: order.orderCode,
    creator: buzUser,
    applyTime,
    deliveryNum: total(lines, 'num'),
    deliveryWeight: total(lines, 'weight'),
    dispatchedNum: total(sent, 'num'),
    dispatchedWeight: total(sent, 'weight'),
    toDispatchNum: total(left, 'num'),
    toDispatchWeight: total(left, 'weight'),
    showDispatchBtn: flag(!order.lockStatus),
  }
}

/**
 * The ship time sits on the pick-up, not on the plan, so all plans of one pick-up count as loaded
 * at the same moment.
 */
const isLoaded = ({ pickUp }: Plan) => !!pickUp.shipTime

/**
 * A void pick-up gives vehicleStatus 2 even if it was loaded before, because that test comes
 * first. Goods leave the warehouse whole here: a plan for 5 pieces shows 0 out of stock before
 * loading and 5 after it.
 */
function planRow(plan: Plan): DispatchPlanRow {
  const { id, dispatchCode, pickUp, vehicle, lines, by, applyTime } = plan
  const [dispatchedNum, dispatchedWeight] = [total(lines, 'num'), total(lines, 'weight')]
  return {
    ...wayOf(pickUp),
    id,
    dispatchCode,
    creator: by.userName,
    applyTime,
    vehicleStatus: pickUp.status === PICK_UP_STATUS.void ? 2 : isLoaded(plan) ? 1 : 0,
    vehicleNo: vehicle.vehicleNo,
    vehicleColor: vehicle.vehicleColour,
    dispatchedNum,
    dispatchedWeight,
    outStockNum: isLoaded(plan) ? dispatchedNum : 0,
    outStockWeight: isLoaded(plan) ? dispatchedWeight : 0,
  }
}

/**
 * The id is that of the pick-up line. It comes back as deliveryItemId when a dispatch is saved and
 * is looked up there among the lines.
 */
const itemOf = ({ deliveryNo, order }: PickUp, { id, item, num, weight }: PickUpLine): DispatchItem => ({
  id,
  deliveryNo,
  orderCode: order.orderCode,
  breed: item.breed,
  spec: item.spec,
  material: item.material,
  factory: item.factory,
  warehouseName: item.warehouseName,
  price: item.price,
  num,
  weight,
  numUnit: item.numUnit,
  weightUnit: item.weightUnit,
  curWeight: item.curWeight,
  itemDeliveryDate: item.itemDeliveryDate,
  remark: item.remark,
})

const headOf = (pickUp: PickUp) => ({
  deliveryType: pickUp.order.deliveryType,
  transportMode: pickUp.order.transportMode,
  startAddress: startOf(pickUp),
  endAddress: pickUp.order.transportCity,
  companyName: pickUp.buyer.name,
  saleChannelName: pickUp.order.saleChannelName,
})

/**
 * The form for a new dispatch: one pick-up, no vehicle yet, and for each line the amount that can
 * still be sent.
 */
const toSend = (pickUp: PickUp) => ({
  ...headOf(pickUp),
  applyTime: pickUp.applyTime,
  vehicleInfoList: [],
  deliveryIds: [pickUp.id],
  orderIdList: [pickUp.order.orderId],
  orderCodeList: [pickUp.order.orderCode],
  deliveryItemList: pickUp.lines.map(line => {
    // Read at the time of the request, so plans saved in the meantime are already taken off.
    const left = leftOf(pickUp, line)
    return { ...itemOf(pickUp, line), toDispatchNum: left.num, toDispatchWeight: left.weight }
  }),
})

/**
 * The detail of an existing plan. Amounts come from the plan's own lines, which may be less than
 * the pick-up line they point to, while the goods data comes from that pick-up line.
 */
const sent = (plan: Plan) => ({
  ...headOf(plan.pickUp),
  applyTime: plan.applyTime,
  dispatchCode: plan.dispatchCode,
  vehicleInfoList: [plan.vehicle],
  backBillLAttachmentList: plan.receipts,
  deliveryItemList: plan.lines.map(({ line, num, weight }) => ({
    ...itemOf(plan.pickUp, line),
    dispatchNum: num,
    dispatchWeight: weight,
    outStockNum: isLoaded(plan) ? num : 0,
    outStockWeight: isLoaded(plan) ? weight : 0,
  })),
})

/**
 * A plan has no parties of its own, so its pick-up is put into a list of one and tested with
 * dealsOf. A plan of strangers is treated like one that does not exist.
 */
const findPlan = (user: Person, id: unknown): Plan =>
  findById(
    plans.filter(({ pickUp }) => dealsOf([pickUp], user, 0).length),
    id,
    '派车单不存在',
  )

export const dispatch = {
  page_dlvy_quote_vehicle_list(query, { company }) {
    // The waybill vehicles belong to one company only, and others get an empty page. The status
    // list is tested with includes, so an empty list matches nothing. carType is made a number
    // before it is compared with the wanted types.
    const found = waybillVehicles.filter(
      vehicle =>
        company === buyer &&
        query.dlvyBillStatusList.includes(vehicle.billStatus) &&
        holds(vehicle.billCode, query.billCode) &&
        holds(vehicle.vehicleNo, query.vehicleNoLike) &&
        allows(query.carTypeList, Number(vehicle.carType)) &&
        holds(vehicle.startAddress, query.startAddress) &&
        holds(vehicle.endAddress, query.endAddress),
    )
    return pageOf(found, query)
  },

  page_tranship_ment_4customer(query, user) {
    // A transfer stores its maker's mobile and not an id, so the person is looked up first. The
    // default covers a transfer without a mobile.
    const madeByOneOf = ({ buzMobile = '' }: Transfer) => allows(query.operatorIdList, findPerson(buzMobile)?.userId)
    const found = dealsOf(transfers, user, 0).filter(
      transfer =>
        madeByOneOf(transfer) &&
        holds(transfer.transhipmentCode, query.transhipmentCode) &&
        holds(transfer.orderCode, query.orderCode) &&
        isWithin(transfer.applyTime, query.applyTimeStart, query.applyTimeEnd),
    )
    return pageOf(found.map(transferRecord), query)
  },
  get_tranship_ment_detail_4customer({ id }, user) {
    const transfer = dealsOf(transfers, user, 0).find(({ orderId }) => orderId === Number(id))
    return transfer ? transferRecord(transfer) : null
  },

  page_delivery_dispatch_4customer(query, user) {
    // Shared by both lists below, which pass different people and times: the plan list its
    // dispatcher and dispatch time, the pick-up list its applicant and application time.
    const isWanted = (pickUp: PickUp, by: Person | undefined, applyTime: number) =>
      allows(query.buzUserIdList, by?.userId) &&
      holds(pickUp.order.orderCode, query.orderCode) &&
      holds(pickUp.deliveryNo, query.deliveryNo) &&
      allows(query.transportModeList, pickUp.order.transportMode) &&
      isWithin(applyTime, query.startApplyTime, query.endApplyTime)
    const hasCode = ({ dispatchCode }: Plan) => holds(dispatchCode, query.dispatchCode)
    const own = dealsOf(pickUps, user, 0)
    // Status 1 asks for plans, anything else for pick-ups that still wait for vehicles. The two
    // branches return different kinds of rows.
    if (query.deliveryDispatchStatus === 1) {
      return pageOf(
        plans
          .filter(plan => own.includes(plan.pickUp) && hasCode(plan) && isWanted(plan.pickUp, plan.by, plan.applyTime))
          .map(planRow),
        query,
      )
    }
    return pageOf(
      own
        .filter(
          pickUp =>
            pickUp.status === PICK_UP_STATUS.waitsForVehicles &&
            (!query.dispatchCode || plansOf(pickUp).some(hasCode)) &&
            isWanted(pickUp, findPerson(pickUp.buzMobile), pickUp.applyTime),
        )
        .map(pickUpRow),
      query,
    )
  },
  // A key with an id means a saved plan; one without it means a pick-up that is about to be
  // dispatched.
  query_delivery_detail_4customer: (key, user) =>
    'id' in key ? sent(findPlan(user, key.id)) : toSend(findPickUp(user, key.deliveryIds)),
  save_deliver_dispatch_4_customer(form, user) {
    need(form, 'vehicleNo', 'vehicleId', 'deliveryIdList', 'deliveryDispatchItemSaveVOList')
    // Just the first id is used, which fits toSend, where a form offers a single pick-up.
    const pickUp = findPickUp(user, form.deliveryIdList[0])
    // Looked up among the caller's capacities and then tested for its status. The vehicle data
    // stored with the plan comes from the form.
    const capacity = findById(capacitiesOf(user), form.vehicleId, '运力不存在')
    if (capacity.status !== APPROVAL.enabled) throw refuse('该车辆未启用')
    // Each sent line is tied to the line object of this pick-up, so an id from another pick-up
    // finds no match. Amounts become numbers here, before send receives them.
    const lines = form.deliveryDispatchItemSaveVOList.map(({ deliveryItemId, dispatchNum, dispatchWeight }) => ({
      line: findById(pickUp.lines, deliveryItemId),
      num: Number(dispatchNum),
      weight: Number(dispatchWeight),
    }))
    // The form says vehicleColor where a plan's vehicle says vehicleColour; planRow turns the name
    // back for the app.
    const { vehicleNo, vehicleColor: vehicleColour, driver, phone, idCard, startAddress, endAddress } = form
    send(pickUp, { vehicleNo, vehicleColour, driver, phone, idCard, startAddress, endAddress }, lines, user)
  },
  save_deliver_dispatch_back_bill({ deliveryId, attachmentIds }, user) {
    if (!attachmentIds) throw refuse('请上传附件')
    // Here deliveryId holds the id of a plan, not of a pick-up, as findPlan shows.
    keepReceipts(findPlan(user, deliveryId), filesOf(attachmentIds))
  },

  delivery_capacity_select_list_4customer: ({ statusList }, user) =>
    capacitiesOf(user)
      .filter(({ status }) => allows(statusList, status))
      .map(capacityRecord),
  page_delivery_capacity_4customer(query, user) {
    return pageOf(
      capacitiesOf(user)
        .filter(
          capacity =>
            allows(query.applyUserIdList, capacity.by.userId) &&
            allows(query.statusList, capacity.status) &&
            holds(capacity.vehicleNo, query.vehicleNo) &&
            holds(capacity.driverName, query.driverName) &&
            holds(capacity.driverMobile, query.driverMobile),
        )
        .map(capacityRecord),
      query,
    )
  },
  save_deliver_capity_4_customer(form, user) {
    const { vehicleNo, vehicleColor, driverName, driverMobile, driverIdCard } = form
    need(form, 'vehicleNo', 'vehicleColor', 'driverName', 'driverMobile', 'driverIdCard')
    // The fields are named one by one, so nothing else from the form gets into the stored
    // capacity.
    register({ vehicleNo, vehicleColor, driverName, driverMobile, driverIdCard }, user)
  },
  edit_deliver_capity_4_customer(form, user) {
    need(form, 'id', 'companyId', 'vehicleNo', 'vehicleColor', 'driverName', 'driverMobile', 'driverIdCard')
    const { id, vehicleNo, vehicleColor, driverName, driverMobile, driverIdCard } = form
    // The id only selects the capacity. Status and owner are left alone, so an edited vehicle
    // stays enabled or disabled as it was.
    Object.assign(findById(capacitiesOf(user), id), { vehicleNo, vehicleColor, driverName, driverMobile, driverIdCard })
  },
  enable_or_disable_deliver_capity_4_customer({ deliveryCapacityIdList, enable }, user) {
    // The value is stored as the status itself, so the app must send one of the APPROVAL values.
    // Dispatching later compares it with APPROVAL.enabled.
    for (const id of deliveryCapacityIdList) findById(capacitiesOf(user), id).status = enable
  },
  delete_deliver_capity_4_customer({ id }, user) {
    // The result is not used. The lookup is there because the removal works on the list of all
    // companies and would not ask who owns the id.
    findById(capacitiesOf(user), id)
    removeById(allCapacities, id)
  },
} satisfies Handlers<Commands>
