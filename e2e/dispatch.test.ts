/*
 * Plays a buyer's work with vehicles and pick-ups in the running app: entering and editing
 * vehicles, planning trucks for an order, uploading receipts and signing. The steps tap and type
 * by visible labels and wait for texts, so the Chinese strings must match the screen. Within a
 * journey, later steps live on what earlier ones made, such as the vehicle 苏A1C905 or the weight
 * still to be planned, so their order matters. `askSandbox` prepares refusals and lost answers,
 * and `anotherPhone` brings in a colleague who changes the same record.
 */
import { expect } from 'vitest'
import { applyForPickUp } from './buyer.ts'
import {
  anotherPhone,
  askSandbox,
  cardsWith,
  choose,
  giveUp,
  gone,
  journey,
  login,
  lookAway,
  open,
  page,
  see,
  tap,
  type,
  upload,
} from './support.ts'

journey(
  'a buyer registers a vehicle, fetches what he took over with two of them, and signs for it with their receipts',
  async () => {
    await login('13800000001')
    await tap('我的')
    await tap('我的运力')
    await tap('筛选')
    // This filter stays on while the vehicle is added. The new driver is called 严峻, which 严峻岭
    // doesn't match, so saving has to clear the filter before the card can appear.
    await type('司机名称', '严峻岭')
    await tap('查询')
    await see('暂无数据（筛选：司机名称：严峻岭）')
    await tap('新增')
    await type('车牌号：', '苏A1C905')
    await tap('车牌颜色：')
    await tap('黄色')
    await type('司机姓名', '严峻')
    // Two fields are wrong: the phone number starts with 2, and the identity number has 16 digits
    // instead of 18. They are refused one after the other, the phone first.
    await type('联系方式', '23900002905')
    await type('司机身份证号', '3201211979030420')
    await tap('确认')
    await see('手机号码格式不正确')
    await type('联系方式', '13900002905')
    await tap('确认')
    await see('身份证号码格式不正确', '苏A1C905', '黄色', '严峻')
    await type('司机身份证号', '320121197903042013')
    await tap('确认')
    await see('新增成功')
    await gone('新增运力', '筛选：') // It would hide the new one.
    await cardsWith('苏A1C905').getByText('待审核').waitFor()
    await askSandbox('hurry')
    await expect
      .poll(
        async () => {
          // Opens the page anew in each round to get the current status. `count()` doesn't wait,
          // so without `see` it could find 0 in a list that isn't drawn yet.
          await open('pages/buyerCenter/capacityManage/index')
          await see('苏A1C905')
          return cardsWith('苏A1C905').getByText('已启用').count()
        },
        { timeout: 15_000 },
      )
      .toBe(1)
    await tap('编辑', { near: '苏A1C905' })
    await type('司机姓名', '严峻岭')
    // The edit is carried out without an answer, so what the app then reports as changed is the
    // user's own edit.
    await askSandbox('next', { command: 'edit_deliver_capity_4_customer', silent: true, after: true })
    await tap('确认')
    await see('运力信息已更新：司机姓名由严峻改为严峻岭。')
    await tap('确定')
    await giveUp()
    await see('司机名称：严峻岭')
    // The choice of vehicles for the dispatch below must leave this one out.
    await tap('禁用', { near: '苏AD60718' })
    await tap('确定')
    await see('操作成功')

    await open('pages/Home/My')
    await tap('转货权管理')
    await tap('查看', { near: '57.231' })
    await see('转货权详情', '申请：34件 / 57.231吨', '库区：B区3排')
    await tap('返回')
    await applyForPickUp('57.231')
    await see('申请提货成功!', '我的提货申请')
    await cardsWith('32.664').first().getByText('待派车').waitFor()

    await open('pages/Home/My')
    await tap('我的派车')
    await tap('立即派车', { near: '32.664' })
    await see('待派车数量：24件', '本次派车重量：32.664吨')
    await tap('提交')
    await see('请选择车牌号！')
    // 24 pieces weigh 32.664 t, so one weighs 1.361 t. The weights below follow from that.
    await type('本次派车数量：', '0')
    await tap('提交')
    await see('不能为0')
    await type('本次派车数量：', '-5')
    await tap('提交')
    await see('请输入正整数')
    await tap('车牌号：')
    await see('苏A8F213')
    await gone('苏AD60718', '苏A9M377')
    await tap('苏A1C905')
    await see('黄色', '严峻', '320121197903042013')
    // One more than the 24 that are open: 25 × 1.361 t = 34.025 t.
    await type('本次派车数量：', '25')
    await tap('提交')
    await tap('确定')
    await see('超出待派车数量或重量', '34.025', '苏A1C905')
    await type('本次派车数量：', '24')
    await tap('提交')
    await tap('取消')
    await type('本次派车重量：', '16')
    await tap('提交')
    await see('24件约重32.664吨，填写的是16吨。是否确认派车？')
    await tap('取消')
    // A new number sets the weight anew: 12 × 1.361 t = 16.332 t replaces the 16 t typed by hand,
    // and 32.664 − 16.332 = 16.332 t stay open.
    await type('本次派车数量：', '12')
    await tap('提交')
    await see('是否确认派车？')
    await tap('确定')
    await see('派车成功!')
    await see('派车管理', '待派车数量：12件', '待派车重量：16.332吨')

    // The form proposes the rest. The plan is made, but the answer is lost.
    await tap('立即派车', { near: '16.332' })
    await tap('车牌号：')
    await tap('苏A8F213')
    await askSandbox('next', { command: 'save_deliver_dispatch_4_customer', silent: true, after: true })
    await tap('提交')
    await tap('确定')
    await see('派车单可能已经生成')
    await tap('去查看')
    await see('派车管理', '苏A8F213', '派车重量：16.332吨')
    await tap('待派车')
    // Both halves are planned now. If the order were still offered here, the same 12 pieces could
    // be planned twice.
    await gone('苏A8F213', '16.332')

    // The second receipt is added to the first, even if the first could not be loaded at once.
    await tap('已派车')
    await tap('回单上传', { near: '苏A1C905' })
    await see('上传附件：')
    await tap('确认')
    await see('请上传附件！')
    await upload('磅单.png')
    // A tap beside the sheet doesn't lose it.
    await page.touchscreen.tap(200, 60)
    await see('已填写的内容不会保留，确定离开？')
    await tap('取消')
    await tap('确认')
    await gone('上传附件：')
    // Where the platform has nothing to show, there may be nothing yet.
    await askSandbox('next', { command: 'query_delivery_detail_4customer', code: 500, mess: '未查询到记录' })
    await tap('回单上传', { near: '苏A1C905' })
    await see('未查询到记录')
    await upload('出门证.png')
    await tap('确认')
    await see('未能显示已上传的回单。如果有，将被新回单替换，是否继续？')
    await tap('取消')
    await gone('未能显示')
    await tap('取消')
    await tap('离开')
    await gone('上传附件：')
    // Silence is handled more strictly than the refusal above. There the user could go on after a
    // warning, here he must load the receipts first, so 磅单.png is kept when 出门证.png is added.
    await askSandbox('next', { command: 'query_delivery_detail_4customer', silent: true })
    await tap('回单上传', { near: '苏A1C905' })
    await see('回单加载失败')
    await tap('确认')
    await see('回单尚未加载')
    await tap('重新加载')
    await page.getByRole('button', { name: '查看磅单.png' }).waitFor()
    await upload('出门证.png')
    await tap('确认')
    await gone('上传附件：')
    await tap('查看详情', { near: '苏A1C905' })
    await see('本次派车数量：12件', '严峻')
    for (const name of ['查看磅单.png', '查看出门证.png']) await page.getByRole('button', { name }).waitFor()

    // After the last vehicle the yard starts loading.
    await askSandbox('hurry')
    await expect
      .poll(
        async () => {
          await open('pages/buyerCenter/dispatchManage/index')
          await tap('已派车')
          await see('苏A1C905')
          return cardsWith('苏A1C905').getByText('已出库').count()
        },
        { timeout: 15_000 },
      )
      .toBe(1)

    // The filter of one tab also applies to the other, and can be changed there.
    await tap('筛选')
    await type('派车单号', '没有')
    await tap('查询')
    await see('未找到结果')
    await tap('待派车')
    await see('未找到结果')
    await tap('筛选')
    await see('派车单号', '没有')
    await tap('重置')
    await see('提货单号：')

    await open('pages/Home/My')
    await tap('我的签收')
    await see('我的签收')
    // Waits for the end of loading as well, or the order's absence would prove nothing. It turns
    // up once the filter asks for 已上传.
    await gone('加载中', '32.664')
    await tap('筛选')
    await tap('已上传')
    await tap('查询')
    await tap('签收', { near: '32.664' })
    await see('苏A1C905', '苏A8F213')
    await tap('签收')
    await tap('确定')
    await see('签收成功')
  },
)

journey('two trucks fetch one kind of goods each, and who adds a receipt reads that a colleague has, too', async () => {
  await login('13800000001')
  await open('pages/buyerCenter/dispatchManage/index?orderUserType=0')
  await askSandbox('next', { command: 'delivery_capacity_select_list_4customer', code: 403 })
  await tap('立即派车', { near: '33.478' })
  await tap('车牌号：')
  await see('您的公司未分配此权限给您')
  await gone('重新加载')
  await tap('关闭')
  await lookAway()
  // None of one kind is accepted as long as another kind goes along. Here 3 pieces with 21.195 t
  // remain, and 33.478 − 21.195 = 12.283 t wait for the next truck.
  await type('本次派车数量：', '0', { near: '槽钢' })
  await tap('车牌号：')
  await tap('苏A8F213')
  await see('本次派车数量：3件', '本次派车重量：21.195吨')
  await tap('提交')
  await tap('确定')
  await see('派车成功!')

  // The rest goes with the next truck. After that the list shows the plans.
  await tap('立即派车', { near: '12.283' })
  await see('待派车数量：0件')
  await tap('车牌号：')
  await tap('苏AD60718')
  await tap('提交')
  await tap('确定')
  await see('派车成功!')
  await tap('回单上传', { near: '12.283' })
  await see('上传附件：')
  // The sheet is already open, without receipts, when the colleague saves his. Opened later, it
  // would load that receipt and have no change to report.
  const colleague = await anotherPhone()
  await colleague(async () => {
    await login('13800000002')
    await open('pages/buyerCenter/dispatchManage/index?orderUserType=0&tab=1')
    await tap('回单上传', { near: '12.283' })
    await upload('磅单.png')
    await tap('确认')
    await gone('上传附件：')
  })
  await upload('出门证.png')
  await tap('确认')
  await see('回单信息已更新：附件由0个改为1个。')
  await tap('返回修改')
  await giveUp()
  // Opened again, the sheet starts from the colleague's receipt, so this upload joins it.
  await tap('回单上传', { near: '12.283' })
  await upload('出门证.png')
  await tap('确认')
  await gone('上传附件：')
  await tap('查看详情', { near: '12.283' })
  for (const name of ['查看磅单.png', '查看出门证.png']) await page.getByRole('button', { name }).waitFor()
})

journey('who corrects a vehicle after a colleague reads what has changed, and decides', async () => {
  await login('13800000001')
  await open('pages/buyerCenter/capacityManage/index')
  await tap('编辑', { near: '苏A8F213' })
  await type('司机姓名', '梁海')
  const colleague = await anotherPhone()
  await colleague(async () => {
    await login('13800000002')
    await open('pages/buyerCenter/capacityManage/index')
    await tap('编辑', { near: '苏A8F213' })
    await type('联系方式', '13900002299')
    await choose('车牌颜色：', '白色')
    await tap('确认')
    await see('编辑成功')
  })
  await tap('确认')
  await see('运力信息已更新：车牌颜色由', '改为白色，联系方式由', '改为13900002299。')
  await tap('返回修改')
  // The user takes over the phone number but not the colour. The second try still passes without a
  // question, as he has read about both.
  await type('联系方式', '13900002299')
  await tap('确认')
  await see('编辑成功')
  await gone('编辑运力')
  await see('司机名称：梁海', '联系方式：13900002299')
})

journey('the vehicles of waybills open from a message, and a reset leaves the car types chosen', async () => {
  await login('13800000001')
  await tap('我的')
  await tap('我的消息')
  await tap('贵公司有运单车辆已送达', { near: '运单车辆' })
  await tap('点此展开数据')
  await see('车头照：', '车型：平板车', '司机身份证号：')
  // No page waits for a choice, so there are no boxes to tick.
  expect(await page.getByRole('checkbox').count()).toBe(0)

  await tap('筛选')
  await tap('高栏车')
  await type('车牌号', '没有')
  await tap('查询')
  await see('未找到结果')
  await tap('筛选')
  await tap('重置')
  // The reset has cleared the number, so 鄂A5157挂 is back, but 高栏车 still applies and keeps 鄂A5120挂
  // out.
  await see('鄂A5157挂')
  await gone('鄂A5120挂')
  await gone('加入')
})
