/*
 * Fills in the two long forms of a shipper, for demands and for waybills, and checks the requests
 * that come of them. `fillTerms` enters what both forms share, so each journey adds its own
 * places, prices and parties. The forms are first submitted with gaps or wrong values, since the
 * messages and corrections are part of the check. Two journeys use an account that has to pay
 * first, and make sure that leaving the payment loses nothing and creates nothing twice.
 */
import { expect } from 'vitest'
import {
  askSandbox,
  back,
  cardsWith,
  choose,
  chooseDay,
  follow,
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
  uploadTo,
} from './support.ts'

const DEMANDS = 'pages/myLogistics/index'

/** Chooses a logistics provider, which is found only by its full name. */
async function chooseProvider(field: string, name: string, near = ''): Promise<void> {
  await tap(field, { near })
  await type('请输入搜索内容', name)
  // Typing alone doesn't start the search; the result to tap comes after Enter.
  await page.keyboard.press('Enter')
  await tap(name)
  // Waits until the search has closed, so that the next step doesn't act on it.
  await gone('请输入搜索内容')
}

/** Fills in the fields that both forms have. */
async function fillTerms(): Promise<void> {
  await type('货物名称：', '方管')
  await chooseDay('用车时间：')
  await type('收货联系人：', '库管老赵')
  await type('收货联系方式：', '13900000311')
  await choose('结算方式：', '以收货磅单')
  await choose('品名：', '螺纹钢')
  await type('规格：', '100×100×4')
  await choose('需求车型：', '高栏车')
  await type('运输重量：', '12.5')
}

journey('a shipper writes a directed demand, puts right what is refused, publishes it, and changes it', async () => {
  await login('13800000001')
  await open(DEMANDS)
  await tap('新增')
  await see('撮合模式', '陈立', '13800000001')
  await fillTerms()
  // The first digit is a full-width one. It is read as 1200000, which is over the maximum and
  // therefore replaced by it.
  await type('运输重量：', '１200000')
  await see('超出最大值，已改为99999.9999')
  await type('运输重量：', '12.5')
  await gone('超出最大值')
  await tap('提交')
  await see('请选择截至日期', '请选择竞价方式', '请输入拦标价')
  await chooseDay('截至日期：')
  await tap('发货料场：')
  await tap('江宁一厂料场')
  await type('目的地：', '合肥市瑶海区驰山路3号')
  await choose('竞价方式：', '按一口价')
  const year = new Date().getFullYear()
  // A year ahead, this lies after the closing date and is refused below. The year comes from the
  // clock, so the check doesn't age.
  await chooseDay('发布日期：', `${year + 1}年`)
  await uploadTo('附件：', '现场.png', '货场.png')
  await uploadTo('货物图片：', '货物.png')

  await choose('定向物流需求：', '是')
  await choose('业务模式：', '料原物流')
  // Directed demands belong to the other mode, so the members' part disappears. After the way
  // back, 是 is chosen again before members are entered.
  await gone('定向会员数量')
  await choose('业务模式：', '撮合物流')
  await choose('定向物流需求：', '是')
  await chooseProvider('会员名称：', '云途物流有限公司')
  await see('湖北省武汉市青山区云途路9号', '何远')
  // The added row is empty, and the form is refused until it has a member, too.
  await tap('添加会员')
  await type('拦标价：', '12500.01')
  await tap('提交')
  await see('发布日期不能大于截至日期')
  await chooseDay('发布日期：', `${year}年`)
  await tap('提交')
  await see('请选择会员')
  await chooseProvider('会员名称：', '驰山货运有限公司', '明细2')

  const sent = sentWith('save_dlvy_demand_apply')
  await tap('提交')
  await see('拦标价超出正常水平，是否确认提交？')
  await tap('取消')
  // One cent less raises no question, so 12500 itself still counts as normal.
  await type('拦标价：', '12500')
  // A real double click, because `tap` keeps its taps apart. Two requests would create the demand
  // twice.
  await page.getByRole('button', { name: '提交' }).dblclick()
  await see('物流需求提交成功', '我的物流需求')
  expect(sent).toHaveLength(1)
  expect(sent[0]).toMatchObject({
    isSpecify: 0,
    deliveryMaterialName: '江宁一厂料场',
    specifyCompanyIds: expect.stringMatching(/^\d+,\d+$/),
  })
  await tap('待发布')
  await tap('发布', { near: '驰山路3号' })
  await tap('确定')
  await gone('驰山路3号')

  // If a demand can't be loaded, it can't be overwritten.
  await tap('待报价')
  await askSandbox('next', { command: 'query_dlvy_demand_detail', code: 500, mess: '系统繁忙' })
  await tap('修改', { near: '驰山路3号' })
  await see('修改物流需求')
  await gone('提交')
  await tap('重新加载')
  await see('定向会员数量：2', '12.5000', '0.00')
  await type('发货联系人：', '林晓')
  await tap('删除', { near: '明细2' })
  const changed = sentWith('modify_dlvy_demand_apply')
  // A colleague has changed it meanwhile. The user adds that himself.
  await serveOtherwise('query_dlvy_demand_detail', { remark: '夜间卸货' })
  // Submitting loads the demand again and compares it with what the form started from. That is why
  // the changed answer is prepared after the form has loaded.
  await tap('提交')
  await see('需求信息已更新：备注由无改为夜间卸货。')
  await tap('返回修改')
  await see('林晓', '定向会员数量：1')
  await type('备注：', '夜间卸货')
  await tap('提交')
  await see('物流需求提交成功', '待报价')
  // The first request already has the remark, so the try that ended in the message sent nothing.
  // Of the two members the first is left, and the attachments are unchanged.
  expect(changed[0]).toMatchObject({
    status: expect.anything(),
    specifyCompanyIds: String(sent[0].specifyCompanyIds).split(',')[0],
    deliveryPerson: '林晓',
    remark: '夜间卸货',
    attachmentIds: sent[0].attachmentIds,
  })
  await tap('查看', { near: '驰山路3号' })
  await see('林晓', '方管')
  await back()
  await back()
  // Two steps back lead to neither form, so a sent one can't be submitted again from the history.
  await gone('新增物流需求', '修改物流需求')
})

journey('a shipper whom the platform does not trust pays for his demand first', async () => {
  await login('13800000040')
  await open(DEMANDS)
  await tap('新增')
  await fillTerms()
  await type('起始地：', '滁州市来安县')
  await type('目的地：', '南京市浦口区江汇路12号')
  await chooseDay('截至日期：')
  await chooseDay('发布日期：')
  await choose('竞价方式：', '按单价')
  // A unit price may have 3 digits before the point. The fixed price of 12500 above was not bound
  // by that.
  await type('拦标价：', '1000')
  await tap('提交')
  await see('拦标价请保留3位正整数,2位小数')
  await type('拦标价：', '88.5')
  await tap('提交')
  await see('物流诚信金缴纳', '500.00')
  await back()
  // The list has it once, and offers the payment again.
  await see('我的物流需求', '滁州市来安县')
  expect(await cardsWith('滁州市来安县').filter({ hasText: '待发布' }).count()).toBe(1)
  await tap('发布', { near: '待发布' })
  await tap('确定')
  await see('物流诚信金缴纳', '500.00')
})

journey('a shipper makes out a waybill, and the provider hears of it once', async () => {
  await login('13800000001')
  await open('pages/waybill/index')
  await tap('新增')
  await see('新增运单')
  await chooseProvider('物流商：', '驰山货运有限公司')
  await type('报价人：', '13800000080')
  await tap('搜索')
  await tap('13800000080(马骁)')
  // Another provider has other contacts.
  await chooseProvider('物流商：', '云途物流有限公司')
  await gone('马骁')
  await fillTerms()
  await type('起始地：', '江宁一厂')
  await type('目的地：', '合肥市瑶海区')
  await tap('提交')
  await see('请选择报价人')
  await type('报价人：', '13800000005')
  await tap('搜索')
  await tap('13800000005(何远)')
  await choose('竞价方式：', '按单价')
  // 3.3333 t × 12 = 39.9996, which is rounded to 40.00.
  await type('可供运力：', '3.3333')
  await type('运输单价：', '12')
  await see('40.00')
  // A lump sum that was only tried leaves nothing behind.
  await choose('竞价方式：', '按总价')
  // Now the unit price is derived instead: 99 / 3.3333 t = 29.70.
  await type('金额：', '99')
  await see('29.70')
  await choose('竞价方式：', '按单价')
  await see('40.00')

  const sent = sentWith('create_bill')
  await askSandbox('next', { command: 'create_bill', silent: true, after: true })
  await tap('提交')
  await see('运单可能已经生成')
  expect(sent).toMatchObject([{ itemList: [{ quotePrice: '12', quoteAmount: '40.00' }] }])
  await tap('去查看')
  await see('我的运单')
  // Polls because `count()` doesn't wait. A second card would mean that the lost answer led to a
  // second waybill.
  await expect.poll(() => cardsWith('江宁一厂').count()).toBe(1)

  await login('13800000005')
  await follow('待贵公司确认')
  await see('运单确认', '方管', '合肥市瑶海区')
})

journey('a waybill that its shipper owes a bond for reaches the provider once that is paid', async () => {
  await login('13800000040')
  await open('pages/waybill/index')
  await tap('新增')
  await chooseProvider('物流商：', '云途物流有限公司')
  await type('报价人：', '13800000005')
  await tap('搜索')
  await tap('13800000005(何远)')
  await fillTerms()
  await type('起始地：', '滁州市来安县')
  await type('目的地：', '南京市浦口区')
  await choose('竞价方式：', '按单价')
  await type('可供运力：', '12.5')
  await type('运输单价：', '80')
  await tap('提交')
  // 12.5 t × 80 gives the same 1,000.00.
  await see('履约金缴纳', '1,000.00')
  await back()
  // The waybill exists although nothing is paid, and the message leads back to the payment.
  await see('我的运单', '创建待确认')
  await follow('履约金待缴纳')
  await tap('提交')
  await tap('确定')
  await see('履约金缴纳指令已发出')
  await askSandbox('hurry')
  await see('缴纳成功')

  await login('13800000005')
  await follow('待贵公司确认')
  await see('运单确认', '滁州市来安县')
})
