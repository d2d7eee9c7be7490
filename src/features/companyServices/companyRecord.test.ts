/*
 * Checks how a stored company record is prepared for its pages: which licences are reported as
 * expired, when a membership can end, and how texts and pictures are filled in. Most cases give
 * just the fields they are about. Where the long-term mark, the company type or the original
 * capital matters, a role is given as well, because the mark stays undefined without one.
 */
import dayjs from 'dayjs'
import { expect, test } from 'vitest'
import { fieldAsItCame, inForm } from '@/api/inForm'
import type { CompanyRecord } from '@/api/records/certification'
import { canCancel, certificationDetail, companyOf } from './companyRecord'

const [yesterday, today, tomorrow] = [-1, 0, 1].map(days => dayjs().add(days, 'day').format('YYYY-MM-DD'))

// On its last day the business licence already counts as run out, the other two not until the day
// after. The date 1970-01-01 stands for one that was never set and must not raise a note.
test.each([
  [yesterday, true, true],
  [today, true, false],
  [tomorrow, false, false],
  ['1970-01-01', false, false],
  [undefined, false, false],
])('licences that end on %s: the business licence has run out %s, the others %s', (end, business, others) => {
  expect(
    certificationDetail({ businessEndTime: end, transportBusinessEndTime: end, auctionApprovalCertEndTime: end }),
  ).toMatchObject({
    showErrorMsgFompany: business,
    showErrorMsgFortransportBusinessTime: others,
    showErrorMsgForauctionApprovalCertTime: others,
  })
})

// Statuses 1 and 3 block the end of an approved membership; a missing status doesn't.
test.each([
  ['审批通过', 0, true],
  ['审批通过', 1, false],
  ['审批通过', 2, true],
  ['审批通过', 3, false],
  ['审批通过', undefined, true],
  ['待审核', 2, false],
  [undefined, 2, false],
])('a membership that is %s, with the account at %s, can end: %s', (approvalStatus, bankOpenStatus, possible) => {
  expect(canCancel({ approvalStatus, bankOpenStatus })).toBe(possible)
})

test('a natural person has nothing on the pages of a company', () => {
  const person: CompanyRecord = {
    id: 5,
    name: '孙建国',
    roleType: '个人',
    type: '个人',
    isLongTerm: '是',
    approvalStatus: '审批通过',
  }
  expect(companyOf(person)).toEqual({})
  expect(certificationDetail(person)).toEqual(certificationDetail(null))
  // toEqual treats an undefined property like an absent one, so this line demands that the key
  // itself is gone.
  expect(certificationDetail(person)).not.toHaveProperty('name')
})

// A type that isn't among the offered ones is shown as undefined. Any long-term mark other than
// '否' becomes '是', as '长期' does here.
test.each([
  [
    { isLongTerm: '否', type: '私营企业' },
    { isLongTerm: '否', type: '私营企业' },
  ],
  [
    { isLongTerm: '是', type: '合伙企业' },
    { isLongTerm: '是', type: undefined },
  ],
  [{ isLongTerm: '长期' }, { isLongTerm: '是' }],
])('of %j the page shows %j', (record, shown) => {
  expect(certificationDetail({ roleType: '贸易商', ...record })).toMatchObject(shown)
})

test('the capital can be shown as the record gives it', async () => {
  const { data } = await inForm('company_detail', { data: { roleType: '贸易商', capital: '5000.00' } })
  // The original text, with its two decimals, must still be found after the record was copied by
  // both companyOf and certificationDetail.
  expect(fieldAsItCame(certificationDetail(data), 'capital')).toBe('5000.00')
}, 30_000)

test('an auctioneer has his pictures in their places, and a company without any has one blank', () => {
  const [front, licence] = [
    { id: 1, path: '/1.png' },
    { id: 2, path: '/2.png' },
  ]
  const auctioneer = {
    name: '沈槐',
    cardEndTime: '1970-01-01',
    cardFrontAttachment: front,
    auctioneerLicenseAttachments: [licence],
  }
  expect(certificationDetail({ roleType: '拍卖企业', auctioneerDTO: [auctioneer] }).auctioneerDTO).toMatchObject([
    { name: '沈槐', cardEndTime: '', idCardPic: { front, back: undefined }, auctioneerLicense: licence },
  ])
  // The empty list is replaced by one blank auctioneer, so the page still has an entry to show.
  expect(certificationDetail({ roleType: '拍卖企业', auctioneerDTO: [] }).auctioneerDTO).toEqual([{ idCardPic: {} }])
})
