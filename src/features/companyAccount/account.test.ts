/*
 * Takes one stored company account through the form and back into a request, and compares what the
 * platform would get. The variations cover the short form, addresses that repeat their region, a
 * person's record and a licence that is read and then removed. The stored record and the lists are
 * shared by the tests, which therefore change copies or the form built from them.
 */
import { expect, test } from 'vitest'
import { asItCame } from '@/api/inForm'
import type { CompanyMemberAccount } from '@/api/records/memberAccount'
import { duigkhlxTypes, teshjjlxTypes, xiaoshgmTypes } from '@/config/appConfig'
import { options } from '@/config/option'
import { filling } from '@/features/certification/pictures'
import { companyAccountForm, companyAccountRequest, licenceTexts, YES_NO } from './account'

const file = (id: number) => ({ id, path: `/${id}.png`, name: `${id}.png` })
/**
 * Labels are looked up here by code, so one option per list is enough where the record uses just
 * that one.
 */
const lists = {
  jyzuzhxs: { options: options(['有限责任公司', '1']) },
  tradetype: { options: options(['制造业', 'C']) },
  industrycode: { options: options(['金属制品业', 'C33']) },
  xwqybzhi: { options: YES_NO },
  shangsbz: { options: YES_NO },
  teshjjlx: { options: teshjjlxTypes },
  xiaoshgm: { options: xiaoshgmTypes },
  duigkhlx: { options: duigkhlxTypes },
}
const sending = { lists, smsid: 'SMS1', user: { userName: '顾岚', mobile: '13800000025' } }

/**
 * The ids 21 and 31 differ from those of the pictures in the stored row, 2 and 3. So the
 * comparison shows which of them go back.
 */
const person = {
  id: 11,
  sharecardtype: '1',
  shareholdername: '沈钧',
  shareidnbr: '3401',
  shareratio: 60,
  cardFrontAttachmentId: 21,
  cardBackAttachmentId: 31,
}
const company = {
  id: 12,
  sharecardtype: '0',
  shareholdername: '长滩',
  shareidnbr: '9134',
  shareratio: 40,
  businessAttachmentId: 13,
}
const beneficiary = {
  id: 14,
  benefname: '陶然',
  benefidnbr: '3402',
  shareHolderCardNo: '9134',
  province: '安徽省',
  city: '芜湖市',
  area: '弋江区',
  benefstreet: '九华南路',
  cardFrontAttachmentId: 22,
  cardBackAttachmentId: 32,
}
/**
 * Holds codes that need care: `shangsbz` is "2", which the form turns into "1" and thus 是, and
 * `xiaoshgm` is a number where the type wants a text, hence the cast. The label must be found all
 * the same.
 */
const stored: CompanyMemberAccount = {
  bankUserId: 'LF7',
  name: '映川',
  socialCreditCode: '91',
  roleType: '一般纳税人',
  addressProvince: '安徽省',
  addressCity: '芜湖市',
  addressArea: '鸠江区',
  address: '映川路8号',
  jyzuzhxs: '1',
  tradetype: 'C',
  industrycode: 'C33',
  xwqybzhi: '0',
  shangsbz: '2',
  teshjjlx: '00',
  xiaoshgm: 3 as never,
  duigkhlx: '1',
  capital: 500,
  businessStartTime: '2019-05-20',
  businessEndTime: '2049-05-19',
  province: '安徽省',
  city: '芜湖市',
  companyBankNo: '1307',
  branchBankName: '工商银行',
  companyBankCode: 'ICBC',
  subBranchBankName: '鸠江支行',
  branchBankNo: '102',
  businessAttachments: [file(1)],
  juridicalCardFrontAttachment: file(2),
  juridicalCardBackAttachment: file(3),
  entrustAttachments: [file(4), file(5)],
  transportBusinessLicenseAttach: file(6),
  shareholderslist: [
    { ...person, cardFrontAttachment: file(2), cardBackAttachment: file(3) },
    { ...company, businessAttachment: file(1) },
  ],
  beneflist: [{ ...beneficiary, cardFrontAttachment: file(2), cardBackAttachment: file(3) }],
}

test('a stored account goes back as it came, with the names of its codes, files by their ids, and who acts for the company', () => {
  // The form starts with an empty code, so the SMS code is added here as if typed; it leaves as
  // `verifyCode`.
  const request = companyAccountRequest({ ...companyAccountForm(stored), code: '246810' }, sending)
  expect(request).toMatchObject({
    agree: true,
    bankUserId: 'LF7',
    roleType: '一般纳税人',
    capital: 500,
    businessStartTime: '2019-05-20',
    addressName: '安徽省芜湖市鸠江区',
    addressArea: '鸠江区',
    address: '映川路8号',
    magstreetName: '',
    jyzuzhxsName: '有限责任公司',
    tradetypeName: '制造业',
    industrycodeName: '金属制品业',
    xwqybzhiName: '否',
    shangsbzName: '是',
    xiaoshgmName: '1000(含)-10000万元',
    branchBankCode: 'ICBC',
    taxRate: '',
    businessAttachmentIds: 1,
    juridicalCardFrontAttachmentId: 2,
    juridicalCardBackAttachmentId: 3,
    entrustAttachmentIds: '4,5',
    entrustAttachmentName: '4.png',
    transportBusinessLicense: 6,
    operator: '顾岚',
    operatorMobile: '13800000025',
    smsid: 'SMS1',
    verifyCode: '246810',
  })
  // The bank's fields move into an object of their own. Its `reserveMobile` is the phone of the
  // acting user, not something from the record.
  expect(request.sysCompanyBankInfoDTO).toEqual({
    companyBankNo: '1307',
    branchBankName: '工商银行',
    companyBankCode: 'ICBC',
    subBranchBankName: '鸠江支行',
    branchBankNo: '102',
    province: '安徽省',
    city: '芜湖市',
    reserveMobile: '13800000025',
  })
  // The rows must come back without the picture objects that the stored ones carry.
  expect(asItCame([request.shareholderslist, request.beneflist])).toEqual([[person, company], [beneficiary]])
  // `toMatchObject` ignores surplus fields, so those that exist only on the form, or are sent
  // under another name, are ruled out one by one.
  for (const field of [
    'companyBankNo',
    'idCardPic',
    'businessPic',
    'entrustAttachments',
    'code',
    'shareholders',
    'addressRegion',
    'agreed',
  ]) {
    expect(request).not.toHaveProperty(field)
  }
})

test('the short form sends what it does not show exactly as it was loaded', () => {
  const record = { ...stored, tradetypeName: '制造业' }
  // An empty list stands for one that wasn't loaded. No label can be found in it, so the stored
  // name has to be sent.
  const lists = { ...sending.lists, tradetype: { options: [] } }
  // Without rows on the form, the owners' lists of the record pass through untouched, pictures
  // included.
  expect(companyAccountRequest(companyAccountForm(record, { short: true }), { ...sending, lists })).toMatchObject({
    tradetypeName: '制造业',
    shareholderslist: stored.shareholderslist,
    beneflist: stored.beneflist,
  })
})

test('the bank gets the region of an address once, though a licence has it, too', () => {
  const form = { ...companyAccountForm(stored), address: '安徽省芜湖市鸠江区映川路8号' }
  // Here the province is missing from the text, yet city and district must still be cut off.
  form.beneficiaries![0].benefstreet = '芜湖市弋江区九华南路'
  const { address, magstreet, beneflist } = companyAccountRequest(form, sending)
  // The record has no `magstreet`, and it stays undefined instead of turning into an empty text.
  expect([address, magstreet, beneflist?.[0].benefstreet]).toEqual(['映川路8号', undefined, '九华南路'])
})

test("a person's record fills nothing in, and there is a row of each kind to begin with", () => {
  const form = companyAccountForm({ ...stored, roleType: '个人' })
  // Arrays must match in length, so this expects exactly one row of each kind, with no id yet.
  const [shareholders, beneficiaries] = [[{ id: null }], [{ id: null }]]
  expect(form).toMatchObject({ addressRegion: [], branchBankAdress: [], jyzuzhxs: '', shareholders, beneficiaries })
  expect(form.name).toBeUndefined()
})

test('a new licence brings its own validity, but not the kind of company; without it all of that is empty', () => {
  const form = { ...companyAccountForm(stored), type: '私营企业' }
  const licence = filling(form, licenceTexts)
  // The recognised `type` is left out by `licenceTexts`, so the typed one stays. The start is
  // rewritten with dashes, while a word such as "长期" is kept.
  licence.onRecognised({ name: '映川', type: 4, businessStartTime: '20200520', businessEndTime: '长期' })
  expect(form).toMatchObject({ type: '私营企业', businessStartTime: '2020-05-20', businessEndTime: '长期' })
  // Emptying goes by the keys of `licenceTexts`, not by their values. So `type` is cleared
  // although it is undefined there, and the region, which isn't among the keys, remains.
  licence.onEmptied()
  expect(form).toMatchObject({
    name: '',
    type: '',
    businessStartTime: '',
    addressRegion: ['安徽省', '芜湖市', '鸠江区'],
  })
})
