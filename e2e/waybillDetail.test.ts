/*
 * Reads the tabs of a waybill's detail page. In the first journey the customer's login notes the
 * waybill's code and adds two files; the provider's login finds the same waybill by that code,
 * deletes one file and checks the log for both actions. The second journey covers a waybill with
 * neither vehicles nor receipts.
 */
import { expect } from 'vitest'
import { askSandbox, attach, back, codeOf, gone, journey, login, open, page, see, sentWith, tap } from './support.ts'

journey('both sides read the vehicles, receipts, files and log of a waybill, and add files to it', async () => {
  await login('13800000001')
  await open('pages/waybill/index?tabIndex=7')
  const code = await codeOf('云途物流')
  // Of more tabs than fit, the chosen one is in sight.
  const chosen = (await page.getByRole('tab', { selected: true }).boundingBox())!
  // Checks the right edge: a tab at 320 that is 70 wide ends at 390 and passes, one at 321
  // doesn't.
  expect(chosen.x + chosen.width).toBeLessThanOrEqual(390)
  await tap('查看', { near: code })
  await see('运单详情', '付款信息', `运单号：${code}`, '报价方：云途物流有限公司')

  await tap('派车信息')
  await see('鄂A6102挂', '鄂A6115挂')
  await gone('司机姓名')
  await tap('点击展开数据', { near: '鄂A6115挂' })
  await see('司机姓名：佟国庆', '道路运输从业资格证：', '监控状态：未监控', '点击收起数据')
  // Just the expanded vehicle shows its driver; the other one stays collapsed.
  expect(await page.getByText('司机姓名').count()).toBe(1)

  // Each part is loaded separately.
  await askSandbox('next', { command: 'query_bill_receipt_detail', code: 500, mess: '回单读取失败' })
  await tap('回单信息')
  await see(`运单号：${code}`, '回单信息加载失败')
  await tap('重新加载')
  await see('上传时间：', '已确认', '发货磅单净重：32.1234吨', '收货磅单净重：32.0500吨', '收货磅单扣渣：0.0000吨')

  await tap('附件信息')
  await see('备注：运单附件', '运输合同.svg', '备注：发票凭证')
  expect(await page.getByRole('button', { name: '删除' }).count()).toBe(0)
  const added = sentWith('upload_bill_attachmentids')
  attach('过磅单.png', '出门证.png')
  await tap('上传附件')
  await see('备注：其他凭证', '过磅单.png', '出门证.png')
  // Both files go out in one request, with their ids joined by a comma, as in '12,13'.
  expect(added).toEqual([{ id: expect.any(Number), attachmentIds: expect.stringMatching(/^\d+,\d+$/) }])

  await login('13800000005')
  await open('pages/myLogistics/quotationIndex?tabIndex=7')
  await tap('查看', { near: code })
  await see('报价单详情', '收款信息', `运单号：${code}`, '需求方：青禾钢结构有限公司')
  await tap('派车信息')
  await see('鄂A6102挂')
  await tap('回单信息')
  await see('需求方：青禾钢结构有限公司', '32.1234吨')
  await tap('附件信息')
  await tap('删除', { near: '过磅单.png' })
  await see('是否删除该附件?')
  await tap('确定')
  await see('删除成功')
  await gone('过磅单.png')
  await see('出门证.png')
  await tap('操作日志')
  await see('操作人：何远操作类型：删除附件', '操作人：陈立操作类型：上传附件', '操作类型：提交报价')
  await tap('基本信息')
  await tap('投诉')
  await see('投诉客户：青禾钢结构有限公司', `投诉单号：${code}`)
  await back()
  await see('报价单详情', '物料信息')
})

journey(
  'a waybill that was made out directly has no demand, and before anything is sent neither vehicles nor receipts',
  async () => {
    await login('13800000001')
    await open('pages/waybill/index?tabIndex=1')
    await tap('查看')
    await tap('投诉')
    await see('投诉单号：YD')
    await back()
    await tap('派车信息')
    await see('暂无数据')
    await tap('回单信息')
    // Waits for the waybill's number first, because a tab that is still loading would also lack
    // the two notices below.
    await see('运单号：')
    await gone('暂无数据', '加载失败')
    await tap('操作日志')
    await see('操作人：陈立', '操作类型：创建运单')
  },
)
