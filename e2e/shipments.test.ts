/*
 * Follows goods from the buyer's application through shipping and signing, and a seller's own
 * booking of deliveries. Weights are the thread: what the scales give on shipping is what later
 * pages show, rounded to three decimals. Bills are found in the lists by plate or weight, so those
 * values must stay distinctive within a journey. Lost answers are simulated by requests that are
 * carried out without a reply, after which the journeys look at the list instead of sending again.
 */
import { expect } from 'vitest'
import { applyForPickUp } from './buyer.ts'
import {
  askSandbox,
  back,
  cardsWith,
  gone,
  journey,
  login,
  open,
  page,
  pick,
  see,
  serveOtherwise,
  tap,
  type,
} from './support.ts'

/** Taps a button of this bill, after the list has been loaded again. */
const tapOn = (bill: string, action: string) => cardsWith(bill).getByRole('button', { name: action, exact: true }).tap()

journey(
  'a buyer applies, the seller ships by the scales and corrects that, the buyer signs, and the seller reads both',
  async () => {
    await login('13800000001')
    await open('pages/sellerCenter/orderManage/index?tabIndex=1')
    await applyForPickUp('000009')
    await see('我的提货申请', '待出库')

    await login('13800000003')
    await tap('我的')
    await tap('我的提货')
    await tap('点此展开数据', { near: '青禾钢结构有限公司' })
    await see('Φ12×9m', '提单重量：128.648吨', '发货数量：0件')
    await tap('发货', { near: 'Φ12×9m' })
    await type('发货数量：', '51')
    await type('皮重：', '150')
    await type('毛重：', '138.6741')
    await type('车牌号：', '冀B5T382')
    // The shipped weight is gross minus tare: 138.6741 − 150 gives −11.326. It is displayed as it
    // is, and refused on shipping.
    await see('-11.326')
    await tap('发货')
    await see('重量请保留6位正整数,4位小数')
    // The unit typed along with the number is dropped: 138.6741 − 12.5 gives 126.174.
    await type('皮重：', '12.5吨')
    await tap('发货')
    await see('请选择车牌号颜色', '发货重量：126.174')
    await tap('车牌号颜色：')
    await tap('黄色')
    await tap('起始运输时间：')
    await pick()
    await tap('送达时间：')
    await pick('2020年')
    await tap('发货')
    // The start was picked without a year and so lies after 2020. Each of the two times complains
    // about the other.
    await see('起始运输时间需小于送达时间', '送达时间需大于起始运输时间')
    await tap('起始运输时间：')
    await pick('2019年')
    // Correcting the start has to clear the message at the arrival too, as the pair is checked
    // together.
    await gone('送达时间需大于起始运输时间')
    await tap('发货')
    await see('是否确认发货?')
    await tap('确定')
    await see('操作成功')

    const way = { vehicleColour: '2', startAddress: '丰润库', endAddress: '一号料场', startTime: Date.now() }
    // Answers with a second vehicle on the bill, which the journey never shipped, so that there is
    // one to take off.
    await serveOtherwise('update_delivery_send_goods_detail', {
      vehicleInfoList: ['冀B5T382', '冀B9D208'].map(vehicleNo => ({ vehicleNo, ...way })),
    })
    await tapOn('冀B5T382', '修改发货')
    await see('修改发货', '51', '138.6741', '冀B5T382', '黄色')
    await type('毛重：', '138.6742')
    await tap('移出此车', { near: '冀B9D208' })
    await tap('发货')
    // Taking a vehicle off can't be undone for this bill, so the question names its plate.
    await see('冀B9D208未到场，不能再加入此提单。是否确认修改发货?')
    await tap('确定')
    await see('操作成功', '我的提货')

    await login('13800000001')
    await open('pages/buyerCenter/signManage/index?orderUserType=0')
    await tap('签收', { near: '冀B5T382' })
    await type('签收数量：', '51')
    await type('签收重量：', '126.17')
    await tap('签收')
    await tap('确定')
    await see('签收成功')

    await login('13800000003')
    await tap('我的')
    await tap('我的发货')
    // The signed weight, with its three decimals, picks out the bill in this list.
    await tap('点此展开数据', { near: '126.170' })
    await see('提单重量：128.648吨', '发货重量：126.174吨', '签收数量：51件')
    // Once the buyer has signed, the seller can no longer change the shipment.
    await gone('修改')
    await tap('发货详情', { near: '126.170' })
    await see('毛重：138.674吨', '发货重量：126.174吨', '签收重量：126.170吨')
  },
)

journey('a seller ships and signs for what he sells by an order of his own, but nothing of one in breach', async () => {
  await login('13800000003')
  await open('pages/sellerCenter/pickUpManage/index?orderUserType=1')
  await tap('筛选')
  await type('买家名称', '南屏')
  await tap('查询')
  await tap('点此展开数据', { near: '冀B7H553' })
  await see('400×200×8×13×12m')
  await tap('发货', { near: '冀B7H553' })
  await type('发货数量：', '40')
  await type('皮重：', '14.2')
  await type('毛重：', '45.6')
  await tap('起始运输时间：')
  await pick()
  await tap('发货')
  await tap('确定')
  await see('操作成功', '我的提货')
  await tapOn('冀B7H553', '签收')
  // 45.6 − 14.2 makes 31.4 tons, which is offered for signing without being typed.
  await see('发货重量：31.400吨')
  await tap('签收')
  await tap('确定')
  await see('签收成功')
  await see('我的提货', '提货完成')

  await open('pages/sellerCenter/deliverManage/index?orderUserType=1')
  await tapOn('冀B7H553', '修改')
  // Here the seller signed himself, so he can still correct the signed weight.
  await type('签收重量：', '31.3')
  await tap('签收')
  await tap('确定')
  await see('签收成功')
  await see('我的发货', '31.300')

  await open('pages/sellerCenter/pickUpManage/index?orderUserType=1')
  for (const action of ['签收', '修改发货']) {
    await tapOn('冀B0Y774', action)
    await see('我的提货', '订单处于违约执行中，不可执行此操作!')
    // The notice has to vanish before the next round; otherwise its text would pass for the answer
    // to the second action.
    await gone('订单处于违约执行中')
  }
  // Voiding stays possible during a breach, with a warning that a vehicle has been sent.
  await tap('作废')
  await see('已派车冀B4S118，作废后不能装货。是否作废该提单？')
  await tap('确定')
  await see('作废成功', '已作废')
})

journey('machines are shipped without scales, and a plate in the place of none needs its colour', async () => {
  await login('13800000003')
  await open('pages/sellerCenter/pickUpManage/index?orderUserType=1')
  await askSandbox('next', { command: 'delivery_send_goods_detail', code: 500, mess: '提单加载失败' })
  await tap('发货', { near: '无车牌' })
  await see('提单加载失败', '重新加载')
  // `count()` doesn't wait, so the error must have been seen first. A zero read while the page was
  // still loading would prove nothing.
  expect(await page.getByRole('button', { name: '发货', exact: true }).count()).toBe(0)
  await tap('重新加载')
  await type('发货重量：', '2')
  // Stepping through the empty scale fields must not recalculate the weight; the typed 2 stays.
  await tap('皮重：')
  await tap('毛重：')
  await tap('发货数量：')
  await see('发货重量：2.000')
  await type('车牌号：', '冀B2M906')
  await tap('发货')
  // A real plate requires a colour, while the entry for no plate goes through without one.
  await see('请选择车牌号颜色')
  await type('车牌号：', '无车牌')
  // It is carried out, but the answer is lost.
  await askSandbox('next', { command: 'delivery_send_goods_submit', silent: true, after: true })
  await tap('发货')
  await tap('确定')
  await see('发货信息可能已经保存')
  await tap('去查看')
  await tapOn('无车牌', '修改发货')
  await see('2.0000')
  await back()
  await tap('提单详情', { near: '无车牌' })
  await see('发货重量：2.000台', '车牌颜色：-')
})

journey('a seller books deliveries from a message, with a file of the order', async () => {
  await login('13800000003')
  await tap('我的')
  await tap('我的消息')
  await tap('可以预约送货')
  await see('未预约物资明细')
  await tap('预约送货')
  await see('至少选择一条未预约物资明细！')
  await tap('选择物资1')
  // The way is filled in: nobody can ship without it.
  await see('一号料场', '河北省唐山市丰润区北岭大街6号')
  await type('本次预约重量：', '99')
  // The 99 is capped at the weight still to be booked.
  await see('超出最大值，已改为31.4')
  await type('本次预约数量：', '10')
  // The number of pieces leaves the weight alone, so a part of it is typed separately below.
  await see('本次预约吨位：31.400吨')
  await type('本次预约重量：', '7.85')
  await fillInVehicle()
  await tap('选择订单附件')
  await tap('选择', { near: '料场示意图.png' })
  await tap('确认')
  await tap('预约送货')
  await see('是否确认预约送货？')
  await tap('确定')
  await see('预约送货成功')
  await tap('提单详情', { near: '冀B7H560' })
  await see('提单数量：10件', '提单重量：7.850吨', '买家料场：一号料场')
  await page.getByLabel('查看料场示意图.png').waitFor()

  // One step back leads to the list and the second to the messages.
  await back()
  await back()
  await tap('可以预约送货')
  // The first booking took 7.85 of the 31.4 tons, which leaves 23.55.
  await see('待预约数量：30件', '待预约重量：23.550吨')
  await tap('选择订单附件')
  await see('卸货要求.png')
  // A file that went with the first booking is not offered again.
  await gone('料场示意图.png')
  await tap('取消')
  await tap('选择物资1')
  await fillInVehicle()
  // It is carried out, but the answer is lost.
  await askSandbox('next', { command: 'save_delivery_seller', silent: true, after: true })
  await tap('预约送货')
  await tap('确定')
  await see('送货预约可能已经提交')
  await tap('去查看')
  // Both bookings use the same plate, so the lost answer shows as a second card. Polling is needed
  // because `count()` reads once, and the list may still be loading.
  await expect.poll(() => cardsWith('冀B7H560').count()).toBe(2)
})

/**
 * Fills in what both bookings share. The material has to be ticked beforehand, and the fixed plate
 * is what the journey counts cards by.
 */
async function fillInVehicle(): Promise<void> {
  await type('车牌号：', '冀B7H560')
  await tap('车牌号颜色：')
  await tap('黄色')
  await type('司机姓名：', '马宏')
  await type('联系方式：', '13900003821')
  await type('司机身份证号：', '130203198502147019')
  await type('卖家料场：', '丰润库')
  await tap('送货时间：')
  await pick()
}
