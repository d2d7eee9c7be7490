/*
 * Checks what the app asks before steps that can't be taken back, such as closing an order,
 * voiding a pick-up or settling. The first journey takes one order from purchase to signing and
 * reads the question anew at each stage, because its text depends on what has happened so far.
 * `consider` says no, so the order stays usable for the next stage. The others change data on a
 * second phone or type figures ten times too large or too small, and check what the first user is
 * told.
 */
import { buy } from './buyer.ts'
import {
  anotherPhone,
  cardsWith,
  choose,
  codeOf,
  follow,
  giveUp,
  journey,
  login,
  lookAway,
  open,
  page,
  pick,
  see,
  serveOtherwise,
  tap,
  type,
} from './support.ts'

/** Each step here ends something for good. The question says what, with its figures. */

/** Taps a button, reads the question and says no. */
async function consider(action: string, near: string, question: string): Promise<void> {
  // Ending with 取消 is what lets the same order be asked about again and again.
  await tap(action, { near })
  await see(question)
  await tap('取消')
}

journey('who ends an order or a pick-up reads what is lost with it', async () => {
  await login('13800000001')
  const seller = await anotherPhone()
  await seller(() => login('13800000003'))

  await buy('Φ12×9m', '5')
  await see('订单提交成功', '资源商城')
  await tap('我的')
  await tap('执行中')
  await see('12.365')
  // The weight of the new order serves to find its card, and the code read from it identifies the
  // order on both phones from here on.
  const order = await codeOf('12.365')
  await consider('关闭订单', order, '是否确认关闭订单?')
  await tap('申请提货', { near: order })
  await type('本次申请数量：', '3')
  await tap('附件信息')
  // Five pieces weigh 12.365 tonnes, so one weighs 2.473 and three weigh 7.419.
  await see('本次申请吨位：7.419吨')
  await tap('申请提货')
  await tap('确定')
  await see('申请提货成功!', '我的提货申请')
  await consider('作废', order, '是否确认作废此条提货申请?')
  await open('pages/sellerCenter/orderManage/index?tabIndex=1')
  await consider('关闭订单', order, '已申请提货，关闭后不能装货。是否确认关闭订单?')

  await seller(async () => {
    await open('pages/sellerCenter/pickUpManage/index?orderUserType=1')
    await tap('发货', { near: order })
    await type('发货数量：', '3')
    await type('皮重：', '14.2')
    await type('毛重：', '21.5')
    // The weight is gross less tare: 21.5 - 14.2 = 7.300.
    await see('发货重量：7.300吨') // while the field is still being filled in
    await type('车牌号：', '冀B1T003')
    await tap('车牌号颜色：')
    await tap('黄色')
    await tap('起始运输时间：')
    await pick()
    await tap('发货')
    await see('是否确认发货?')
    await tap('确定')
    await see('操作成功', '我的提货')
  })

  await open('pages/sellerCenter/orderManage/index?tabIndex=1')
  await consider('关闭订单', order, '已发货3件，关闭后交易失败，不能再结算。是否确认关闭订单?')

  // The seller corrects the weight while the buyer's form is open. Opened again, it has the new limit.
  await open('pages/buyerCenter/signManage/index?orderUserType=0')
  await tap('签收', { near: '冀B1T003' })
  await see('发货重量：7.300吨')
  await seller(async () => {
    await cardsWith(order).getByRole('button', { name: '修改发货' }).tap()
    // The corrected weight is 21.8 - 14.2 = 7.600 tonnes. The buyer's open form still has 7.300 as
    // its limit, so it refuses 7.6 until it is opened again.
    await type('毛重：', '21.8')
    await tap('发货')
    await tap('确定')
    await see('操作成功', '我的提货')
  })
  await type('签收重量：', '7.6')
  await tap('签收')
  await see('请输入不大于7.3的值')
  await giveUp()
  await tap('签收', { near: '冀B1T003' })
  await see('发货重量：7.600吨')
  await tap('签收')
  await see('本次签收数量3件，签收重量7.6吨。是否确认提交?')
  await tap('确定')
  await see('签收成功', '我的签收')

  await open('pages/sellerCenter/orderManage/index?tabIndex=1')
  // Three of five pieces are signed for, so the question has to name the two that would be lost.
  await consider('提货完成', order, '已签收3件，共5件。其余2件不能再提货。是否提货完成?')
  await seller(async () => {
    await open('pages/sellerCenter/orderManage/index?tabIndex=1&orderUserType=1')
    await consider('关闭订单', order, '已发货3件，关闭后交易失败，不能再结算。是否确认关闭订单?')
  })

  // Of two trucks one has been sent.
  await open('pages/buyerCenter/pickUpManage/index?orderUserType=0')
  await tap('筛选')
  await tap('待派车')
  await tap('查询')
  await consider('作废', '66.957', '已派车苏A8F213，作废后不能装货。是否确认作废此条提货申请?')
  // What has been loaded, or has a void plan, isn't on its way.
  await serveOtherwise('page_delivery_dispatch_4customer', {
    list: ['苏A8F213', '苏A9M377', '苏AD60718'].map((vehicleNo, vehicleStatus) => ({ vehicleNo, vehicleStatus })),
  })
  // `map` passes the index as status, so the three trucks get 0, 1 and 2. The comma right after
  // 苏A8F213 proves that the other two aren't named.
  await consider('作废', '66.957', '已派车苏A8F213，作废后不能装货。是否确认作废此条提货申请?')
})

journey('a truck is sent with the driver who stands there, until the user chooses it again', async () => {
  await login('13800000001')
  await open('pages/buyerCenter/dispatchManage/index?orderUserType=0')
  await tap('立即派车', { near: '33.478' })
  await tap('车牌号：')
  await tap('苏A8F213')
  await see('梁大海')
  const colleague = await anotherPhone()
  await colleague(async () => {
    await login('13800000002')
    await open('pages/buyerCenter/capacityManage/index')
    await tap('编辑', { near: '苏A8F213' })
    await type('司机姓名', '梁小海')
    await tap('确认')
    await see('编辑成功')
  })
  // Coming back to the app must not swap the driver under the user's hands. The new name appears
  // only once the truck is chosen again.
  await lookAway()
  await see('梁大海')
  await choose('车牌号：', '苏A8F213')
  await see('梁小海')
  await tap('提交')
  await tap('确定')
  await see('派车成功!')
  await tap('查看详情', { near: '苏A8F213' })
  await see('梁小海')
})

journey('a slip in a weight or a price is asked about, on both sides', async () => {
  await login('13800000003')
  await follow('000013有物资待结算')
  await see('重废')
  // Keeps the part of the address after the hash, so that the same settlement can be opened again
  // once it is done.
  const [, settling] = page.url().split('/#/')
  for (const line of [1, 2, 3]) await tap(`选择物资${line}`)
  await type('结算重量：', '175')
  await type('结算单价：', '268')
  // Both slips are a factor of ten: 175 against 17.5 tonnes signed for, and 268 against a price of
  // 2,680. The buyer must read the same text before his own closing question.
  const slips = '重废 ≥6mm结算175.000吨，超过签收17.500吨。单价由2,680.00元改为268.00元。'
  await tap('确认')
  await see(`${slips}是否确认订单结算？`)
  await tap('确定')
  await see('订单结算成功')
  // A colleague who comes too late.
  await open(settling)
  await see('没有待结算的物资，可能已经结算')
  const buyer = await anotherPhone()
  await buyer(async () => {
    await login('13800000001')
    await open('pages/buyerCenter/settlementMange/index?orderUserType=0')
    await tap('确认结算', { near: '000013' })
    await tap('确认')
    await see(`${slips}是否确认该结算信息？`)
  })

  await open('pages/sellerCenter/publishResource/index')
  await tap('已上架')
  await tap('修改资源')
  await see('修改资源')
  const price = await page.getByLabel('销售单价').inputValue()
  // A tenth of the price is asked about, while 20 yuan less, typed below, is saved at once.
  await type('销售单价', String(Number(price) / 10))
  await tap('确认')
  await see('是否确认？', '元/吨改为')
  await tap('取消')
  await type('销售单价', String(Number(price) - 20))
  await tap('确认')
  await see('修改成功')

  // This phone is still logged in as the buyer from above.
  await buyer(async () => {
    await open('pages/sellerCenter/shopManage/index')
    await tap('维护收货价格')
    await type('含税单价最大值', '12000', { near: '明细1' })
    await tap('提交')
    await see('重型折旧废钢 厚度≥8mm单价由1,200.00元改为12,000.00元。是否确认？')
  })
})
