/*
 * Plays a logistics provider and the shipper through the life of freight invoices: entered from
 * pictures, sent, corrected, completed, listed and previewed. The first journey is one long chain,
 * so its later steps look for invoices that earlier steps have created. Failures and delays are
 * arranged with askSandbox before the tap that sends the request, and sentWith is likewise called
 * before the request whose content is checked. The helpers hand pictures to the form and type the
 * figures beside the picture with a given label.
 */
import { expect } from 'vitest'
import {
  askSandbox,
  back,
  giveUp,
  gone,
  journey,
  login,
  open,
  page,
  see,
  sentWith,
  serveOtherwise,
  tap,
  type,
} from './support.ts'

const TO_INVOICE = 'pages/myLogistics/quotationIndex?tabIndex=6'
/**
 * The limit itself is already too much: a picture of 5,242,879 bytes is taken, one of 5,242,880 is
 * skipped.
 */
const TOO_LARGE = 5 * 1024 * 1024

/** Copies an invoice from its picture. */
async function fill(near: string, invoiceNo: string, invoiceCode: string, num: string, amount: string): Promise<void> {
  await type('发票号码：', invoiceNo, { near })
  await type('发票代码：', invoiceCode, { near })
  await type('数量：', num, { near })
  await type('发票金额：', amount, { near })
}

/** Pictures of such sizes, in bytes. */
async function uploadInvoices(...sizes: number[]): Promise<void> {
  // A listener left from an earlier call would answer the next chooser too, with its own sizes.
  // The new one must be there before the tap, which opens the chooser.
  page.removeAllListeners('filechooser')
  page.once('filechooser', chooser =>
    chooser.setFiles(
      sizes.map((size, index) => ({ name: `发票${index + 1}.png`, mimeType: 'image/png', buffer: Buffer.alloc(size) })),
    ),
  )
  await tap('上传发票')
}

journey('a provider invoices from pictures, corrects and completes, and both sides find the invoices', async () => {
  await login('13800000005')
  await open(TO_INVOICE)
  await askSandbox('next', { command: 'query_dlvy_settle_detail', code: 500, mess: '运单加载失败' })
  await tap('开票')
  await see('运单加载失败')
  await serveOtherwise('query_dlvy_settle_detail', { num: 0 })
  await tap('重新加载')
  await see('运单开票', '需求方：青禾钢结构有限公司', '运输重量：65.100吨', '结算金额：7,681.80元')
  for (const near of ['基础信息', '结算信息']) await tap('点此展开数据', { near })
  await see('用车数量：暂无', '结算单价：118.00元')
  await tap('确认开票')
  await see('至少有一条发票明细！')

  // The second of the three reaches the limit and is dropped. The other two are labelled by their
  // place, so 发票3.png appears as 发票2.
  await uploadInvoices(TOO_LARGE - 1, TOO_LARGE, 1000)
  await see('部分附件大小超过5M,已跳过', '发票2')
  await gone('发票3')
  // The blank and the dot don't count, as the list later shows 026322000018. The empty code is
  // refused below. Together the two invoices match the settlement: 32.05 + 33.05 = 65.1 tonnes,
  // and 3,781.90 + 3,899.90 = 7,681.80.
  await fill('发票1', '0263 2200.0018', '', '32.05', '3781.9')
  await fill('发票2', '26322000000019', '032002600111', '33.05', '3899.9')
  await tap('确认开票')
  await see('请输入发票代码')
  await type('发票代码：', '032002600111', { near: '发票1' })
  await see('数量：65.1', '发票金额：7,681.80')

  // The answer is lost. The user looks at the list, where the invoices are.
  await askSandbox('next', { command: 'save_dlvy_invoice', silent: true, after: true })
  const issued = sentWith('save_dlvy_invoice')
  await tap('确认开票')
  await see('是否确认开票？')
  await tap('确定')
  await see('未收到平台答复，发票可能已经提交。请先到运单发票核对')
  // The single element also proves that just one request went out. With complete 0 the waybill
  // stays open for the further invoice below.
  expect(issued).toMatchObject([
    {
      invoiceNum: 65.1,
      invoiceAmount: 7681.8,
      complete: 0,
      items: [{ invoiceNum: '32.05', invoiceTime: expect.any(Number) }, { invoiceAmount: '3899.90' }],
    },
  ])
  await tap('去查看')
  await see('物流发票列表', '收票单位：青禾钢结构有限公司', '026322000018', '发票数量：32.0500', '发票金额：3,899.90元')
  await back()
  // What he has filled in is still there, but doesn't go out again without a word.
  await see('开票信息已更新：新增发票', '新增发票026322000018')
  await tap('确定')
  await tap('确认开票')
  await see('未收到平台答复，可能已经成功。')
  await tap('取消')
  await giveUp()

  await tap('修改发票')
  await see('026322000018', '3899.90')
  await tap('删除发票2')
  await tap('删除发票1')
  await tap('提交')
  await see('至少有一条发票明细！')
  // Leaving without submitting discards both deletions, so the reopened form has 发票2 again.
  await back()
  await tap('修改发票')
  await type('发票号码：', '026322000019', { near: '发票2' })
  const changed = sentWith('edit_dlvy_invoice')
  await tap('提交')
  await see('是否确认修改发票？')
  await tap('确定')
  await see('开票修改成功', '报价单详情')
  // Fields that the form doesn't show are sent back, too.
  expect(changed[0].dlvyInvoiceInfos).toMatchObject([
    { creator: '何远', invoiceNo: '026322000018' },
    { creator: '何远', invoiceNo: '026322000019' },
  ])
  await tap('操作日志')
  await see('运单开票')
  await back()
  await tap('开票')
  await see('已开票金额：7,681.80元')
  await uploadInvoices(1000)
  await fill('发票1', '026322000020', '032002600111', '1', '45')
  // He can go on reading while the platform works, but what he sees is what has gone out.
  await askSandbox('next', { command: 'save_dlvy_invoice', slow: 60_000 })
  await tap('开票并完成')
  await tap('确定')
  await see('正在提交...')
  await tap('点此展开数据', { near: '结算信息' })
  await see('结算单价：118.00元')
  expect(await page.getByLabel('发票金额：').isEditable()).toBe(false)
  await gone('上传发票', '删除')
  // Releases the answer that was held back, now that the locked form has been examined.
  await askSandbox('hurry')
  await see('开票成功', '报价单详情')
  await back()
  await see('我的报价')
  await gone('修改发票')

  await login('13800000001')
  await tap('我的')
  await tap('运单发票')
  await see('开票单位：云途物流有限公司', '026322000018', '026322000019')
  await tap('筛选')
  await gone('收票单位')
  await type('发票号码', '026322000019')
  await tap('查询')
  await gone('026322000018')
  await open('pages/waybill/index?tabIndex=7')
  await tap('查看')
  await tap('发票信息')
  // The quantity covers both rounds of invoicing: 65.1 + 1 = 66.1.
  await see('应到票金额：7681.80元', '已到票数量：66.1000', '操作人：何远', '026322000018', '026322000019')
})

journey('a provider invoices also where the settlement is refused', async () => {
  await login('13800000005')
  // Unlike 运单加载失败 above, this refusal leaves the form usable.
  await askSandbox('next', { command: 'query_dlvy_settle_detail', code: 500, mess: '未查询到记录', times: 3 })
  await open(TO_INVOICE)
  await tap('开票')
  await see('未查询到记录')
  await uploadInvoices(1000)
  await fill('发票1', '026322000018', '032002600111', '32.05', '3781.9')
  await tap('开票并完成')
  await see('完成后不能再添加发票。是否确认开票？')
  await tap('确定')
  await see('开票成功', '报价单详情')
})

journey('both sides read the document of an invoice where the platform has it', async () => {
  for (const [user, other] of [
    ['13800000005', '收票单位：'],
    ['13800000001', '开票单位：'],
  ]) {
    await login(user)
    await open('pages/myLogistics/logisticsInvoiceIndex')
    await see(other, '发票凭证：')
    // Waiting begins before the tap, or the new page could open unnoticed.
    const opened = page.context().waitForEvent('page')
    await tap('预览发票')
    const document = await opened
    expect(document.url()).toContain('attachment')
    await document.close()
  }
})
