/*
 * Orders monitoring of vehicles and pays for it, with a wrong code, late or lost answers and
 * failing lists on the way. An order and its payment are two steps: `order` sends the form, an SMS
 * code is entered, and `pay` sends the fee. Recorded requests show what was really sent. The last
 * journey has two parties order for the same waybill, each from its own phone.
 */
import { expect } from 'vitest'
import {
  anotherPhone,
  askSandbox,
  back,
  cardsWith,
  choose,
  enterSmsCode,
  follow,
  giveUp,
  gone,
  journey,
  login,
  open,
  page,
  pick,
  scrollToEnd,
  see,
  sendAgain,
  sentWith,
  tap,
} from './support.ts'

const SENT = '迅瞳在途监控服务费缴纳指令已发出，请等待银行处理结果或稍后在交易明细中查询'

async function submit(question: string): Promise<void> {
  await tap('提交')
  // Reading the question before agreeing makes sure that the tap happened on the intended page.
  await see(question)
  await tap('确定')
}
const order = () => submit('是否确认提交?')
/**
 * Both steps use the same button, and just the wording of the question tells the form from the
 * payment page.
 */
const pay = () => submit('是否确认提交信息?')

/** Pulls a list down to load it again. */
async function pullDown(): Promise<void> {
  // Lists of other pages can remain in the document. `dispatchEvent` needs exactly one match, so
  // hidden ones are left out.
  const track = page.locator('.van-pull-refresh__track').filter({ visible: true })
  for (const [event, clientY] of [
    ['touchstart', 100],
    ['touchmove', 140],
    ['touchmove', 400],
    ['touchend', 400],
  ] as const) {
    await track.dispatchEvent(event, { touches: [{ identifier: 0, clientX: 200, clientY }] })
  }
}

journey('a company has the service opened, subscribes to two vehicles, and pays at the second try', async () => {
  await login('13800000080')
  await tap('我的')
  await see('服务介绍与开通')
  // It doesn't need the company's record. Several parts of the app ask for that.
  await askSandbox('next', { command: 'company_detail_no_auth', code: 500, mess: '系统繁忙', times: 20 })
  await tap('服务介绍与开通')
  await tap('申请开通')
  // Zero times takes back what is left of the 20 failures set up above.
  await askSandbox('next', { command: 'company_detail_no_auth', times: 0 })
  await see('服务开通中，请耐心等待平台审核')
  await back()
  await tap('服务介绍与开通')
  await see('服务开通中，请耐心等待平台审核')
  // Lets the pending approval come through, so the service is open when the page loads next.
  await askSandbox('hurry')
  await open('pages/onLineMonitor/index')
  await see('两种服务方式')
  await gone('申请开通', '服务开通中')

  await follow('在途监控服务已开通')
  await see('未找到结果')
  await tap('新增')
  await tap('下一步')
  await see('请先勾选车辆')
  await tap('选择皖A3K518')
  await tap('选择皖A5527挂')
  await see('已选车辆合计：2辆')
  await gone('皖AD30916') // This vehicle can't be monitored.
  await tap('下一步')
  await choose('订阅有效期：', '1年', { near: '皖A3K518' })
  // The second vehicle has no period yet, so nothing may be ordered.
  await tap('提交')
  await see('请选择订阅有效期')
  await choose('订阅有效期：', '3年', { near: '皖A5527挂' })
  const ordered = sentWith('vehicle_sub_apply')
  const paid = sentWith('cost_xun_tong_fee')
  await order()
  // A year costs 360.00, so one year and three years make 360 + 1,080 = 1,440.00.
  await see('付款', '驰山货运有限公司', '迅瞳在途监控服务费', '1,440.00')
  await enterSmsCode('短信验证码：', '135790')
  await pay()
  await see('缴纳失败', '短信验证码错误')
  await tap('确定')

  await giveUp()
  await see('已选车辆', '1年', '3年')
  await order()
  await enterSmsCode('短信验证码：')
  await askSandbox('next', { command: 'cost_xun_tong_fee', slow: 60_000 })
  await pay()
  // The fee is still being processed, so the user is told it is on its way. The result follows
  // after `hurry`.
  await see(SENT)
  await askSandbox('hurry')
  await see('缴纳成功', '迅瞳在途监控服务费缴纳', '1,440.00元')
  await see('我的订阅', '皖A3K518', '皖A5527挂')
  // The refused code leads back to the form, and ordering from there sends the order a second
  // time.
  expect(ordered).toHaveLength(2)
  expect(ordered[1]).toEqual({
    subApplyItems: [
      { id: expect.any(Number), year: 1 },
      { id: expect.any(Number), year: 3 },
    ],
  })
  // The amounts are sent in cents: 144,000 are 1,440.00 yuan.
  expect(paid.map(({ transamt }) => transamt)).toEqual([144_000, 144_000])
  // Going back doesn't lead to the form, which would order it again.
  await back()
  await see('我的消息')

  await open('pages/onLineMonitor/myOrder')
  await see('皖A3K518', '360.00元', '皖A5527挂', '1080.00元', '未开票')
  await tap('查看详情', { near: '1080.00' })
  await see('订阅有效期至：')
})

journey(
  'ticks further down outlast the list, a fee without an answer is not paid again, and some vehicles cost nothing',
  async () => {
    await login('13800000005')
    await open('pages/onLineMonitor/mySubscriptions')
    await see('鄂A6156挂')
    await tap('历史订阅')
    await see('鄂A6171')
    await gone('鄂A6156挂')
    await tap('新增')
    await tap('选择鄂A6102挂')
    await scrollToEnd()
    await tap('选择鄂AD63172')
    // Back to the top, where the list can be pulled down.
    await page.getByText('鄂A6102挂').scrollIntoViewIfNeeded()
    // The first page is loaded again, but the second fails.
    await askSandbox('next', { command: 'page_dlvy_vehicle_info', slow: 1 })
    await askSandbox('next', { command: 'page_dlvy_vehicle_info', code: 500, mess: '系统繁忙' })
    await pullDown()
    await scrollToEnd()
    // Two ticks still count, though the row of one of them wasn't loaded again.
    await see('系统繁忙', '已选车辆合计：2辆')
    await gone('鄂AD63172')
    await tap('下一步')
    await choose('订阅有效期：', '2年', { near: '鄂AD63172' })
    await tap('删除鄂A6102挂')
    // Who may not see the balance can pay all the same.
    await askSandbox('next', { command: 'get_account_amount_bank', code: 403 })
    await order()
    await see('720.00', '验证码发送至(138****0005)')
    await enterSmsCode('短信验证码：')
    // The payment gets no answer, so the app can't tell whether it went through and has to warn
    // before the next order.
    await askSandbox('next', { command: 'cost_xun_tong_fee', silent: true })
    await pay()
    await see('未收到平台答复，迅瞳在途监控服务费缴纳可能已经成功。')
    await tap('确定')
    await giveUp()
    // The form still has the vehicles. Whoever orders them again is told.
    await submit('上次支付720.00元还没有结果，可能已经成功。是否确认提交?')
    await enterSmsCode('短信验证码：')
    await pay()
    await see('缴纳成功')
    // The vehicle is subscribed after the second payment of 2 × 360 = 720.00.
    await see('我的订阅', '鄂AD63172', '鄂A6156挂')

    await tap('新增')
    await tap('选择鄂A6203挂')
    await tap('下一步')
    await choose('订阅有效期：', '1年')
    // After a look at the orders, the form is still there.
    await askSandbox('next', { command: 'vehicle_sub_apply', silent: true })
    await order()
    await tap('去查看')
    await see('鄂AD63172')
    // The order without an answer hasn't been stored, so sending it again from the kept form is
    // right.
    await gone('鄂A6203挂')
    await back()
    await sendAgain('提交')
    // No code and no payment come in between, since this vehicle costs nothing.
    await see('提交订阅成功', '我的订阅', '鄂A6203挂')

    await open('pages/onLineMonitor/myOrder')
    await see('鄂AD63172')
    // It was ordered twice because of the lost answer, but may show up as one order.
    expect(await cardsWith('鄂AD63172').count()).toBe(1)
    await tap('筛选')
    await tap('已开票')
    await tap('查询')
    await see('鄂A6171')
    await gone('鄂AD63172')
  },
)

journey('shipper and provider have the vehicles of one waybill watched, each for his side', async () => {
  const other = await anotherPhone()
  await login('13800000040')
  await open('pages/waybill/index')
  await tap('在途监控')
  await see('皖AD30916', '需求方&物流方')
  await tap('选择皖A3K518')
  await tap('下一步')
  await tap('计划出发时间：')
  const year = new Date().getFullYear()
  await pick(`${year + 1}年`)
  await tap('计划到达时间：')
  // Arrival lies a year before departure, which the form refuses.
  await pick(`${year}年`)
  await choose('本次监控账户：', '需求方')
  await tap('提交')
  await see('计划出发时间不能大于计划到达时间')
  // Departure may be left empty, and clearing it must remove the message at both fields.
  await tap('清除', { near: '计划出发时间：' })
  await gone('计划出发时间不能大于计划到达时间', '计划到达时间时间不能小于计划出发时间')
  const ordered = sentWith('xun_tong_watch_apply')
  await order()
  await see('付款', '12.50')
  const [{ items }] = ordered as unknown as [{ items: object[] }]
  // `toEqual` allows no further values, so the cleared departure time must not be sent.
  expect(items).toEqual([
    { id: expect.anything(), vehicleId: expect.anything(), planArriveTime: expect.any(Number), watchType: 1 },
  ])
  await enterSmsCode('短信验证码：')
  await pay()
  await see('缴纳成功')
  await see('我的运单')
  await open('pages/onLineMonitor/myOrder')
  await tap('查看详情', { near: '皖A3K518' })
  await see('破碎料')

  await other(async () => {
    await login('13800000080')
    await open('pages/myLogistics/quotationIndex')
    await tap('在途监控')
    // The shipper already has this vehicle watched, yet the provider can still order it for his
    // own side.
    await see('皖A3K518', '监控中')
    await tap('全选')
    await tap('下一步')
    await see('皖A5527挂')
    await gone('皖AD30916')
    for (const vehicle of ['皖A3K518', '皖A5527挂']) await choose('本次监控账户：', '物流方', { near: vehicle })
    await order()
    // Two vehicles at 12.50 each.
    await see('25.00')
    await enterSmsCode('短信验证码：')
    await pay()
    await see('缴纳成功')
    await see('我的报价')
    await tap('在途监控')
    await see('皖A3K518')
    await gone('未监控')
    await tap('全选')
    await tap('下一步')
    // Both vehicles are watched for this side now, so 全选 finds nothing to tick.
    await see('请先勾选监控车辆')
    await open('pages/onLineMonitor/myOrder')
    await tap('查看详情', { near: '皖A3K518' })
    await see('破碎料')
  })
})
