/*
 * Fills the sandbox with its numbered starting orders as soon as it is imported. Shared terms and
 * ready-made items are spread into the orders, then those that are far enough along get a pick-up,
 * files and a settlement. Only after that are their dates tied to the current day, because the
 * earlier step reads the creation time as a plain number. A separate function adds any number of
 * further orders on request.
 */
import { amountOf, DAY, HOUR, now, weightOf } from './basics.ts'
import { buyer, seller } from './companies.ts'
import { addOrder, type Order, type OrderItem } from './orders.ts'
import { applyForPickUp, cancelPickUp, carryOutPickUp } from './pickUps.ts'
import { carryOutSettlement } from './settlements.ts'

type Goods = [
  breed: string,
  spec: string,
  material: string,
  factory: string,
  num: number,
  curWeight: number,
  price: number,
]

/**
 * Works out weight and amount from the number of pieces, so a row of goods can't contradict
 * itself: 52 pieces of 2.474 tons come to 128.648 tons, which are then multiplied by the price.
 */
const item = ([breed, spec, material, factory, num, curWeight, price]: Goods): OrderItem => {
  const weight = weightOf(num, curWeight)
  return {
    breed,
    spec,
    material,
    factory,
    num,
    curWeight,
    weight,
    price,
    amount: amountOf(weight, price),
    numUnit: '件',
    weightUnit: '吨',
    sellerMaterialName: '北岭唐山库',
    warehouseName: '北岭唐山库',
    isRailway: 0,
    itemDeliveryDate: now() + 3 * DAY,
  }
}

const REBAR = item(['螺纹钢', 'Φ12×9m', 'HRB400E', '北岭钢厂', 52, 2.474, 3462])
const COIL = item(['热轧卷板', '5.75×1500×C', 'Q235B', '马岭钢铁', 4, 21.554, 3310])
/**
 * With a price of 0 the amount is 0 as well; the remark tells the reader that the price depends on
 * the day of weighing.
 */
const SCRAP = { ...item(['重废', '≥6mm', '一级', '', 1, 40, 0]), remark: '价格以过磅当日为准' }

/**
 * Orders spread these terms first, so that their own fields win. The spread is shallow: orders
 * without their own list all hand over the same array of items.
 */
const TERMS = {
  buyer,
  seller,
  buzUser: '陈立',
  buzMobile: '13800000001',
  saleChannelName: '翠岚汇商城',
  priceSetName: '华东现货',
  transportCity: '江苏省南京市江宁区青禾路18号 3号门',
  orderItemAOList: [REBAR, COIL],
}

const TRADER = { userName: '陈立', mobile: '13800000001' }
const YARD = '河北省唐山市丰润区北岭大街6号'
const picture = (id: number, name: string) => ({ id, name, path: 'http://sandbox/img/product.fc48990b.png' })

/** The orders that the sandbox begins with: one for each status that a screen asks for, and some with a peculiarity. */
const first = [
  addOrder({ ...TERMS, number: 1, orderStatus: 99, orderItemAOList: [SCRAP] }),
  addOrder({ ...TERMS, number: 2, orderStatus: 10 }),
  addOrder({ ...TERMS, number: 3, orderStatus: 5, orderType: 2, originAddress: YARD, remark: '请随车带质保书' }),
  addOrder({ ...TERMS, number: 4, orderStatus: 42 }),
  addOrder({ ...TERMS, number: 5, orderStatus: 41, deliveryType: 1, transportMode: 1 }),
  addOrder({ ...TERMS, number: 6, orderStatus: 4 }),
  addOrder({ ...TERMS, number: 7, orderStatus: 31, orderItemAOList: [REBAR] }),
  addOrder({ ...TERMS, number: 8, orderStatus: 3, lockStatus: 1, orderItemAOList: [COIL] }),
  addOrder({ ...TERMS, number: 9, orderStatus: 3 }),
  addOrder({ ...TERMS, number: 10, orderStatus: 2, orderItemAOList: [REBAR] }),
  addOrder({ ...TERMS, number: 11, orderStatus: 2, orderItemAOList: [COIL] }),
  addOrder({ ...TERMS, number: 12, orderStatus: 2, bond: 500_000 }),
]

// Reaches orders 2 to 5. This loop must come before the next one, which makes `createTime`
// read-only.
for (const order of first) if ([42, 41, 5, 10].includes(order.orderStatus)) carryOut(order)
for (const order of first) keepToday(order)

/** Fills all the cards of an order: it has been shipped, signed for and settled. */
function carryOut(order: Order): void {
  const { createTime } = order
  // Leaves a withdrawn application behind, so that the order has one of these beside the pick-up
  // that is carried out.
  cancelPickUp(applyForPickUp(order, [], TRADER, { applyTime: createTime - 6 * HOUR }), TRADER.userName)
  const pickUp = carryOutPickUp(order, TRADER, [picture(5, '回单.png')])
  Object.assign(pickUp, {
    applyTime: createTime - 5 * HOUR,
    shipTime: createTime - 4 * HOUR,
    signTime: createTime - HOUR,
  })

  order.files = {
    orderAttachList: [[picture(1, '现场照片.png')]],
    transportAttachList: [picture(2, '签收单.png')],
    contractAttachment: [picture(3, '销售合同.png')],
  }
  carryOutSettlement(order, { seller: '周强', buyer: TRADER.userName })
}

/**
 * Keeps an order's date at today, even if the sandbox runs for days: the app's order list first shows today's orders.
 */
function keepToday(order: Order): void {
  // Taken once, outside the getter: reading `order.createTime` in there would call the getter
  // again without end. An order made at 09:30:15 and read three days later gives 09:30:15 of that
  // later day. As there is no setter, assigning to `createTime` afterwards throws.
  const time = new Date(order.createTime)
  Object.defineProperty(order, 'createTime', {
    get: () => new Date(now()).setHours(time.getHours(), time.getMinutes(), time.getSeconds()),
  })
}

/** Adds many orders in force, to test a long list. */
export function addManyOrders(number: number): void {
  // Even turns give a coil and odd ones rebar, so five orders are three of coil and two of rebar.
  for (let i = 0; i < number; i++) addOrder({ ...TERMS, orderStatus: 3, orderItemAOList: [i % 2 ? REBAR : COIL] })
}
