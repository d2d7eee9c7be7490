/*
 * Checks the invoice lists of the buyer and the seller of goods, with filter, preview and picture.
 * Both open the document of the same invoice, while one from another seller shows what happens
 * without a document.
 */
import { expect } from 'vitest'
import { back, gone, journey, login, open, page, see, tap, type } from './support.ts'

const ORDER = '000002'

async function seeDocument(): Promise<void> {
  // The listener must exist before the tap that opens the page.
  const opened = page.context().waitForEvent('page')
  await tap('预览发票', { near: ORDER })
  const document = await opened
  expect(document.url()).toContain('attachment')
  await document.close()
}

journey('both sides find their invoices, and are told when a document is missing', async () => {
  await login('13800000001')
  await tap('我的')
  await see('买家中心')
  await tap('我的发票')
  await see(ORDER, '开票单位：北岭钢铁贸易有限公司', '发票号码：26322000182740000021', '365,377.17元')
  await seeDocument()
  await tap('查看发票第二联.png', { near: ORDER })
  await page.getByLabel('图片预览').waitFor()
  await back()

  await tap('筛选')
  await gone('收票单位')
  await type('开票单位', '南屏')
  await tap('查询')
  await see('26342000000005518807', '自建订单')
  await gone(ORDER)
  await tap('预览发票')
  await see('文件加载失败')
  await tap('筛选')
  await tap('重置')
  await see(ORDER)

  await login('13800000003')
  await open('pages/sellerCenter/invoiceManage/index')
  await see(ORDER, '收票单位：青禾钢结构有限公司')
  // This invoice came from another seller, so it must not appear here.
  await gone('26342000000005518807')
  await seeDocument()
})
