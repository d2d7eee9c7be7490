/*
 * Walks through the home page and what it leads to: prices, news, an offer, the search and the
 * start of an order. Other steps concern the timing of answers, such as one that comes after the
 * user has gone back, or a price request that fails on the next day. The last journey feeds an
 * article with hostile markup and checks what is left of it. Disturbances are set up before the
 * step that meets them, and serveAsUsual ends a replaced answer.
 */
import { expect } from 'vitest'
import {
  askSandbox,
  back,
  gone,
  journey,
  login,
  lookAway,
  page,
  scrollToEnd,
  see,
  serveAsUsual,
  serveOtherwise,
  tap,
  type,
} from './support.ts'

journey('a buyer looks at prices, news and an offer, and searches goods', async () => {
  await askSandbox('next', { command: 'query_today_price_index', code: 500, mess: '价格维护中' })
  await login('13800000001')
  await see('价格维护中', '安徽工程 品种 基价 涨跌')
  await tap('重新加载')
  await see(
    '到期提示：营业执照有效期还剩21天，请及时上传新证件',
    '今日价格',
    '协议户',
    '安徽工程',
    '江苏工程',
    '螺纹钢 HRB400E Φ16-25 3370.50 10',
    '中厚板 Q355B 20-40 3950 -10',
    '到底了',
  )
  // Text alone wouldn't reveal missing styles, so the computed ones are read.
  const style = await page.evaluate(() => ({
    icon: getComputedStyle(document.querySelector('.tab-bar .van-icon')!, '::before').display,
    figure: getComputedStyle(document.querySelector('td')!).fontVariantNumeric,
  }))
  expect(style, 'icons show, and figures stand still').toEqual({ icon: 'inline-block', figure: 'tabular-nums' })

  await tap('螺纹钢小幅上涨，市场成交回暖')
  await see('资讯详情', '以下为协议户基价')
  await back()

  await tap('全部')
  await see('资讯中心', '钢厂年末检修增多')
  await scrollToEnd()
  await see('北方进入施工淡季', '-- 到底啦 --')
  await type('请输入标题关键词', '废钢')
  await tap('搜索')
  await gone('北方进入施工淡季')
  await tap('查看', { near: '废钢到货量回升' })
  await see('短流程钢厂平均开工率为68%')
  await back()
  await tap('招标信息')
  await see('未找到结果')
  await back()

  await page.getByRole('button', { name: '开年保供专场' }).tap()
  await see('开年保供专场')
  const offer = page.frameLocator('iframe')
  await offer.getByText('查看活动规则').tap()
  await offer.getByText('每个企业每日限购500吨').waitFor()
  // Index 0 is the app's own page, index 1 the offer's frame. Access to the storage has to throw
  // there, as a length of 0 would still mean that it can be reached.
  await expect(
    page.frames()[1].evaluate(() => localStorage.length),
    'the offer reads what the app has stored',
  ).rejects.toThrow()
  // The first step back stays inside the offer and leaves its rules, the second leaves the offer.
  await back()
  await offer.getByText('当日付款次日可提').waitFor()
  await back()

  // Who presses back while the platform is asked stays here.
  await askSandbox('next', { command: 'get_user_info_prove_type', slow: 60_000 })
  await tap('创建订单')
  await see('加载中')
  await back()
  await gone('加载中')
  await askSandbox('hurry')
  // Gives the late answer time to arrive. Without the pause the check could pass before a wrong
  // change of page.
  await page.waitForTimeout(500)
  await see('今日价格')

  await type('请输入商品名称、规格', '盘螺')
  await tap('搜索')
  await see('Φ8')
  await gone('螺纹钢')
  await tap('首页')
  await see('盘螺', '今日价格')

  await serveOtherwise('query_today_price_index', { todayPriceItems: [{ breed: '线材', basePrice: 3333 }] })
  await lookAway()
  await see('线材 3333')
  serveAsUsual()

  // The next morning, when the first try fails, yesterday's prices don't stand there as today's.
  await page.route('**/platform/api', async route => {
    const response = await route.fetch()
    const answer = await response.json()
    // Real answers are passed on with a time 24 hours later, so the app takes it to be the next
    // day.
    await route.fulfill({ response, json: { ...answer, timeStamp: Date.now() + 86_400_000 } })
  })
  await tap('资源商城')
  await see('Φ8')
  await askSandbox('next', { command: 'query_today_price_index', code: 500, mess: '价格维护中' })
  await tap('首页')
  await see('价格维护中', '重新加载')
  await gone('3950')
  await tap('我的')
  await tap('首页')
  await see('中厚板 Q355B 20-40 3950 -10')
})

journey('a person without a company creates no order', async () => {
  await login('13800000009')
  await tap('创建订单')
  await see('当前用户未企业认证，不能创建订单')
})

journey(
  'a text that a customer has written can not pass for a part of the app, nor tell anybody who reads it',
  async () => {
    // Collects each address asked for on the foreign host. The requests are aborted, and the list
    // must stay empty.
    const outside: string[] = []
    await page.route('https://elsewhere.example.com/**', route => (outside.push(route.request().url()), route.abort()))
    // Tries four ways to load a picture: an image, a CSS url, an image-set, and url with its r
    // written as the escape \72, which CSS reads as the same word.
    const content = `<p>螺纹钢价格</p><form><input placeholder="登录密码"><button>重新登录</button></form><dialog open>请重新登录</dialog>
    <img src="https://elsewhere.example.com/1.png"><p style="background: url(https://elsewhere.example.com/2.png)">以协议户为准</p>
    <p style="background: image-set('https://elsewhere.example.com/3.png' 1x)">含税</p>
    <p style="background: u\\72l(https://elsewhere.example.com/4.png)">自提</p>`
    await login('13800000001')
    await serveOtherwise('query_article_detail', { articleContent: { content } })
    await tap('螺纹钢小幅上涨，市场成交回暖')
    await see('螺纹钢价格', '以协议户为准')
    expect(await page.locator('.rich-text').locator('input, button, dialog').count()).toBe(0)
    expect(outside).toEqual([])
  },
)
