import { askSandbox, gone, journey, page, see, tap, type } from './support.ts'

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
})
