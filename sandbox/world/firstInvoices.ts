/*
 * Puts one completed order of the works into the sandbox when the module loads. The order is added
 * first, then picked up and settled, and last it gets an invoice built from its own creation time
 * and total. The buyer's user stands on both the pick-up and the settlement.
 */
import { amountOf, DAY, HOUR, newId, now, weightOf } from './basics.ts'
import { buyer, works } from './companies.ts'
import { allGoods } from './goods.ts'
import { addOrder } from './orders.ts'
import { booksOf } from './papers.ts'
import { carryOutPickUp } from './pickUps.ts'
import { carryOutSettlement } from './settlements.ts'

/** Done on the day before, because today's orders are counted. The document of its invoice is missing. */
const { breed, spec, material, curWeight, listPrice: price } = allGoods[0]
/**
 * The order item and the invoice share this weight, so the invoice covers all six pieces.
 */
const weight = weightOf(6, curWeight)
const order = addOrder({
  buyer,
  seller: works,
  orderStatus: 10,
  orderType: 2,
  createTime: now() - DAY,
  buzUser: '陈立',
  buzMobile: '13800000001',
  saleChannelName: '翠岚汇商城',
  transportCity: buyer.address,
  orderItemAOList: [
    {
      breed,
      spec,
      material,
      factory: works.name,
      num: 6,
      numUnit: '件',
      curWeight,
      weight,
      weightUnit: '吨',
      price,
      amount: amountOf(weight, price),
      itemDeliveryDate: now(),
    },
  ],
})
carryOutPickUp(order, { userName: '陈立', mobile: '13800000001' })
carryOutSettlement(order, { seller: '南屏特钢', buyer: '陈立' })
// Replaces the whole list, so an invoice entered earlier would be lost.
booksOf(order).invoices = [
  {
    invoiceId: newId(),
    invoiceNo: '26342000000005518807',
    invoiceCode: '3400264130',
    invoiceTime: order.createTime + HOUR,
    invoiceNum: weight,
    invoiceAmount: order.sumAmt,
    showViewBtn: 'Y',
  },
]
