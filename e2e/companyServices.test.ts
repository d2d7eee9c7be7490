/*
 * Follows a company from its card on the personal page to its certification, to the end of its
 * membership, and to two applications that start from messages. Besides the visible texts it
 * records the requests with `sentWith`, to prove that checks in the form send nothing and that a
 * lost answer leads to no unwanted second request. A recording has to be started before the taps
 * it should cover.
 */
import { expect } from 'vitest'
import { SMS_CODE } from '../sandbox/world/codes.ts'
import {
  askSandbox,
  back,
  enterSmsCode,
  gone,
  journey,
  login,
  lookAway,
  open,
  page,
  passSlider,
  see,
  sendAgain,
  sentWith,
  tap,
  type,
  typeLogin,
} from './support.ts'

async function openCompanyCard(): Promise<void> {
  await open('pages/Home/My')
  await tap('企业认证')
  // Waits for the card's content, so callers can tap the company's name at once.
  await see('企业信息', '单位名称：')
}

journey('from its card a company comes to its certification, and on to change it', async () => {
  await login('13800000002')
  await openCompanyCard()
  await see('青禾钢结构有限公司', '91320100MA1QH00013', '一般纳税人', '协议户、散户')
  await tap('青禾钢结构有限公司')
  await see('企业认证详情', '江苏省', '注册资本 5000', '7%', '私营企业', '林晓', '13800000002')
  // These parts belong to other kinds of company, such as the carrier and the auctioneer below.
  await gone('道路运输经营许可证', '拍卖', '营业执照有效期')
  await tap('企业认证变更')
  await see('提交', '青禾钢结构有限公司')

  await login('13800000005')
  await openCompanyCard()
  await askSandbox('next', { command: 'company_detail', code: 500, mess: '系统繁忙' })
  await tap('云途物流有限公司')
  await see('系统繁忙', '重新加载')
  // Without the details there is nothing to change, so the button must not be offered.
  await gone('企业认证变更')
  await tap('重新加载')
  await see('道路运输经营许可证有效期已过期!')

  await login('13800000006')
  await openCompanyCard()
  await tap('公槌拍卖有限公司')
  await see('营业执照有效期已过期!', '拍卖师1', '沈槐')
  // One expired document must not mark the others as expired.
  await gone('拍卖经营批准证书有效期已过期!')
  // On a page without a form, a missing picture can't be added.
  await page.getByRole('button', { name: '未上传证件照片' }).waitFor()
})

journey('a company ends its membership with a code', async () => {
  // A membership can't be ended while the bank is working on the account.
  await login('13800000026')
  await openCompanyCard()
  await gone('会员注销')

  await login('13800000035')
  const codes = sentWith('send_mobile_verification_code')
  const cancellations = sentWith('cancellation_company')
  const logouts = sentWith('update_logout_status')
  await openCompanyCard()
  await tap('会员注销')
  await see('注销后会员所有信息将被注销且不可恢复，是否确认注销？')
  await tap('取消')
  await gone('注销会员')
  await tap('会员注销')
  await tap('确定')
  await see('注销会员', '(138****0035)')
  await tap('立即注销')
  await see('短信验证码不能为空')
  await enterSmsCode('短信验证码：', '11111')
  // One code was requested so far. Submitting the empty field asked for none.
  expect(codes).toEqual([
    { transtype: 860013, bankUserId: expect.stringMatching(/^LF/), mobile: '13800000035', type: 11 },
  ])
  await tap('立即注销')
  await see('短信验证码格式不准确')

  // Opened again, the dialog is empty, but its countdown goes on.
  await tap('取消')
  await see('已填写的内容不会保留，确定离开？')
  await tap('离开')
  await gone('注销会员')
  await tap('会员注销')
  await tap('确定')
  await see('注销会员')
  // While the countdown runs, 获取验证码 is not on the button, so its absence shows that the countdown
  // survived.
  await gone('11111', '短信验证码格式不准确', '获取验证码')

  await type('短信验证码：', '111111')
  await tap('立即注销')
  await see('短信验证码错误', '注销会员', '111111')
  await lookAway()
  await type('短信验证码：', SMS_CODE)
  // Here the answer is lost and nothing is carried out, so the company can still be cancelled by
  // sending the same code again.
  await askSandbox('next', { command: 'cancellation_company', silent: true })
  await tap('立即注销')
  await see('未收到平台答复，账户可能已经注销。')
  await tap('稍后查看')
  await see('注销会员', SMS_CODE)
  await sendAgain('立即注销')
  await see('注销成功，请重新登录！', '欢迎来到翠岚汇！')
  const userId = expect.any(Number)
  // Three requests: the wrong code, the one without an answer, and the last. The empty field and
  // the five digits 11111 were stopped in the form and don't appear.
  expect(cancellations).toEqual(
    ['111111', SMS_CODE, SMS_CODE].map(verifyCode => ({ verifyCode, userId, businessId: '' })),
  )
  expect(logouts).toEqual([{ userId }])

  // The login still works, but now leads to the certification form.
  await typeLogin('13800000035')
  await see('企业认证', '一般纳税人', '提交')
})

journey('a company applies for the ERP and for electronic invoices from its messages, once each', async () => {
  await login('13800000035')
  const applications = sentWith('apply_company_erp')
  const openings = sentWith('open_bai_wang_apply')
  await open('pages/Home/My')
  await tap('我的消息')
  await tap('贵公司可以申请ERP认证。')
  await see('申请认证', '衡川物资有限公司', '许诺', '13800000035')
  await tap('提交')
  await see('手机验证码未输入！')
  await askSandbox('next', { command: 'send_mobile_verification_code', code: 500, mess: '' })
  await tap('获取验证码')
  await passSlider()
  // A refused request must not start the countdown, or the code could not be asked for again at
  // once.
  await see('获取验证码')
  await enterSmsCode('验证码', '24681')
  await tap('提交')
  await see('手机验证码不正确！')
  await type('验证码', SMS_CODE)
  await tap('提交')
  await see('申请成功，请等待平台管理员审核')
  await see('我的消息')
  // The empty and the five-digit code were stopped before sending, so one application went out.
  expect(applications).toEqual([
    {
      toBeCompanyName: '衡川物资有限公司',
      applyUserName: '许诺',
      code: SMS_CODE,
      applyPhone: '13800000035',
      toBeAuthCode: '',
      id: expect.any(Number),
      applyUserId: expect.any(Number),
      name: '衡川物资有限公司',
      type: 9,
    },
  ])

  await tap('贵公司可以开通百望电子开票，请选择开票功能。')
  await see('正向开票')
  await tap('提交')
  await see('请选择开票功能!')
  await tap('反向开票')
  // The application is recorded though its answer is lost, so opening the message again finds it
  // as submitted.
  await askSandbox('next', { command: 'open_bai_wang_apply', silent: true, after: true })
  await tap('提交')
  await see('未收到平台答复，申请可能已经提交。')
  await tap('去查看')
  await see('我的消息')
  await tap('贵公司可以开通百望电子开票，请选择开票功能。')
  await see('贵公司已提交该申请，请等待审核')
  // 反向开票 goes out as 2. Coming back to the message has sent nothing more.
  expect(openings).toEqual([{ baiWangInvoiceType: 2 }])
  await back()
})
