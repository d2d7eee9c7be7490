/*
 * Takes a person through the life of a bank account: opening it, reading it back, changing it and
 * closing it, with detours for a doubtful identity card and for a user who has no account. The
 * first journey is one long chain in which each stage reads what an earlier one stored. The other
 * two steer the state of the certification by overriding the platform's answer, and an override
 * stays in force until it is replaced or serveAsUsual is called.
 */
import { expect } from 'vitest'
import { SMS_CODE } from '../sandbox/world/codes.ts'
import {
  askSandbox,
  attach,
  back,
  choose,
  chooseRegion,
  enterSmsCode,
  gone,
  journey,
  login,
  open,
  page,
  read,
  recognise,
  see,
  sentWith,
  serveAsUsual,
  serveOtherwise,
  tap,
  type,
  typeLogin,
} from './support.ts'

const openAccountPage = () => open('pages/sellerCenter/shopManage/accountInfo')

/**
 * Shared by two journeys: the first expects this text after a change, and the last expects that it
 * doesn't appear.
 */
const DONE = '个人信息变更提交成功，会员可至认证审核查询页面查看变更结果!'

journey('a person opens an account at the bank in two steps, reads it back, changes it and gives it up', async () => {
  await login('13800000020')
  // Recording has to start before the first code is asked for, as the list is compared as a whole
  // at the end. It holds two requests, one from the opening and one from the change. Correcting a
  // wrong code by typing must not add a third.
  const codes = sentWith('get_mobile_verification_code_lf')
  // The journey starts at a payment that can't be made without an account. The opening has to lead
  // back to it, with the 80000 shown as 800.00元.
  await open(`pages/sellerCenter/shopManage/goodsCreditpayment?info=${encodeURIComponent('{"amt":80000}')}`)
  await see('您还没有存管账户')
  await tap('开通账户')
  await see('暂无数据')
  await tap('开通账户')
  await see('账户开通', '基本信息', '王新', '340102199704305310')
  await tap('下一步')
  await see('账户信息', '长江东路20号')

  // When the user returns, the identity check is not repeated.
  await back()
  await tap('开通账户')
  await see('账户信息', '银行卡号')
  await tap('我已阅读并同意遵守')
  // Tapping the consent box is not enough here: the form is still refused until the agreement has
  // been opened and accepted.
  await tap('提交')
  await see('请先阅读并同意协议内容!')
  await tap('《zud隐私政策》')
  await read('同意并继续(')
  await tap('同意并继续')

  for (const unknown of ['9999990000000000020', '9999980000000000020']) {
    await type('银行卡号', unknown)
    await tap('所属银行')
    await see('无法识别该银行卡号')
  }
  await type('银行卡号', '6222020000000000020')
  await tap('所属银行')
  await see('工商银行')
  // A different number has to clear the bank recognised for the old one, or the account would be
  // opened with a bank that doesn't match the card. Going back to the first number must recognise
  // its bank again.
  await type('银行卡号', '6214110000000000020')
  await gone('工商银行')
  await tap('所属银行')
  await see('南京银行')
  await type('银行卡号', '6222020000000000020')
  await tap('所属银行')
  await see('工商银行')
  await choose('职业', '专业技术人员')
  await chooseRegion('所在地区', ['安徽省', '合肥市', '瑶海区'])
  await tap('所属行业')
  await see('请先选择行业类别')
  await tap('关闭')
  await choose('行业类别', '建筑业')
  await choose('所属行业', '房屋建筑业')
  // The industry depends on its category. A new category has to drop the chosen industry, and the
  // old one must not be offered in the new list either.
  await choose('行业类别', '制造业')
  await gone('房屋建筑业')
  await tap('所属行业')
  await gone('房屋建筑业')
  await tap('金属制品业')
  for (const [label, text] of Object.entries({
    详细地址: '长江东路20号',
    工作单位: '松涧加工厂',
    单位地址: '合肥市瑶海区松涧路66号',
    单位电话: '055162200000',
    邮编: '230011',
    邮箱: 'wangxin@songjian.cn',
    预留手机号: '13800000020',
  }))
    await type(label, text)
  await tap('提交')
  await see('单位电话格式不正确')
  await type('单位电话', '13800000021')
  // The platform refuses the wrong code only after the form is confirmed. What was typed has to
  // stay, because just the code is replaced before the next attempt.
  await enterSmsCode('验证码', '111111')
  await tap('提交')
  await see('确认工商银行需开通网银支付功能')
  await tap('确定')
  await see('短信验证码错误', '松涧加工厂')
  await type('验证码', SMS_CODE)
  await tap('提交')
  await tap('确定')
  await see('账户开通提交成功!')
  // The user is back at the payment, which needed the account.
  await see('商品诚信金缴纳', '账户名称：王新', '800.00元', '提交')

  await openAccountPage()
  await askSandbox('next', { command: 'query_lf_job_type', code: 500, mess: '系统繁忙' })
  await tap('账户详情')
  await see('部分信息加载失败', '制造业')
  await tap('重新加载')
  // What must read the same before and after the change. The office phone is left out because the
  // change replaces it. The card number shows its first and last four digits only.
  const told = [
    '安徽省合肥市瑶海区长江东路20号',
    '制造业',
    '金属制品业',
    '松涧加工厂',
    '230011',
    'wangxin@songjian.cn',
    '(6222 **** **** 0020)',
    '13800000020',
  ]
  await see('专业技术人员', '13800000021', ...told)

  // The names of the codes appear when the lists have been loaded.
  await askSandbox('next', { command: 'query_lf_job_type', slow: 1500 })
  await tap('账户变更')
  await see('个人信息', '专业技术人员', '金属制品业', '安徽省合肥市瑶海区')
  await type('单位电话', '13800000022')
  await tap('我已阅读并同意遵守')
  await tap('提交')
  await see('请上传人脸照片')
  attach('人脸照片.svg')
  await tap('上传人脸照片')
  await page.getByRole('button', { name: '查看人脸照片' }).waitFor()
  // Submitting has to wait for the end of the upload, otherwise the form would go out without its
  // picture.
  await gone('上传中')
  await enterSmsCode('验证码')
  await tap('提交')
  await tap('确定')
  await see(DONE)
  await see('我的消息')
  expect(codes).toMatchObject([
    { transtype: 870001, bankUserId: '' },
    { transtype: 870106, bankUserId: expect.stringMatching(/./) },
  ])

  await openAccountPage()
  await tap('账户详情')
  await see('13800000022', ...told)
  await tap('账户注销')
  await see('(138****0020)')
  await tap('立即注销')
  await see('短信验证码不能为空')
  await enterSmsCode('短信验证码：')
  await tap('立即注销')
  await see('注销成功！')
  await see('欢迎来到翠岚汇！')
  await typeLogin('13800000020')
  // With the account gone the same login starts from the beginning, at the upload of the identity
  // card.
  await see('个人认证', '上传身份证')
})

journey('who opens an account with an identity card that can not be right is led back to it', async () => {
  await login('13800000020')
  await serveOtherwise('personal_detail', { preOpenStatus: 1 })
  await open('pages/Home/PersonAuth?ifOpen=true')
  await tap('下一步')
  await see('预开通中，请稍后...')
  // The bank has decided while the form is open.
  serveAsUsual()
  await serveOtherwise('personal_detail', { preOpenStatus: 2 })
  await tap('下一步')
  await see('银行卡号')

  // A card whose validity starts on 2041-05-06 ends before it begins. The form opens, but
  // submitting it leads back to the card, where the emblem side is deleted and read again with
  // 2020 to 2040.
  await serveOtherwise('personal_detail', { preOpenStatus: 2, cardStartTime: '2041-05-06' })
  await open('pages/Home/PersonAuth?ifOpen=true')
  await see('银行卡号')
  await tap('提交')
  await see('失效日期需大于生效日期', '上传身份证')
  await page.getByRole('button', { name: '删除' }).last().tap()
  await recognise('上传身份证国徽面', '身份证国徽面.svg', '2020-05-06', '2040-05-06')
  await tap('下一步')
  await see('银行卡号')

  // Without the stored certification he shows his card again, and enters his address with the rest.
  serveAsUsual()
  await askSandbox('next', { command: 'personal_detail', code: 500, mess: '未查询到记录' })
  await open('pages/Home/PersonAuth?ifOpen=true')
  await recognise('上传身份证人像面', '身份证人像面.svg', '王新')
  await recognise('上传身份证国徽面', '身份证国徽面.svg', '2040-05-06')
  await tap('下一步')
  await type('详细地址', '长江东路20号')
})

journey('who has no account yet logs in anew after a change, and is told nothing else', async () => {
  await login('13800000020')
  await open('pages/Home/PersonAuthChange')
  await see('个人信息', '王新')
  await tap('我已阅读并同意遵守')
  attach('人脸照片.svg')
  await tap('上传人脸照片')
  await page.getByRole('button', { name: '查看人脸照片' }).waitFor()
  await gone('上传中')
  await tap('提交')
  await see('认证成功!请重新登录')
  await tap('确定')
  await see('欢迎来到翠岚汇！')
  // Waits a whole second for a message that must not come. The timeout rejects the promise, and
  // that rejection is what the test wants.
  await expect(page.getByText(DONE).waitFor({ timeout: 1000 })).rejects.toThrow()
})
