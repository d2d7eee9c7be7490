import { expect } from 'vitest'
import { back, gone, journey, login, page, scrollToEnd, see, tap } from './support.ts'

const unread = () => page.getByRole('tab', { name: '未读' }).innerText().then(text => Number(text.replace(/\D/g, '')))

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
  await see('宋宁', '未认证企业', '认证审核查询')
  await gone('我的订单', '我的购物车', '卖家中心')

  await login('13800000005')
  await tap('我的')
  await see('云途物流有限公司', '何远 · 已认证企业', '账户信息')
  await gone('我的购物车', '卖家中心')
})

journey('a message opens its page, and fewer are unread', async () => {
  await login('13800000001')
  await tap('我的')
  await tap('我的消息')
  await see('为提升结算和开票的速度')
  const before = await unread()
  await tap('《隐私政策》有更新，请查阅。')
  await see('我们收集您的手机号用于登录')
  await back()
  await see('协议更新')
  await expect.poll(unread).toBe(before - 1)

  await tap('请补充江宁一厂的收货时间和卸货要求。')
  await see('该事项已由林晓处理')
  await expect.poll(unread).toBe(before - 2)

  await scrollToEnd()
  await see('欢迎使用翠岚汇。', '-- 到底啦 --')

  await tap('未读')
  await gone('密码安全')
  await tap('全标已读')
  await expect.poll(unread).toBe(0)
  await see('为提升结算和开票的速度')
  await tap('未读')
  await see('未找到结果')
})
