/*
 * Covers what users enter about orders themselves: a buyer's own order, papers, complaints,
 * breaches and cancelled guarantees. The forms are tried with missing fields, failed requests,
 * lost answers and a colleague who saves in between, and each time the journey checks that the
 * input or the stored state survives. The data carries over within a journey, so the order of the
 * steps matters: the reordered goods come from the order made before, and the complaint's order
 * shows the papers filed earlier.
 */
import { expect } from 'vitest'
import {
  anotherPhone,
  askSandbox,
  back,
  cardsWith,
  follow,
  giveUp,
  gone,
  journey,
  login,
  open,
  page,
  see,
  sendAgain,
  serveOtherwise,
  tap,
  type,
  upload,
} from './support.ts'

/**
 * The first two lines are goods, with the number of pieces at the end: 12 + 5 gives the 17 pieces
 * expected below. The others hold the remark and the delivery address.
 */
const TEXT = `螺纹钢/HRB400E/Φ12×9m/12
盘螺/HRB400E/Φ8/5
备注：带质保书
地址：江苏省南京市江宁区青禾路18号
联系人：冯洁
联系电话：13900000101`

journey('a buyer makes an order from a text, corrects it, and orders it again', async () => {
  await login('13800000001')
  await tap('创建订单')
  await tap('确认')
  await see('至少添加一条资源明细！')

  await type('【粘贴识别】或输入文本', TEXT)
  // Weights that could not be loaded are loaded again before the confirmation.
  await askSandbox('next', { command: 'match_goods_list', code: 500, mess: '系统繁忙', times: 2 })
  await tap('识别')
  await see('冯洁(13900000101)', '江苏省南京市江宁区青禾路18号', '螺纹钢 | HRB400E | Φ12×9m', '合计：17件 0吨')
  await tap('提货方式')
  await tap('自提')
  await tap('运输方式')
  await tap('铁运')
  await tap('确认')
  await see('请选择价格套')
  await tap('价格套')
  await tap('协议价')
  await tap('确认')
  await see('是否确认提交?', '合计：17件 40.196吨')
  await tap('取消')

  // Editing the first line changes it and adds no other. Its count was typed last.
  await tap('编辑', { near: 'Φ12×9m' })
  await type('数量：', '3')
  await tap('确定')
  // 3 pieces of the first line weigh 7.419, so one weighs 2.473 and the former 12 weighed 29.676.
  // Then 40.196 - 29.676 + 7.419 = 17.939.
  await see('合计：8件 17.939吨')
  await gone('交货日期')

  await tap('新增明细')
  await tap('确定')
  await see('请输入规格')
  await tap('品名：')
  await page.getByRole('searchbox').fill('型')
  await gone('高线')
  await tap('H型钢')
  await tap('确定')
  await see('请选择材质')
  await tap('材质：')
  await tap('Q355B')
  await type('数量：', '10')
  // The weight is still on its way when the line is confirmed. It must arrive all the same: the 10
  // beams bring 7.850 tons, and 17.939 becomes 25.789.
  await askSandbox('next', { command: 'match_goods_list', slow: 800 })
  await type('规格：', '400×200×8×13×12m')
  await tap('确定')
  await see('H型钢 | Q355B | 400×200×8×13×12m', '合计：18件 25.789吨')

  // Scrap has no material, and is ordered by its weight.
  await tap('新增明细')
  await tap('品名：')
  await tap('重型折旧废钢')
  await type('规格：', '≥6mm')
  await type('重量：', '31.5')
  await tap('确定')
  // The 31.5 tons are added, but the pieces stay at 18 because scrap isn't counted.
  await see('重型折旧废钢 | ≥6mm', '合计：18件 57.289吨')
  await tap('删除', { near: '重型折旧废钢' })

  await tap('确认')
  await tap('确定')
  await see('创建成功')
  await see('我的订单', '25.789', '自提', '铁运')

  await tap('执行中')
  await askSandbox('next', { command: 'query_order_detail', code: 500, mess: '未查询到记录' })
  await tap('再来一单', { near: '25.789' })
  // The form opens even though the old order could not be loaded, but without any lines.
  await see('未查询到记录', '买方：贵公司', '合计：0件')
  await back()
  await tap('再来一单', { near: '25.789' })
  await see('买方：贵公司', '冯洁(13900000101)', '协议价', '标准出库单', '带质保书', '合计：18件 25.789吨')
  await type('【粘贴识别】或输入文本', '你好')
  await tap('识别')
  await see('未识别到物资、地址或联系人')
  await type('【粘贴识别】或输入文本', '盘螺/HRB400E/Φ10/若干')
  await tap('识别')
  await see('识别出1条明细，是否替换手动填写的3条？')
  await tap('都保留')
  await see('盘螺 | HRB400E | Φ10')
  await tap('确认')
  await see('有明细没有重量。是否确认提交?')
  await tap('取消')
  // The second click of a double click must not remove the line that moves up into the place of
  // the deleted one. The unchanged total shows that the others are still there.
  await cardsWith('Φ10').getByRole('button', { name: '删除' }).dblclick()
  await gone('盘螺 | HRB400E | Φ10')
  await see('合计：18件 25.789吨')
  await tap('删除', { near: 'H型钢' })
  await askSandbox('next', { command: 'save_self_order_4customer', silent: true, after: true })
  await tap('确认')
  await tap('确定')
  await see('订单可能已经提交')
  await tap('去查看')
  await see('我的订单', '17.939')

  // After the second try the list from which the form was opened shows the order. Going back leads to no other list.
  await back()
  await sendAgain('确认')
  await see('创建成功')
  await page.getByRole('tab', { name: '全部', selected: true }).waitFor()
  await back()
  await see('资源商城')
})

journey('nobody without a certified company makes an order', async () => {
  await login('13800000009')
  await open('pages/sellerCenter/orderManage/index')
  await tap('新增')
  await see('当前用户未企业认证，不能创建订单')

  await login('13800000001')
  await serveOtherwise('user_detail', { businessPermission: '认证已过期' })
  await open('pages/sellerCenter/orderManage/index')
  // The login has already stored a valid certification. Without this wait the tap could still be
  // judged by it.
  await page.waitForFunction(() => localStorage.getItem('userInfo')?.includes('认证已过期'))
  await tap('再来一单')
  await see('用户未认证企业信息或认证信息已过期或会员已被锁定')
})

journey('a seller files papers from his messages, and the buyer complains and claims a breach', async () => {
  await login('13800000004')
  await tap('我的')
  await tap('我的消息')
  // Without the stored papers nothing can be sent, because it would replace them.
  await askSandbox('next', { command: 'query_order_detail', code: 500, mess: '订单加载失败' })
  await tap('有质检凭证待补充')
  await see('重新加载')
  await gone('提交')
  await tap('重新加载')
  await see('质检信息')
  await upload('复检.png', '光谱.png')
  const colleague = await anotherPhone()
  await colleague(async () => {
    await login('13800000004')
    await follow('有质检凭证待补充')
    await see('质检信息')
    await upload('化验.png')
    await tap('提交')
    await see('提交成功')
  })
  // The colleague has saved since this form was loaded, so sending it now would drop his file. The
  // form must notice the change and ask first.
  await tap('提交')
  await see('质检信息已更新：附件由1个改为2个。')
  await tap('返回修改')
  await giveUp()
  await tap('有质检凭证待补充')
  // Waits for the colleague's file, so that the new pictures are added to the current papers.
  await page.getByRole('button', { name: '查看化验.png' }).waitFor()
  await upload('复检.png', '光谱.png')
  await tap('提交')
  await see('提交成功')

  // It needs neither the order nor a contract that can be shown.
  await askSandbox('next', { command: 'query_order_detail', code: 500, mess: '订单加载失败' })
  await askSandbox('next', { command: 'query_sys_attach_detail', code: 500, mess: '未查询到记录' })
  await tap('待上传合同')
  await see('上传合同', '请上传盖有')
  // Keeps the route behind the hash. The message refuses to open the form once a contract is
  // stored, so the form is reopened by its address below.
  const [, contract] = page.url().split('/#/')
  await tap('提交')
  await see('请上传合同信息！')
  await upload('合同.png')
  await gone('上传图片')
  await tap('提交')
  await see('未能显示已上传的文件。如果有，将被新文件替换，是否继续？')
  await tap('确定')
  await see('提交成功')
  await tap('待上传合同')
  await see('该订单合同已上传')
  // Until goods are picked up, a wrong contract can be replaced.
  await open(contract)
  await tap('删除')
  await upload('正确的合同.png')
  await tap('提交')
  // This time the stored contract could be shown, so the question speaks of replacing it for
  // certain. Before, it could only say that there might be one.
  await see('新上传的文件将替换已有文件，是否继续？')
  await tap('确定')
  await see('提交成功')

  await login('13800000002')
  await tap('我的')
  await tap('我的消息')
  await tap('可向平台投诉')
  await see('北岭钢铁贸易有限公司')
  await type('投诉内容：', '到货锈蚀严重')
  await tap('提交')
  await see('请上传图片证据')
  await askSandbox('next', { command: 'attachment', code: 500, mess: '上传失败' })
  await upload('锈蚀.png')
  await tap('提交')
  await see('有附件上传失败，请重试或删除')
  await tap('上传失败')
  // Tapping the failed picture uploads it again. Both marks must be gone before sending, or the
  // form would refuse once more.
  await gone('上传失败', '上传中')
  await tap('提交')
  await see('投诉提交成功')
  await see('订单详情', '执行中')
  await tap('附件信息')
  await see('交易合同', '合同.png', '质检凭证', '质保书.png', '复检.png', '光谱.png', '化验.png')

  await back()
  await tap('可发起违约')
  await tap('提交')
  await see('请选择违约类型')
  await tap('违约类型:')
  await tap('未按合同约定发货')
  await type('违约原因:', '逾期三天未发货')
  await tap('提交')
  await see('发起违约成功')
  await see('我的消息', '可发起违约')
})

journey('both sides read the money and the invoices of an order, and a buyer cancels a guarantee', async () => {
  await login('13800000001')
  await open('pages/sellerCenter/orderManage/index')
  await tap('查看订单', { near: '000002' })
  await tap('付款信息')
  await see('已付款金额（元）：730,754.34元', '待付款金额（元）：0.00元', '尾款支付')
  await tap('发票信息')
  await see('已到票数量：214.864吨', '26322000182740000022', '附件：')
  // The wait begins before the tap, because a window that opens at once would otherwise be missed.
  const opened = page.context().waitForEvent('page')
  await tap('预览发票')
  const invoice = await opened
  expect(invoice.url()).toContain('attachment')
  await invoice.close()

  await open('pages/sellerCenter/orderManage/index')
  // Both the page and its first card load the order. The payments don't need it.
  await askSandbox('next', { command: 'query_order_detail', code: 500, mess: '订单加载失败', times: 2 })
  await tap('查看订单', { near: '000009' })
  await see('重新加载')
  await tap('付款信息')
  await see('支付确认', '双方已缴纳', '履约金缴纳')
  // A colleague has cancelled it already.
  await askSandbox('next', { command: 'cancel_wk_payment', code: 500, mess: '该担保已取消', after: true })
  await tap('取消缴纳')
  await see('履约金缴纳36,537.72元。是否确认取消缴纳?')
  await tap('确定')
  // The refusal still leads to a fresh state: the buyer's part is 0.00 and the seller's remains
  // paid.
  await see('该担保已取消', '买方：0.00', '卖方已缴纳')
  await gone('取消缴纳', '支付确认')

  await login('13800000003')
  await open('pages/sellerCenter/orderManage/index?orderUserType=1')
  await tap('查看订单', { near: '000009' })
  await tap('收款信息')
  await tap('取消缴纳')
  await tap('确定')
  // Each side cancels only its own part, so the seller still had his to take back.
  await see('取消缴纳成功', '卖方：0.00')
  await back()
  await tap('查看订单', { near: '000002' })
  await tap('收款信息')
  await see('已收款金额（元）：730,754.34元', '订单应付款金额（元）：584.60元', '货款到账')
  await tap('发票信息')
  await see('开票时间：')
})
