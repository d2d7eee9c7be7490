/*
 * Checks how freight is settled, refused, changed and paid, with the figures recalculated at each
 * stage. A form is compared with the platform's current state when it is confirmed, and several
 * steps alter that state while a form is open. The journeys use different accounts. Within a
 * journey, the waybill number links the provider's steps with the shipper's, and the amounts build
 * on what was entered before.
 */
import { expect } from 'vitest'
import {
  anotherPhone,
  askSandbox,
  back,
  enterSmsCode,
  gone,
  isDisabled,
  journey,
  login,
  open,
  page,
  see,
  sentWith,
  serveAsUsual,
  serveOtherwise,
  tap,
  type,
  upload,
} from './support.ts'

const TO_SETTLE = 'pages/myLogistics/quotationIndex?tabIndex=5'
const TO_CONFIRM = 'pages/waybill/index?tabIndex=5'

/** The number of the waybill that is on the screen. */
async function waybillOnScreen(): Promise<string> {
  // Waiting for the label keeps the text from being read before the waybill has loaded. The first
  // number on the page is taken, so this suits a page about one waybill, and it throws where there
  // is none.
  await see('运单号：')
  return /YD\d+/.exec(await page.locator('body').innerText())![0]
}

/** Leaves the field, which updates the other numbers. */
async function enter(field: string, figure: string, near: string): Promise<void> {
  await type(field, figure, { near })
  await page.keyboard.press('Tab')
}

journey('a provider settles vehicle by vehicle, the shipper refuses, then approves and pays', async () => {
  await login('13800000005')
  await open(TO_SETTLE)
  await askSandbox('next', { command: 'query_dlvy_quote_detail', code: 500, mess: '运单加载失败' })
  // A first settlement needs no earlier ones.
  await askSandbox('next', { command: 'query_quote_settle_detail', silent: true })
  await tap('发起结算')
  await see('运单加载失败')
  await gone('提交')
  await tap('重新加载')
  const code = await waybillOnScreen()
  await see('118.00', '3781.90', '总重量：65.100吨', '结算总金额：7,681.80元')

  // Amount and price follow from each other, so an amount of 0 makes the price 0 too, and that is
  // what the message names. Entering 118 again restores 32.05 × 118 = 3,781.90.
  await enter('金额：', '0', '结算明细1')
  await tap('提交')
  await see('单价不能为0')
  await enter('运输单价：', '118', '结算明细1')
  await enter('押车费：', '12.345', '结算明细1')
  await tap('提交')
  await see('押车费请保留5位正整数,2位小数或0')
  await enter('押车费：', '200', '结算明细1')
  // The fee counts towards the price per tonne of the vehicle: 3,781.90 + 200 = 3,981.90, and
  // divided by 32.05 tonnes that is 124.24.
  await see('结算单价：124.24元', '结算金额：3981.90元', '总押车费：200.00元', '结算总金额：7,881.80元')
  // 33.05 × 120 = 3,966.00, and with 3,981.90 for the first vehicle the total is 7,947.90.
  await enter('运输单价：', '120', '结算明细2')
  await see('3966.00', '结算总金额：7,947.90元')
  await upload('磅单.png')
  const sent = sentWith('settle_dlvy_bill')
  await tap('提交')
  await see('结算120.00元/吨，合同118.00元/吨。结算单价、合同单价不一致，是否确定继续提交?')
  await tap('取消')
  // Cancelling the question about the differing price must not have sent anything.
  expect(sent).toEqual([])
  await tap('提交')
  await tap('确定')
  await see('结算成功')
  await see('我的报价')

  await login('13800000001')
  await open(TO_CONFIRM)
  await tap('结算确认', { near: code })
  await see('总重量：65.1000吨', '结算总押车费：200.00元', '结算总金额：7,947.90元', '运输单价(元/吨)：120.00')
  await page.getByRole('button', { name: '查看磅单.png' }).waitFor()
  await tap('驳回')
  await see('是否确认驳回该结算信息？')
  // A refusal needs a reason, so confirming the empty field is turned down and the dialog stays.
  await tap('确定')
  await see('请输入1-200字')
  await type('请输入内容', '第二车应为119元')
  await tap('确定')
  await see('结算驳回成功')
  await see('我的运单')

  await login('13800000005')
  await tap('我的')
  await tap('我的消息')
  await tap('结算被驳回：第二车应为119元')
  await see('结算单号：', '驳回')
  await tap('操作日志')
  await see('操作类型：结算驳回')

  // The answer is lost. The list shows that it was settled.
  await open(TO_SETTLE)
  await tap('发起结算', { near: code })
  // It begins with what was refused, not with the contract.
  await see('运单结算', '总押车费：200.00元', '结算总金额：7,947.90元')
  await page.getByRole('button', { name: '查看磅单.png' }).waitFor()
  // 33.05 × 119 = 3,932.95, which makes the new total 3,981.90 + 3,932.95 = 7,914.85.
  await enter('运输单价：', '119', '结算明细2')
  await askSandbox('next', { command: 'settle_dlvy_bill', silent: true, after: true })
  await tap('提交')
  await tap('确定')
  await see('未收到平台答复，结算可能已经提交')
  await tap('去查看')
  await see('我的报价')
  await gone('发起结算')

  await login('13800000001')
  await open(TO_CONFIRM)
  // The settlement changes before the shipper decides.
  await serveOtherwise('query_dlvy_settle_confirm', { dlvySettleItemList: [] })
  await tap('结算确认', { near: code })
  await see('结算总金额：0.00元')
  await tap('通过')
  // The real settlement comes back between the question and its confirmation. The app reads it
  // again on 确定, finds it different from the empty one on the screen and holds the approval back.
  serveAsUsual()
  await tap('确定')
  await see('结算信息已更新：结算总金额由0.00改为7,914.85。')
  await tap('查看修改')
  await see('结算总金额：7,914.85元')
  await tap('通过')
  await see('结算单价、合同单价不一致，是否确定继续提交?')
  // Two questions follow one another: the first is about the price that differs from the contract,
  // the second confirms the settlement.
  await tap('确定')
  await tap('确定')
  await see('结算确认成功')
  await see('我的运单')
  await tap('待收票')
  await tap('付款', { near: code })
  await see('运费金额：7,914.85元', '订单待付金额：7,914.85元', '7914.85')
  await enterSmsCode('短信验证码：')
  await tap('提交')
  await tap('确定')
  await see('尾款支付指令已发出')
  // Lets the payment arrive now. Until then the order has only been sent out.
  await askSandbox('hurry')
  await see('支付成功')
  await open('pages/waybill/index?tabIndex=6')
  await see('待收票')
  await tap('查看', { near: code })
  await tap('付款信息')
  await see('已付金额：7914.85元', '待付金额：0.00元', '尾款直接支付', '交易金额：7914.85元')
  await tap('结算信息')
  await see('驳回', '结算确认', '总押车费：200.00元')

  await login('13800000005')
  await open('pages/myLogistics/quotationIndex?tabIndex=6')
  await tap('查看', { near: code })
  await tap('收款信息')
  await see('已收金额：7914.85元', '运费到账')
  await back()
  await tap('开票', { near: code })
  // For the invoice the fee is listed apart from the freight: 7,714.85 + 200 = 7,914.85.
  await see('结算金额：7,714.85元', '押车费：200.00元', '结算总金额：7,914.85元')
})

journey('a settlement is changed, with both states before the shipper and in the record', async () => {
  // The same account on a second phone opens the form and enters 50, but submits only at the end,
  // when the settlement has moved on.
  const colleague = await anotherPhone()
  await colleague(async () => {
    await login('13800000080')
    await open('pages/myLogistics/quotationIndex?tabIndex=6')
    await tap('结算变更')
    await enter('押车费：', '50', '结算明细1')
  })
  await login('13800000080')
  await open('pages/myLogistics/quotationIndex?tabIndex=6')
  await tap('结算变更')
  await see('运单结算变更', '结算总金额：7,681.80元')
  const code = await waybillOnScreen()
  await upload('押车单.png')
  // Other attachments have a 删除 button too, so the entry is found by the file it shows.
  await page
    .getByRole('listitem')
    .filter({ has: page.getByRole('button', { name: '查看结算单.svg' }) })
    .getByRole('button', { name: '删除' })
    .tap()
  await enter('押车费：', '300', '结算明细2')
  const sent = sentWith('settle_dlvy_bill_update')
  await tap('提交')
  await see('结算变更成功')
  // The digits without a separator stand for one attachment: the new picture is in, the removed
  // file is out.
  expect(sent).toMatchObject([
    {
      attachmentIds: expect.stringMatching(/^\d+$/),
      itemList: [{ id: '' }, { id: '', settleItemId: expect.any(Number) }],
    },
  ])

  // Without the loaded settlement it can't be confirmed.
  await login('13800000001')
  await open(TO_CONFIRM)
  await askSandbox('next', { command: 'query_settle_update_confirm_info', code: 500, mess: '结算加载失败' })
  await tap('结算确认', { near: code })
  await see('结算加载失败')
  expect(await isDisabled('通过')).toBe(true)
  await tap('重新加载')
  await see(
    '变更前结算信息',
    '结算总金额：7681.80元',
    '变更后结算信息',
    '结算总押车费：300.00元',
    '结算总金额：7981.80元',
    '押车费(元)：300.00',
  )
  // Asks the page anew at each call, as it serves two different pages. Hidden elements are left
  // out.
  const marked = () => page.locator('.changed').filter({ visible: true }).allInnerTexts()
  expect(await marked()).toEqual([expect.stringContaining('300.00')])
  await tap('通过')
  await see('结算总金额由7,681.80元改为7,981.80元。结算含押车费300.00元。是否确认该结算信息？')
  await tap('确定')
  await see('变更确认成功')
  await tap('待收票')
  await tap('查看', { near: code })
  await tap('变更记录')
  await see('已确认', '变更前：', '结算总金额(元)：7681.80', '变更后：', '结算总金额(元)：7981.80')
  expect(await marked()).toEqual([expect.stringContaining('300.00')])

  // A colleague of the provider has opened the form before all that. What he has entered stays his own.
  await colleague(async () => {
    await tap('提交')
    await see('结算信息已更新：', '改为300')
    await tap('仍然提交')
    await see('结算变更成功')
  })
  await open('pages/waybill/index?tabIndex=5')
  await tap('结算确认', { near: code })
  // What the first change made is now the state before, 300, and the colleague's 50 is the state
  // after.
  await see('结算总押车费：300.00元', '结算总押车费：50.00元')
})

journey('a shipper lets his bond go to the provider, and pays the rest', async () => {
  await login('13800000040')
  await open('pages/waybill/index?tabIndex=6')
  await tap('支付确认')
  await see('卖方账户名称：驰山货运有限公司', '履约金缴纳', '支付确认金额：1,000.00元')
  // The total becomes 1,000.00 once the bond is ticked. It then lowers the open amount: 7,681.80 −
  // 1,000.00 = 6,681.80.
  await tap('全选')
  await see('交易金额合计：1,000.00元')
  await enterSmsCode('短信验证码：')
  await tap('确认支付')
  await tap('确定')
  await see('我的运单')
  await gone('支付确认')
  await tap('付款')
  await see('订单已付金额：1,000.00元', '订单待付金额：6,681.80元')
  // One cent more than what is open is already refused.
  await type('交易金额：', '6681.81')
  await see('交易金额不能大于订单待付金额')
})
