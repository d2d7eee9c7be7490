/*
 * Handles orders that a company writes itself, and the papers and events attached to an order:
 * contract, quality files, payments, invoices, complaints and breach. A pasted text is first
 * parsed into form fields, and save_self_order_4customer then stores the completed form as an
 * order. The upload and breach handlers look the order up for the calling user, make their checks,
 * change the shared order object in place and write to its log last, so a refused call leaves no
 * trace on the order.
 */
import type { Commands } from '../../src/api/commandName.ts'
import { found, type Handlers, need, refuse, Reply } from '../contract.ts'
import { total } from '../world/basics.ts'
import { seller } from '../world/companies.ts'
import { tellOtherSide, writeLog } from '../world/deals.ts'
import { filesOf } from '../world/files.ts'
import { findBill } from '../world/freight.ts'
import { findFreightInvoice } from '../world/freightInvoices.ts'
import { allGoods, priceSets } from '../world/goods.ts'
import { addOrder, findOrder } from '../world/orders.ts'
import { booksFor, booksOf, cancelGuarantee, paymentsOf } from '../world/papers.ts'
import { companyOf } from '../world/people.ts'
import { warehouses } from '../world/warehouses.ts'
import { closeOrder } from './orders.ts'

/** Reads the pattern that the text box shows: goods with slashes, the rest by its name. */
function parse(text: string) {
  // Accepts a full-width or an ASCII colon after the label. The dot stops at a line break, so the
  // value ends with its line. A label that does not occur gives undefined.
  const valueOf = (name: string) => new RegExp(`${name}[：:]\\s*(.+)`).exec(text)?.[1].trim()
  // Exactly four parts between slashes make a goods line, so a label line or a date such as
  // 2024/1/5, with three parts, is left out.
  const goods = text
    .split('\n')
    .map(line => line.trim().split('/'))
    .filter(parts => parts.length === 4)
  // parseInt reads the leading digits, so "10件" gives 10. Text without leading digits gives NaN,
  // which becomes undefined here, as does 0.
  return {
    contacts: valueOf('联系人'),
    contactsMobile: valueOf('联系电话'),
    transportCity: valueOf('地址'),
    remark: valueOf('备注'),
    itemList: goods.map(([breed, material, spec, num]) => ({ breed, material, spec, num: parseInt(num) || undefined })),
  }
}

/** Orders without a listing. */
export const ownOrders = {
  close_order: closeOrder,
  parse_orderdto_by_text: ({ text }) => parse(text),
  // Goods that match nothing add no entry, so the result can be shorter than the list asked for.
  match_goods_list: wanted =>
    wanted.flatMap(each => {
      // The empty last element makes the prefix end in a comma. Without it a spec of 12 would also
      // match a text whose third field is 120.
      const known = allGoods.find(({ breed, material, spec }) => each.startsWith([breed, material, spec, ''].join(',')))
      return known ? [{ value: known.curWeight }] : []
    }),
  list_warehouse_option_list: () => warehouses.map(({ id, name }) => ({ id, name })),

  // The user's company is the buyer. The lines start with price and amount 0, since no listing
  // supplies a price.
  save_self_order_4customer(form, user) {
    need(form, 'deliveryType', 'transportMode', 'transportCity', 'contacts')
    const { transportCity, contacts, contactsMobile, transportDemandMessage, remark, priceSetId } = form
    const order = addOrder({
      buyer: companyOf(user),
      seller,
      orderStatus: 3,
      orderType: 2,
      buzUser: user.userName,
      buzMobile: user.mobile,
      deliveryType: Number(form.deliveryType),
      transportMode: Number(form.transportMode),
      originAddress: seller.address,
      transportCity,
      contacts,
      contactsMobile,
      transportDemandMessage,
      remark,
      priceSetId,
      priceSetName: priceSets.find(({ id }) => id === priceSetId)?.priceSetName,
      deliveryTemplateId: form.deliveryTemplateId,
      orderItemAOList: form.itemList.map(line => ({
        breed: line.breed,
        material: line.material,
        spec: line.spec,
        num: Number(line.num),
        numUnit: line.numUnit,
        curWeight: Number(line.curWeight),
        weight: Number(line.weight),
        weightUnit: line.weightUnit,
        isRailway: line.isRailway,
        warehouseName: line.warehouseIdName,
        itemDeliveryDate: line.itemDeliveryDate,
        remark: line.remark,
        price: 0,
        amount: 0,
      })),
    })
    return new Reply({ code: order.orderCode }, { mess: '创建成功' })
  },

  // The side is 0 for the buyer and 1 for the seller.
  query_receive_apply_detail: ({ orderId, orderUserType }, user) => paymentsOf(findOrder(user, orderId), orderUserType),
  cancel_wk_payment: ({ paymentId }, user) => cancelGuarantee(user, paymentId),
  query_invoice_detail({ orderId }, user) {
    const { invoices } = booksOf(findOrder(user, orderId))
    return {
      sumInvoiceNum: total(invoices, 'invoiceNum'),
      sumInvoiceAmount: total(invoices, 'invoiceAmount'),
      orderInvoiceDetailList: invoices,
    }
  },
  // A set buzType means a freight invoice. Otherwise the search covers the invoices in the user's
  // own books.
  query_invoice: ({ invoiceId, buzType }, user) =>
    buzType
      ? findFreightInvoice(user, invoiceId)
      : found(
          booksFor(user)
            .flatMap(({ invoices }) => invoices)
            .find(invoice => invoice.invoiceId === invoiceId),
          '发票不存在',
        ),

  upload_order_contract_attachment({ id, contractAttachmentId }, user) {
    const order = findOrder(user, id)
    // The rest element catches surplus files, so no file and two files are both refused.
    const [contract, ...others] = filesOf(contractAttachmentId)
    if (!contract || others.length) throw refuse('请上传一份合同')
    // The spread keeps the quality files. An earlier contract is replaced.
    order.files = { ...order.files, contractAttachment: [contract] }
    // Only status 32 moves on to 3. In any other status a newly uploaded contract leaves the order
    // where it is.
    if (order.orderStatus === 32) order.orderStatus = 3
    writeLog(order, user.userName, '上传合同')
  },
  upload_order_quality_check_attachment({ id, attachmentIds }, user) {
    const order = findOrder(user, id)
    // Replaces the whole list, so a file missing from attachmentIds is dropped from the order.
    order.files = { ...order.files, qualityCheckAttachList: filesOf(attachmentIds) }
    writeLog(order, user.userName, '上传质检')
  },
  save_complainant_records(complaint, user) {
    need(complaint, 'complainantContent', 'attachmentIds')
    filesOf(complaint.attachmentIds)
    // businessType picks the lookup: a waybill if it is set, an order if not. Both take the same
    // arguments.
    writeLog((complaint.businessType ? findBill : findOrder)(user, complaint.businessId), user.userName, '投诉')
  },
  mounted_order_breach(breach, user) {
    need(breach, 'breachReson', 'breachType')
    const order = findOrder(user, breach.orderId)
    // Status 7 means that a breach is already raised, so a second call neither logs nor sends
    // another message.
    if (order.orderStatus === 7) throw refuse('该订单已发起违约')
    order.orderStatus = 7
    writeLog(order, user.userName, '发起违约')
    tellOtherSide(order, user, {
      msgType: '违约处理',
      simpleContent: `${user.company!.name}对订单${order.orderCode}发起违约：${breach.breachReson}`,
    })
  },
} satisfies Handlers<Commands>
