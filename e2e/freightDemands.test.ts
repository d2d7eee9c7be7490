/*
 * Follows a shipper's demands from the list to the decision on quotes, with and without a payment
 * in between. The numbers on screen tie the steps together: a demand is found by its weight, and
 * each confirmed quote lowers what is still open. Lost and refused answers are prepared just
 * before the tap that meets them, and the list or form must then show what really happened. The
 * providers' side is checked by logging in as them at the end.
 */
import { expect } from 'vitest'
import { askSandbox, back, gone, isDisabled, journey, login, open, page, see, sentWith, tap, type } from './support.ts'

/** The demands on screen, by their numbers. */
const codes = () => page.getByRole('heading', { name: /^XQ/ }).allTextContents()

journey('a shipper finds his demands, publishes one, voids another and reads a directed one', async () => {
  await login('13800000001')
  await tap('我的')
  await tap('我的物流需求')
  await see('报价待确认', '已报价运力：128.000吨')
  // The filter can also show the other kind of demands, and has the statuses of each tab.
  const asked = sentWith('page_dlvy_demand_apply_list')
  await tap('筛选')
  await tap('料原物流')
  await tap('撮合物流')
  await tap('已报价')
  await tap('查询')
  await see('-- 到底啦 --')
  // The texts are read at once, without waiting, so the end mark of the list has to be seen first.
  expect(await codes()).toHaveLength(1)
  await tap('待发布')
  await see('未找到结果')
  await tap('筛选')
  // This tab asks for the single status 0, so there is none to choose.
  await gone('状态')
  await tap('重置')
  await see('38.250吨')
  await tap('全部')
  await see('已报价运力：128.000吨')
  // The requests come from the query, the tab 待发布, the reset and the tab 全部. The kind [1] is
  // carried over to 待发布 and falls back to [0] with the reset, while the tab's own status replaces
  // those of the filter.
  expect(asked).toMatchObject([
    { statusList: [0, 1, 99, 2], businessTypeList: [1], publishDateBegin: null, endTimeEnd: null },
    { statusList: [0], businessTypeList: [1] },
    { statusList: [0], businessTypeList: [0] },
    { statusList: [0, 1, 2, 3, 99], businessTypeList: [0] },
  ])

  await tap('待发布')
  await tap('发布')
  await see('是否确认发布该物流需求?')
  await askSandbox('next', { command: 'publish_dlvy_demand_apply', silent: true, after: true })
  await tap('确定')
  // The answer was lost, and the list shows that it was carried out.
  await see('未找到结果')
  await tap('待报价')
  // Finding 38.250 under this tab proves that the unanswered publishing took effect.
  await tap('撤销', { near: '38.250' })
  await see('是否确认撤销该物流需求?')
  await tap('确定')
  await see('需求单作废成功！')
  await gone('38.250')

  await askSandbox('next', { command: 'query_dlvy_demand_detail', slow: 60_000 })
  await tap('查看', { near: '210.750' })
  await tap('报价信息')
  await gone('定向会员')
  await askSandbox('hurry')
  // The members' tab is added, and the open tab stays the same.
  await see('定向会员', '报价方数：0', '可供运力合计：0.0000吨')
  await tap('定向会员')
  await see('定向会员数量：2', '驰山货运有限公司', '联系人：马骁')
  await tap('物料信息')
  await see('定向物流需求：是', '业务模式：撮合物流', '货物价值：-', '拦标价：135.50元/吨', '拦标价上限：10%')
})

journey('a shipper takes one vehicle of a quote and refuses another quote, and both providers hear of it', async () => {
  await login('13800000001')
  await open('pages/myLogistics/index?tabIndex=3')
  await tap('查看', { near: '160.000' })
  await tap('报价信息')
  await see('报价待确认', '已驳回', '已撤销', '已确认', '报价方数：2', '运输单价：117.50元/吨')
  await tap('报价确认信息')
  await see('确认报价方数：1', '可供运力合计：32.0000吨', '3808.0000元')
  await tap('展开')
  await see('车牌颜色：', '司机姓名：')
  await back()

  await askSandbox('next', { command: 'query_dlvy_demand_detail', code: 500, mess: '需求加载失败' })
  await tap('确认', { near: '160.000' })
  await see('需求加载失败')
  // Without the loaded quotes there is nothing to base a decision on, so finishing is barred until
  // they are there.
  expect(await isDisabled('通过并完成')).toBe(true)
  await tap('重新加载')
  // 32 of the 160 t were confirmed before, so 128 t are open.
  await see('待供运力：128.0000吨', '本次确认运力：0.0000吨')
  await tap('通过')
  await see('请至少勾选一条报价信息！')

  const sent = sentWith('confirm_dlvy_quote')
  await tap('云途物流有限公司')
  await tap('展开', { near: '云途物流有限公司' })
  await tap('车辆1')
  await see('本次确认运力：64.0000吨')
  await tap('通过')
  await see('是否确认通过报价?')
  await askSandbox('next', { command: 'confirm_dlvy_quote', code: 500, mess: '系统繁忙' })
  await tap('确定')
  await see('系统繁忙')
  // The refusal has kept the ticks, so the user can confirm again without choosing anew.
  await tap('通过')
  await tap('确定')
  await see('报价确认成功', '我的物流需求', '已确认运力：96.000吨')
  // Index 0 is the refused try, 1 its repeat, 2 the rejection and 3 the completion. One vehicle
  // with 64 t is accepted here, which makes 32 + 64 = 96 t.
  expect(sent[1]).toMatchObject({
    status: 1,
    isEnd: 0,
    approvalOpinion: '同意',
    quoteList: [{ dlvyVehicleInfoIdList: [expect.any(Number)] }],
  })

  await tap('确认', { near: '160.000' })
  await tap('驰山货运有限公司')
  await tap('驳回')
  await type('请输入内容', '运价偏高')
  await askSandbox('next', { command: 'confirm_dlvy_quote', silent: true, after: true })
  await tap('确定')
  // The answer was lost. The quotes that were decided are no longer in the list.
  await see('报价信息已更新：移除驰山货运有限公司。')
  await tap('确定')
  // 128 − 64 = 64 t are still open, as the rejected quote took nothing away.
  await see('暂无待确认的报价', '待供运力：64.0000吨')
  await tap('通过并完成')
  await see('操作后不再支持报价确认,是否确认完成？')
  await tap('确定')
  await see('报价确认成功')
  await gone('160.000')
  // Completing needs no quote, whereas 通过 with nothing ticked was refused above.
  expect(sent[3]).toMatchObject({ status: 1, isEnd: 1, quoteList: [] })
  // An old message can still open this page.
  await open(`pages/myLogistics/confirm?id=${sent[3].demandId}`)
  await see('该需求已结束报价确认')
  await gone('通过并完成')
  await open('pages/myLogistics/index?tabIndex=3')

  // For a lump sum a quote can't be accepted in part.
  await tap('确认', { near: '64.000' })
  await see('拦标价：7800.00元', '运输金额：7500.00元')
  await gone('运输单价')
  // `exact` is needed because 通过并完成 contains the same word and may stay.
  expect(await page.getByRole('button', { name: '通过', exact: true }).count()).toBe(0)

  await open('pages/waybill/index?tabIndex=2')
  await see('待签署', '车辆数：1辆')
  await login('13800000005')
  await open('pages/Home/MsgList')
  await see('已通过，请签署合同。')
  await login('13800000080')
  await open('pages/Home/MsgList')
  await see('已被驳回。')
})

journey('a shipper pays before a demand is published, and before a quote that he accepts counts', async () => {
  await login('13800000040')
  await open('pages/myLogistics/index?tabIndex=1')
  await tap('发布', { near: '60.000' })
  await tap('确定')
  await see('物流诚信金缴纳', '800.00')
  // Leaving the payment publishes nothing: the demand is still under its tab, and publishing it
  // asks for the payment again.
  await back()
  await open('pages/myLogistics/index?tabIndex=1')
  await tap('发布', { near: '60.000' })
  await tap('确定')
  await see('物流诚信金缴纳')
  await tap('提交')
  await tap('确定')
  await see('缴纳成功')
  await open('pages/myLogistics/index?tabIndex=2')
  await see('60.000')

  await tap('报价待确认')
  await tap('确认', { near: '90.000' })
  await tap('云途物流有限公司')
  await tap('驰山货运有限公司')
  await tap('通过')
  await tap('确定')
  await see('履约金缴纳', '2,000.00')
  // The ticks are kept.
  await back()
  await see('本次确认运力：90.0000吨')
  await tap('通过')
  await tap('确定')
  await see('履约金缴纳', '2,000.00')
  await tap('提交')
  await tap('确定')
  // At first the payment is just ordered. Its success is shown later, on the same page.
  await see('履约金缴纳指令已发出')
  await askSandbox('hurry')
  await see('缴纳成功')
  await back()
  // After the payment, going back doesn't lead to the decision again.
  await see('我的物流需求', '已确认运力：90.000吨')
  await back()
  await gone('报价确认')
})
