/*
 * Runs a company's bank account through its life: opening, reading back, changing and ending it,
 * and what happens when two people change it at once. The first story fills in the whole form and
 * meets its checks one after another, so each correction prepares the next expected error. The
 * second opens an account by a code and changes it from a message. The last two set a form that
 * was loaded earlier against newer data, once through a colleague's phone and once by altering
 * what the sandbox serves.
 */
import { SMS_CODE } from '../sandbox/world/codes.ts'
import { expect } from 'vitest'
import {
  anotherPhone,
  askSandbox,
  back,
  choose,
  chooseRegion,
  enterSmsCode,
  gone,
  journey,
  login,
  open,
  read,
  recogniseAt,
  see,
  sentWith,
  serveAsUsual,
  serveOtherwise,
  tap,
  type,
} from './support.ts'

/** Sends the form, and expects this error. */
async function fail(...reasons: string[]): Promise<void> {
  // The form stays as it was filled in, so calls in a row meet its checks one by one.
  await tap('提交')
  await see(...reasons)
}

const ACCOUNT = 'pages/sellerCenter/shopManage/accountInfo'

journey(
  'a company opens its account with two shareholders and a beneficiary, reads it back, changes it and ends it',
  async () => {
    await login('13800000025')
    await open(ACCOUNT)
    // What is filled in for him is only help.
    await askSandbox('next', { command: 'company_bank_detail', code: 500, mess: '未查询到记录' })
    await tap('开通账户')
    await see('未查询到记录', '控股股东1', '顾岚')
    await back()
    await tap('开通账户')
    await see('账户开通', '映川建材有限公司', '顾岚')
    // The agreement is checked before the fields, most of which are still empty here.
    await fail('请先阅读并同意协议内容!')
    await tap('我已阅读并接受')

    for (const place of ['注册', '经营', '法人', '受益人', '经办人'])
      await chooseRegion(`${place}所在地区`, ['安徽省', '芜湖市', '弋江区'])
    await choose('经营组织形式', '有限责任公司')
    await choose('是否小微企业', '是')
    await choose('行业类别', '制造业')
    await choose('所属行业', '金属制品业')
    await choose('特殊经济区类型', '一般贸易区')
    await choose('年销售规模', '1000(含)-10000万元')
    await choose('是否上市公司', '否')
    await choose('对公客户类型', '企业法人')
    // The account number is typed in groups. The details page later shows its first and last four
    // digits, (1307 **** **** 0025).
    for (const [label, text] of Object.entries({
      经营详细地址: '映川路8号',
      企业邮政编码: '241000',
      企业银行账户: '1307 0101 0910 0000 0000 25',
      支行名称: '鸠江支行',
      分支行行号: '102362000025',
      经办人详细地址: '映川路8号',
    }))
      await type(label, text)
    await choose('分行名称', '工商银行')
    await chooseRegion('开户行所在地', ['安徽省', '芜湖市'])

    // The licence of another company is refused. That of the own company is accepted.
    await tap('删除', { near: '上传营业执照' })
    await recogniseAt('上传营业执照', '上传证件照片', '营业执照.svg', '松涧钢材加工有限公司')
    await fail('社会统一信用代码不能更改')
    await tap('删除', { near: '上传营业执照' })
    await recogniseAt('上传营业执照', '上传证件照片', '映川建材营业执照.svg', '映川建材有限公司', '91340200MA1YC0025K')

    await fail('股东类型不能为空')
    await choose('股东类型', '个人', { near: '控股股东1' })
    await recogniseAt('控股股东1', '上传身份证人像面', '股东身份证人像面.svg', '沈钧', '340104197806124518')
    await recogniseAt('控股股东1', '上传身份证国徽面', '身份证国徽面.svg')
    // The share must be at least 25, so 24 is refused. Later 60 + 50 = 110 is over the limit of
    // 100, while 60 + 40 = 100 passes.
    await type('持股比例', '24', { near: '控股股东1' })
    await fail('持股比例不得小于25%')
    await type('持股比例', '60', { near: '控股股东1' })
    await tap('继续添加', { near: '控股股东' })
    await choose('股东类型', '企业', { near: '控股股东2' })
    await recogniseAt('控股股东2', '上传证件照片', '股东营业执照.svg', '长滩控股有限公司', '91340100MA1CT0027W')
    await type('持股比例', '50', { near: '控股股东2' })
    await fail('持股比例之和不得大于100%')
    await type('持股比例', '40', { near: '控股股东2' })

    // Name, number and address are not typed anywhere. They come from the picture, and the details
    // page shows them after the account is opened.
    await recogniseAt(
      '受益人1',
      '上传身份证人像面',
      '受益人身份证人像面.svg',
      '陶然',
      '340203198911203026',
      '九华南路30号',
    )
    await recogniseAt('受益人1', '上传身份证国徽面', '身份证国徽面.svg')
    // The choices are the shareholders entered above, by name.
    await choose('隶属股东', '长滩控股有限公司')
    // If a shareholder's number changes, the beneficiary needs a new choice.
    await type('股东证件号码', '91340100MA1CT0028W', { near: '控股股东2' })
    await fail('隶属股东不能为空')
    await choose('隶属股东', '长滩控股有限公司')
    // So it does if the name changes.
    await type('股东名称', '长滩控股有限公司（芜湖）', { near: '控股股东2' })
    await fail('隶属股东不能为空')
    // The picker offers the shareholder under the new name.
    await choose('隶属股东', '长滩控股有限公司（芜湖）')

    await fail('验证码不能为空')
    await enterSmsCode('验证码')
    await tap('提交')
    await see('是否确认开通？')
    await tap('确定')
    // A second question follows the first, about what the bank has to allow. Both need 确定 before
    // anything is submitted.
    await see('确认工商银行需开通企业支付业务,功能是否开通请联系银行了解详情')
    await tap('确定')
    await see('开通提交成功!', '映川建材有限公司', '账户信息')

    await tap('账户信息')
    await tap('账户详情')
    await see(
      '金属制品业',
      '沈钧',
      '60%',
      '长滩控股有限公司',
      '陶然',
      '受益人详细地址：九华南路30号',
      '(1307 **** **** 0025)',
      '鸠江支行',
      '安徽省芜湖市',
    )

    await tap('账户变更')
    await see('账户变更', '金属制品业', '沈钧', '陶然', '鸠江支行')
    await type('支行名称', '弋江支行')
    // The beneficiary belongs to the other shareholder, so this removal asks for no new choice.
    // The 40% left over is accepted, because the shares need not reach 100.
    await tap('删除', { near: '控股股东1' })
    await enterSmsCode('验证码')
    await tap('我已阅读并接受')
    // The change is carried out but its answer is lost. That is why the details below already show
    // 弋江支行 and no longer 沈钧, although the app could not say whether it worked.
    await askSandbox('next', { command: 'company_certify_bank_modify', silent: true, after: true })
    await tap('提交')
    await see('是否确认变更？')
    await tap('确定')
    await tap('确定')
    await see('未收到平台答复，账户信息可能已经提交。')
    await tap('去查看')
    await tap('账户详情')
    await see('弋江支行', '长滩控股有限公司')
    await gone('沈钧')

    await tap('账户注销')
    await enterSmsCode('短信验证码：')
    await askSandbox('next', { command: 'cancellation_company_lf', code: 500, mess: '账户内还有余额' })
    await tap('立即注销')
    // A refusal keeps the typed code in the dialog, so the second tap needs no new one.
    await see('账户内还有余额', SMS_CODE)
    await tap('立即注销')
    await see('注销成功！')
    await see('欢迎来到翠岚汇！')
    // Ending the account also logs the user out. After a new login the account can be opened
    // again.
    await login('13800000025')
    await open(ACCOUNT)
    await see('开通账户')
  },
)

journey(
  'a company confirms its opening by a code from a message, and changes the account from another one',
  async () => {
    await login('13800000026')
    await open('pages/sellerCenter/shopManage/accountInfo')
    await tap('开通账户')
    // For this company 开通账户 leads to a page that asks for a code, not to the long form. The
    // message below leads to the same page.
    await see('企业账户开通', '13800000026')
    await open('pages/Home/My')
    await tap('我的消息')
    await tap('贵公司的开户资料已通过银行审核，请用短信验证码确认开通。')
    await see('企业账户开通', '13800000026')
    await fail('手机验证码未输入！')
    // Five digits are refused for their form. 135790 has the right length and is refused as a
    // wrong code, with another text.
    await enterSmsCode('验证码', '24681')
    await fail('手机验证码不正确！')
    await type('验证码', '135790')
    await fail('短信验证码错误')
    await type('验证码', '246810')
    await tap('提交')
    await see('企业账户开通提交成功!', '我的消息')
    await tap('未读')

    // For a change the stored data is needed, so a refusal stops the page and offers 重新加载. For an
    // opening the same refusal does no harm.
    await askSandbox('next', { command: 'company_bank_detail', code: 500, mess: '系统繁忙' })
    await tap('贵公司的存管账户已开通。资料有变动时，请及时变更。')
    await see('重新加载')
    // This failure stays inside the picker for 所属行业. The rest of the form loads and can be filled
    // in.
    await askSandbox('next', { command: 'query_lf_industry_code', code: 500, mess: '系统繁忙' })
    await tap('重新加载')
    await see('账户变更', '砺石机械有限公司')
    await gone('行业类别', '受益人信息')
    await type('社会统一信用代码', '91330100MA1LS0027D')
    // The credit code is checked already when the SMS code is asked for, not just on submitting.
    await tap('获取验证码')
    await see('社会统一信用代码不能更改')
    await type('社会统一信用代码', '91330100MA1LS0026D')
    await tap('所属行业')
    await tap('重新加载')
    await tap('通用设备制造业')
    await enterSmsCode('验证码')
    await tap('《zud隐私政策》')
    await read('同意并继续(')
    await tap('同意并继续')
    // Reading and accepting the policy must not lose what was chosen in the form.
    await see('通用设备制造业')
    await tap('提交')
    await tap('确定')
    await tap('确定')
    await see('变更提交成功!')
    await open('pages/sellerCenter/shopManage/accountDetail')
    await see('通用设备制造业', '控股股东信息', '60%', '受益人信息', '(4301 **** **** 0001)')
  },
)

journey('who changes an account after a colleague reads what has changed, and whose phone the bank has', async () => {
  const changeTo = async (field: string, text: string, mobile = '13800000001') => {
    await login(mobile)
    await open('pages/Home/BusinessAuthSet?type=update')
    // Typing starts once the stored branch is shown, so the stored data is in the form by then.
    await see('瑶海支行')
    await type(field, text)
    await enterSmsCode('验证码')
    await tap('我已阅读并接受')
  }
  const send = async () => {
    await tap('提交')
    await tap('确定') // changes it
    await tap('确定') // knows what the bank has to allow
  }
  await changeTo('支行名称', '蜀山支行')
  const colleague = await anotherPhone()
  // The first phone has its form filled in but not sent, so that form now holds the old postcode
  // and the old answer about the listing.
  await colleague(async () => {
    await changeTo('企业邮政编码', '230099', '13800000018')
    await choose('是否上市公司', '是')
    await tap('提交')
    // The colleague logs in with another number than the one the bank has, so the question names
    // both. The first phone uses the known number.
    await see('经办人和预留手机号将由138****0001变更为138****0018。是否确认变更？')
    await tap('取消')
    await send()
    await see('变更提交成功!')
  })
  // Recording starts after the colleague's change and before the own one. The list must end with
  // one entry, which shows that the attempt stopped by the message sent no change.
  const sent = sentWith('company_certify_bank_modify')
  await send()
  await see('账户信息已更新', '企业邮政编码由230011改为230099', '是否上市公司由否改为是')
  await tap('仍然提交')
  await see('变更提交成功!')
  // The old postcode 230011 goes out with the new branch, so the colleague's 230099 is
  // overwritten.
  expect(sent).toMatchObject([{ postcode: '230011', sysCompanyBankInfoDTO: { subBranchBankName: '蜀山支行' } }])
})

journey('who opens an account that a colleague has opened meanwhile reads that, and can change it then', async () => {
  await login('13800000018')
  // The altered answer makes the form open as 账户开通, although this company has an account.
  await serveOtherwise('company_bank_detail', { bankUserId: '' })
  await open('pages/Home/BusinessAuthSet')
  await see('账户开通', '瑶海支行')
  await tap('我已阅读并接受')
  await type('验证码', SMS_CODE)
  // From here on the true data is served, so the check on submitting finds an account that the
  // form didn't know of.
  serveAsUsual()
  await tap('提交')
  await see('是否确认开通？')
  await tap('确定')
  await tap('确定')
  await see('账户信息已更新：存管账户由未开通改为已开通。')
  // Insisting doesn't help here: a second opening is refused. The page has to be opened anew, and
  // then asks about a change.
  await tap('仍然提交')
  await see('贵公司已开通存管账户')
  await open('pages/Home/BusinessAuthSet')
  await tap('我已阅读并接受')
  await enterSmsCode('验证码')
  await tap('提交')
  await see('是否确认变更？')
})
