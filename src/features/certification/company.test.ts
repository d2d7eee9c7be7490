/*
 * Takes a company's certification through its whole round: a stored record becomes a form, the
 * form is checked, and it is turned into the data to send. One complete record gives the form that
 * the later cases copy and change, so none of them may alter it. The last case lets a recognised
 * business licence write into such a copy and then takes the licence away again.
 */
import dayjs from 'dayjs'
import { expect, test } from 'vitest'
import type { CompanyRecord } from '@/api/records/certification'
import { useAttachments } from '@/composables/useAttachments'
import { firstWrong } from '@/composables/useForm'
import { companyCertification, type CompanyForm, companyForm, licenceFields } from './company'
import { companyChecks } from './companyChecks'
import { filling } from './pictures'

/**
 * Counted from the current day, so that the cases about expiry don't go stale; 0 is today.
 */
const day = (offset: number) => dayjs().add(offset, 'day').format('YYYY-MM-DD')
const file = (id: number) => ({ id, path: `/${id}.png`, name: `${id}.png` })

/**
 * Has to pass all checks once it is a form, since the table below expects no error without a
 * change. The capital of 0 and the card's end in 1970 stand for values never set and must come out
 * empty.
 */
const record: CompanyRecord = {
  id: 5,
  name: '青禾钢结构有限公司',
  roleType: '贸易商',
  type: '国有企业',
  isLongTerm: '否',
  unitType: '1,3',
  socialCreditCode: '91320100MA1QH00013',
  taxProv: '江苏省',
  address: '青禾路18号',
  registerArea: '市区',
  cityTax: 7,
  taxRate: 13,
  capital: 0,
  establishmentTime: '2016-08-01',
  businessStartTime: '2016-08-01',
  businessEndTime: day(1),
  businessScope: '金属材料销售',
  companyReserveMobile: '13800000001',
  branchBankName: '工商银行',
  companyBankNo: '4301',
  invoiceAddress: '青禾路18号',
  invoiceContacts: '财务部',
  invoiceContactsMobile: '025',
  invoiceEmail: 'invoice',
  juridicalPerson: '王新',
  juridicalTelephone: '13800000001',
  juridicalCardNumber: '340102199704305310',
  juridicalContactAddress: '合肥市',
  juridicalCardStartTime: '2020-05-06',
  juridicalCardEndTime: '1970-01-01',
  email: 'office@example.com',
  operatorExpireTime: '2030-12-31',
  businessAttachments: [file(1)],
  juridicalCardFrontAttachment: file(2),
  juridicalCardBackAttachment: file(3),
  invoiceAttachments: [file(4), file(5)],
  entrustAttachments: [file(6)],
  sysCompanyBankInfoDTO: { province: '江苏省', city: '南京市', branchBankNo: '102', companyBankCode: 'ICBC' },
}
const good = companyForm(record)

test('a stored record fills the form with codes, and with nothing for what was never set', () => {
  expect(good).toMatchObject({
    roleType: 2,
    roleTypeName: '贸易商',
    type: 0,
    isLongTerm: 1,
    unitType: ['1', '3'],
    capital: '',
    juridicalCardEndTime: '',
    branchBankNo: '102',
    businessPic: file(1),
    idCardPic: { front: file(2), back: file(3) },
    entrustAttachmentName: '6.png',
  })
})

// The last of these has a name and all other data, but the role 个人 alone makes the form start
// empty.
test.each([undefined, null, {}, { ...record, roleType: '个人' }])('shows nothing of the record %j', none => {
  expect(companyForm(none)).toMatchObject({
    name: '',
    roleType: 0,
    roleTypeName: '一般纳税人',
    type: '',
    unitType: [],
    idCardPic: {},
  })
})

test('sends the stored record back, with codes, ids and the user', () => {
  const sent = companyCertification(
    { ...good, juridicalCardEndTime: '长期' },
    { userName: '陈立', mobile: '13800000001' },
  )
  // The empty capital of the form goes out as 0, since Number('') is 0. The single pictures are
  // sent as numeric ids, the lists as joined text such as '4,5'.
  expect(sent).toMatchObject({
    id: 5,
    agree: true,
    roleType: 2,
    type: 0,
    typeName: '国有企业',
    isLongTerm: 1,
    isLongTermName: '否',
    unitType: '1,3',
    capital: 0,
    registerArea: '市区',
    cityTax: 7,
    cityTaxName: '7%',
    taxRate: 13,
    taxName: '13%',
    businessAttachmentIds: 1,
    juridicalCardFrontAttachmentId: 2,
    juridicalCardBackAttachmentId: 3,
    juridicalCardStartTime: '2020-05-06',
    juridicalCardEndTime: '长期',
    invoiceAttachs: '4,5',
    entrustAttachmentIds: '6',
    entrustAttachmentName: '6.png',
    branchBankNo: '102',
    operator: '陈立',
    operatorMobile: '13800000001',
    sysCompanyBankInfoDTO: {
      province: '江苏省',
      city: '南京市',
      companyBankCode: 'ICBC',
      subBranchBankName: '',
      reserveMobile: '13800000001',
    },
    smsid: '',
    verifyCode: '',
    auctioneerDTO: [{ name: '', auctioneerLicenseLoading: false }],
  })
  // toMatchObject ignores surplus fields, so those that must not be sent are looked for one by
  // one.
  for (const field of ['idCardPic', 'businessPic', 'roleTypeName', 'entrustAttachments', 'invoiceAttachments'])
    expect(sent).not.toHaveProperty(field)
})

// Where a change breaks several rules, the text shows which check comes first: a licence that ends
// before it starts is reported as such, though it has also expired. A long-term licence
// (isLongTerm 0) needs no dates. The last day counts differently: an identity card that ends today
// still passes, a licence that ends today doesn't.
test.each<[Partial<CompanyForm>, string | undefined]>([
  [{}, undefined],
  [{ isLongTerm: 0, businessStartTime: '', businessEndTime: '' }, undefined],
  [{ businessEndTime: '长期', juridicalCardEndTime: '长期' }, undefined],
  [{ juridicalCardEndTime: day(0) }, undefined],
  [companyForm(), '单位名称不能为空'],
  [{ ...companyForm(), name: '青禾' }, '请选择单位类型'],
  [{ type: '' }, '类型不能为空'],
  [{ companyReserveMobile: '1380' }, '企业联系电话不正确'],
  [{ isLongTerm: '' }, '是否长期营业执照不能为空'],
  [{ businessEndTime: '' }, '营业执照有效期不能为空'],
  [{ businessStartTime: day(-1), businessEndTime: day(-2) }, '营业执照失效日期不能小于生效日期'],
  [{ businessEndTime: day(0) }, '营业执照已过期'],
  [{ juridicalCardNumber: '3401' }, '法人身份证号不正确'],
  [{ juridicalTelephone: '025' }, '法人联系方式不正确'],
  [{ businessPic: undefined, idCardPic: {} }, '请上传营业执照！'],
  [{ idCardPic: { back: file(3) } }, '请上传身份证照片正反面'],
  [{ juridicalCardStartTime: '' }, '法人身份证有效期不能为空'],
  [{ juridicalCardEndTime: '2020-05-05' }, '法人身份证失效日期不能小于生效日期'],
  [{ juridicalCardEndTime: day(-1) }, '法人身份证已过期，请重新上传'],
  [{ invoiceAttachments: useAttachments() }, '请上传开票资料！'],
  [{ email: undefined }, '电子邮箱不能为空'],
  [{ email: 'office', capital: '0' }, '电子邮箱不正确'],
  [{ capital: '0.00' }, '注册资本不能为0'],
])('a form with %j: %s', (change, text) => {
  expect(firstWrong({ ...good, ...change }, companyChecks)?.text).toBe(text)
})

test('a business licence fills what can be read from it, and empties its fields only when it is taken away', () => {
  // The stored capital shows as empty, so a real number is needed to see that an unreadable one
  // leaves it alone.
  const form = { ...good, capital: 500 }
  const licence = filling(form, licenceFields)
  // The empty address and the negative capital, which licenceFields turns into undefined, must not
  // overwrite what is there. The 0 of isLongTerm is an answer and must be written.
  licence.onRecognised({ name: '青禾', address: '', type: 9, isLongTerm: 0, capital: -1, businessEndTime: '长期' })
  const read = { name: '青禾', type: 9, isLongTerm: 0, businessEndTime: '长期' }
  expect(form).toEqual({ ...good, capital: 500, ...read })
  // Emptying also clears the address and the capital, which the licence had not filled. The tax
  // province is not among the licence's fields and stays.
  licence.onEmptied()
  expect(form).toMatchObject({ name: '', address: '', type: '', isLongTerm: '', capital: '', taxProv: '江苏省' })
})
