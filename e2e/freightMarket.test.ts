import { expect } from 'vitest'
import {
  askSandbox,
  cardsWith,
  chooseRegion,
  codeOf,
  gone,
  journey,
  login,
  open,
  page,
  scrollToEnd,
  see,
  serveAsUsual,
  serveOtherwise,
  tap,
  type,
} from './support.ts'

journey('a logistics provider finds a demand on the market, and is turned away where he may not quote', async () => {
  await login('13800000005')
  await tap('我的')
  await tap('物流需求')
  await see('拦标价：')
  await scrollToEnd()
  await see('热轧卷板', '待供运力: 126.000吨', '95.00元/吨', '21,600.00元')
  await tap('立即报价', { near: '重型折旧废钢' })
  await see('暂无该操作权限，请联系平台管理员')
  await tap('立即报价', { near: '槽钢' })
  await see('该场次为定向场次，仅定向会员可参与报价')
  // From the demand itself the form opens, and the platform decides.
  await tap('查看详情', { near: '槽钢' })
  await tap('立即报价')
  await see('需求单报价', '提交')
  await tap('返回')
  await serveOtherwise('query_dlvy_demand_detail', { status: 99 })
  await tap('立即报价', { near: '热轧卷板' })
  await see('该需求已结束报价')
  serveAsUsual()
  await tap('返回')

  // An impossible range is refused, and the typed numbers are kept.
  await tap('筛选')
  await chooseRegion('起始地', ['安徽省', '滁州市', '来安县'])
  await type('待供运力(吨)：最低', '90')
  await type('待供运力(吨)：最高', '75.5')
  await tap('查询')
  await see('区间设置不合理,请重新输入')
  await type('待供运力(吨)：最低', '75.5')
  await type('待供运力(吨)：最高', '90')
  await tap('查询')
  await see('重型折旧废钢')
  await gone('热轧卷板', '查询')
  await tap('筛选')
  await see('安徽省滁州市来安县')
  await tap('重置')
  await see('剪切废钢')
  await tap('筛选')
  await tap('按一口价')
  await type('拦标价：最低', '21600')
  await type('拦标价：最高', '21600')
  await tap('查询')
  await expect.poll(() => page.getByRole('article').count()).toBe(1)

  // Going back from the form leads to the market with the same filter.
  await tap('查看详情', { near: '中厚板' })
  await see('物流需求详情', '北岭钢铁贸易有限公司', '水运', '300.0000吨', '21600.00元')
  await tap('立即报价')
  await see('需求单报价', '中厚板')
  await tap('返回')
  await see('物流需求', '21,600.00元')
  expect(await page.getByRole('article').count()).toBe(1)
})

journey('a logistics provider takes back what waits for the shipper, step by step', async () => {
  await login('13800000005')
  await tap('我的')
  await tap('我的报价单')
  await cardsWith('待派车').first().waitFor()
  await tap('待确认')
  await expect.poll(() => cardsWith('待派车').count()).toBe(0)

  // The answer is lost, but it was carried out, as the list shows.
  const quotes = cardsWith('撤销')
  await quotes.first().waitFor()
  const before = await quotes.count()
  const code = await codeOf('撤销')
  await askSandbox('next', { command: 'revoke_dlvy_quote', silent: true, after: true })
  await tap('撤销', { near: code })
  await see('是否确认撤销该报价单?')
  await tap('确定')
  await see('未收到平台答复')
  await gone(code)
  expect(await quotes.count()).toBe(before - 1)
  await tap('交易失败')
  await cardsWith(code).getByText('已撤销').waitFor()

  for (const [tab, status, question, done, then] of [
    ['待派车', '派车待确认', '是否确认撤销该派车?', '派车作废成功!', '待派车'],
    ['执行中', '派车变更中', '是否确认撤销变更该派车?', '派车变更撤销成功!', '回单待上传'],
    ['执行中', '回单待确认', '是否确认撤销该回单?', '回单作废成功!', '回单待上传'],
    ['待结算', '结算待确认', '是否确认撤销该结算?', '结算作废成功!', '待结算'],
    ['待结算', '结算变更待确认', '是否确认撤销该结算变更?', '结算变更作废成功!', '待开票'],
  ]) {
    await open('pages/myLogistics/quotationIndex')
    await tap(tab)
    const code = await codeOf(status)
    await tap('撤回', { near: code })
    await see(question)
    await tap('确定')
    await see(done)
    await open('pages/myLogistics/quotationIndex')
    await tap('筛选')
    await type('报价单号：', code)
    await tap('查询')
    await cardsWith(code).getByText(then, { exact: true }).waitFor()
  }

  // After a change of the tab the filter stays, but all statuses of the new tab are ticked.
  await tap('筛选')
  await type('需求方：', '没有')
  await tap('查询')
  await see('未找到结果')
  await tap('待签署')
  await see('未找到结果')
  await tap('筛选')
  await tap('签署中')
  await tap('重置')
  await see('签署中', '北岭钢铁贸易有限公司')

  // The app has started with this list, so there is no page below it.
  await tap('返回')
  await see('物流中心')
})

journey('a company sees which vehicles carry its goods', async () => {
  await login('13800000001')
  await tap('我的')
  await tap('物流跟踪')
  await see('签收单号：QS', '车牌颜色：黄色')
  await tap('筛选')
  await type('车牌号', '皖E90C36')
  await tap('查询')
  await gone('皖E7K215')
  await see('皖E90C36', '到达时间：-')
  expect(await page.getByRole('article').count()).toBe(1)
})
