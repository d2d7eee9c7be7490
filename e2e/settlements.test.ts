/*
 * Follows settlements between seller and buyer: refused, made anew, confirmed and changed, then
 * with taxes withheld, and last by someone who may not see orders. The amounts build on each
 * other, so a number typed early in a journey decides what the other side reads later. Users
 * alternate by logging in again, and the sandbox keeps the settlement between them. Failures are
 * ordered from it just before the step they are meant for.
 */
import { expect } from 'vitest'
import {
  askSandbox,
  follow,
  gone,
  isDisabled,
  journey,
  login,
  lookAway,
  open,
  page,
  see,
  serveOtherwise,
  tap,
  type,
} from './support.ts'

const ORDER = '000013'

journey('a seller settles, the buyer refuses and then confirms, and a change takes the same road', async () => {
  await login('13800000003')
  // The tax rates of a shop don't matter, because nothing is withheld.
  await askSandbox('next', { command: 'shop_info_detail', code: 403 })
  await follow(`${ORDER}有物资待结算`)
  await see('青禾钢结构有限公司', '重废', '17.5000')
  await tap('确认')
  await see('请至少选择一条结算明细')

  await tap('选择物资1')
  await type('扣渣：', '0.3')
  // The deduction lowers the weight from 17.5 to 17.2 tons. At 2,680 a ton that makes 46,096, and
  // the penalty of 96 then comes off the amount.
  await see('17.2000', '46096.00')
  await type('超尺扣罚金额：', '96')
  await see('46000.00')
  // Looking at another app, another line or the sums of all vehicles doesn't change anything.
  await tap('物资2')
  await lookAway()
  await tap('汇总结算')
  await see('结算总吨位：0')
  await tap('按签收明细结算')
  await tap('选择物资2')
  // Both ticked lines count: 17.2 and 21.36 tons give 38.56, and 46,000.00 and 54,254.40 give
  // 100,254.40.
  await see('0.3000', '96.00', '46000.00', '结算总吨位：38.560', '结算总金额：100,254.40')
  await type('结算重量：', '0', { near: '物资2' })
  await tap('确认')
  // A weight of zero is refused, and the entries of the first line outlive the refusal.
  await see('请输入结算重量', '0.3000')
  await type('结算重量：', '21.36', { near: '物资2' })

  await tap('选择订单附件')
  await tap('选择', { near: '过磅单.png' })
  await page.getByRole('dialog').getByRole('button', { name: '确认' }).tap()
  // Of the order's files, just the ticked one is attached.
  await gone('料型照片.png')
  await tap('确认')
  await see('是否确认订单结算？')
  await tap('确定')
  await see('订单结算成功')
  await see('我的订单')

  await login('13800000001')
  await tap('我的')
  await tap('我的结算单')
  await tap('确认结算', { near: ORDER })
  await see('结算总吨位：38.5600吨', '结算总金额：100,254.40元')
  await page.getByRole('button', { name: '查看过磅单.png' }).waitFor()
  await tap('驳回')
  await tap('确定')
  await see('是否确认驳回该结算信息？', '请输入1-200字')
  await type('请输入内容', '中废按21吨结算')
  await tap('确定')
  await see('结算驳回成功')
  // A refusal voids the settlement, and its materials are open to be settled again from the same
  // message.
  await see('已作废')

  await login('13800000003')
  await open('pages/Home/MsgList')
  await see('中废按21吨结算')
  await tap(`${ORDER}有物资待结算`)
  await see('物资3')
  await tap('选择物资2')
  await tap('物资2')
  await type('结算重量：', '21', { near: '物资2' })
  // This time the second line alone is ticked. The 0.36 tons are what 21 falls short of 21.36, and
  // 21 tons at 2,540 make 53,340.
  await see('0.3600', '结算总金额：53,340.00')
  await tap('确认')
  await tap('确定')
  await see('订单结算成功')

  // Without the loaded settlement it can't be confirmed.
  await login('13800000001')
  await open('pages/buyerCenter/settlementMange/index?orderUserType=0')
  await askSandbox('next', { command: 'query_settle_confirm', code: 500, mess: '结算加载失败' })
  await tap('确认结算', { near: ORDER })
  await see('结算加载失败')
  expect(await isDisabled('驳回')).toBe(true)
  await tap('重新加载')
  await see('结算总金额：53,340.00元')
  await tap('确认')
  await tap('确定')
  await see('结算确认成功')

  await login('13800000003')
  await tap('我的')
  await see('卖家中心')
  await tap('我的结算')
  await see('已作废', '53,340.00元')
  await tap('修改结算', { near: ORDER })
  await tap('选择物资1')
  await type('结算单价：', '2500')
  // The weight of 21 tons stays, so the new price of 2,500 gives 52,500.
  await see('结算总金额：52,500.00')
  await tap('确认')
  await tap('确定')
  await see('订单结算修改成功')
  await see('我的结算')
  await tap('点此展开数据', { near: ORDER })
  // Until the buyer agrees, the list goes on showing the old amount.
  await see('53,340.00元')

  await login('13800000001')
  await open('pages/buyerCenter/settlementMange/index?orderUserType=0')
  // While its change waits, a settlement may count as confirmed.
  await serveOtherwise('query_settle_confirm', { settleStatus: 1 })
  await tap('确认结算', { near: ORDER })
  await see('结算变更确认', '变更前：', '53,340.00元', '变更后：', '52,500.00元')
  // The order's id is taken from the address now, because confirming leaves this page, and the
  // order is opened by that id at the end.
  const [, orderId] = /[?&]id=(\d+)/.exec(page.url())!
  await tap('确认')
  await see('结算总金额由53,340.00元改为52,500.00元。是否确认该结算信息？')
  await tap('确定')
  await see('结算变更确认成功')

  await tap('结算详情', { near: ORDER })
  await see('已结算确认', '本次结算金额：52500.00元', '2,500.00元/吨')
  await open(`pages/sellerCenter/orderManage/detail?id=${orderId}&orderUserType=0&tabIndex=3`)
  await see('结算总重量：21.000吨', '结算总金额：52,500.00元')
})

journey('a natural person settles what the buyer invoices in his place', async () => {
  await login('13800000014')
  // Here the rates matter, because the buyer withholds taxes.
  await askSandbox('next', { command: 'shop_info_detail', code: 403 })
  await follow('有物资待结算')
  await see('税率：1%', '246.16')
  await tap('选择物资1')
  await tap('确认')
  // Without the shop's rates the form calculates with defaults and says so before anything is
  // submitted.
  await see('店铺税率加载失败，自动计算的税款按增值税1%、个人所得税0.5%、附加税5%。是否确认订单结算？')
  await tap('取消')
  await follow('有物资待结算')
  // Opened again, the page has the shop's own rates. The price after tax falls from 246.16 to
  // 245.99, as the surcharge is higher than the default.
  await see('245.99')
  await tap('选择物资1')
  await type('结算金额：', '0')
  await tap('确认')
  // An amount of zero can be typed but not confirmed. Typing the penalty below calculates the
  // amount anew and replaces it.
  await see('结算货款金额不能小于0')
  await type('超尺扣罚金额：', '10')
  // 615.00 divided by 1.01 is 608.91, which leaves 6.09 of value-added tax. Income tax is 0.5% of
  // 608.91, or 3.04, and the surcharge of 0.73 is about 12% of the 6.09. Together they make 9.86,
  // so 605.14 remains.
  const withheld = ['6.09', '3.04', '0.73']
  await see(
    '615.00',
    '不含税金额：608.91元',
    '代缴税额合计：9.43元',
    ...withheld,
    '代扣税额合计：9.86元',
    '结算货款金额：605.14元',
  )
  // The seller could also type that nothing is withheld.
  for (const tax of ['增值税', '个人所得税', '附加税']) await type(`代扣${tax}额：`, '0')
  await see('结算货款金额：615.00元')
  // The answer is lost. The list shows the settlement.
  await askSandbox('next', { command: 'settlement_order', silent: true, after: true })
  await tap('确认')
  await tap('确定')
  await see('未收到平台答复，结算可能已经提交')
  await tap('去查看')
  await see('结算编号：JS')

  await open('pages/Home/My')
  await tap('我的结算')
  await tap('结算详情')
  // The zeros typed by hand are kept, so the whole 615.00 is paid out. The price after tax still
  // reflects the rates.
  await see('结算金额(元)：615.00', '到手价(元)：245.99', '代扣税额合计(元)：0.00', '结算货款金额(元)：615.00')

  await login('13800000001')
  await open('pages/buyerCenter/settlementMange/index?orderUserType=0')
  await tap('确认结算')
  await see('代扣税额合计：0.00元')
  await tap('确认')
  // The buyer is told that nothing was withheld before he can agree.
  await see('轻薄料 1-3mm未代扣税款。是否确认该结算信息？')
})

journey('who may settle and invoice, but not see orders, is back where he came from', async () => {
  const NO_RIGHT = '您的公司未分配此权限给您'
  // Shared ending of both halves: the work succeeds, the user lands among his messages, and no
  // refusal of rights is shown.
  const finish = async (done: string) => {
    await tap('确定')
    await see(done)
    await see('我的消息')
    await gone(NO_RIGHT, '无权限访问')
    // Reads everything the page has told so far, so a notice that has already vanished is caught
    // as well.
    expect(await page.evaluate(() => window.eyes.told().join())).not.toContain(NO_RIGHT)
  }
  await login('13800000003')
  await follow(`${ORDER}有物资待结算`)
  await tap('选择物资1')
  // Both refusals have to be in place before confirming, because the order pages are asked for
  // after the settlement went through.
  await askSandbox('next', { command: 'page_order', code: 403 })
  await askSandbox('next', { command: 'query_sum_Info', code: 403 })
  await tap('确认')
  await finish('订单结算成功')

  await tap('000014已结算，待开票')
  await askSandbox('next', { command: 'query_order_detail', code: 403, times: 2 })
  await tap('开票完成')
  await finish('开票成功')
})
