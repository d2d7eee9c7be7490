/*
 * Walks through the life of a user account as the user sees it: registration, both ways to log in,
 * new password and number, cancelling, settings and the agreements. Steps tap or type by a visible
 * text and then wait for the text that must follow. Where the platform has to refuse or stay
 * silent, `askSandbox('next', …)` prepares its answer to the named command before the tap that
 * sends it.
 */
import { expect } from 'vitest'
import { SMS_CODE } from '../sandbox/world/codes.ts'
import {
  askSandbox,
  back,
  gone,
  journey,
  login,
  lookAway,
  open,
  page,
  passSlider,
  read,
  see,
  tap,
  type,
  typeLogin,
} from './support.ts'

/** Requests the code for a field, and types it. */
async function proveBySms(field: string): Promise<void> {
  // `near` picks the button beside this field: the page for a new number has two of them.
  await tap('获取验证码', { near: field })
  await passSlider()
  await type(field, SMS_CODE)
}

async function openSettings(): Promise<void> {
  await open('pages/Home/My')
  await tap('设置')
  await see('v1.', '沙箱环境')
}

// One account goes through it all: 13900000001 starts with Furnace-1, gets Furnace-2, becomes
// 13900000002, gets Furnace-3 and is cancelled. The logins in between prove that the change before
// them has taken effect.
journey('an account is registered, kept safe and cancelled', async () => {
  await tap('注册')
  await see('立即注册')

  // After a refusal the reason is shown, and the typed texts stay.
  await type('手机号码', '13800000001')
  await proveBySms('手机验证码')
  // Ten small letters are long enough, but are a single kind of character. Furnace-1 has a
  // capital, small letters and a punctuation mark.
  await type('设置密码', 'steelworks')
  await type('确认密码', 'steelworks')
  await tap('立即注册')
  await see('密码为长度8-20字符，大写字母、小写字母和常见标点符号至少包含2种')
  await type('设置密码', 'Furnace-1')
  await see('请输入长度8-20字符')
  await type('确认密码', 'Furnace-1')
  await tap('立即注册')
  await see('该手机号已注册', SMS_CODE)

  await tap('登录')
  await see('欢迎来到翠岚汇！')
  await tap('注册')
  await see('立即注册')
  await type('手机号码', '+86 139 0000 0001') // as copied from an address book
  await proveBySms('手机验证码')
  await type('设置密码', 'Furnace-1')
  await type('确认密码', 'Furnace-1')
  // The right code gives way to a wrong one. After the refusal the first code is still accepted,
  // without asking for a new one.
  await type('手机验证码', '111111')
  await tap('立即注册')
  await see('短信验证码错误')
  await type('手机验证码', SMS_CODE)
  await tap('立即注册')
  await see('注册成功!')
  await see('欢迎来到翠岚汇！', '13900000001')

  await tap('验证码登录')
  await see('欢迎来到翠岚汇交易平台！', '13900000001')
  await askSandbox('next', { command: 'send_mobile_verification_code', code: 500, mess: '发送过于频繁' })
  await tap('获取验证码')
  await passSlider()
  await gone('获取验证码') // the countdown runs even so
  await tap('密码登录')
  await see('登录密码')
  await tap('验证码登录')
  await see('获取验证码')
  await tap('我已阅读并同意遵守')
  // Not the number brought along from the registration, so that seeing it after `lookAway` proves
  // that the typed one was kept.
  await type('手机号码', '13900000008')
  await type('验证码', '24681')
  await tap('登录')
  await see('请输入6位短信验证码')
  // What is typed is still there after a look into the SMS app.
  await lookAway()
  await see('13900000008')
  await type('手机号码', '13900000001')
  await proveBySms('验证码')
  await askSandbox('next', { command: 'user_login', code: 200 }) // without a token nobody is logged in
  await tap('登录')
  await see('登录失败，请重试')
  await tap('登录')
  await see('个人认证')

  await openSettings()
  await tap('修改密码')
  await see('13900000001')
  await proveBySms('验证码')
  await type('设置密码', 'Furnace-2')
  await type('确认密码', 'Furnace-2')
  await askSandbox('next', { command: 'user_forget_password', code: 200, mess: '操作成功' }) // but without a success
  await tap('提交')
  await see('修改失败')
  await tap('提交')
  await see('密码修改成功，请重新登录', '欢迎来到翠岚汇！')

  await typeLogin('13900000001', 'Furnace-2')
  await openSettings()
  await tap('修改手机号')
  await type('新手机号', '13900000002')
  // The new number gets no code before the old one is proved: the request is refused without
  // showing the slider. Hence the order of the two `proveBySms` below.
  await tap('获取验证码', { near: '新手机号的验证码' })
  await see('短信验证码错误')
  await gone('图形验证')
  await proveBySms('验证码')
  await proveBySms('新手机号的验证码')
  await tap('提交')
  await see('更换成功!请重新登录', '欢迎来到翠岚汇！', '13900000002')

  await tap('忘记密码')
  await see('新密码', '13900000002')
  await proveBySms('手机验证码')
  await type('新密码', 'Furnace-3')
  await tap('提交')
  await see('欢迎来到翠岚汇！', '13900000002')

  await typeLogin('13900000002', 'Furnace-3')
  await openSettings()
  await tap('注销账户')
  await tap('确定注销账户')
  await tap('立即注销')
  await see('请输入验证码')
  await proveBySms('短信验证码：')
  await tap('立即注销')
  await see('注销后个人资料将全部清空，是否确认注销？')
  await tap('确定')
  await see('注销成功!')
  await tap('取消')
  await see('欢迎来到翠岚汇！')
  // Were the account still there, this number and its last password would log in.
  await type('登录密码', 'Furnace-3')
  await tap('我已阅读并同意遵守')
  await tap('登录')
  await see('该手机号未注册')
})

journey('who never hears whether it has worked finds out at the login', async () => {
  await tap('注册')
  await type('手机号码', '13900000011')
  await proveBySms('手机验证码')
  await type('设置密码', 'Furnace-1')
  await type('确认密码', 'Furnace-1')
  // `silent` with `after`: the platform does its work, but no answer arrives. So the app can't
  // claim success or failure, and the login with the new password settles it.
  await askSandbox('next', { command: 'user_register', silent: true, after: true })
  await tap('立即注册')
  await see('账号可能已经注册成功')
  await tap('去查看')
  await see('欢迎来到翠岚汇！', '13900000011')
  await typeLogin('13900000011', 'Furnace-1')

  await open('pages/Home/UpdatePwd')
  await proveBySms('验证码')
  await type('设置密码', 'Furnace-2')
  await type('确认密码', 'Furnace-2')
  await askSandbox('next', { command: 'user_forget_password', silent: true, after: true })
  await tap('提交')
  await see('密码可能已经修改')
  await tap('去查看')
  await see('欢迎来到翠岚汇！', '13900000011')
  await typeLogin('13900000011', 'Furnace-2')
})

journey('a certification is cancelled with a code of the bank', async () => {
  await login('13800000009')
  await tap('我的')
  await tap('我的消息')
  await tap('您申请注销认证和存管账户')
  await see('验证码已发送至 +86 13800000009')
  await tap('获取验证码')
  await gone('获取验证码')
  await tap('注销账户提交')
  await see('请输入正确的验证码')
  await type('请输入验证码', SMS_CODE)
  await tap('注销账户提交')
  await see('注销成功，请重新登录', '欢迎来到翠岚汇！')
})

journey('settings: a head picture, what stands about the firm, and the way out', async () => {
  await login('13800000002')
  await openSettings()
  await tap('修改头像')
  await see('更换头像成功!')

  await tap('关于我们')
  await tap('联系我们')
  await see('公司地址：', '025-80000003')
  await back()
  await tap('用户协议')
  await see('翠岚汇平台用户协议')
  await gone('同意并继续')
  await back()
  await back()

  await tap('退出登录')
  await tap('取消')
  await tap('退出登录')
  // The platform fails to log him out, yet the app must still end at the login.
  await askSandbox('next', { command: 'update_logout_status', status: 500 })
  await tap('确定')
  await see('欢迎来到翠岚汇！', '13800000002')
})

journey('an agreement is read before it is agreed to, and its text can do nothing', async () => {
  await type('手机号码', '13900000003')
  await askSandbox('next', { command: 'query_article_channel_detail', code: 500, mess: '系统繁忙' })
  await tap('《隐私政策》')
  await see('系统繁忙', '同意并继续(')

  // The frame of the real answer is kept and its text replaced, for one call only, so the reload
  // must be the next one. The text tries a script in a picture, a style that hides buttons and a
  // script in a link. Had one worked, the title would differ or the button to agree could not be
  // tapped.
  await page.route(
    '**/platform/api',
    async route => {
      const response = await route.fetch()
      const answer = await response.json()
      const content =
        '<img src="x" onerror="document.title = \'taken over\'"><style>button { display: none }</style>' +
        '<a href="javascript:document.title = \'taken over\'">危险链接</a><p>正文</p>'
      await route.fulfill({ response, json: { ...answer, data: { title: '隐私政策', articleContent: { content } } } })
    },
    { times: 1 },
  )
  await tap('重新加载')
  await see('正文')
  await tap('危险链接')
  await read('正文')
  await gone('S)')
  await tap('同意并继续')
  await see('欢迎来到翠岚汇！', '13900000003')
  expect(await page.title()).toBe('翠岚汇(客户版)')
  const agreed = page.getByRole('checkbox')
  expect(await agreed.isChecked()).toBe(true)

  // Going back from the agreement doesn't mean to agree.
  await tap('我已阅读并同意遵守')
  await tap('《翠岚汇平台用户协议》')
  await read('欢迎使用翠岚汇。')
  await gone('S)')
  await page.getByRole('button', { name: '同意并继续' }).evaluate((button: HTMLElement) => {
    button.click()
    history.back()
  })
  // A tick that came late would be missed without this pause, since nothing on the page announces
  // that it stays away.
  await page.waitForTimeout(400)
  await see('欢迎来到翠岚汇！')
  expect(await agreed.isChecked()).toBe(false)
})
