/*
 * Shows what is open on orders and waybills, freezes or pays money at the bank, and confirms
 * frozen items for the other side. Request amounts come in hundredths of the unit that the
 * accounts use, so transamt is divided by 100 before it is compared or booked. The handlers check
 * the amount or the bank code first and move money afterwards. The info commands supply the
 * figures and ids that the paying and confirming commands receive back.
 */
import type { Commands } from '../../src/api/commandName.ts'
import type { PaymentCommands } from '../../src/api/commands/payments.ts'
import type { PaymentToConfirm } from '../../src/api/records/payment.ts'
import { found, type Handlers, need, refuse } from '../contract.ts'
import { add, total } from '../world/basics.ts'
import { checkBankCode } from '../world/codes.ts'
import {
  accountBehind,
  accountOf,
  balancesOf,
  freeze,
  nameOf,
  orderAtBank,
  payDues,
  progressOf,
  tryAtBank,
} from '../world/custody.ts'
import { type Deal, sideOf } from '../world/deals.ts'
import '../world/firstPayments.ts'
import { findBill, findBillByCode, payDeposit } from '../world/freight.ts'
import {
  freightBooksOf,
  openFreightOf,
  payableFrom,
  payFreight,
  payFromBond,
  settledFreightOf,
} from '../world/freightMoney.ts'
import { listings, publish } from '../world/listings.ts'
import { findOrder, findOrderByCode, type Order } from '../world/orders.ts'
import { balanceOf, booksOf, confirmGuarantee, feeOf, freezeBalance, payBalance, paymentsOf } from '../world/papers.ts'
import type { Person } from '../world/people.ts'

/**
 * Refuses a user without a custody account. An empty reserveMobile falls back to the user's own
 * mobile.
 */
const accountFor = (user: Person) => ({
  ...balancesOf(found(accountOf(user), '请先开通存管账户')),
  reserveMobile: user.reserveMobile || user.mobile,
})

/**
 * Lists the frozen payments of one side. confirmAmount starts as the full frozen amount, and
 * applyId is the id that confirm later looks up.
 */
function itemsToConfirm(order: Order, side: number): PaymentToConfirm[] {
  return booksOf(order).frozen[side].map(({ paymentId, flowNo, feeType, amount }) => ({
    applyId: paymentId,
    orderid: flowNo,
    relationCode: order.orderCode,
    feeType,
    amount,
    payType: 1,
    confirmAmount: amount,
  }))
}

/**
 * Serves orders and waybills alike. Of the items only applyId is used, so the amounts in the
 * request do not decide what is paid. The checks stand before the loops because the items are
 * confirmed one after another.
 */
const confirm: Handlers<PaymentCommands>['pay_amount_bank_confirm'] = (request, user) => {
  need(request, 'smsid', 'orderId')
  const { orderId, confirmItemVOList: items, paymentInfos, payBusinessType } = request
  checkBankCode(request)
  // These sums were calculated for other items.
  if (items.length !== paymentInfos.length) throw new Error('支付信息与所选明细不一致')
  // With payBusinessType set, orderId holds the id of a waybill, and the money comes from its
  // bonds.
  if (payBusinessType) {
    const waybill = findBill(user, orderId, 0)
    for (const { applyId } of items) payFromBond(waybill, applyId, user)
    return
  }
  const order = findOrder(user, orderId)
  // The side comes from the user, so buyer and seller each confirm from their own frozen payments.
  for (const { applyId } of items) confirmGuarantee(order, sideOf(order, user), applyId, user)
}

/** The receiver of frozen money, and the payer's data at the bank. */
function partiesOf(deal: Deal, user: Person) {
  // The array is in reverse order of the sides, so the user's own index picks the opposite
  // company: a buyer (0) gets the seller, a seller (1) gets the buyer.
  const other = [deal.seller, deal.buyer][sideOf(deal, user)]
  // The other company may have no account. Then its plain name is shown and the merchant id stays
  // undefined, whereas the user must have one.
  const account = accountBehind(other)
  const { bankUserId, reserveMobile } = accountFor(user)
  return {
    sellerName: account ? nameOf(account.holder) : other.name,
    sellerMeruserid: account && balancesOf(account).meruserid,
    payeruserid: bankUserId,
    reserveMobile,
  }
}

/**
 * Works out the fee per item and sums afterwards, so the totals agree with the rows shown. Both
 * sides bear the same fee, and a missing confirmAmount counts as 0. paymentInfos gets one entry
 * per item, which is the length that confirm compares.
 */
const feesFor: Handlers<PaymentCommands>['get_pay_confirm_fee_info'] = ({ confirmItemVOList }) => {
  const fees = confirmItemVOList.map(({ applyId, confirmAmount = 0 }) => {
    const fee = feeOf(confirmAmount)
    return { applyId, confirmAmount, buyServiceFee: fee, sellerServiceFee: fee }
  })
  return {
    confirmAmountTotal: total(fees, 'confirmAmount'),
    buyerServiceFeeTotal: total(fees, 'buyServiceFee'),
    sellerServiceFeeTotal: total(fees, 'sellerServiceFee'),
    paymentInfos: fees.map(({ applyId }) => ({ applyId })),
    confirmItemVOList: fees,
  }
}

export const payments = {
  get_payment_flow_result: ({ orderId }) => progressOf(orderId),

  cost_performance_amount_bank(request, user) {
    // A single bond is wrapped in a list, so both request shapes end as codes joined by commas.
    const relationCode = ('lfCostBankBalanceReqList' in request ? request.lfCostBankBalanceReqList : [request])
      .map(bond => bond.relationCode)
      .join(',')
    return orderAtBank(payDues(user, 'lyjamount', request.transamt / 100, relationCode))
  },

  cost_goods_faith_bank_account({ resourceCodeList, amt, type }, user) {
    // Type 1 is the deposit for freight, and its amount is passed on undivided.
    if (type === 1) return payDeposit(user, resourceCodeList, amt)
    // Listings with deposit 0 drop out, so after a payment the same request sums to 0 and no
    // longer equals amt.
    const due = listings.filter(
      ({ owner, resourceCode, deposit }) =>
        deposit && owner === user.company && resourceCodeList.includes(resourceCode),
    )
    // Deposits on listings are in hundredths like amt, so this comparison comes before the
    // division.
    if (total(due, 'deposit') !== amt) throw refuse('诚信金已缴纳，请勿重复操作')
    // The freeze stands before the deposits are cleared. If it throws, the listings still owe
    // theirs.
    const result = freeze(user, 'bzjamount', amt / 100, resourceCodeList.join(','))
    for (const listing of due) {
      listing.deposit = 0
      publish(listing)
    }
    return result
  },

  cost_shop_faith_bank_account({ transamt }, user) {
    const account = found(accountOf(user), '请先开通存管账户')
    // The amount must equal the open deposit exactly; a part payment is refused.
    if (balancesOf(account).waitShopDeposit !== transamt / 100) throw refuse('店铺诚信金已缴纳，请勿重复操作')
    const result = freeze(user, 'bzjamount', transamt / 100, '')
    account.costShopDeposit = add(account.costShopDeposit, transamt / 100)
    return result
  },

  // The paid amount is derived and not stored: with 1000 to pay and 300 still open, payedAmount is
  // 700.
  get_retainage_pay_info({ relationCode }, user) {
    const order = findOrderByCode(user, relationCode)
    const { payAmount = 0 } = paymentsOf(order, 0)
    const waitPayAmount = balanceOf(order, 0)
    return {
      ...accountFor(user),
      payAmount,
      payedAmount: add(payAmount, -waitPayAmount),
      waitPayAmount,
      retainageType: 1,
    }
  },
  cost_retainage_amount_bank({ transamt, relationCode }, user) {
    const order = findOrderByCode(user, relationCode)
    // Side 0 is the buyer. Any amount up to the open balance may be paid, so an order can be
    // settled in parts.
    if (transamt / 100 > balanceOf(order, 0)) throw refuse('交易金额超出订单待付金额')
    return orderAtBank(tryAtBank(() => freezeBalance(order, transamt / 100, user)))
  },

  // Returns the figures of both sides whoever asks. The buyer's paid amount is derived from the
  // open balance, the seller's amounts are read as they are.
  get_retainage_pay_cost_info({ relationCode }, user) {
    const order = findOrderByCode(user, relationCode)
    const [{ payAmount = 0, goodsAmount, buyerServiceFeeAmount }, seller] = [paymentsOf(order, 0), paymentsOf(order, 1)]
    const waitPayAmount = balanceOf(order, 0)
    return {
      ...accountFor(user),
      goodsAmount,
      payAmount,
      payedAmount: add(payAmount, -waitPayAmount),
      waitPayAmount,
      buyerServiceFeeAmount,
      payAmountSeller: seller.payAmountSeller,
      payedAmountSeller: seller.payedAmountSeller,
      waitPayAmountSeller: seller.waitPayAmountSeller,
      sellerServiceFeeAmount: seller.salerServiceFeeAmount,
      retainageType: 1,
    }
  },
  // The waybill's counterpart to the order figures. The fee is taken on the whole settled freight,
  // not on the part still open.
  get_retainage_pay_cost_info_bill({ relationCode }, user) {
    const waybill = findBillByCode(user, relationCode)
    const freight = settledFreightOf(waybill)
    return {
      ...accountFor(user),
      goodsAmount: freight,
      payAmount: freight,
      payedAmount: waybill.paid,
      waitPayAmount: openFreightOf(waybill),
      buyerServiceFeeAmount: feeOf(freight),
      retainageType: 1,
    }
  },
  cost_retainage_pay_amount_bank(request, user) {
    const { transamt, relationCode } = request
    checkBankCode(request)
    // With retainageBusinessType set, relationCode is the code of a waybill, and the limit is its
    // open freight.
    if (request.retainageBusinessType) {
      const waybill = findBillByCode(user, relationCode)
      if (transamt / 100 > openFreightOf(waybill)) throw refuse('交易金额超出运单待付金额')
      return orderAtBank(tryAtBank(() => payFreight(waybill, transamt / 100, user)))
    }
    const order = findOrderByCode(user, relationCode)
    // Here either side can pay, so the limit is the balance of the caller's own side.
    const side = sideOf(order, user)
    if (transamt / 100 > balanceOf(order, side)) throw refuse('交易金额超出订单待付金额')
    return orderAtBank(tryAtBank(() => payBalance(order, side, transamt / 100, user)))
  },

  get_pay_confirm_amount_info({ id }, user) {
    const order = findOrder(user, id)
    return {
      ...partiesOf(order, user),
      orderId: order.orderId,
      confirmItemVOList: itemsToConfirm(order, sideOf(order, user)),
    }
  },
  // amount shows the whole bond, while confirmAmount is the part that payableFrom gives for this
  // waybill, so the two can differ.
  get_pay_confirm_amount_bill_info({ id }, user) {
    const waybill = findBill(user, id, 0)
    return {
      ...partiesOf(waybill, user),
      orderId: waybill.billId,
      confirmItemVOList: freightBooksOf(waybill).bonds[0].map(bond => ({
        applyId: bond.paymentId,
        orderid: bond.flowNo,
        relationCode: waybill.billCode,
        feeType: bond.feeType,
        amount: bond.amount,
        payType: 1,
        confirmAmount: payableFrom(bond, waybill),
      })),
    }
  },
  get_pay_confirm_fee_info: feesFor,
  get_pay_confirm_fee_bill_info: feesFor,
  pay_amount_bank_confirm: confirm,
  performance_part_pay_confirm: confirm,
} satisfies Handlers<Commands>
