/*
 * Logs in as users of differing standing and checks which entries of the personal menu, which
 * balances and which messages each of them sees, and which must be absent. The journeys drive the
 * app through its visible texts, while takeIn and askSandbox change the surroundings: a
 * membership, or the answer to a named command. A failure has to be queued before the step that
 * sends the request, and the reload that follows shows how the page recovers.
 */
import { expect } from 'vitest'
import { takeIn } from './staff.ts'
import { askSandbox, back, gone, journey, login, lookAway, open, page, scrollToEnd, see, tap } from './support.ts'

/**
 * Keeps only the digits of the tab's text, so a label such as 未读(12) gives 12. A label without
 * digits gives 0.
 */
const unread = () =>
  page
    .getByRole('tab', { name: '未读' })
    .innerText()
    .then(text => Number(text.replace(/\D/g, '')))

journey('everybody finds his own way into the pages', async () => {
  await login('13800000001')
  await tap('我的')
  await see('青禾钢结构有限公司', '陈立 · 已认证企业', '我的购物车', '卖家中心', '企业认证', '账户信息')
  await tap('执行中')
  await expect.poll(() => page.url()).toMatch(/orderManage\/index\?tabIndex=1&orderUserType=0$/)

  await login('13800000009')
  await tap('我的')
  await see('孙建国', '未认证企业', '我的购物车', '卖家中心')
  await gone('买家中心', '店铺管理')
  await tap('企业认证')
  await see('授权人信息')

  await login('13800000008')
  await tap('我的')
  await see('宋宁', '未认证企业', '贵公司尚未完成企业认证，请联系贵公司管理员', '认证审核查询')
  await gone('我的订单', '我的购物车', '卖家中心')
  await tap('企业认证')
  await see('由您提交则您将成为授权人')

  await login('13800000005')
  await tap('我的')
  // A logistics provider also has the pages for its sales and its bids.
  await see('云途物流有限公司', '何远 · 已认证企业', '账户信息', '我的发货', '我的竞价')
  await gone('我的购物车', '我的资源')
})

journey('being taken into a company reaches the running app', async () => {
  await login('13800000011')
  await tap('我的')
  await see('请联系贵公司管理员在用户管理中添加您')
  await tap('资源商城')
  await see('￥***')
  // The app is already open with masked prices, and no login follows, so the new company has to
  // reach the running session.
  await takeIn('13800000011', '13800000005', '调度员')
  await lookAway()
  await gone('￥***')
  await tap('我的')
  await gone('请联系贵公司管理员')
  await see('云途物流有限公司', '罗平 · 已认证企业', '我的报价单')
  await gone('我的购物车')
})

journey('whom a company has taken in and let go finds his own account at the bank again', async () => {
  await takeIn('13800000009', '13800000001', '业务员')
  await login('13800000001')
  await open('pages/employeeManage/employeeList')
  await scrollToEnd()
  await tap('删除', { near: '孙建国' })
  await tap('确定')
  await see('删除成功')
  await login('13800000009')
  await open('pages/Home/My')
  await tap('账户信息')
  await see('账户名称：孙建国', '提现')
  await tap('账户详情')
  await see('账户变更')
})

journey('whose company has no record keeps his menu, and a balance that is not known is not zero', async () => {
  await login('13800000005')
  await see('今日价格')
  // Several parts of the app ask for it, each when it needs it.
  await askSandbox('next', { command: 'company_detail_no_auth', code: 500, mess: '未查询到记录', times: 20 })
  await open('pages/Home/My')
  await see('云途物流有限公司', '卖家中心', '收货地管理')
  await page.waitForLoadState('networkidle')
  // Withdraws what is left of the 20 failures. Waiting for the network to rest first keeps a late
  // request from getting the record after all.
  await askSandbox('next', { command: 'company_detail_no_auth', times: 0 })
  await lookAway()
  await see('我的报价单')

  await login('13800000001')
  for (const command of ['company_account_detail_by_company_id', 'get_fund_balance_from_bao_sight'] as const) {
    await askSandbox('next', { command, code: 500, mess: '系统繁忙' })
  }
  await open('pages/accountManage/index')
  await see('余额合计 - 已分配金额 -', '重新加载')
  await gone('0.00')
  await tap('重新加载')
  await see('1,286,450.30', '已分配余额 424,388.75')
})

journey('a message opens its page, and fewer are unread', async () => {
  await login('13800000001')
  await tap('我的')
  await tap('我的消息')
  await see('为提升结算和开票的速度')
  // A label that has no number yet reads as 0, and the differences below would then start from a
  // wrong count.
  await expect.poll(unread).toBeGreaterThan(0)
  const before = await unread()
  await tap('《隐私政策》有更新，请查阅。')
  await see('我们收集您的手机号用于登录')
  await back()
  await see('协议更新')
  // Starting from 12 unread messages, 11 are expected here and 10 after the next one.
  await expect.poll(unread).toBe(before - 1)

  await tap('请补充江宁一厂的收货时间和卸货要求。')
  await see('该事项已由林晓处理')
  await expect.poll(unread).toBe(before - 2)

  await scrollToEnd()
  await see('欢迎使用翠岚汇。', '-- 到底啦 --')

  await askSandbox('next', { command: 'list_message', code: 500, mess: '系统繁忙' })
  await tap('未读')
  await see('系统繁忙', '重新加载')
  // This message was on the screen before the failure. Left standing, it would pass for the
  // content of the unread tab.
  await gone('欢迎使用翠岚汇。')
  await tap('重新加载')
  await see('认证审核')
  await gone('密码安全')
  await tap('全标已读')
  await expect.poll(unread).toBe(0)
  await see('为提升结算和开票的速度')
  await tap('未读')
  await see('未找到结果')
})
