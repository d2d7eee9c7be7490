/*
 * Tests what interrupts a user: an expired session, a missing right, a stop by the platform, a
 * lost network, hurried taps and notifications. Pages lie on top of each other, so many checks ask
 * what is left of the page below once the interruption is over. An expired session is noticed only
 * when the app next talks to the platform, which is why end-session is followed by an action.
 * Where something must not happen, a journey waits a moment first and then looks.
 */
import { expect } from 'vitest'
import type { CommandName } from '../src/api/commandName.ts'
import type { TodoMessage } from '../src/api/records/message.ts'
import { beAndroid } from './android.ts'
import { takeIn } from './staff.ts'
import {
  askSandbox,
  back,
  choose,
  follow,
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
} from './support.ts'

const PHONE = '13800000001'

/** The user's message with these words, as the platform pushes it to his phone. */
async function messageWith(words: string): Promise<TodoMessage> {
  const token = await page.evaluate(() => localStorage.getItem('token')!)
  const answer = await page.request.post(new URL('/platform/api', page.url()).href, {
    headers: { saasToken: token },
    data: {
      accesstoken: 'accesstoken',
      timestamp: 1,
      version: '1.0',
      command: 'list_message',
      data: { readType: 2, pageSize: 50, pageNo: 1 },
    },
  })
  const { list } = (await answer.json()).data as { list: TodoMessage[] }
  return list.find(({ simpleContent }) => simpleContent?.includes(words))!
}

/** The phone shows a notification of this message, and the user taps it. A browser has notifications of its own. */
async function tapNotification(message: TodoMessage): Promise<void> {
  await page.waitForFunction(() => 'LocalNotifications' in window.Capacitor.Plugins)
  await page.evaluate(
    extra => {
      // Stands in for the browser's own notification, which a test can't tap. Permission counts as
      // granted, nothing is displayed, and the click comes by itself.
      window.Notification = class extends EventTarget {
        static permission = 'granted'
        static requestPermission = async () => 'granted'
        constructor() {
          super()
          // The click must wait until the constructor has returned. Fired at once, it would come
          // before the code that creates the notification can listen for it.
          setTimeout(() => this.dispatchEvent(new Event('click')))
        }
      } as never
      const notification = { id: 1, title: '', body: '', extra }
      return window.Capacitor.Plugins.LocalNotifications.schedule({ notifications: [notification] })
    },
    { ...message, isLocalMSG: true },
  )
}

declare global {
  interface Window {
    Capacitor: { Plugins: { LocalNotifications: { schedule: (options: object) => Promise<unknown> } } }
  }
}

journey('a session goes offline, meets a missing right and a stop, and ends when the platform says so', async () => {
  await type('手机号码', PHONE)
  await type('登录密码', 'Steel2027')
  await tap('我已阅读并同意遵守')
  await tap('登录')
  await see('手机号或密码错误')
  await type('登录密码', 'Steel2026')
  await tap('登录')
  await tap('我的')
  await see('我的消息')

  await page.context().setOffline(true)
  await see('请检查当前网络是否正常')
  await page.context().setOffline(false)

  // The page without the right closes, and the one below it is shown.
  await askSandbox('next', { command: 'list_message', code: 403 })
  await tap('我的消息')
  await see('您的公司未分配此权限给您,请联系您公司管理员')
  await see('无权限访问', '您没有访问此页面的权限')
  await gone('您的公司未分配此权限给您')
  await tap('返回')

  await askSandbox('next', { command: 'list_message', code: 409, mess: '账户已冻结，请联系客服' })
  await tap('我的消息')
  await see('账户已冻结，请联系客服', '退出登录')
  // A stop bars the page concerned and not the whole app: going back leads to the home page, which
  // still works.
  await back()
  await see('首页', '资源商城')

  await askSandbox('end-session', { phone: PHONE })
  await tap('首页')
  // The session was ended behind the app's back, and this tap is the first to notice. The phone
  // number must be filled in already.
  await see('登录过期，请重新登录', '欢迎来到翠岚汇！', PHONE)

  // A user who is stopped by the platform can still log out.
  await login(PHONE)
  await tap('我的')
  // Logging out is refused as well, so the app has to end the session on its own side. The half
  // second at the end gives that refusal time to show up where it must not.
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

journey('a part without a right says so in its place, and everything else stays open', async () => {
  const NO_RIGHT = '您的公司未分配此权限给您,请联系您公司管理员'
  // Remembers what has been refused, since a refusal set for 99 times would outlast this journey.
  // The loop at the end lifts each of them. A command listed twice is merely reset twice.
  const refused: CommandName[] = []
  async function refuse(command: CommandName): Promise<void> {
    refused.push(command)
    await askSandbox('next', { command, code: 403, times: 99 })
  }
  await login(PHONE)
  await refuse('resource_mail_list')
  await refuse('query_today_price_index')
  await see('今日价格', NO_RIGHT, '安徽工程')
  await tap('资源商城')
  await see(NO_RIGHT)
  // He gets the right, and loses it again.
  await askSandbox('next', { command: 'resource_mail_list', times: 0 })
  await lookAway()
  await see('螺纹钢')
  await gone(NO_RIGHT)
  await refuse('resource_mail_list')
  await lookAway()
  // The goods loaded earlier stay on the page next to the notice. Losing the right must not empty
  // the list.
  await see('螺纹钢', NO_RIGHT)
  await tap('我的')
  await tap('我的竞价')
  await see('已报名')
  await refuse('page_auction_compete_bid_price')
  await tap('进行中')
  await see(NO_RIGHT)
  await page.waitForTimeout(2000) // A page closes after 1.5 seconds.
  await tap('已关注')
  await gone(NO_RIGHT)

  // The prices are refused before anything else of the shop has come.
  await refuse('query_receipt_price')
  // Holds back the shop itself, so that the refused prices are for a while the only answer the
  // page has. The page must neither close nor lose the notice when the rest arrives.
  await askSandbox('next', { command: 'shop_info_detail', slow: 60_000 })
  await open('pages/Shop/shopList')
  await tap('江汇再生资源有限公司')
  await see('收货价格表', NO_RIGHT)
  await page.waitForTimeout(2000)
  await askSandbox('hurry')
  await see('江汇再生资源有限公司', '店铺资源', NO_RIGHT)
  for (const command of refused) await askSandbox('next', { command, times: 0 })
})

journey('a hurried thumb on a slow network breaks nothing', async () => {
  // Movement is switched on because the question has to take its time to close. The second tap
  // falls into that time.
  await page.emulateMedia({ reducedMotion: 'no-preference' })
  await login(PHONE)
  await open('pages/sellerCenter/orderManage/index')
  await tap('关闭订单')
  await see('是否确认关闭订单')
  const { x, y, width, height } = (await page.getByRole('button', { name: '取消' }).boundingBox())!
  // The list below has a button at the same place.
  await page
    .getByRole('button', { name: '查看订单' })
    .nth(2)
    .evaluate((button, top) => {
      // Scrolls the list until its button has the same top edge as the cancel button. If the
      // button is at 500 and the other at 400, the list moves by 100.
      button.closest('main')!.scrollTop += button.getBoundingClientRect().top - top
    }, y)
  await page.evaluate(() => window.eyes.quicken(true))
  // The taps go to bare coordinates and don't wait for an element. The first closes the question,
  // and the second must not reach the order button behind it.
  for (let taps = 0; taps < 2; taps++) await page.touchscreen.tap(x + width / 2, y + height / 2)
  await page.evaluate(() => window.eyes.quicken(false))
  await gone('是否确认关闭订单')
  // Opening an order by mistake would take a moment, so the page is checked only after a pause.
  await page.waitForTimeout(400)
  await see('我的订单')

  // The back key only closes the question.
  await tap('关闭订单')
  await see('是否确认关闭订单')
  await back()
  await gone('是否确认关闭订单')
  await see('我的订单')

  // A page can be left while it waits for the platform.
  await open('pages/Shop/index')
  await see('加入购物车')
  await askSandbox('next', { command: 'resource_mail_list', slow: 8000 })
  await tap('搜索')
  await see('加载中')
  await tap('我的')
  await see('设置')
  await gone('加载中')

  // Two taps while the viewer's script loads open it once.
  await open('pages/Home/BusinessAuth')
  await see('青禾钢结构有限公司')
  // Scripts requested from here on arrive a second late, which leaves room for the second tap. The
  // page has been loaded before, so it isn't slowed down itself.
  await page.route('**/assets/*.js', route => new Promise(end => setTimeout(end, 1000)).then(() => route.fallback()))
  for (const side of ['人像面', '国徽面']) await tap(`查看身份证${side}`)
  const viewer = page.locator('.van-image-preview')
  await viewer.waitFor()
  expect(await viewer.count()).toBe(1)
})

journey('a notification leaves the half-filled form below as it stands', async () => {
  await login('13800000002')
  // Both messages are fetched before the form is opened, as the notifications should arrive in the
  // middle of filling it in.
  const [breach, offer] = [await messageWith('可发起违约'), await messageWith('可立即购买')]
  await follow('可立即购买')
  await type('重量', '42')
  await type('数量', '2')
  await type('买家料场', '江宁一厂')
  // The form stays usable while the platform checks whether the message's page can be opened.
  await askSandbox('next', { command: 'jump_check', slow: 60_000 })
  await tapNotification(breach)
  await type('收货地', '南京江宁')
  await tap('立即下单')
  await see('是否确认提交')
  // The message waits until he has answered.
  await askSandbox('hurry')
  // The check has passed by now, but the question about the order is still open. The pause shows
  // that the message's page doesn't cover it, and the cancellation then lets it through.
  await page.waitForTimeout(500)
  await gone('违约类型')
  await tap('取消')
  await see('违约类型')

  await choose('违约类型:', '未按合同约定发货')
  await type('违约原因:', '逾期三天未发货')
  await tap('提交')
  await see('发起违约成功')
  await see('江宁一厂', '南京江宁')
  // A second notification for the same form doesn't open another one.
  await tapNotification(offer)
  await page.waitForTimeout(500)
  await tap('立即下单')
  await tap('确定')
  await see('提交成功')
  // One submission leads back to the list of messages. A second copy of the form would be lying in
  // between.
  await see('我的消息')
})

journey('a tap on a notification starts the app and opens its page', async () => {
  await login('13800000002')
  const breach = await messageWith('可发起违约')
  // Copies the stored login, so that the app can be started afresh on Android as the same user,
  // with the message as what starts it.
  const user = await page.evaluate(() => Object.fromEntries(Object.entries(localStorage)))
  await beAndroid({ ...user, privacyConsent: '1' }, {}, breach)
  await see('发起违约', '违约类型')
})

journey('whose session ends goes on with his work, also if his company still has to be certified', async () => {
  await login('13800000007')
  await open('pages/contactsManage/contactsList')
  await tap('添加联系人')
  await type('姓名', '高山')
  await askSandbox('next', { command: 'save_company_contact', code: 401 })
  await tap('提交')
  await see('登录过期，请重新登录')
  await type('登录密码', 'Steel2026')
  await tap('我已阅读并同意遵守')
  await tap('登录')
  // The form has survived the login and the saving has gone through. A login of a company without
  // certification could have led to that page instead, which would have lost the entry.
  await see('高山')
  await gone('企业认证')
})

journey('the end of a session takes no form away, and leaves nothing of it to somebody else', async () => {
  const phone = '13800000002'
  // Only the password and the consent are entered: the number of the last user has to be in the
  // form already.
  const logInAgain = async () => {
    await see('登录过期，请重新登录', '欢迎来到翠岚汇！', phone)
    await type('登录密码', 'Steel2026')
    await tap('我已阅读并同意遵守')
    await tap('登录')
  }
  // While the app is closed: else it might ask once more, and know of it before it is opened again.
  const expireOverNight = async () => {
    await page.goto('about:blank')
    await askSandbox('end-session', { phone })
  }
  await login(phone)
  const breach = await messageWith('可发起违约')

  // After the login the page loads again.
  await expireOverNight()
  await logInAgain()
  await see('今日价格', '盘螺')
  await expireOverNight()
  await open('pages/sellerCenter/shopManage/withdraw')
  await logInAgain()
  await see('2,000,000.00元')
  // The request that failed with the expired session must leave no error behind once the page has
  // loaded again.
  await gone('账户信息加载失败')
  await expireOverNight()
  await open('pages/Home/MsgList')
  await logInAgain()
  await tap('可向平台投诉')

  await type('投诉内容：', '到货锈蚀严重')
  await askSandbox('end-session', { phone })
  await tap('上传图片')
  await see('欢迎来到翠岚汇！')
  // The notification arrives while the login covers the complaint. After the login its page opens
  // on top, and going back must reveal the complaint with its text.
  await tapNotification(breach)
  await logInAgain()
  await see('违约类型')
  await back()
  await see('到货锈蚀严重')
  // The picture failed because of the ended session. A tap on it uploads it again, without
  // choosing it a second time.
  await tap('上传失败')
  await gone('上传失败', '上传中')
  // A notification closes an open picture.
  await tap('查看照片.png')
  await page.getByRole('button', { name: '关闭' }).waitFor()
  await tapNotification(breach)
  await see('违约类型')
  await choose('违约类型:', '未按合同约定发货')
  await giveUp()
  await tap('提交')
  await see('投诉提交成功')

  await see('订单详情')
  await askSandbox('end-session', { phone })
  await tap('附件信息')
  await logInAgain()
  await see('质检凭证')

  // The session has expired, but the app doesn't know it yet. If another user logs in, the message doesn't open.
  await askSandbox('end-session', { phone })
  await tapNotification(breach)
  await see('欢迎来到翠岚汇！')
  const questions = () => page.evaluate(() => localStorage.getItem('openingQuestions'))
  // The stored entries of a user begin with his id and a space. The quotation mark in front ties
  // the match to the start of an entry, so a longer id that ends the same way doesn't count.
  const ofLastUser = `"${await page.evaluate(() => localStorage.getItem('flagId'))} `
  expect(await questions()).toContain(ofLastUser)
  await type('手机号码', '13800000009')
  await type('登录密码', 'Steel2026')
  await tap('我已阅读并同意遵守')
  await tap('登录')
  await see('今日价格')
  await tap('我的')
  await see('孙建国')
  await page.waitForTimeout(500)
  // Just two pages are open after the other user's login, so the message's page isn't among them.
  // The half second before gives it the chance to appear.
  expect(await page.locator('[data-route]').count()).toBe(2)
  expect(await questions()).not.toContain(ofLastUser)
})

journey("who logs in for another company than before finds none of the old one's pages", async () => {
  const phone = '13800000011'
  await login(phone)
  await open('pages/Home/Setting')
  await see('修改密码')
  // The move to the other company has to come before the session ends, so that the next login of
  // the same phone already belongs to the new one.
  await takeIn(phone, '13800000005', '调度员')
  await askSandbox('end-session', { phone })
  await lookAway()
  await see('登录过期，请重新登录', '欢迎来到翠岚汇！')
  await type('登录密码', 'Steel2026')
  await tap('我已阅读并同意遵守')
  // A digit too many is refused, and correcting it restores the old number. Neither edit may make
  // the app forget which company the open pages were for.
  await type('手机号码', `${phone}1`)
  await tap('登录')
  await see('手机号码不正确')
  await type('手机号码', phone)
  await tap('登录')
  await see('今日价格')
  expect(await page.locator('[data-route="pages/Home/Setting"]').count()).toBe(0)
})
