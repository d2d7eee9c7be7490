/*
 * Asks for invoices for settled orders, first for those already in the list and then for one added
 * here. The import of the settlements is needed for its effects: it registers the collector and
 * adds a settled order.
 */
import { amountOf, DAY, now } from './basics.ts'
import { buyer } from './companies.ts'
import './firstSettlements.ts'
import { askForInvoices } from './invoices.ts'
import { addOrder, orders } from './orders.ts'
import { findPerson } from './people.ts'
import { carryOutPickUp } from './pickUps.ts'
import { carryOutSettlement } from './settlements.ts'

/**
 * What has been settled and waits for its invoices: two orders of the seller, and one for which the buyer invoices in
 * the seller's place.
 */
const TRADER = { userName: '林晓', mobile: '13800000002' }
const collector = findPerson('13800000014')!

// Runs before the next order is added. That one has status 5 too, and would otherwise be asked for
// twice.
for (const order of orders.filter(order => order.orderStatus === 5)) askForInvoices(order)

const collected = addOrder({
  buyer,
  seller: collector.company!,
  orderStatus: 5,
  createTime: now() - DAY,
  taxRate: 1,
  invoiceReverseFlag: 1,
  buzUser: TRADER.userName,
  buzMobile: TRADER.mobile,
  saleChannelName: '翠岚汇商城',
  transportCity: buyer.address,
  orderItemAOList: [
    {
      breed: '统料',
      spec: '混合',
      material: '二级',
      num: 1,
      numUnit: '车',
      curWeight: 3.2,
      weight: 3.2,
      weightUnit: '吨',
      price: 1980,
      amount: amountOf(3.2, 1980),
      itemDeliveryDate: now(),
    },
  ],
})
carryOutPickUp(collected, TRADER)
carryOutSettlement(collected, { seller: collector.userName, buyer: TRADER.userName })
// Names the person to ask, unlike the call above, and comes last, when pick-up and settlement are
// done.
askForInvoices(collected, [findPerson(TRADER.mobile)!])
