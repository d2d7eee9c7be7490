/*
 * Pins the order and the choice of checks for opening an account, proving an identity and changing
 * the data, and then the request built from the form. The cases start from one stored record,
 * turned into a valid form, and spoil a few fields. `firstWrong` gives the first failing check, so
 * the expected text also shows which check comes earlier.
 */
import { expect, test } from 'vitest'
import { firstWrong } from '@/composables/useForm'
import {
  type PersonAccountForm,
  personAccountForm,
  personAccountRequest,
  changeChecks,
  identityChecks,
  openingChecks,
} from './form'

const picture = (id: number) => ({ id, path: `/${id}.png` })

const stored = {
  id: 3,
  name: '王新',
  cardNumber: '340102199704305310',
  cardEndTime: '长期',
  contactAddress: '长江东路20号',
  cardFrontAttachment: picture(1),
  cardBackAttachment: picture(2),
  cardFaceAttachment: picture(3),
  isLfUpdate: 1,
  bankCardNo: '6222020000000000020',
  bankName: '工商银行',
  bankCode: 'ICBC',
  reserveMobile: '13800000020',
  job: '40000',
  province: '安徽省',
  city: '合肥市',
  area: '瑶海区',
  industrycategoryName: '制造业',
  industrycodeName: '金属制品业',
  workunit: '松涧加工厂',
  workaddress: '松涧路66号',
  worktelephone: '11800000020',
  zipcode: '230011',
  mailbox: 'wang.xin@song-jian.com.cn',
}
/**
 * The stored record has no SMS code, so the form starts with an empty one; it is added here to let
 * the unchanged form pass.
 */
const good = { ...personAccountForm(stored, true), code: '246810' }

// Many rows spoil two fields, and the text belongs to the one checked first. An empty `bankName`
// is reported only once the card number is right, for example.
test.each<[Partial<PersonAccountForm>, string | undefined]>([
  [{}, undefined],
  [{ agreed: false, name: '' }, '请先阅读并同意协议内容!'],
  [{ cardStartTime: '2020-05-07', cardEndTime: '2020-05-06' }, '失效日期需大于生效日期'],
  [{ bankCardNo: '6222 0200', bankName: '' }, '银行卡号不正确'],
  [{ bankName: '', reserveMobile: '' }, '所属银行不能为空'],
  [{ bankName: '工商银行(合肥)' }, '所属银行不正确'],
  [{ reserveMobile: '12800000020', worktelephone: '' }, '预留手机号不正确'],
  [{ worktelephone: '055162200000', job: '' }, '单位电话格式不正确'],
  [{ job: '', address: '' }, '职业不能为空'],
  [{ address: '', industrycategoryName: '' }, '所在地区不能为空'],
  [{ industrycategoryName: '', industrycodeName: '' }, '行业类别不能为空'],
  [{ industrycodeName: '', workunit: '' }, '所属行业不能为空'],
  [{ zipcode: '2300110', mailbox: '' }, '邮编格式不正确'],
  [{ mailbox: 'wang.xin@songjian', code: '' }, '邮箱格式不正确'],
  [{ code: '24681' }, '验证码不正确'],
])('who opens an account with %j: %s', (change, text) => {
  expect(firstWrong({ ...good, ...change }, openingChecks)?.text).toBe(text)
})

// The stored record has `isLfUpdate` 1, so another identity number is refused before it is found
// empty. With 0 there is no account yet, and the ordinary check for an empty number answers.
// Agreement, bank card and contact address aren't part of this step.
test.each<[Partial<PersonAccountForm>, string | undefined]>([
  [{ agreed: false, cardStartTime: '2020-05-07', cardEndTime: '', bankCardNo: '' }, undefined],
  [{ cardNumber: '' }, '不支持变更身份证信息!'],
  [{ cardNumber: '', isLfUpdate: 0 }, '身份证号不能为空'],
  [{ contactAddress: '' }, undefined],
  [{ cardEndTime: '2020-05-06' }, '身份证已过期，请重新上传'],
])('who says who he is with %j: %s', (change, text) => {
  expect(firstWrong({ ...good, ...change }, identityChecks(stored.cardNumber))?.text).toBe(text)
})

test('a change wants the face before the identity card, and without an account nothing of the bank', () => {
  // Both pictures are missing, so the first text shows that the face check stands before the
  // identity card.
  const wrong = { ...good, facePic: undefined, idCardPic: {} }
  expect(firstWrong(wrong, changeChecks(true))?.text).toBe('请上传人脸照片')
  expect(firstWrong({ ...wrong, facePic: picture(4) }, changeChecks(true))?.text).toBe('请上传身份证照片正反面')
  expect(firstWrong({ ...good, bankCardNo: '' }, changeChecks(true))?.text).toBe('银行卡号不能为空')
  expect(firstWrong({ ...good, bankCardNo: '' }, changeChecks(false))).toBeUndefined()
})

test('sends the whole record back with what was changed, and the region once', () => {
  // The typed address begins with the region, which is cut off again, so `contactAddress` equals
  // the stored one. The region is still sent in its own fields and joined in `address`.
  const entered = { ...good, workunit: '青禾', contactAddress: '安徽省合肥市瑶海区长江东路20号' }
  expect(personAccountRequest(entered, '13900000020')).toEqual({
    ...stored,
    cardStartTime: undefined,
    workunit: '青禾',
    address: '安徽省合肥市瑶海区',
    mobile: '13900000020',
    cardFrontAttachmentId: 1,
    cardBackAttachmentId: 2,
    cardFaceAttachmentId: 3,
    verifyCode: '246810',
  })
})
