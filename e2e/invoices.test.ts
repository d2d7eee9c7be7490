import { expect } from 'vitest'
import {
  anotherPhone,
  askSandbox,
  attach,
  back,
  follow,
  giveUp,
  gone,
  journey,
  login,
  open,
  page,
  see,
  sendAgain,
  tap,
  type,
} from './support.ts'

const ORDER = '000014'

/** Copies an invoice from its picture. */
async function fill(near: string, invoiceNo: string, num: string, amount: string): Promise<void> {
  // `near` names the heading of the invoice, such as 发票1, because the labels are the same for
  // several invoices on one page.
  await type('发票号码：', invoiceNo, { near })
  await type('数量：', num, { near })
  await type('发票金额：', amount, { near })
}

journey('a seller invoices from pictures, the buyer refuses, gets one corrected and accepts', async () => {
  await login('13800000003')
  await open('pages/Home/MsgList')
  await askSandbox('next', { command: 'settle_order', code: 500, mess: '订单加载失败' })
  // The 500 prepared above hits this first load. The retry below isn't prepared and gets the real
  // order.
  await tap(`${ORDER}已结算，待开票`)
  await see('订单加载失败')
  await tap('重新加载')
  await see('订单开票', '买家名称：青禾钢结构有限公司', '税率：13%', '结算金额：32,572.80元')
  await tap('点此展开数据', { near: '结算明细' })
  await see('钢筋头', '结算重量：12.480吨')
  await tap('确认开票')
  await see('至少含有一条开票数据！')

  // One of three uploads fails. The other two are added.
  attach('一.png', '二.png', '三.png')
  await askSandbox('next', { command: 'attachment', status: 502 })
  await tap('上传发票')
  await see('1张发票上传失败，请重新上传', '发票2')
  await gone('发票3')
  // The page has to scroll to the first added invoice, so its heading must lie in the top 150
  // pixels.
  expect((await page.getByRole('heading', { name: '发票1' }).boundingBox())!.y).toBeLessThan(150)

  // The blank and the dot are typed on purpose: the number is expected below as 026322000018, with
  // its leading zero kept.
  await fill('发票1', '0263 2200.0018', '6.24', '16286.4')
  await tap('开票完成')
  await see('请输入发票号码')
  // A quantity of 0 counts as missing, so the next tap asks for it.
  await fill('发票2', '26322000000018', '0', '16286.4')
  await tap('开票完成')
  await see('请输入数量', '026322000018')
  await type('数量：', '6.24', { near: '发票2' })
  // 6.24 + 6.24 = 12.48 tonnes and 16286.4 + 16286.4 = 32572.80 yuan, which is exactly what was
  // settled.
  await see('数量：12.4800', '发票金额：32,572.80')

  await tap('确认开票')
  await see('发票已齐，还需点“开票完成”。是否确认开票？')
  await tap('取消')
  await tap('开票完成')
  await see('发票数量12.48、金额32,572.80元，与结算一致。完成后不能再添加发票。是否确认开票？')
  await tap('确定')
  await see('开票成功')
  await see('订单详情')

  await login('13800000001')
  await follow(`${ORDER}的发票待您核对`)
  await see('卖家名称：北岭钢铁贸易有限公司', '026322000018', '发票数量：12.48', '发票金额：32,572.80')
  // The colleague stays on this page with the old total of 32,572.80 until he tries to accept it
  // further down.
  const colleague = await anotherPhone()
  await colleague(async () => {
    await login('13800000002')
    await follow(`${ORDER}的发票待您核对`)
    await see('发票金额：32,572.80')
  })
  await tap('预览发票2')
  await page.getByLabel('图片预览').waitFor()
  await back()
  await tap('驳回')
  await tap('确定')
  await see('请输入1-100字')
  await type('原因：', '第二张金额有误')
  await tap('确定')
  await see('驳回成功')
  await see('我的消息')

  await login('13800000003')
  await follow('第二张金额有误')
  await see('修改发票', '026322000018', '16286.40')
  // 16286.4 + 16286.5 = 32572.90, ten cents above the settlement. With 16286.3 it is 32572.70, ten
  // cents below. Both are asked about, each with its own wording.
  await type('发票金额：', '16286.5', { near: '发票2' })
  await tap('提交')
  await see('发票32,572.90元，超过结算32,572.80元。是否确认修改发票？')
  await tap('取消')
  await type('发票金额：', '16286.3', { near: '发票2' })
  await tap('提交')
  await see('发票32,572.70元，少于结算32,572.80元。完成后不能再添加发票。是否确认修改发票？')
  await tap('确定')
  await see('修改发票成功')

  // The invoices change before the buyer accepts them, so they have to be read again.
  await colleague(async () => {
    // His page still shows the total from before the refusal. Confirming must name the change
    // instead of accepting figures he hasn't seen.
    await tap('确认')
    await tap('确定')
    await see('发票信息已更新：发票金额由32,572.80改为32,572.70。')
    await tap('查看修改')
    await see('16,286.30')
  })

  await login('13800000001')
  await follow(`${ORDER}的发票待您核对`)
  await see('发票金额：32,572.70')
  await tap('确认')
  await see('发票32,572.70元，少于结算32,572.80元。完成后不能再添加发票。是否确认验票?')
  await tap('确定')
  await see('验票成功')
  await see('订单详情')
  await open('pages/buyerCenter/invoiceManage/index')
  await see('026322000018', '26322000000018')
})

journey("a buyer who invoices in the seller's place enters nothing twice when the answer is lost", async () => {
  await login('13800000002')
  await follow('已结算，待收票')
  await see('订单收票', '卖家名称：刘满仓', '税率：1%')
  attach('发票.png')
  await tap('上传发票')
  await fill('发票1', '00095512', '3.2', '6336')
  // With `after`, the invoice is stored although no answer comes: it is in the list the user looks
  // at next.
  await askSandbox('next', { command: 'save_invoice', silent: true, after: true })
  await tap('确认收票')
  await tap('确定')
  await see('未收到平台答复，发票可能已经提交')
  await tap('去查看')
  await see('我的发票', '00095512')
  // What he has filled in is still there, but doesn't go out again without a word.
  await back()
  await see('开票信息已更新：新增发票00095512。')
  await tap('确定')
  await tap('确认收票')
  // The second try is stopped by two hints, the unanswered first try and the number that is
  // already entered.
  await see('未收到平台答复，可能已经成功。', '发票00095512已录入过。')
  await tap('取消')
  await giveUp()
  await follow('已结算，待收票')
  await see('已录入发票', '00095512', '6,336.00元', '请上传发票图片')
  attach('另一张.png')
  await tap('上传发票')
  await fill('发票1', '00095512', '3.2', '6336')
  await tap('收票完成')
  await see('发票00095512已录入过。')
  await tap('取消')
  await tap('删除发票1')
  await see('已填写的内容不会保留，确定删除？')
  await tap('删除')
  await sendAgain('收票完成')
  await see('收票成功')
  await open('pages/buyerCenter/invoiceManage/index')
  await see('00095512')
  // `count` doesn't wait, so the number has to be seen first. One match shows that the repeated
  // tries stored it once.
  expect(await page.getByText('00095512').count()).toBe(1)
})

journey('who corrects invoices reads that a colleague has added one', async () => {
  await login('13800000003')
  await follow(`${ORDER}已结算，待开票`)
  await tap('上传发票')
  await fill('发票1', '26322000000018', '6', '15660')
  await tap('确认开票')
  await see('是否确认开票？')
  await tap('确定')
  await see('订单详情')
  // The id comes from the address of the order's page, so 订单详情 must have been seen before this
  // line.
  const [, id] = /[?&]id=(\d+)/.exec(page.url())!
  await open(`pages/market/OrderInvoiceModify?id=${id}&orderUserType=1`)
  // This stays unsent while the colleague adds his invoice, which makes the form out of date.
  await type('发票金额：', '15660.5')

  const colleague = await anotherPhone()
  await colleague(async () => {
    await login('13800000004')
    await follow(`${ORDER}已结算，待开票`)
    await see('已录入发票', '26322000000018')
    await tap('上传发票')
    await fill('发票1', '26322000000019', '6.48', '16912.8')
    await tap('确认开票')
    await tap('确定')
    await see('订单详情')
  })

  await tap('提交')
  await tap('确定')
  await see('开票信息已更新：新增发票26322000000019。')
  await tap('返回修改')
  await see('15660.5')
  await open(`pages/market/OrderInvoiceModify?id=${id}&orderUserType=1`)
  await see('26322000000018', '26322000000019', '16912.80')
  // 15660 + 16912.8 = 32572.80, the settled amount, so the question needs no remark about a
  // difference.
  await type('发票金额：', '15660', { near: '发票1' })
  await tap('提交')
  await see('是否确认修改发票？')
  await tap('确定')
  await see('修改发票成功')
  await open('pages/sellerCenter/invoiceManage/index')
  await see('26322000000018', '26322000000019')
})
