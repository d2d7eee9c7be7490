/*
 * Seeds the buyer's vehicles, transferred goods in various stages of pick-up, and waybill vehicles
 * with their papers. The transfers run through the same functions that serve the live sandbox:
 * apply, send a vehicle, keep receipts, ship, sign. Their checks therefore hold here too, and a
 * step out of order can throw during import. Times are afterwards set back to yesterday, so that
 * the records look older than the start of the sandbox.
 */
import type { WaybillVehicle } from '../../src/api/records/dispatch.ts'
import { amountOf, DAY, HOUR, newId, now, weightOf } from './basics.ts'
import { buyer } from './companies.ts'
import {
  APPROVAL,
  capacities,
  type Capacity,
  keepReceipts,
  leftOf,
  type Plan,
  send,
  type Transfer,
  transfer,
} from './dispatch.ts'
import type { OrderItem } from './orders.ts'
import { keepPicture } from './files.ts'
import { tellCompany } from './messages.ts'
import { findPerson } from './people.ts'
import { applyForPickUp, cancelPickUp, PICK_UP_STATUS, type PickUp, ship, signFor } from './pickUps.ts'

/** The buyer's first vehicles, transfers of goods, and dispatch plans. */
const yesterday = now() - DAY
/**
 * Both people must already exist when this module loads. The assertion only quiets the type
 * checker; a missing clerk would throw below, where FROM reads the name.
 */
const manager = findPerson('13800000001')!
const clerk = findPerson('13800000002')!

const vehicle = (
  vehicleNo: string,
  vehicleColor: string,
  driverName: string,
  driverMobile: string,
  driverIdCard: string,
  status: number,
  by = clerk,
): Capacity => ({
  vehicleNo,
  vehicleColor,
  driverName,
  driverMobile,
  driverIdCard,
  status,
  by,
  id: newId(),
  createTime: yesterday,
})

const truck = vehicle('苏A8F213', '2', '梁大海', '13900002213', '320121198105172015', APPROVAL.enabled)
const trailer = vehicle(
  '苏AD60718',
  '6',
  '阿不都热合曼·买买提',
  '13900002718',
  '650102198811093019',
  APPROVAL.enabled,
  manager,
)
// These are pushed directly instead of going through register, so no timer is started here that
// would approve the waiting one. Vehicles registered later are put in front of them.
capacities.push(
  truck,
  trailer,
  vehicle('苏A5K906', '2', '潘小军', '13900002906', '320122199002285010', APPROVAL.disabled),
  vehicle('皖E3J450', '1', '葛春', '13900002450', '340503197712016018', APPROVAL.refused),
  vehicle('苏A9M377', '2', '崔建', '13900002377', '320123198609144014', APPROVAL.waits, manager),
)

const item = (
  breed: string,
  spec: string,
  material: string,
  num: number,
  curWeight: number,
  price: number,
): OrderItem => {
  // The weight is derived from the count and the weight of one piece: 24 angles of 1.361 t make
  // 32.664 t. The amount is then based on that total.
  const weight = weightOf(num, curWeight)
  return {
    breed,
    spec,
    material,
    num,
    curWeight,
    weight,
    price,
    amount: amountOf(weight, price),
    factory: '南屏特钢',
    numUnit: '件',
    weightUnit: '吨',
    sellerMaterialName: '马鞍山厂库',
    warehouseName: '马鞍山厂库',
    isRailway: 0,
    itemDeliveryDate: now() + 2 * DAY,
  }
}

const ANGLES = item('角钢', '∠100×10×9m', 'Q235B', 24, 1.361, 3720)
const CHANNELS = item('槽钢', '20#×12m', 'Q235B', 10, 2.4567, 3765)
const PLATES = item('中厚板', '30×2500×12000', 'Q355B', 6, 7.065, 3990)

const FROM = { fromOwnerName: '淮畔建筑工程有限公司', buzUser: clerk.userName, buzMobile: clerk.mobile }

/** Applies for a part of all goods. */
function applyFor(goods: Transfer, part = 1): PickUp {
  // Weighs the reduced count anew instead of scaling the total weight. Half of the 6 plates is 3,
  // at 7.065 t each 21.195 t. A part should leave whole pieces, as nothing rounds the count.
  const wanted = goods.orderItemAOList.map(item => ({
    item,
    num: item.num * part,
    weight: weightOf(item.num * part, item.curWeight),
  }))
  return applyForPickUp(goods, wanted, clerk, { status: PICK_UP_STATUS.waitsForVehicles, applyTime: yesterday + HOUR })
}

/** Sends a vehicle for a part of what is left. */
function sendFor(
  pickUp: PickUp,
  { vehicleNo, vehicleColor, driverName, driverMobile, driverIdCard }: Capacity,
  part = 1,
): Plan {
  // The part refers to what is left, not to the whole pick-up: after 5 of 10 channels, another
  // half would be 2.5. With part 1 nothing remains, and send moves the pick-up on to shipping;
  // with less it keeps waiting for vehicles.
  const lines = pickUp.lines.map(line => {
    const num = leftOf(pickUp, line).num * part
    return { line, num, weight: weightOf(num, line.item.curWeight) }
  })
  const plan = send(
    pickUp,
    {
      vehicleNo,
      vehicleColour: vehicleColor,
      driver: driverName,
      phone: driverMobile,
      idCard: driverIdCard,
      startAddress: pickUp.order.originAddress,
      endAddress: pickUp.order.transportCity,
    },
    lines,
    clerk,
  )
  // Replaces the time set by send, placing the plan one hour after the application for pick-up.
  return Object.assign(plan, { applyTime: yesterday + 2 * HOUR })
}

/** Goods that have been fetched, signed for and settled. */
function carryOut(goods: Transfer, part: number): void {
  // The order matters: the vehicle has to be sent before shipping, and signing confirms exactly
  // the delivered amounts, without a difference.
  const pickUp = applyFor(goods, part)
  keepReceipts(sendFor(pickUp, trailer), [keepPicture('回单.svg')])
  ship(pickUp)
  signFor(
    pickUp,
    pickUp.lines.map(({ id, deliverNum: num, deliverWeight: weight }) => ({ id, num, weight })),
    '',
    clerk.userName,
  )
  // One entry for each line, in the order of the lines, as Transfer requires. For half of the
  // plates this is 3 pieces, although the transfer holds 6.
  goods.settled = pickUp.lines.map(({ num, weight }) => ({ num, weight }))
}

/**
 * Each further transfer gets the next number and an application time one hour earlier, so
 * reordering these calls changes their codes and dates.
 */
const open = transfer([ANGLES, CHANNELS], { ...FROM, registration: 1 })
/**
 * The manager's name and mobile come after the spread of FROM and so replace those of the clerk.
 */
const started = transfer([CHANNELS, PLATES], {
  ...FROM,
  registration: 1,
  buzUser: manager.userName,
  buzMobile: manager.mobile,
})
const loaded = transfer([PLATES], { ...FROM, registration: 1, deliveryType: 1 })
carryOut(transfer([PLATES], { ...FROM, registration: 1 }), 0.5)
carryOut(transfer([ANGLES], { ...FROM, registration: 1 }), 1)
transfer([CHANNELS], { ...FROM, registration: 0, fromOwnerName: '长江北岸重型钢结构制造安装股份有限公司第三分公司' })
transfer([PLATES], { ...FROM, registration: 3 })

/**
 * Half of the goods, 12 angles and 5 channels, already has a vehicle when the pick-up is
 * cancelled. The vehicle goes first because send accepts only pick-ups that wait for vehicles.
 */
const givenUp = applyFor(open)
sendFor(givenUp, truck, 0.5)
cancelPickUp(givenUp, clerk.userName)

/**
 * Fully dispatched and shipped but not signed for, with two receipts on a single plan.
 */
const onTheWay = applyFor(loaded)
keepReceipts(sendFor(onTheWay, trailer), [keepPicture('磅单.svg'), keepPicture('出门证.svg')])
ship(onTheWay)

// Locked, so that no vehicle can be sent for it.
applyFor(transfer([ANGLES], { ...FROM, registration: 1, lockStatus: 1 }))
// Sends 5 channels and 3 plates, so the same amounts still wait for a vehicle.
sendFor(applyFor(started), truck, 0.5)

/** Vehicles of the buyer's waybills that have arrived. The first has all its papers, the others have none. */
export const waybillVehicles: (WaybillVehicle & { billStatus: number })[] = [
  3, 56, 57, 3, 3, 56, 3, 57, 3, 3, 56, 3,
].map((billStatus, index) => ({
  id: newId(),
  billStatus,
  billCode: `YD${String(20261228001 + index)}`,
  vehicleNo: `鄂A${5120 + index * 37}挂`,
  vehicleColor: '2',
  carType: 1 + (index % 5),
  driver: ['丁海洋', '佟国庆', '穆怀远'][index % 3],
  phone: `1390000${6100 + index}`,
  cardNumber: '420107198306220017',
  startAddress: '湖北省武汉市青山区工人村路2号',
  endAddress: buyer.address,
  ...(index === 0 && {
    carHeadPhotoAttach: keepPicture('车头照.png'),
    drivingLicensePhotoAttach: keepPicture('行驶证.png'),
    roadTransportAttach: keepPicture('道路运输证.png'),
    driverLicensePhotoAttach: keepPicture('驾驶证.png'),
    idCardEmblemPhotoAttach: keepPicture('国徽照.png'),
    idCardPersonPhotoAttach: keepPicture('人面照.png'),
    roadTransportPermitPhotoAttach: keepPicture('从业资格证.png'),
  }),
}))

tellCompany(buyer, {
  msgType: '运单车辆',
  simpleContent: '贵公司有运单车辆已送达，可查看车辆和司机的证件。',
  appJumpUrl: '/pages/market/indexSelectBill',
})
