/*
 * Creates pick-ups at different stages for orders of the works: two carried out, one shipped on
 * two trucks, and one shipped short. Each begins with a new order, since a pick-up is applied for
 * on an order and shipped afterwards. All times are offsets from one moment a day before loading,
 * which keeps application, shipping and signing in sequence.
 */
import { amountOf, DAY, HOUR, now, weightOf } from './basics.ts'
import { buyer, works } from './companies.ts'
import './firstOrders.ts'
import { addOrder, type Order, type OrderItem } from './orders.ts'
import { applyForPickUp, carryOutPickUp, type PickUp, ship } from './pickUps.ts'

/**
 * The steelworks' goods that were on their way before the sandbox started. The orders are of the day before: today's
 * are counted.
 */
const yesterday = now() - DAY

/**
 * The goods are spread last, so whatever they state replaces a default.
 */
const item = (
  goods: Pick<OrderItem, 'breed' | 'spec' | 'material' | 'num' | 'curWeight'> & Partial<OrderItem>,
  price: number,
): OrderItem => {
  // A stated weight goes before the calculated one. The beams need this: their piece weight of 0
  // would make 20 pieces weigh nothing, where 8.86 tons are meant.
  const weight = goods.weight ?? weightOf(goods.num, goods.curWeight)
  return {
    factory: '南屏特钢',
    weight,
    price,
    amount: amountOf(weight, price),
    numUnit: '件',
    weightUnit: '吨',
    sellerMaterialName: '马鞍山厂库',
    warehouseName: '马鞍山厂库',
    itemDeliveryDate: now() + 2 * DAY,
    ...goods,
  }
}

const WIRE = item({ breed: '盘螺', spec: 'Φ10', material: 'HRB400E', num: 12, curWeight: 2.098 }, 3515)
/** Weighed as a whole: nobody knows what a piece weighs. */
const BEAMS = item(
  { breed: 'H型钢', spec: '300×150×6.5×9×12m', material: 'Q235B', num: 20, curWeight: 0, weight: 8.86 },
  3640,
)
const PLATES = item({ breed: '中厚板', spec: '20×2200×10000', material: 'Q355B', num: 8, curWeight: 2.4567 }, 3985)

/**
 * Adds a new order at each call, so the same goods can be used for several orders.
 */
const order = (...orderItemAOList: OrderItem[]): Order =>
  addOrder({
    buyer,
    seller: works,
    orderStatus: 3,
    orderItemAOList,
    createTime: yesterday,
    buzUser: '林晓',
    buzMobile: '13800000002',
    saleChannelName: '翠岚汇商城',
    transportCity: '江苏省南京市江宁区青禾路18号 3号门',
    originAddress: '安徽省马鞍山市雨山区湖南西路1号',
  })

const BUYER = { userName: '林晓', mobile: '13800000002' }
const truck = (vehicleNo: string, driver: string, phone: string) => ({
  vehicleNo,
  vehicleColour: '2',
  driver,
  phone,
  idCard: '340503198706214015',
  startAddress: '安徽省马鞍山市雨山区湖南西路1号',
  endAddress: '江苏省南京市江宁区青禾路18号 3号门',
  deliveryTime: yesterday + 4 * HOUR,
})

/**
 * Asks for everything in the order, with the full number and weight of each item.
 */
function applyFor(order: Order): PickUp {
  const wanted = order.orderItemAOList.map(item => ({ item, num: item.num, weight: item.weight }))
  return applyForPickUp(order, wanted, BUYER, { applyTime: yesterday + HOUR })
}

const RECEIPT = { id: 6, name: '回单.png', path: 'http://sandbox/img/product.fc48990b.png' }
// The wire has a receipt and the plates have none, which gives a signed pick-up of either kind.
for (const [goods, receipts] of [
  [WIRE, [RECEIPT]],
  [PLATES, []],
] as const) {
  // Set afterwards, to replace the times of a pick-up that was carried out just now: it was
  // applied for after 1 hour, shipped after 4 and signed for after 9.
  Object.assign(carryOutPickUp(order(goods), BUYER, [...receipts]), {
    applyTime: yesterday + HOUR,
    shipTime: yesterday + 4 * HOUR,
    signTime: yesterday + 9 * HOUR,
  })
}
ship(
  applyFor(order(WIRE, BEAMS)),
  [],
  [truck('皖E7K215', '钱大勇', '13900004417'), truck('皖E90C36', '孔祥', '13900004452')],
)

/** One piece stayed behind, and the scales show four places. */
const short = applyFor(order(PLATES))
// Seven of eight plates at 2.4567 tons make 17.1969. The line's id exists only once the pick-up
// has been applied for.
ship(short, [{ id: short.lines[0].id, deliverNum: 7, deliverWeight: 17.1969 }])
