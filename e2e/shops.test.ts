/*
 * Walks through a company's shop pages on the screen: details, buying and freight prices, followed
 * shops and the deposit. `journey` gives each test a new sandbox, so nothing carries over between
 * tests, while the steps inside one build on what earlier steps have stored. Refused or lost
 * answers are set up with `askSandbox` before the step that sends the request. Price rows are
 * addressed by their numbers on the screen, such as 明细2, so adding, copying or deleting a row
 * changes which one a later step means.
 */
import { expect } from 'vitest'
import {
  anotherPhone,
  askSandbox,
  back,
  choose,
  chooseRegion,
  giveUp,
  gone,
  journey,
  login,
  open,
  page,
  see,
  tap,
  type,
  upload,
  uploadTo,
} from './support.ts'

journey('a buyer says what its shop withholds and pays, and suppliers read the same', async () => {
  await login('13800000040')
  await tap('我的')
  await tap('店铺管理-交易商')
  await see('江汇再生资源有限公司', '待缴纳店铺诚信金：30000.00', '增值税附加税：5%', '关注的店铺（0个）')

  // While no answer has come, the shop can't be overwritten.
  await askSandbox('next', { command: 'shop_info_detail', silent: true })
  await tap('完善信息')
  await see('重新加载')
  await gone('确认')
  await tap('重新加载')
  await tap('删除')
  await tap('确认')
  await see('请上传店铺图片')
  await upload('门头.png')
  const withheld = page.getByLabel('增值税附加税').last()
  // Each value breaks one rule. 100.01 has three integer digits and two decimals, so it passes the
  // format rule and is stopped by the upper limit alone.
  for (const [rate, complaint] of [
    ['', '不能为空'],
    ['1.234', '请保留3位正整数,2位小数'],
    ['100.01', '不能超过100'],
  ]) {
    await withheld.fill(rate)
    await tap('确认')
    await see(`增值税附加税${complaint}`)
  }
  await withheld.fill('12')
  await type('主营业务', '废钢回收')
  await tap('确认')
  await tap('确定')
  await see('修改成功', '店铺管理', '主营业务：废钢回收', '增值税附加税：12%')

  await tap('维护收货价格')
  await see('1000.50', '984.45')
  // The two prices are computed from each other in both directions at one ratio: 983.96 gives
  // 1000.00, and 1200 then gives 1200 × 0.98396 = 1180.75.
  await type('到手价：', '983.96', { near: '明细1' })
  await see('1000.00')
  await type('含税单价最大值', '1200', { near: '明细1' })
  await see('1180.75')

  // Copied and new rows are not stored yet, so deleting them sends nothing.
  await tap('复制', { near: '明细1' })
  await tap('批量删除')
  await see('请勾选一个明细!')
  await tap('选择明细2')
  await tap('选择明细3')
  // The copy has made three rows. With 2 and 3 deleted, only 明细1 is left, so the row added next
  // becomes 明细2.
  await tap('批量删除')
  await gone('明细2', '折旧废钢打包块')
  await tap('添加明细')
  // Submitting early brings up one missing field at a time: first the price, then the product
  // name, at last the tax rate. The fields in between have to be filled in this order to reach
  // each complaint.
  await tap('提交')
  await see('含税单价不能为空')
  await type('含税单价最大值', '2100', { near: '明细2' })
  await tap('选择买家料场', { near: '明细2' })
  await see('买家料场')
  await tap('关闭')
  await type('买家料场：', '江边料场', { near: '明细2' })
  await type('收货地：', '南京', { near: '明细2' })
  await tap('提交')
  await see('请选择品名')
  await choose('品名：', '废钢', { near: '明细2' })
  await type('规格：', '混合', { near: '明细2' })
  await choose('交货方式：', '自提', { near: '明细2' })
  await tap('提交')
  await see('请选择税率')
  await choose('税率：', '13%', { near: '明细2' })

  // The answer is lost. The shop shows whether it was saved.
  await askSandbox('next', { command: 'receipt_price_submit', silent: true, after: true })
  await tap('提交')
  await tap('去查看')
  await see('收货价格表', '1000.00 - 1200.00', '983.96 - 1180.75', '2100.00', '混合')
  await gone('折旧废钢打包块')
  await back()
  // Back in the form, the message names the difference that the lost request made in the stored
  // prices. The form still counts as filled in, so `giveUp` has to answer the question about
  // leaving.
  await see('江边料场', '移除折旧废钢打包块 600×600mm，新增废钢 混合。')
  await tap('确定')
  await giveUp()
  await see('店铺管理')
  await tap('维护收货价格')
  await see('明细2')
  // Two rows and no third: the new price was stored once, although its answer was lost.
  await gone('明细3')
})

journey('a shop that the platform does not show can be set up and get new prices all the same', async () => {
  await login('13800000040')
  const refused = { code: 500, mess: '未查询到记录' }
  await askSandbox('next', { command: 'shop_info_detail', ...refused })
  await open('pages/sellerCenter/shopManage/info')
  await see('江汇再生资源有限公司', '未查询到记录')
  // `uploadTo` waits for a button with the file's name, so two different names tell which upload
  // has finished.
  for (const near of ['上传店铺图片', '上传联系二维码']) await uploadTo(near, `${near}.png`)
  await tap('确认')
  await see('未能显示已有的店铺信息。')
  await tap('取消')

  // The refusals have to reach past the shop page to the price form, which then falls back to
  // general rates: 2100 at 1% gives 2067.77.
  await askSandbox('next', { command: 'shop_info_detail', ...refused, times: 2 })
  await askSandbox('next', { command: 'query_receipt_price', ...refused, times: 2 })
  await open('pages/sellerCenter/shopManage/index')
  await see('店铺信息加载失败', '完善信息')
  await tap('维护收货价格')
  await see('到手价按一般税率计算')
  await choose('品名：', '废钢')
  await type('规格：', '混合')
  await type('含税单价：', '2100')
  await choose('交货方式：', '自提')
  await type('买家料场：', '江边料场')
  await type('收货地：', '南京')
  await choose('税率：', '1%')
  await see('2067.77')
  await tap('提交')
  await see('维护成功', '店铺管理')
  await tap('维护收货价格')
  // The form was filled in without the stored prices on show. The old product is still there
  // beside the new one, so submitting has not replaced it.
  await see('江边料场', '折旧废钢打包块')
})

journey('two colleagues who keep one shop read what the other has changed', async () => {
  await login('13800000040')
  await open('pages/sellerCenter/shopManage/index')
  await tap('完善信息')
  // This form has to be loaded before the colleague saves, so that it holds the old rate when it
  // is sent.
  await type('主营业务', '废钢回收')
  const colleague = await anotherPhone()
  await colleague(async () => {
    await login('13800000040')
    await open('pages/sellerCenter/shopManage/index')
    await tap('完善信息')
    // `fill` on a locator doesn't wait for pending answers as `type` does, so the form's title is
    // awaited first.
    await see('完善店铺信息')
    await page.getByLabel('增值税附加税').last().fill('7')
    await tap('确认')
    await tap('确定')
    await see('修改成功')
  })
  await tap('确认')
  await tap('确定')
  await see('店铺信息已更新：增值税附加税已更新。')
  await tap('仍然提交')
  await see('修改成功', '主营业务：废钢回收')
  // Submitting all the same sends this form's older rate too, which replaces the colleague's 7%.
  await gone('增值税附加税：7%')
})

journey('a company leaves a shop, and judges who may follow its own', async () => {
  await login('13800000001')
  await tap('我的')
  await tap('店铺管理-交易商')
  await see('关注的店铺（3个）', '北岭钢铁贸易有限公司', '关注的物流店铺（1个）')
  // The shop page shows only some of the followed shops. This one is among the three counted, but
  // appears only in the full list.
  await gone('滦岭钢铁有限公司')
  await tap('全部', { near: '关注的店铺（3个）' })
  await tap('取关滦岭钢铁有限公司')
  await see('是否确认取关滦岭钢铁有限公司店铺？')
  await tap('确定')
  await see('取关成功', '关注的店铺（2个）')
  await back()
  await see('店铺管理', '关注的店铺（2个）')

  await open('pages/Home/My')
  await tap('审核列表')
  await see('订单违约', '12,500.00', '用户手机号：13800000003')
  await gone('运单违约')
  await askSandbox('next', { command: 'audit_operation', code: 500, mess: '系统繁忙' })
  await tap('通过', { near: '用户手机号' })
  await tap('确定')
  await see('系统繁忙')
  // The refused approval has left the request in the list, so the same taps work again.
  await tap('通过', { near: '用户手机号' })
  await tap('确定')
  await see('审批成功')
  await gone('用户手机号')
  await tap('通过')
  await see('，违约执行金额12,500.00元。是否通过审核？')
  await tap('取消')
  await tap('驳回')
  await tap('确定')
  await see('驳回成功', '未找到结果')
  await tap('已审核')
  await see('审批通过', '审批驳回', '运单违约')
  // `count` doesn't wait, so it relies on the line above to have the list on the screen. Without
  // `exact`, a button whose name merely contains the word would count as well.
  expect(await page.getByRole('button', { name: '通过', exact: true }).count()).toBe(0)

  // The applicant approved above logs in on the same phone and now follows the shop.
  await login('13800000003')
  await open('pages/sellerCenter/shopManage/index')
  await see('关注的店铺（1个）', '青禾钢结构有限公司')
})

journey('a company asks its deposit back', async () => {
  await login('13800000040')
  await open('pages/sellerCenter/shopManage/index')
  await tap('申请诚信金解冻')
  await tap('确定')
  await see('申请成功')
  await gone('申请诚信金解冻')
  await open('pages/Home/auditStarShop')
  await see('店铺诚信金解冻申请')
  await tap('通过')
  await tap('确定')
  await see('审批成功')
  await open('pages/sellerCenter/shopManage/index')
  // The first journey sees 30000.00 outstanding for this user. After the release nothing counts as
  // paid, and the outstanding sum has risen to 50000.00.
  await see('已缴纳店铺诚信金：0.00', '待缴纳店铺诚信金：50000.00')
})

journey('a logistics provider keeps its freight prices', async () => {
  await login('13800000005')
  await tap('我的')
  await tap('店铺管理-交易商')
  await see('云途物流有限公司')
  await gone('关注的店铺')
  await tap('维护运输价格')
  await see('半挂车', '126.50')
  await tap('删除', { near: '明细2' })
  await tap('添加明细')
  await chooseRegion('始发地：', ['江苏省', '南京市', '浦口区'], { near: '明细2' })
  await see('江苏省-南京市-浦口区')
  await chooseRegion('目的地：', ['安徽省', '合肥市', '瑶海区'], { near: '明细2' })
  await choose('车型：', '自卸车', { near: '明细2' })
  await type('运输单价：', '1000', { near: '明细2' })
  await tap('提交')
  // 1000 has four integer digits, one more than the format allows.
  await see('运输单价请保留3位正整数,2位小数')
  await type('运输单价：', '62.5', { near: '明细2' })
  await type('运输单价：', '12.65', { near: '明细1' })
  await tap('提交')
  // 12.65 is a tenth of the stored 126.50 and brings up a question. The small step to 125 below is
  // saved without one.
  await see('的运输单价由126.50元改为12.65元。是否确认？')
  await tap('取消')
  await type('运输单价：', '125', { near: '明细1' })
  await tap('提交')
  await see('维护成功', '店铺管理')
  await tap('维护运输价格')
  await see('安徽省-合肥市-瑶海区', '自卸车', '62.50', '125.00')
  await gone('河北省-唐山市-丰润区')
})
