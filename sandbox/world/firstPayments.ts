/*
 * Gives orders in force their bonds on both sides, then sends two people messages about sums still
 * due. It works on the orders that are in the list when it loads, so those must have been added
 * before. Each message carries a callback that tells from the current books whether it is still
 * open.
 */
import { add, amountOf } from './basics.ts'
import { seller } from './companies.ts'
import { accountBehind, freezeIn } from './custody.ts'
import { sendMessage } from './messages.ts'
import { type Order, orders } from './orders.ts'
import { addEarlier, askForConfirmation, balanceOf, booksOf, guarantee } from './papers.ts'
import { findPerson } from './people.ts'

/** Both sides secured the orders in force with 5 % before the sandbox started, and some of them wait for more. */
const IN_FORCE = [3, 31, 32, 33, 4, 41, 42]

/**
 * Side 0 is the buyer and side 1 the seller. An order over 100,000 needs 5,000 from each; a side
 * without an account, or an amount of 0, is passed over.
 */
function secure(order: Order, side: number): void {
  const account = accountBehind([order.buyer, order.seller][side])
  const bond = amountOf(order.sumAmt, 0.05)
  if (!account || !bond) return
  // Credits the very sum that is frozen next, so that the freeze has cover.
  account.usableamount = add(account.usableamount, bond)
  guarantee(order, side, freezeIn(account, 'lyjamount', bond, order.orderCode), side ? '周强' : (order.buzUser ?? ''))
  // This and the next line backdate the entries just made, and rely on finding them at index 0.
  account.flows[0].ordertime = order.createTime
  booksOf(order).frozen[side][0].receiveTime = order.createTime
}

const [toFreeze, toPay] = [addEarlier(3, 40), addEarlier(3, 24)]
// Copied first, because `reverse` would otherwise turn round the shared list itself.
for (const order of [...orders].reverse()) {
  if (IN_FORCE.includes(order.orderStatus)) [0, 1].forEach(side => secure(order, side))
}

const pages = '/pages/sellerCenter/shopManage'
const infoOf = ({ orderCode }: Order) => JSON.stringify({ resourceCodeList: [orderCode] })
const [payer, payee] = [findPerson('13800000018')!, findPerson('13800000019')!]

askForConfirmation(toPay, 0, [payer])
sendMessage(payer, {
  msgType: '尾款支付',
  simpleContent: `订单${toPay.orderCode}的尾款待支付`,
  appJumpUrl: `${pages}/balancePay?type=0&info=${infoOf(toPay)}`,
  // Gives nothing while a balance is due, and the closing text once it is paid.
  closed: () => (balanceOf(toPay, 0) > 0 ? undefined : '该订单尾款已支付'),
})
sendMessage(payer, {
  msgType: '尾款缴纳',
  simpleContent: `订单${toFreeze.orderCode}的尾款待缴纳，发货前冻结即可`,
  appJumpUrl: `${pages}/balancePayment?info=${infoOf(toFreeze)}`,
  closed: () => (balanceOf(toFreeze, 0) > 0 ? undefined : '该订单尾款已缴纳'),
})
sendMessage(payee, {
  msgType: '尾款支付',
  simpleContent: `订单${toPay.orderCode}的服务费待支付`,
  appJumpUrl: `${pages}/balancePay?type=1&info=${infoOf(toPay)}`,
  closed: () => (balanceOf(toPay, 1) > 0 ? undefined : '该订单服务费已支付'),
})
sendMessage(payee, {
  msgType: '店铺诚信金',
  simpleContent: '贵公司店铺的诚信金待缴纳',
  appJumpUrl: `${pages}/shopCreditpayment`,
  closed: () => (accountBehind(seller)!.costShopDeposit ? '店铺诚信金已缴纳' : undefined),
})
