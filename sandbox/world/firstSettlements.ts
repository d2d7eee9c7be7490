import { amountOf, DAY, HOUR, now } from './basics.ts'
import { buyer, company, seller } from './companies.ts'
import { keepPicture } from './files.ts'
import './firstOrders.ts'
import { addOrder, type Order, type OrderItem } from './orders.ts'
import { addPerson } from './people.ts'
import { applyForPickUp, carryOutPickUp, type PickUpLine, ship, signFor } from './pickUps.ts'
import { carryOutSettlement, endPickUp } from './settlements.ts'

/** What waits to be settled. The orders are of the day before: today's are counted. */
const yesterday = now() - DAY

const scrap = (breed: string, spec: string, weight: number, price: number): OrderItem => ({
  breed,
  spec,
  material: '一级',
  num: 1,
  numUnit: '车',
  curWeight: weight,
  weight,
  weightUnit: '吨',
  price,
  amount: amountOf(weight, price),
  itemDeliveryDate: now(),
})

const TERMS = {
  buyer,
  orderStatus: 3,
  createTime: yesterday,
  buzUser: '陈立',
  buzMobile: '13800000001',
  saleChannelName: '翠岚汇商城',
  transportCity: buyer.address,
}

/** The scales say what a truck weighed with its goods and without them. */
function fetch(order: Order, scales: Partial<PickUpLine>[] = []): void {
  const wanted = order.orderItemAOList.map(item => ({ item, num: item.num, weight: item.weight }))
  const pickUp = applyForPickUp(
    order,
    wanted,
    { userName: '陈立', mobile: '13800000001' },
    { applyTime: yesterday + HOUR },
  )
  ship(
    pickUp,
    pickUp.lines.map(({ id }, index) => ({ id, ...scales[index] })),
  )
  signFor(
    pickUp,
    pickUp.lines.map(({ id, num, weight }) => ({ id, num, weight })),
    '',
    '陈立',
  )
  Object.assign(pickUp, { shipTime: yesterday + 2 * HOUR, signTime: yesterday + 7 * HOUR })
  endPickUp(order)
}

const weighed = addOrder({
  ...TERMS,
  number: 13,
  seller,
  orderItemAOList: [
    scrap('重废', '≥6mm', 17.5, 2680),
    scrap('中废', '4-6mm', 21.36, 2540),
    scrap('剪切料', '≤800×400mm', 9.8, 2760),
  ],
})
weighed.files = { orderAttachList: [['过磅单.png', '料型照片.png'].map(name => keepPicture(name))] }
fetch(weighed, [
  { tareWeight: 12.5, grossWeight: 30 },
  { tareWeight: 14.2, grossWeight: 35.56 },
])

/** Settled and confirmed, but not invoiced yet: the seller may still change it. */
const settled = addOrder({
  ...TERMS,
  number: 14,
  seller,
  orderStatus: 5,
  orderItemAOList: [scrap('钢筋头', '≤500mm', 12.48, 2610)],
})
carryOutPickUp(settled, { userName: '陈立', mobile: '13800000001' })
carryOutSettlement(settled, { seller: '周强', buyer: '陈立' })

/**
 * A natural person who sells scrap. The buyer issues the invoices and withholds the taxes, at the rates of the buyer's
 * shop.
 */
const collector = {
  ...company('刘满仓', '个人', '', '安徽省滁州市来安县半塔镇'),
  shopId: 0,
  bankUserId: '',
  taxRate: 1,
}
addPerson({
  mobile: '13800000014',
  password: 'Steel2026',
  registerProveType: 1,
  certified: true,
  userName: '刘满仓',
  company: collector,
  cardNumber: '341122197001153014',
})
buyer.taxConfig = JSON.stringify({
  payment: { addTax: 1, personalTax: 0.5, vatSurcharge: 5 },
  withholding: { addTax: 1, personalTax: 0.5, vatSurcharge: 12 },
})
fetch(
  addOrder({
    ...TERMS,
    number: 15,
    seller: collector,
    taxRate: 1,
    invoiceReverseFlag: 1,
    orderItemAOList: [scrap('轻薄料', '1-3mm', 2.5, 250)],
  }),
)
