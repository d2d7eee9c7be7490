/*
 * Follows a person's certification from the stored record through the form and its checks to the
 * data that are sent. The checks run on one valid form with a few fields changed, the sending on a
 * record that also holds bank fields.
 */
import dayjs from 'dayjs'
import { expect, test } from 'vitest'
import { firstWrong } from '@/composables/useForm'
import { personCertification, personChecks, type PersonForm, personForm } from './person'

const day = (offset: number) => dayjs().add(offset, 'day').format('YYYY-MM-DD')
const [front, back] = [
  { id: 7, path: '/front.png' },
  { id: 8, path: '/back.png' },
]

/**
 * The card ends today, which still counts as valid.
 */
const good: PersonForm = {
  name: '王新',
  cardNumber: '34010219970430531X',
  cardStartTime: '2020-05-06',
  cardEndTime: day(0),
  contactAddress: '合肥市',
  idCardPic: { front, back },
}

// Where a row breaks several rules, the expected text is that of the earliest check: dates of
// yesterday to two days ago are both reversed and expired, but are reported as reversed. Both
// dates may be empty.
test.each<[Partial<PersonForm>, string | undefined]>([
  [{}, undefined],
  [{ cardStartTime: '', cardEndTime: '' }, undefined],
  [{ cardEndTime: '长期' }, undefined],
  [{ name: '', cardNumber: '' }, '姓名不能为空'],
  [{ cardNumber: '' }, '身份证号不能为空'],
  [{ cardNumber: '3401021997043053' }, '身份证号不正确'],
  [{ contactAddress: '', idCardPic: {} }, '联系地址不能为空'],
  [{ idCardPic: { front } }, '请上传身份证照片正反面'],
  [{ cardStartTime: day(-1), cardEndTime: day(-2) }, '失效日期需大于生效日期'],
  [{ cardEndTime: day(-1) }, '身份证已过期，请重新上传'],
])('a form with %j: %s', (change, text) => {
  expect(firstWrong({ ...good, ...change }, personChecks)?.text).toBe(text)
})

test('sends the stored record back with what was changed, but nothing of the bank account', () => {
  const stored = {
    id: 3,
    name: '王新',
    contactAddress: '合肥市',
    cardFrontAttachment: front,
    isUpdate: 1,
    bankName: '工商银行',
    bankCardNo: '6222',
  }
  const form = { ...personForm(stored), contactAddress: '芜湖市' }
  // The number is empty because the form's default fills the gap in the record. The ids 7 and 8
  // come from the pictures, one stored and one added on the form.
  expect(personCertification({ ...form, idCardPic: { ...form.idCardPic, back } }, '13800000001')).toEqual({
    id: 3,
    name: '王新',
    cardNumber: '',
    contactAddress: '芜湖市',
    isUpdate: 1,
    cardFrontAttachment: front,
    mobile: '13800000001',
    cardFrontAttachmentId: 7,
    cardBackAttachmentId: 8,
    cardFaceAttachmentId: '',
  })
})

test('a date that the platform never set is none: such a card has not run out', () => {
  // Taken as a real date, 1970 would be reported as an expired card.
  const form = personForm({ ...good, cardFrontAttachment: front, cardBackAttachment: back, cardEndTime: '1970-01-01' })
  expect(form.cardEndTime).toBeUndefined()
  expect(firstWrong(form, personChecks)).toBeUndefined()
})
