/*
 * Sends stored sessions through the form and out again, and tries the checks on them. The first
 * test compares what `sessionRequest` makes of `storedSession` with the data that went in. The
 * tables change a few fields of one session and expect the text of the first failing check, or
 * undefined if all pass. The shared `session` with its `lot` passes in the 'change' mode, so a
 * text that comes up is due to the change.
 */
import { expect, test } from 'vitest'
import type { AuctionSession, SessionDish } from '@/api/records/auction'
import { firstWrong } from '@/composables/useForm'
import { sessionChecks, type SessionMode, sessionRequest, storedSession } from './sessionForm'

const file = { id: 7, path: '/7.png' }
/** The first days of a month to come. */
const day = (date: number, ...time: number[]) => new Date(2054, 4, date, ...(time as [number])).getTime()

/**
 * dishType 0 makes the weight mandatory. An estimatePrice of 0 means none, so this lot needs no
 * valuation file.
 */
const lot: SessionDish = {
  id: 3,
  dishCode: 'PP3',
  breed: '盘螺',
  grandBreed: '建材',
  spec: 'Φ8',
  sellerMaterialName: '北岭唐山库',
  deliveryCity: '唐山市',
  weight: 68.5,
  weightUnit: '吨',
  dishType: 0,
  deliveryType: 0,
  deliveryDeadlineNote: '10天',
  estimatePrice: 0,
  startPrice: 3050,
  priceRange: 10,
  subject: '<p>室内堆放</p>',
  ownershipMaterialAttachment: file,
}
/**
 * isSpecify 1 means no, so the session needs no member list. The preview from day 1 to the end of
 * day 3 counts as 2 days, just enough.
 */
const session: AuctionSession = {
  id: 1,
  auctionSessionCode: 'JM1',
  auctionSessionName: '北岭盘螺',
  status: 0,
  auctionCompanyId: 5,
  auctionCompanyName: '公槌',
  isSpecify: 1,
  startAuctionEnrollNum: 2,
  publicityStartPrice: 0,
  publicityWinBidMemeber: 0,
  publicityBidPrice: 1,
  delayPeriod: 5,
  auctionContacts: '周强',
  auctionMobile: '13800000003',
  previewTimeBegin: day(1),
  previewTimeEnd: day(3, 23, 59, 59),
  previewAddress: '北岭大街6号',
  sysAttachmentList: [file],
  auctionDishList: [lot],
}

test('a stored session goes back as it came, and 0 for a figure that nobody has given means none', () => {
  const weightless = {
    ...lot,
    dishType: 1,
    weight: 0,
    estimatePrice: 2600.5,
    estimateAttachment: { id: 8, path: '/8.png' },
  }
  // The second argument supplies id, code and delay period, for which the form data have no
  // fields.
  const sent = sessionRequest(storedSession({ ...session, auctionDishList: [lot, weightless] }), session)
  expect(sent).toMatchObject({
    id: 1,
    auctionSessionCode: 'JM1',
    auctionCompanyName: '公槌',
    isSpecifyName: '否',
    publicityStartPriceName: '是',
    publicityBidPriceName: '否',
    delayPeriodName: '5分钟/次',
    attachs: '7',
    auctionDishList: [
      {
        id: 3,
        dishCode: 'PP3',
        subject: '<p>室内堆放</p>',
        weight: 68.5,
        estimatePrice: '',
        startPrice: '3050.00',
        ownershipMaterialId: '7',
      },
      { weight: '', estimatePrice: '2600.50', estimateAttachmentId: '8', approvalMaterialId: '' },
    ],
  })
  // With isSpecify 1 the key must be absent. With 0 it is sent, even if the list is empty.
  expect(sent).not.toHaveProperty('auctionSessionSpecifyCompanyList')
  // Files of a lot go out as ids only, so the stored object must not slip through with the other
  // fields.
  expect(sent.auctionDishList[0]).not.toHaveProperty('ownershipMaterialAttachment')
  expect(sessionRequest(storedSession({ ...session, isSpecify: 0 }), session).auctionSessionSpecifyCompanyList).toEqual(
    [],
  )
})

type Changes = Partial<AuctionSession> & { lot?: Partial<SessionDish> }

/**
 * `changes` go into the one lot, all else into the session. `others` is spread last, so an
 * auctionDishList among them replaces that lot; the row without any lots relies on this.
 */
const wrongIn = (mode: SessionMode, { lot: changes, ...others }: Changes) => {
  const data = storedSession({ ...session, auctionDishList: [{ ...lot, ...changes }], ...others })
  return firstWrong(data, sessionChecks(data, mode))?.text
}

// A preview that ends on day 2 spans 1 day and fails. The yard name of 15 characters passes, the
// one of 16 doesn't. The weight 1.23456 has one decimal too many, and the step 1234567 one digit
// too many.
test.each<[Changes, string | undefined]>([
  [{}, undefined],
  [{ auctionSessionName: '' }, '场次名称不能为空'],
  [{ startAuctionEnrollNum: 0 }, '起拍报名数不能为空'],
  [{ startAuctionEnrollNum: 2.5 }, '请输入正整数'],
  [{ auctionCompanyId: undefined, auctionCompanyName: '', auctionDishList: [] }, undefined],
  [{ previewTimeBegin: undefined }, '请选择预展时间'],
  [{ previewTimeEnd: undefined }, '请选择预展时间'],
  [{ previewTimeEnd: day(2, 23, 59, 59) }, '周期不得低于2日'],
  [{ sysAttachmentList: null }, '请上传附件'],
  [{ isSpecify: 0, auctionSessionSpecifyCompanyList: [] }, undefined],
  [{ isSpecify: 0, auctionSessionSpecifyCompanyList: [{ companyName: '青禾' }, {}] }, '请选择会员'],
  [{ isSpecify: 1, auctionSessionSpecifyCompanyList: [{}] }, undefined],
  [{ lot: { sellerMaterialName: '北岭钢铁贸易有限公司唐山丰润库' } }, undefined],
  [{ lot: { sellerMaterialName: '北岭钢铁贸易有限公司唐山丰润一库' } }, '最多输入15位'],
  [{ lot: { weight: 0 } }, '请输入重量'],
  [{ lot: { weight: 0, dishType: 1 } }, undefined],
  [{ lot: { weight: 1.23456 } }, '重量请保留6位正整数,4位小数'],
  [{ lot: { deliveryType: undefined } }, '请选择提货方式'],
  [{ lot: { estimatePrice: 2600 } }, '请上传评估附件'],
  [{ lot: { estimatePrice: 2600, estimateAttachment: file } }, undefined],
  [{ lot: { ownershipMaterialAttachment: null } }, '请上传所有权证明材料'],
  [{ lot: { startPrice: 0 } }, '金额不能为0'],
  [{ lot: { priceRange: 1234567 } }, '金额请保留6位正整数,2位小数'],
  [{ lot: { priceRange: 0 } }, '金额不能为0'],
])('a session with %j: %s', (changes, text) => {
  expect(wrongIn('change', changes)).toBe(text)
})

// What nobody can change there holds it up only where the platform would refuse it.
test.each<[Changes, string | undefined]>([
  [{ auctionSessionName: '', startAuctionEnrollNum: 0, lot: { estimatePrice: 2600 } }, undefined],
  [{ auctionContacts: '' }, '请输入联系人'],
  [{ lot: { sellerMaterialName: '北岭钢铁贸易有限公司唐山丰润一库' } }, '最多输入15位'],
])('a session that starts again with %j: %s', (changes, text) => {
  // Name, enrolment number and valuation file go unchecked here, but contact and yard name still
  // count.
  expect(wrongIn('restart', changes)).toBe(text)
})
