/*
 * Browser journeys through the certification of persons and companies. A person uploads his
 * identity card and sends the form; depending on whether he belongs to a company he is led on to
 * its certification, into the shop or to a new login. The company form is sent in the same way and
 * then waits for approval, which arrives once the sandbox is hurried. Several journeys lose an
 * answer after or before the command was carried out, and check that trying again neither
 * certifies twice nor loses what was typed.
 */
import { expect } from 'vitest'
import { takeIn } from './staff.ts'
import {
  anotherPhone,
  askSandbox,
  attach,
  back,
  choose,
  giveUp,
  gone,
  journey,
  login,
  lookAway,
  open,
  page,
  pick,
  recognise,
  see,
  sendAgain,
  sentWith,
  serveAsUsual,
  serveOtherwise,
  tap,
  type,
  typeLogin,
} from './support.ts'

/**
 * The front yields name and number, the back the first and last day of validity. The company form
 * asks for the same card, so this is used there too.
 */
async function fillIdentityCard(): Promise<void> {
  await recognise('上传身份证人像面', '身份证人像面.svg', '王新', '340102199704305310')
  await recognise('上传身份证国徽面', '身份证国徽面.svg', '2020-05-06', '2040-05-06')
}

/**
 * Returns right after sending, since the outcome differs from journey to journey: a question, a
 * company's page, a lost answer. Callers have to check it.
 */
async function certifyPerson(): Promise<void> {
  await see('个人认证')
  await fillIdentityCard()
  await type('联系地址', '合肥市瑶海区长江东路20号')
  await tap('提交')
}

const LOST = '未收到平台答复，认证申请可能已经提交。'

journey('a new company manager certifies himself and then his company', async () => {
  await typeLogin('13800000010')
  // The file is laid ready before the tap that asks for it. A business licence isn't an identity
  // card, so it must be refused.
  attach('营业执照.svg')
  await tap('上传身份证人像面')
  await see('图片无法识别，请重新上传')
  await certifyPerson()
  await see('贵公司如已入驻，请联系其管理员在用户管理中添加您。', '认证成功,请确认是否继续进行企业认证？')
  // A refused application from before. It has to be in place when the company form opens, because
  // the form shows the reason while loading.
  const refused = { authType: '企业认证', approvalOpinion: '营业执照不清晰', summaryInfo: { approvalStatus: 2 } }
  await serveOtherwise('approval_list', { list: [refused] })
  await tap('确定')

  await see('企业认证', '一般纳税人', '上次申请未通过，原因：营业执照不清晰')
  serveAsUsual()
  await tap('提交')
  await see('单位名称不能为空')
  await recognise(
    '上传证件照片',
    '营业执照.svg',
    '松涧钢材加工有限公司',
    '91340102MA1SJ0008T',
    '私营企业',
    '2048-04-11',
    '安徽省', // 纳税省份
  )
  await tap('协议户')
  await tap('散户')
  await tap('纳税省份')
  await tap('安徽省')
  await tap('确定')
  await tap('注册地所属区域')
  await tap('县城、镇')
  // Too short on purpose, as is the e-mail address 'office' below. The form names one fault at a
  // time, the phone number first.
  await type('企业联系电话', '1380')
  for (const [label, text] of Object.entries({
    开票开户行: '工商银行合肥瑶海支行',
    开票账号: '1302010109100000001',
    开票地址: '合肥市瑶海区松涧路66号',
    开票联系人: '许禾',
    开票联系方式: '055162200000',
    开票邮箱: 'invoice@songjian.cn',
    法人联系方式: '13800000010',
    法人联系地址: '合肥市瑶海区',
    电子邮箱: 'office',
  }))
    await type(label, text)
  attach('开户许可证.png', '税务登记.png')
  await tap('上传图片')
  await fillIdentityCard()
  await tap('授权有效期')
  // Counted from the current year, so the date lies at least two years ahead whenever the journey
  // runs.
  await pick(`${new Date().getFullYear() + 2}年`, '12月', '31日')

  await tap('提交')
  await see('企业联系电话不正确')
  await type('企业联系电话', '13800000010')
  await tap('提交')
  await see('电子邮箱不正确')
  await type('电子邮箱', 'office@songjian.cn')
  // After a new login the form is as it was, and there is only one.
  await askSandbox('end-session', { phone: '13800000010' })
  await tap('提交')
  await see('登录过期，请重新登录')
  await type('登录密码', 'Steel2026')
  await tap('我已阅读并同意遵守')
  await tap('登录')
  await see('office@songjian.cn')
  // A second copy of the form would need a moment to appear, so the count waits for it.
  await page.waitForTimeout(300)
  expect(await page.locator('[data-route="pages/Home/BusinessAuth"]').count()).toBe(1)
  await askSandbox('next', { command: 'company_certify', silent: true, after: true })
  await tap('提交')
  await see('是否确认提交信息?')
  await tap('确定')
  await see(LOST)
  await tap('稍后查看')
  await sendAgain('提交')
  // The first application did arrive, so the second is refused. The form keeps its contents all
  // the same.
  await see('企业认证处于审核中，请先撤销认证再执行此操作!', '松涧钢材加工有限公司', 'office@songjian.cn')

  await tap('返回')
  await tap('离开')
  await see('企业认证审核中')
  await tap('企业认证')
  await see('认证审核查询', '企业认证', '待审核', '个人认证', '审批通过', '申请人：王新')
  // While the application waits, the form leads to the list of applications.
  await open('pages/Home/BusinessAuth')
  await see('认证审核查询', '待审核')
  await askSandbox('hurry')
  await open('pages/Home/My')
  await see('松涧钢材加工有限公司', '卖家中心')
  await tap('我的消息')
  await see('松涧钢材加工有限公司的企业认证已通过审核。')
})

journey('who is taken into a company while he certifies himself is not led to its certification', async () => {
  await typeLogin('13800000010')
  await see('上传身份证')
  // Happens after the form has opened but before it is sent, so the page still knows him as
  // someone without a company.
  await takeIn('13800000010', '13800000001', '业务员')
  await certifyPerson()
  await see('青禾钢结构有限公司', '王新 · 已认证企业')
  await gone('继续进行企业认证')
})

journey(
  'who is taken into a company while he is asked about his own does not take over its certification',
  async () => {
    await typeLogin('13800000010')
    await certifyPerson()
    await see('认证成功,请确认是否继续进行企业认证？')
    await takeIn('13800000010', '13800000001', '业务员')
    // The question was asked before he joined. Accepting it opens the form with the data of the
    // company he belongs to now.
    await tap('确定')
    await see('青禾钢结构有限公司')
    // If it can't be found out whose employee he is, the form goes on to its usual question. He
    // cancels, and on the second try the answer comes and stops him before anything is sent.
    await askSandbox('next', { command: 'user_detail', code: 500, mess: '系统繁忙' })
    await tap('提交')
    await see('是否确认提交信息?')
    await tap('取消')
    await tap('提交')
    await see('您已是青禾钢结构有限公司的员工，企业认证由该公司管理员办理')
    await tap('确定')
    await gone('是否确认提交信息?')
  },
)

journey(
  'a certified company changes its certification, but not twice, and what it leaves alone stays as it is',
  async () => {
    await login('13800000001')
    // Stored before the form had its limits.
    const stored = {
      companyReserveMobile: '+8613800000001',
      juridicalTelephone: '008613800000001',
      invoiceAddress: '青禾路18号'.repeat(10),
    }
    const sent = sentWith('company_certify')
    await askSandbox('next', { command: 'company_detail', silent: true })
    await open('pages/Home/BusinessAuth')
    await see('重新加载')
    // A form that couldn't be loaded can't be sent, or its empty fields would replace the stored
    // ones.
    await gone('提交')
    await serveOtherwise('company_detail', stored)
    await tap('重新加载')
    await see('青禾钢结构有限公司', '江苏省', '私营企业')
    await type('电子邮箱', 'steel@qinghe.cn')
    await askSandbox('next', { command: 'company_certify', silent: true, after: true })
    await tap('提交')
    await tap('确定')
    await see(LOST)
    expect(sent).toMatchObject([
      { ...stored, id: expect.anything(), name: '青禾钢结构有限公司', email: 'steel@qinghe.cn' },
    ])

    await tap('去查看')
    await see('认证审核查询', '企业认证', '待审核')
    await tap('返回')
    await sendAgain('提交')
    await see('企业认证处于审核中，请先撤销认证再执行此操作!', '青禾钢结构有限公司')
    // The refusal appeared without a second request for certification.
    expect(sent).toHaveLength(1)

    // Whether the account can be changed meanwhile is asked when that is sent.
    await open('pages/Home/BusinessAuthSet?type=update')
    await see('账户变更', '青禾钢结构有限公司', '提交')
  },
)

journey('who changes a certification just after a colleague reads what the colleague has changed', async () => {
  const changeTo = async (field: string, text: string) => {
    await login('13800000001')
    await open('pages/Home/BusinessAuth')
    // Typing starts only when the stored data are there, so both forms begin with the same old
    // values.
    await see('青禾钢结构有限公司')
    await type(field, text)
  }
  const send = async () => {
    await tap('提交')
    await tap('确定')
  }
  await changeTo('电子邮箱', 'steel@qinghe.cn')
  const colleague = await anotherPhone()
  await colleague(async () => {
    await changeTo('开票账号', '3201010109100000009')
    await choose('类型', '合资企业')
    await send()
    await see('提交成功!')
  })
  // The colleague's change is approved only now. From here on the stored data differ from those in
  // the open form.
  await askSandbox('hurry')
  const sent = sentWith('company_certify')
  await send()
  await see('企业信息已更新：类型由私营企业改为合资企业，开票账号由4301015109100000001改为3201010109100000009。')
  await tap('返回修改')
  await type('开票账号', '3201010109100000009')
  await send() // He isn't asked again.
  await see('提交成功!', '我的购物车')
  // A single request: the first try stopped at the message about the changes and sent nothing.
  expect(sent).toMatchObject([{ companyBankNo: '3201010109100000009', email: 'steel@qinghe.cn' }])
})

journey(
  'a natural person waits until he is certified and logs in again, and is told of the bank when that changes',
  async () => {
    await typeLogin('13800000012')
    // The answer is lost. Leaving the form asks for a new session, which has the certification if it was carried out.
    await askSandbox('next', { command: 'personal_certify', silent: true })
    await certifyPerson()
    await see(LOST)
    await tap('稍后查看')
    const session = await page.evaluate(() => localStorage.getItem('token'))
    await giveUp()
    // Waits for another token than the one before, which shows that leaving the form has really
    // renewed the session.
    await page.waitForFunction(old => localStorage.getItem('token') !== old, session)

    await tap('个人认证')
    await askSandbox('next', { command: 'personal_certify', slow: 60_000 })
    await certifyPerson()
    await back()
    // Going back is held up while the request is under way, so its outcome can't be missed.
    await see('正在处理，请稍候', '上传身份证')
    await askSandbox('hurry')
    await see('认证成功!请重新登录')
    await tap('确定')
    await see('欢迎来到翠岚汇！')

    await login('13800000009')
    await open('pages/Home/PersonAuth')
    await see('孙建国')
    await type('联系地址', '郑州市金水区花园路1号')
    await askSandbox('next', { command: 'personal_certify', silent: true })
    await tap('提交')
    await see('确认工商银行需开通网银支付功能')
    await tap('确定')
    await see(LOST)
    await tap('稍后查看')
    await sendAgain('提交')
    await see('个人信息变更提交成功，会员可至认证审核查询页面查看变更结果!')
    await gone('个人信息变更提交成功')
    await tap('认证审核查询')
    await see('个人认证', '待审核')
  },
)

journey('an employee of a certified company may trade as soon as he is certified, and is certified once', async () => {
  await typeLogin('13800000013')
  const sent = sentWith('personal_certify')
  await askSandbox('next', { command: 'personal_certify', silent: true, after: true })
  await certifyPerson()
  await see(LOST)
  await tap('去查看')
  await see('个人认证', '审批通过')
  await tap('返回')

  // The certification succeeds, but the new session fails. A second try sends the certification only if it was changed.
  await askSandbox('next', { command: 'user_refresh_login', code: 500, mess: '系统繁忙' })
  await tap('提交')
  await see('系统繁忙')
  // Nothing was changed since the certification went through, so this try has only asked for a new
  // session.
  expect(sent).toHaveLength(1)
  await type('联系地址', '合肥市蜀山区习友路3号')
  await serveOtherwise('user_refresh_login', { token: null }) // the old one goes on
  await askSandbox('next', { command: 'tree_eac_user_web_menu_app', code: 403 })
  await tap('提交')
  await see('青禾钢结构有限公司', '王新', '您的公司未分配此权限给您')
  // The menu was refused once. Coming back from another app loads it again, and the orders appear.
  await lookAway()
  await see('我的订单')
  expect(sent).toMatchObject([
    { contactAddress: '合肥市瑶海区长江东路20号' },
    { contactAddress: '合肥市蜀山区习友路3号' },
  ])
})
