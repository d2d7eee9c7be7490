import { expect } from 'vitest'
import {
  askSandbox,
  back,
  follow,
  gone,
  journey,
  login,
  open,
  page,
  pick,
  see,
  sendAgain,
  tap,
  type,
  upload,
} from './support.ts'

/** An order whose settlement waits for the buyer. */
const ORDER = '000005'

/** Confirms the question. Resolves to the time in the format in which the app sends it. */
async function confirmAndReadTime(command: string): Promise<string> {
  const [request] = await Promise.all([
    page.waitForRequest(
      request => request.url().endsWith('/platform/api') && request.postDataJSON().command === command,
    ),
    tap('确定'),
  ])
  return request.postDataJSON().data.receiveTime
}

journey('both sides of a settled order enter the money that moved outside the platform', async () => {
  await login('13800000001')
  await open('pages/buyerCenter/settlementMange/index?orderUserType=0')
  await tap('确认结算', { near: ORDER })
  await see('结算总金额：730,754.34元')
  await tap('确认')
  await tap('确定')
  await see('结算确认成功')

  // What is typed before the order has loaded stays.
  await askSandbox('next', { command: 'order_pay', code: 500, mess: '系统繁忙' })
  await follow(`${ORDER}已结算，请登记付款`)
  await see('买家付款', '订单加载失败：系统繁忙', '发起付款')
  await type('金额：', '1000')
  await tap('重新加载')
  await see('待付款金额：730,754.34', '1000')
  await type('金额：', '730754.34')
  await see('卖家名称：北岭钢铁贸易有限公司', '已付款金额：0.00', '待付款金额：730,754.34', '730754.34')

  await tap('发起付款')
  await see('请选择付款方式')
  await tap('付款方式：')
  await tap('网银')
  await type('收款账户：', '')
  await tap('发起付款')
  await see('请输入银行账户')
  await type('收款账户：', '4301015109100000001')
  await type('金额：', '0.00')
  await tap('发起付款')
  await see('金额不能为0')
  await type('金额：', '300000.009')
  await upload('回单.png', '流水.png')

  // It is saved, but the answer is lost. Half of the amount would still be allowed a second time.
  await askSandbox('next', { command: 'save_order_receive', silent: true, after: true })
  await tap('发起付款')
  await see('是否确认发起付款？')
  await tap('确定')
  await see('未收到平台答复，付款可能已经登记')
  await tap('去查看')
  await see('已付款金额（元）：300,000.00')
  await back()
  await see('付款信息已更新：待付款金额由730,754.34改为430,754.34。')
  await tap('确定')
  await type('金额：', '430754.34')
  await sendAgain('发起付款')
  await see('付款成功')
  await see('我的订单')
  await tap('查看订单', { near: ORDER })
  await tap('付款信息')
  await see('已付款金额（元）：730,754.34', '300,000.00', '430,754.34')
  await page.getByRole('button', { name: '查看流水.png' }).first().waitFor()

  await login('13800000003')
  await follow(`${ORDER}已结算，请登记收款`)
  await see('卖家收款', '买家名称：青禾钢结构有限公司', '已收款金额：0.00', '730754.34')
  await tap('付款方式：')
  await tap('现金')
  await gone('收款账户：')
  await tap('付款时间：')
  await pick()
  // The seller may have received too much, but it may also be a typing error.
  await type('金额：', '7307543.4')
  await tap('发起收款')
  await see('金额大于待收款的730,754.34元。是否确认发起收款？')
  await tap('取消')
  await type('金额：', '730754.34')
  await tap('发起收款')
  await see('是否确认发起收款？')
  expect(await confirmAndReadTime('save_order_receive')).toMatch(/^\d{4}-\d\d-\d\dT\d\d:\d\d:00\.000Z$/)
  await see('收款成功')
  await tap('查看订单', { near: ORDER })
  await tap('收款信息')
  await see('待收款金额（元）：0.00', '货款到账')
})

journey('what was paid twice goes back, and that ends the order', async () => {
  await login('13800000003')
  await follow('多收货款')
  await see('卖家退款', '待退款金额：1,288.50', '1288.50')
  await tap('退款方式：')
  await tap('网银')
  await tap('退款时间：')
  await pick('2026年')
  await tap('发起退款')
  await see('是否确认发起退款？')
  expect(await confirmAndReadTime('save_order_refund')).toMatch(/^2026-\d\d-\d\d \d\d:\d\d:00$/)
  await see('退款成功')
  await see('我的订单')
  // The order is older than the list's default days.
  await tap('交易成功')
  await tap('筛选')
  await tap('创建时间')
  await pick('2016')
  await tap('查询')
  await see('000017')

  await login('13800000002')
  await follow('卖家已退款')
  await see('买家退款', '待退款金额：1,288.50')
  await tap('退款方式：')
  await tap('现金')
  // Who doesn't touch the time refunds now, however long the form has been open.
  const opened = Date.parse(await page.getByLabel('退款时间：').inputValue())
  await expect.poll(() => Date.now()).toBeGreaterThan(opened + 1000)
  await tap('发起退款')
  await see('是否确认发起退款？')
  expect(Date.parse(await confirmAndReadTime('save_order_refund'))).toBeGreaterThan(opened)
  await see('退款成功')
})
