/*
 * Follows goods from the order through the application for pick-up to the signature, and checks
 * that counts and weights agree on the way. Most weights come from a count times the weight of one
 * piece, and are worked out when the count field is left, so the journeys tap another field before
 * they read them. Other journeys lose answers or serve changed ones to show that nothing is
 * applied or signed for twice. The last one covers forms for which the platform names no open
 * amount.
 */
import { expect } from 'vitest'
import { applyForPickUp, buy } from './buyer.ts'
import {
  askSandbox,
  back,
  cardsWith,
  gone,
  journey,
  login,
  lookAway,
  open,
  page,
  see,
  serveAsUsual,
  serveOtherwise,
  tap,
  type,
  upload,
} from './support.ts'

journey('a buyer orders, applies for a part, signs for what came less a piece, and corrects that', async () => {
  await login('13800000001')
  // Ten pieces weigh 25.200 tons, so one weighs 2.52. The other figures follow from that: 11
  // pieces are 27.72, 7 are 17.64 and 6 are 15.12.
  await buy('Φ18×9m', '10')
  await see('订单提交成功', '资源商城')

  await tap('我的')
  await tap('执行中')
  await tap('申请提货', { near: '25.200' })
  // The only line is ticked already.
  await see('待申请数量：10件', '待申请重量：25.200吨', '本次申请吨位：25.200吨')
  await type('本次申请数量：', '11')
  await type('本次申请重量：', '27.72')
  await upload('提货委托书.png')
  await tap('申请提货')
  await tap('确定')
  // The refusal must leave the typed figures in the form, so that they can be corrected in place.
  await see('超出待申请数量', '27.72')
  await type('本次申请数量：', '7')
  await type('本次申请重量：', '17.64')
  await tap('申请提货')
  await tap('确定')
  await see('申请提货成功!', '我的提货申请', '申请重量：17.640')
  await tap('查看详情', { near: '17.640' })
  await see('申请：7件 / 17.640吨', '签收：0件 / 0.000吨')
  await page.getByRole('button', { name: '查看提货委托书.png' }).waitFor()
  await back()
  await askSandbox('hurry')
  // Returning to the app makes the list load again. Without it the card would go on showing the
  // status from before the hurry.
  await lookAway()
  await cardsWith('17.640').getByText('待签收').waitFor()

  await open('pages/Home/My')
  await tap('我的签收')
  await see('17.640')
  await tap('签收', { near: '17.640' })
  await see('发货数量：7件', '发货重量：17.640吨', '冀B5T382')
  // One kilogram above the shipped 17.64 tons is refused, and so is zero below. Both limits are
  // tested at their edge.
  await type('签收重量：', '17.641')
  await tap('签收')
  await see('请输入不大于17.64的值', '17.641')
  await type('签收重量：', '0')
  await tap('签收')
  await see('签收重量需大于0')
  await type('签收数量：', '6')
  // This tap takes the focus from the count, and only then is the weight worked out: 6 × 2.52 =
  // 15.120 replaces the zero typed before.
  await tap('备注：')
  await see('15.120')
  await type('备注：', '少一件')
  await tap('签收')
  await see('本次签收数量6件，签收重量15.12吨。比发货少1件，以后不能再签收。是否确认提交?')
  await tap('确定')
  await see('签收成功')
  await see('我的签收')
  await gone('17.640')

  await tap('已签收')
  await tap('修改', { near: '15.120' })
  await see('当前签收数量：6件', '少一件')
  // What the scale says stays while the count is corrected, as long as it can be true.
  await type('签收重量：', '13.5')
  // Five pieces would come to 12.600 by calculation, yet the typed 13.500 has to stay.
  await type('签收数量：', '5')
  await tap('备注：')
  await see('签收数量：5件签收重量：13.500吨')
  await type('签收数量：', '6')
  await tap('备注：')
  await type('签收重量：', '15.1')
  await tap('签收')
  await tap('确定')
  await see('签收成功')
  await tap('签收详情', { near: '15.100' })
  // The corrected signature replaces the first one: 6 pieces and 15.100 tons appear here, in the
  // application and in the order, not a sum of both.
  await see('签收单号：', '申请：7件/17.640吨', '签收：6件/15.100吨')

  await open('pages/buyerCenter/pickUpManage/index')
  await tap('查看详情', { near: '17.640' })
  await see('申请：7件 / 17.640吨', '签收：6件 / 15.100吨')
  await open('pages/sellerCenter/orderManage/index?tabIndex=1')
  await tap('查看订单', { near: '25.200' })
  await tap('签收信息')
  await see('申请：7件17.640吨', '签收：6件15.100吨')
})

journey('an application that waits can be voided and made again, and a lost answer makes no second one', async () => {
  await login('13800000001')
  await open('pages/sellerCenter/orderManage/index?tabIndex=1')
  await applyForPickUp('000009')
  await see('我的提货申请', '待出库')
  // Counts the waiting applications of this order at the moment of the call. The list changes only
  // after it has loaded again, so it is polled and not read once.
  const waiting = () => cardsWith('000009').getByText('待出库').count()
  await tap('作废', { near: '000009' })
  await see('是否确认作废此条提货申请?')
  await tap('确定')
  await see('作废成功')
  await expect.poll(waiting).toBe(0)

  await back()
  await tap('申请提货', { near: '000009' })
  await see('待申请数量：52件')
  await tap('申请提货')
  // This order has more than one line, so none is ticked in advance and submitting without a
  // choice is refused.
  await see('请选择一条未申请物资明细！')
  // It is carried out, but the answer is lost.
  await askSandbox('next', { command: 'save_delivery', silent: true, after: true })
  await tap('物资2')
  // The second line is changed but not ticked. It would be left out silently, so the form has to
  // say so before it sends the first one.
  await type('本次申请重量：', '80', { near: '物资2' })
  await tap('选择物资1')
  await tap('申请提货')
  await see('物资2已修改但未勾选，不会提交。是否确认申请提货？')
  await tap('确定')
  await see('提货申请可能已经提交')
  await tap('去查看')
  await see('我的提货申请')
  // Exactly one: the application was stored although its answer was lost, and the user was sent to
  // look and not to try again.
  await expect.poll(waiting).toBe(1)
})

journey('nothing is signed for twice, and what did not load can be tried again', async () => {
  await login('13800000002')
  await open('pages/buyerCenter/signManage/index?orderUserType=0&tabType=1')
  await gone('000002')
  await tap('筛选')
  await type('订单编号', '000002')
  await tap('已上传')
  await tap('查询')
  await see('000002')
  await tap('签收')
  await see('没有待签收的物资')
  await gone('基础信息')
  await back()
  await tap('待签收')
  await see('皖E7K215')
  // An empty list stands for a delivery that has been signed for since the page below was loaded.
  // The override has to be lifted before the next attempt, which is meant to find the goods again.
  await serveOtherwise('query_deliver_sign_apply', { unSignApplyItemVOList: [] })
  await tap('签收', { near: '皖E7K215' })
  await see('没有待签收的物资，可能已经签收')
  await back()
  serveAsUsual()
  await askSandbox('next', { command: 'query_deliver_sign_apply', code: 500, mess: '提单加载失败' })
  await tap('签收', { near: '皖E7K215' })
  await see('提单加载失败', '重新加载')
  await tap('重新加载')
  // The beams were weighed together, so their count doesn't change the weight.
  await type('签收数量：', '19', { near: 'H型钢' })
  await tap('备注：')
  await see('签收数量：31件签收重量：34.036吨')
  // A plain failure keeps the form with its figures and allows another try. The lost answer after
  // it is different: the signature may exist already, so the user is led to the list.
  await askSandbox('next', { command: 'save_transport', code: 500, mess: '签收失败' })
  await tap('签收')
  await tap('确定')
  await see('签收失败', '签收数量：31件签收重量：34.036吨')
  await askSandbox('next', { command: 'save_transport', silent: true, after: true })
  await tap('签收')
  await tap('确定')
  await see('签收可能已经提交')
  await tap('去查看')
  await see('我的签收', '皖E7K215', '签收数量：31件')
})

journey('what the platform does not say can be typed: how much is open, how much has come', async () => {
  await login('13800000001')
  // One line of goods serves three forms. With 2.5 tons to the piece, a count of 4 must give
  // 10.000 in each of them.
  const goods = { breed: '螺纹钢', spec: 'Φ12×9m', numUnit: '件', weightUnit: '吨', perWeight: 2.5, curWeight: 2.5 }
  await serveOtherwise('query_order_deliver_apply_by_transhipment', {
    orderDeliveryApplyItemVOS: [{ ...goods, id: 1 }],
  })
  await open('pages/sellerCenter/orderManage/index?tabIndex=1')
  await tap('申请提货', { near: '000009' })
  await type('本次申请数量：', '4')
  await tap('本次申请重量：')
  await see('本次申请吨位：10.000吨')

  await serveOtherwise('query_delivery_detail_4customer', { deliveryItemList: [{ ...goods, id: 1 }] })
  await open('pages/buyerCenter/dispatchManage/index?orderUserType=0')
  await tap('立即派车')
  await type('本次派车数量：', '4')
  await tap('本次派车重量：')
  await see('本次派车重量：10.000吨')

  await serveOtherwise('query_deliver_sign_apply', { unSignApplyItemVOList: [{ ...goods, id: 1 }] })
  await open('pages/buyerCenter/signManage/index?orderUserType=0')
  await tap('签收', { near: '皖E7K215' })
  await type('签收数量：', '4')
  await tap('签收重量：')
  await see('签收重量：10.000吨')
  await type('签收重量：', '9.9')
  await tap('签收')
  // Without a shipped amount to compare with, the question can't mention a shortfall, unlike the
  // one in the first journey.
  await see('本次签收数量4件，签收重量9.9吨。是否确认提交?')
})
