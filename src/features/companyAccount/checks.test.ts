/*
 * Runs accountChecks through firstWrong, starting from an empty form and from a complete one with
 * single changes. The complete form is built from a few shared rows whose values depend on each
 * other: the two shares add up to 100, and the beneficiary points to the company's number. A
 * change to one of these fixtures can therefore alter the outcome of cases that don't mention it.
 * Messages are compared literally, so both their wording and their order are fixed here.
 */
import dayjs from 'dayjs'
import { expect, test } from 'vitest'
import { firstWrong } from '@/composables/useForm'
import { options } from '@/config/option'
import { type CompanyAccountForm, companyAccountForm } from './account'
import { accountChecks } from './checks'
import { beneficiaryRow, shareholderRow, type ShareholderRow } from './owners'

/**
 * Dates are counted from the day of the run, so the cases about an expired card don't depend on
 * when the tests are run.
 */
const day = (offset: number) => dayjs().add(offset, 'day').format('YYYY-MM-DD')
const picture = { id: 1, path: '/1.png' }
const idCardPic = { front: picture, back: picture }

/**
 * One list serves all the classifications, so '1' and '0' are the codes that count as chosen.
 * 'C99' in a case below isn't among them and is reported as missing.
 */
const yesNo = { options: options(['是', '1'], ['否', '0']) }
const lists = {
  jyzuzhxs: yesNo,
  xwqybzhi: yesNo,
  tradetype: yesNo,
  industrycode: yesNo,
  teshjjlx: yesNo,
  xiaoshgm: yesNo,
  shangsbz: yesNo,
  duigkhlx: yesNo,
}
const region = ['安徽省', '芜湖市', '鸠江区']

/**
 * An individual, who needs both sides of the identity card and no licence. The share is text here
 * and a number in the company's row: '60' and 40 must total exactly 100, the highest sum that
 * passes.
 */
const person = {
  ...shareholderRow(),
  sharecardtype: '1',
  shareholdername: '沈钧',
  shareidnbr: '3401',
  shareratio: '60',
  idCardPic,
}
const company = {
  ...shareholderRow(),
  sharecardtype: '0',
  shareholdername: '长滩',
  shareidnbr: '9134',
  shareratio: 40,
  licence: picture,
}
/**
 * Belongs to the company above through '9134'. A case that drops that shareholder makes this row
 * wrong, too.
 */
const beneficiary = {
  ...beneficiaryRow(),
  benefname: '陶然',
  benefidnbr: '3402',
  benefstreet: '九华南路',
  shareHolderCardNo: '9134',
  region,
  idCardPic,
}
/**
 * Passes each check for the long form. The card ends today, which still counts as valid; day(-1)
 * doesn't.
 */
const good: CompanyAccountForm = {
  ...companyAccountForm({}),
  agreed: true,
  businessPic: picture,
  name: '映川',
  socialCreditCode: '91',
  addressRegion: region,
  address: '映川路',
  companyReserveMobile: '13800000025',
  jyzuzhxs: '1',
  magstreetRegion: region,
  magstreet: '映川路',
  xwqybzhi: '1',
  tradetype: '1',
  industrycode: '1',
  teshjjlx: '1',
  xiaoshgm: '1',
  shangsbz: '0',
  postcode: '241000',
  duigkhlx: '1',
  juridicalPerson: '王新',
  juridicalCardNumber: '340102199704305310',
  juridicalTelephone: '13800000025',
  juridicalContactAddressRegion: region,
  juridicalContactAddress: '映川路',
  idCardPic,
  juridicalCardStartTime: '2020-05-06',
  juridicalCardEndTime: day(0),
  companyBankNo: '1307',
  branchBankName: '工商银行',
  subBranchBankName: '鸠江支行',
  branchBankNo: '102',
  opmagstreetRegion: region,
  opmagstreet: '映川路',
  shareholders: [person, company],
  beneficiaries: [beneficiary],
  branchBankAdress: region.slice(0, 2),
  code: '246810',
}

/**
 * The checks are built anew for each call, because they depend on the rows that the form has at
 * that moment. The known code '91' is the one in the complete form.
 */
const wrongIn = (form: CompanyAccountForm) => firstWrong(form, accountChecks(form, { lists, socialCreditCode: '91' }))

test('who fills an empty form by what is complained about is led through all of it, in the order of the bank', () => {
  const form = companyAccountForm({})
  const complaints: string[] = []
  for (let wrong = wrongIn(form); wrong; wrong = wrongIn(form)) {
    // An error in a row names a path such as 'shareholders.0.sharecardtype'. Its first part is the
    // field of the form, so the whole list is replaced at once and complains a single time.
    const name = wrong.field.split('.')[0] as keyof CompanyAccountForm
    Object.assign(form, { [name]: good[name] })
    complaints.push(wrong.text)
  }
  expect(complaints).toEqual([
    '请先阅读并同意协议内容!',
    '请上传营业执照！',
    '单位名称不能为空',
    '社会统一信用代码不能为空',
    '注册所在地区不能为空',
    '注册详细地址不能为空',
    '企业联系电话不能为空',
    '经营组织形式不能为空',
    '经营所在地区不能为空',
    '经营详细地址不能为空',
    '是否小微企业不能为空',
    '所属行业不能为空',
    '特殊经济区类型不能为空',
    '年销售规模不能为空',
    '是否上市公司不能为空',
    '企业邮政编码不能为空',
    '对公客户类型不能为空',
    '法人代表不能为空',
    '法人证件编码不能为空',
    '行业类别不能为空',
    '法人联系方式不能为空',
    '法人所在地区不能为空',
    '法人详细地址不能为空',
    '请上传身份证照片正反面',
    '法人身份证有效期不能为空',
    '企业银行账户不能为空',
    '分行名称不能为空',
    '支行名称不能为空',
    '分支行行号不能为空',
    '经办人所在地区不能为空',
    '经办人详细地址不能为空',
    '股东类型不能为空',
    '请上传受益人身份证照片正反面',
    '请选择开户行所在地',
    '验证码不能为空',
  ])
})

/**
 * The rows are copies of the company and keep its number, so the beneficiary still finds its
 * shareholder and the shares alone decide the result.
 */
const holders = (...shares: (number | string)[]): ShareholderRow[] =>
  shares.map(shareratio => ({ ...company, shareratio }))

test('an account whose record has no credit code takes that of the licence', () =>
  expect(firstWrong(good, accountChecks(good, { lists, socialCreditCode: '' }))).toBeUndefined())

// Each change makes one point about a limit or about precedence. Four shares of 25 total 100 and
// pass, while 60 and 50 total 110 and fail. With a third row that lacks its number, that row's
// error comes before the one about the sum. An end date may be empty or '长期', but a date must be
// neither before the start nor before today.
test.each<[Partial<CompanyAccountForm>, string | undefined]>([
  [{ socialCreditCode: '92', companyReserveMobile: '' }, '社会统一信用代码不能更改'],
  [{ companyReserveMobile: '0553' }, '企业联系电话格式不正确'],
  [{ industrycode: 'C99' }, '所属行业不能为空'],
  [{ tradetype: '', juridicalCardNumber: '3401' }, '行业类别不能为空'],
  [{ juridicalCardNumber: '3401' }, '法人证件编码不正确'],
  [{ juridicalTelephone: '12800000025' }, '法人联系方式不正确'],
  [{ idCardPic: { front: picture } }, '请上传身份证照片正反面'],
  [{ juridicalCardEndTime: '2020-05-05' }, '法人身份证失效日期不能小于生效日期'],
  [{ juridicalCardEndTime: day(-1) }, '法人身份证已过期，请重新上传'],
  [{ juridicalCardEndTime: '' }, undefined],
  [{ juridicalCardEndTime: '长期' }, undefined],
  [{ code: '24681' }, '验证码不正确'],
  [{ shareholders: holders(25, 25, 25, '25') }, undefined],
  [{ shareholders: holders(33.3, 33.3, 33.4) }, undefined],
  [{ shareholders: holders(24.9) }, '持股比例不得小于25%'],
  [{ shareholders: holders(101) }, '持股比例不得大于100%'],
  [{ shareholders: holders(60, 50) }, '持股比例之和不得大于100%'],
  [{ shareholders: [...holders(60, 50), { ...company, shareidnbr: '' }] }, '股东证件证件号码不能为空'],
  [{ shareholders: [{ ...person, idCardPic: { back: picture } }] }, '请上传股东身份证照片正反面'],
  [{ shareholders: [{ ...person, sharecardtype: '0' }] }, '请上传股东营业执照'],
  // The beneficiary belonged to a shareholder who has gone, or whose number was corrected.
  [{ shareholders: [person] }, '隶属股东不能为空'],
  [{ beneficiaries: [beneficiary, { ...beneficiary, region: [] }] }, '受益人所属地区不能为空'],
  // The short form leaves all this to the other one.
  [{ shareholders: undefined, beneficiaries: undefined, tradetype: '' }, undefined],
])('a form with %j: %s', (change, text) => {
  // The spread replaces whole fields, so a changed list of shareholders doesn't merge with the one
  // in the complete form. For a form without errors the text is undefined.
  expect(wrongIn({ ...good, ...change })?.text).toBe(text)
})
