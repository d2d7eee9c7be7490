/*
 * Fills the yard with orders and pick-ups in different stages when the module loads; it exports
 * nothing. The data takes the same path as a user's actions: an order is added, applyForPickUp
 * takes amounts from its lines, ship records what left, signFor what arrived, and endPickUp hands
 * the order over for settlement. Each step relies on the one before, so the calls can't be
 * reordered. Those functions stamp the current time unless told otherwise, which is why some times
 * are set to yesterday by hand.
 */
import type { DeliveryVehicle } from '../../src/api/records/delivery.ts'
import { amountOf, DAY, HOUR, now, weightOf } from './basics.ts'
import { buyer, seller, works } from './companies.ts'
import { keepPicture } from './files.ts'
import './firstOrders.ts'
import { tellCompany } from './messages.ts'
import { addOrder, type Order, type OrderItem } from './orders.ts'
import { applyForPickUp, openOf, type PickUp, type PickUpLine, ship, signFor } from './pickUps.ts'
import { endPickUp } from './settlements.ts'

/**
 * What waits at the yard of the seller whom one can log in as. The orders are of the day before: today's are counted.
 */
const yesterday = now() - DAY

type Goods = Pick<OrderItem, 'breed' | 'spec' | 'material' | 'num' | 'curWeight'> & Partial<OrderItem>

/**
 * The goods are spread last, so they can replace any default, as the benders do with their units.
 * A given weight wins over the one worked out from number and piece weight, and the amount follows
 * from whichever is used.
 */
const item = (goods: Goods, price: number): OrderItem => {
  const weight = goods.weight ?? weightOf(goods.num, goods.curWeight)
  return {
    factory: '北岭钢铁',
    weight,
    price,
    amount: amountOf(weight, price),
    numUnit: '件',
    weightUnit: '吨',
    sellerMaterialName: '唐山丰润库',
    warehouseName: '唐山丰润库',
    itemDeliveryDate: now() + 2 * DAY,
    ...goods,
  }
}

const COIL = item({ breed: '热轧卷板', spec: '11.75×1800×C', material: 'Q355B', num: 3, curWeight: 26.32 }, 3475)
const BEAMS = item({ breed: 'H型钢', spec: '400×200×8×13×12m', material: 'Q355B', num: 40, curWeight: 0.785 }, 3680)
const WIRE = item({ breed: '高线', spec: 'Φ6.5', material: 'HPB300', num: 12, curWeight: 2.11 }, 3560)
/** Counted, not weighed. */
const BENDERS = item(
  { breed: '钢筋弯曲机', spec: 'GW50', material: '', num: 2, curWeight: 1, numUnit: '台', weightUnit: '台' },
  8600,
)

const YARD = '河北省唐山市丰润区北岭大街6号'
const WORKS = { userName: '石磊', mobile: '13900004100' }
const SELLER = { userName: '周强', mobile: '13800000003' }

const order = (orderItemAOList: OrderItem[], about: Partial<Order> & { number?: number } = {}): Order =>
  addOrder({
    buyer: works,
    seller,
    orderStatus: 3,
    orderItemAOList,
    createTime: yesterday,
    buzUser: WORKS.userName,
    buzMobile: WORKS.mobile,
    saleChannelName: '翠岚汇商城',
    transportCity: works.address,
    originAddress: YARD,
    ...about,
  })

const truck = (about: DeliveryVehicle): DeliveryVehicle => ({
  vehicleColour: '2',
  driver: '马宏',
  phone: '13900003821',
  idCard: '130203198502147019',
  startAddress: YARD,
  endAddress: works.address,
  deliveryTime: yesterday + 4 * HOUR,
  ...about,
})

/**
 * Applies for everything on the order, so a second call for the same order would be refused:
 * nothing is open any more.
 */
function applyFor(order: Order, vehicles: DeliveryVehicle[] = [], by = WORKS): PickUp {
  // The items are taken from the order itself, because openOf matches the lines of pick-ups to
  // them by identity.
  const wanted = order.orderItemAOList.map(item => ({ item, num: item.num, weight: item.weight }))
  return applyForPickUp(order, wanted, by, { applyTime: yesterday + HOUR, vehicles })
}

applyFor(order([COIL], { deliveryType: 1 }), [truck({ vehicleNo: '冀B4S118' })])
applyFor(order([BENDERS]), [truck({ vehicleNo: '无车牌', vehicleColour: '-', startTime: yesterday + 5 * HOUR })])

/** For orders that the seller has made, the seller books the delivery and signs for it. */
applyFor(order([BEAMS], { orderType: 3 }), [truck({ vehicleNo: '冀B7H553' })], SELLER)
// Shipped at once, so it waits for a signature, while the three pick-ups above still wait for
// shipping. This seller ships by hand, so no timer does it for them.
ship(applyFor(order([WIRE], { orderType: 3, orderStatus: 7 }), [truck({ vehicleNo: '冀B0Y774' })], SELLER))

/**
 * Gets no pick-up here, so all its goods are still open for booking.
 */
const toBook = order([BEAMS, WIRE], {
  buyer,
  orderType: 3,
  buzUser: '陈立',
  buzMobile: '13800000001',
  transportCity: buyer.address,
})
toBook.files = {
  orderAttachList: [['料场示意图.png', '卸货要求.png'].map(name => keepPicture(name))],
}

/**
 * Worked out anew at each call. Voided pick-ups don't count in openOf, so cancelling a booking
 * opens the order again.
 */
const isOpen = () => toBook.orderItemAOList.some(item => openOf(toBook, item).weight > 0)
// The position in the array is the orderUserType of the link: 0 for the buyer, 1 for the seller.
for (const [side, company] of [buyer, seller].entries()) {
  tellCompany(company, {
    msgType: '预约送货',
    simpleContent: `订单${toBook.orderCode}的物资可以预约送货。`,
    appJumpUrl: `/pages/market/BookDelivery?id=${toBook.orderId}&orderUserType=${side}`,
    closed: () => (isOpen() ? undefined : '该订单的物资已全部预约'),
  })
}
tellCompany(buyer, {
  msgType: '提货单',
  simpleContent: '贵公司有提货单待签收，请留意到货。',
  appJumpUrl: '/pages/sellerCenter/pickUpManage/index?orderUserType=0',
})

/**
 * Two orders with all special cases: rebars that are fetched in parts, coils of which one is missing, machines without
 * a weight, and plates that are never shipped. In the first order, pick-up of the rebars has still to be applied for.
 * The second one is signed for and waits to be settled.
 */
const REBARS = item({ breed: '螺纹钢', spec: 'Φ25×12m', material: 'HRB400E', num: 52, curWeight: 2.474 }, 3420)
const COILS = item({ breed: '热轧卷板', spec: '5.75×1500×C', material: 'Q235B', num: 4, curWeight: 21.554 }, 3390)
const PLATES = item({ breed: '中厚板', spec: '16×2200×8000', material: 'Q355B', num: 6, curWeight: 2.211 }, 3960)

const BUYER = { userName: '陈立', mobile: '13800000001' }
const withEveryTurn = (number: number) =>
  order([REBARS, COILS, BENDERS, PLATES], {
    buyer,
    number,
    buzUser: BUYER.userName,
    buzMobile: BUYER.mobile,
    transportCity: buyer.address,
  })

/** Applies for so many pieces of each line. */
const applyForSome = (order: Order, nums: number[], vehicles: DeliveryVehicle[] = []): PickUp =>
  applyForPickUp(
    order,
    order.orderItemAOList
      .map((item, index) => ({ item, num: nums[index], weight: weightOf(nums[index], item.curWeight) }))
      .filter(({ num }) => num),
    BUYER,
    { applyTime: yesterday + HOUR, vehicles },
  )

const TRUCKS = [
  truck({ vehicleNo: '冀B3K761' }),
  truck({ vehicleNo: '冀B9D208', driver: '陶建军', phone: '13900009208' }),
]
// The 0 leaves out the rebars, so all 52 stay open. The other three lines are applied for in full,
// with two trucks on one pick-up.
applyForSome(withEveryTurn(18), [0, 4, 2, 6], TRUCKS)

const signed = withEveryTurn(19)
/**
 * The numbers follow the four lines of the order, but the shipped amounts follow the lines of the
 * pick-up, where zeros are left out: [0, 4, 2, 6] makes three lines. The rebars are used up by 20
 * + 32 = 52. The second load has a weight but no count, one coil of four is missing, the benders
 * have a count but no weight, and the plates have neither.
 */
const loaded: [nums: number[], shipped: Partial<PickUpLine>[]][] = [
  [[20, 0, 0, 0], [{ deliverNum: 19, deliverWeight: 47.006 }]],
  [[32, 0, 0, 0], [{ deliverNum: 0, deliverWeight: 79.1684 }]],
  [
    [0, 4, 2, 6],
    [
      { deliverNum: 3, deliverWeight: 64.7345 },
      { deliverNum: 2, deliverWeight: 0 },
      { deliverNum: 0, deliverWeight: 0 },
    ],
  ],
]
for (const [nums, shipped] of loaded) {
  const pickUp = applyForSome(signed, nums)
  // ship finds amounts by line id and would otherwise fall back to all that was applied for, so
  // each entry needs its id. As no vehicles were given, ship fills in its default truck.
  ship(
    pickUp,
    pickUp.lines.map(({ id }, index) => ({ id, ...shipped[index] })),
  )
  // Weights are cut to three decimals, never rounded up, because signFor refuses more than was
  // shipped: 64.7345 becomes 64.734, while 64.735 would be too much.
  signFor(
    pickUp,
    pickUp.lines.map(({ id, deliverNum, deliverWeight }) => ({
      id,
      num: deliverNum,
      weight: Math.floor(deliverWeight * 1000) / 1000,
    })),
    '',
    BUYER.userName,
  )
  // Has to follow ship and signFor, which both set the current time.
  Object.assign(pickUp, { shipTime: yesterday + 3 * HOUR, signTime: yesterday + 8 * HOUR })
}
// Comes after all three loads are signed for, since endPickUp tells the seller to settle only if
// signed goods are waiting. The plates, signed with 0 and 0, are not among them.
endPickUp(signed)
