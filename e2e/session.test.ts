import { askSandbox, back, gone, journey, login, open, page, see, tap, type } from './support.ts'

const PHONE = '13800000001'

journey('a session goes offline, meets a missing right and a stop, and ends when the platform says so', async () => {
  await type('手机号码', PHONE)
  await type('登录密码', 'Steel2027')
  await tap('我已阅读并同意遵守')
  await tap('登录')
  await see('手机号或密码错误')
  await type('登录密码', 'Steel2026')
  await tap('登录')
  await see('首页', '资源商城', '我的')

  await page.context().setOffline(true)
  await see('请检查当前网络是否正常')
  await page.context().setOffline(false)

  // The page that asked gives way, and below it lies the one that it was opened from.
  await tap('我的')
  await askSandbox('next', { command: 'list_message', code: 403 })
  await tap('我的消息')
  await see('您的公司未分配此权限给您,请联系您公司管理员')
  await see('无权限访问', '您没有访问此页面的权限')
  await gone('您的公司未分配此权限给您')
  await tap('返回')

  await askSandbox('next', { command: 'list_message', code: 409, mess: '账户已冻结，请联系客服' })
  await tap('我的消息')
  await see('账户已冻结，请联系客服')
  await tap('返回')
  await see('首页', '资源商城')

  await askSandbox('end-session', { phone: PHONE })
  await tap('首页')
  await see('登录过期，请重新登录', '欢迎来到翠岚汇！', PHONE)

  // Whom the platform stops at every step can still log out.
  await login(PHONE)
  await tap('我的')
  for (const command of ['list_message', 'update_logout_status'] as const) {
    await askSandbox('next', { command, code: 405, mess: '系统升级中' })
  }
  await tap('我的消息')
  await see('系统升级中')
  await tap('退出登录')
  await tap('确定')
  await see('欢迎来到翠岚汇！', PHONE)
  await page.waitForTimeout(500)
  await gone('系统升级中')
})

journey('a hurried thumb on a slow network breaks nothing', async () => {
  await page.emulateMedia({ reducedMotion: 'no-preference' })
  await login(PHONE)
  await open('pages/sellerCenter/orderManage/index')
  await tap('关闭订单')
  await see('是否确认关闭订单')
  const { x, y, width, height } = (await page.getByRole('button', { name: '取消' }).boundingBox())!
  // A button of the list lies right behind.
  await page
    .getByRole('button', { name: '查看订单' })
    .nth(2)
    .evaluate((button, top) => {
      button.closest('main')!.scrollTop += button.getBoundingClientRect().top - top
    }, y)
  await page.evaluate(() => window.eyes.hurry(true))
  for (let taps = 0; taps < 2; taps++) await page.touchscreen.tap(x + width / 2, y + height / 2)
  await page.evaluate(() => window.eyes.hurry(false))
  await gone('是否确认关闭订单')
  await page.waitForTimeout(400)
  await see('我的订单')

  // Back refuses the question and no more.
  await tap('关闭订单')
  await see('是否确认关闭订单')
  await back()
  await gone('是否确认关闭订单')
  await see('我的订单')

  // A page that waits for the platform can be left.
  await open('pages/Shop/index')
  await see('加入购物车')
  await askSandbox('next', { command: 'resource_mail_list', slow: 8000 })
  await tap('搜索')
  await see('加载中')
  await tap('我的')
  await see('设置')
  await gone('加载中')
})
