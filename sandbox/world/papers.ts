import type { MoneyMovement, OrderInvoice, OrderPayments } from '../../src/api/records/payment.ts'
import { product } from '../pictures.ts'
import { add, amountOf, DAY, flag, HOUR, newId, now, total, weightOf } from './basics.ts'
import { buyer, seller } from './companies.ts'
import { dealsOf } from './deals.ts'
import { keepFile } from './files.ts'
import './firstOrders.ts'
import { allGoods } from './goods.ts'
import { sendMessage } from './messages.ts'
import { addOrder, type Order, orders } from './orders.ts'
import { findPerson, type Person } from './people.ts'

type Invoice = OrderInvoice & Record<'invoiceNum' | 'invoiceAmount', number> & { path?: string }

/** What an order has besides goods: money that moved or is frozen on each side, and invoices. */
interface Books {
  moved: [buyer: MoneyMovement[], seller: MoneyMovement[]]
  frozen: [buyer: MoneyMovement[], seller: MoneyMovement[]]
  invoices: Invoice[]
}

const [RECEIVED, PAID, FROZEN] = [0, 1, 2]
const [BOND, GOODS_RECEIVED, GOODS_PAID] = [3, 101, 102]
const picture = (name: string) => keepFile(new File([product], name, { type: 'image/svg+xml' }))

const books = new Map<Order, Books>()

/** Both sides secure an order with 5 %. Once it is settled the money has moved, and once it is done there are invoices. */
function openBooks({ orderStatus, sumAmt, weight, createTime, buzUser }: Order): Books {
  const move = (paymentType: number, feeType: number, amount: number, more: Partial<MoneyMovement> = {}): MoneyMovement =>
    ({ creator: buzUser, receiveTime: createTime + HOUR, paymentType, feeType, amount, sysAttachmentList: [], ...more })
  const bond = () => move(FROZEN, BOND, amountOf(sumAmt, 0.05), { showPayCancel: 'Y', paymentId: newId() })
  const isSettled = [5, 10].includes(orderStatus)
  const half = amountOf(sumAmt, 0.5)
  const invoice = (invoiceNo: string, invoiceAmount: number, about: Partial<Invoice>): Invoice => ({
    invoiceId: newId(), invoiceNo, invoiceCode: '3200264130', invoiceTime: createTime + 2 * HOUR, invoiceNum: weightOf(weight, 0.5), invoiceAmount, ...about,
  })
  return {
    moved: isSettled
      ? [
          [move(PAID, GOODS_PAID, sumAmt, { sysAttachmentList: [picture('付款回单.png')] })],
          [move(RECEIVED, GOODS_RECEIVED, sumAmt, { creator: '周强' })],
        ]
      : [[], []],
    frozen: isSettled || !sumAmt ? [[], []] : [[bond()], [{ ...bond(), creator: '周强' }]],
    invoices: orderStatus === 10
      ? [
          invoice('26322000000018274401', half, { showViewBtn: 'Y', path: picture('发票.png').path }),
          invoice('26322000000018274402', add(sumAmt, -half), { sysAttachmentList: [picture('发票第一联.png'), picture('发票第二联.png')] }),
        ]
      : [],
  }
}

export function booksOf(order: Order): Books {
  const known = books.get(order) ?? openBooks(order)
  books.set(order, known)
  return known
}

/** Those of all orders that the user's company has a part in. */
export const booksFor = (user: Person): Books[] => dealsOf(orders, user).map(booksOf)

export function paymentsOf(order: Order, side: number): OrderPayments {
  const { sumAmt } = order
  const { moved, frozen } = booksOf(order)
  const done = total(moved[side], 'amount')
  const open = add(sumAmt, -done)
  const [bond, sellerBond] = frozen.map(guarantees => total(guarantees, 'amount'))
  const [fee, discounted] = [amountOf(sumAmt, 0.001), amountOf(sumAmt, 0.0008)]
  return {
    goodsAmount: sumAmt, performanceAmount: bond, performanceSellerAmount: sellerBond, performanceStatus: (bond ? 1 : 0) + (sellerBond ? 2 : 0),
    ...side
      ? {
          receivableAmount: sumAmt, receivabledAmount: done, waitReceivableAmount: open, showSellerPay: 'Y', payAmountSeller: discounted,
          payedAmountSeller: 0, waitPayAmountSeller: discounted, salerServiceFeeAmountBefore: fee, sellerServiceDiscountRate: 80,
          salerServiceFeeAmount: discounted, showPayConfirmSeller: flag(!!sellerBond), sellerPaymentItemList: moved[1], sellerDepositItemList: frozen[1],
        }
      : {
          payAmount: sumAmt, payedAmount: done, waitPayAmount: open, buyerServiceFeeAmountBefore: fee, buyerServiceDiscountRate: 80,
          buyerServiceFeeAmount: discounted, showPayConfirm: flag(!!bond), buyerPaymentItemList: moved[0], buyerDepositItemList: frozen[0],
        },
  }
}

/** An order of the day before, because today's are counted. It waits for its contract, and has been checked once. */
function addUnsigned(): void {
  const { breed, spec, material, factory, curWeight, listPrice: price, warehouse } = allGoods[0]
  const weight = weightOf(18, curWeight)
  const order = addOrder({
    buyer, seller, orderStatus: 32, createTime: now() - DAY, buzUser: '林晓', buzMobile: '13800000002', saleChannelName: '翠岚汇商城',
    transportCity: '江苏省南京市江宁区青禾路18号钢结构二厂', files: { qualityCheckAttachList: [picture('质保书.png')] }, orderItemAOList: [{
      breed, spec, material, factory, num: 18, curWeight, weight, price, amount: amountOf(weight, price), numUnit: '件', weightUnit: '吨',
      sellerMaterialName: warehouse.name, warehouseName: warehouse.name, itemDeliveryDate: now() + 2 * DAY,
    }],
  })
  const { orderId: id, orderCode } = order
  const pages = '/pages/sellerCenter'
  const [clerk, colleague] = [findPerson('13800000002')!, findPerson('13800000004')!]
  sendMessage(colleague, {
    msgType: '质检上传', simpleContent: `订单${orderCode}有质检凭证待补充`, appJumpUrl: `${pages}/orderManage/uploadCheck?id=${id}&orderUserType=1`,
  })
  sendMessage(colleague, {
    msgType: '合同上传', simpleContent: `订单${orderCode}待上传合同`, appJumpUrl: `${pages}/orderManage/contractUpload?id=${id}&orderUserType=1`,
    closed: () => order.orderStatus === 32 ? undefined : '该订单合同已上传',
  })
  sendMessage(clerk, {
    msgType: '违约处理', simpleContent: `订单${orderCode}卖方未按时发货，可发起违约`, appJumpUrl: `${pages}/breach?id=${id}&type=order`,
    closed: () => order.orderStatus === 7 ? '该订单已发起违约' : undefined,
  })
  sendMessage(clerk, {
    msgType: '服务评价', simpleContent: `对订单${orderCode}不满意？可向平台投诉`,
    appJumpUrl: `${pages}/orderManage/components/complain?id=${id}&companyName=${seller.name}&orderCode=${orderCode}&orderUserType=0`,
  })
}

addUnsigned()
