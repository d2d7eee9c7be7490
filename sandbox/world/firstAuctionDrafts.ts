/*
 * Seeds sessions of the seller as a side effect of being imported. Each one is first made by
 * addDraft from a full set of terms, and then a status and times are laid over it where it should
 * be past the draft stage. One proof of ownership is stored once and shared by the lots and the
 * sessions. At the end the seller is passed to authenticate and then to authorise.
 */
import type { LotForm, SessionMember } from '../../src/api/records/auction.ts'
import { addDraft } from './auctionDrafts.ts'
import { AUCTION_STATUS, type Session } from './auctions.ts'
import { DAY, HOUR, now } from './basics.ts'
import { auctioneer, buyer, seller } from './companies.ts'
import { keepPicture } from './files.ts'
import { staffOf } from './people.ts'
import { authenticate, authorise } from './signing.ts'

/** The first sessions in the lists of the seller and the auction company, with at least one for each status. */

const paper = String(keepPicture('所有权证明.svg').id)

/**
 * Weight and prices are strings here because the lot has the shape of the form, unlike the numeric
 * lots of running auctions.
 */
const lot = (breed: string, spec: string, weight: string, startPrice: string): LotForm => ({
  breed,
  grandBreed: '建材',
  spec,
  weight,
  weightUnit: '吨',
  dishType: 0,
  deliveryType: 0,
  sellerMaterialName: '北岭唐山库',
  deliveryCity: '河北省唐山市丰润区',
  deliveryDeadlineNote: '成交后10天内提清',
  startPrice,
  priceRange: '10.00',
  estimatePrice: '',
  remark: '按现状交付',
  subject: `<p>${breed}，规格${spec}，室内堆放，无锈蚀。</p>`,
  ownershipMaterialId: paper,
})

/**
 * Takes the first person on the buyer's staff, so the buyer needs at least one or this
 * destructuring throws during import.
 */
const [{ userId, userName, mobile }] = staffOf(buyer)
const member: SessionMember = {
  companyId: buyer.id,
  companyName: buyer.name,
  address: buyer.address,
  userId,
  userName,
  userPhone: mobile,
  businessScope: '钢结构制作和安装',
}

/**
 * With isSpecify 0 the session is limited to the one invited member. With any other value the
 * spread of false adds nothing, so the list is absent rather than empty.
 */
function add(auctionSessionName: string, lots: LotForm[], about: Partial<Session> = {}, isSpecify = 1): void {
  const session = addDraft(
    {
      auctionSessionName,
      auctionCompanyId: auctioneer.id,
      auctionCompanyName: auctioneer.name,
      isSpecify,
      startAuctionEnrollNum: '2',
      remind: '请提前预约看货',
      publicityStartPrice: 0,
      publicityWinBidMemeber: 0,
      publicityBidPrice: 0,
      auctionContacts: '周强',
      auctionMobile: '13800000003',
      previewTimeBegin: now() + DAY,
      previewTimeEnd: now() + 4 * DAY,
      previewAddress: '河北省唐山市丰润区北岭大街6号',
      attachs: paper,
      auctionDishList: lots,
      ...(isSpecify === 0 && { auctionSessionSpecifyCompanyList: [member] }),
    },
    seller,
  )
  // Changes the stored session in place. An empty about leaves it just as addDraft made it.
  Object.assign(session, about)
}

/** A published session that begins after so many milliseconds. */
const published = (begin: number): Partial<Session> => ({
  publishTime: now() - 2 * DAY,
  beginTime: now() + begin,
  endTime: now() + begin + 2 * HOUR,
  realEndTime: now() + begin + 2 * HOUR,
  signUpEndTime: now() + begin,
  delayPeriod: 3,
})

add('北岭积压盘螺竞卖', [lot('盘螺', 'HRB400E Φ8', '68.5', '3050.00')], {
  ...published(-2 * DAY),
  status: AUCTION_STATUS.failed,
})
// Began an hour ago and would end an hour from now, so the pause falls in the middle of its
// running time.
add('北岭库存中厚板竞卖', [lot('中厚板', '20×2000×8000', '126.4', '3320.00')], {
  ...published(-HOUR),
  status: AUCTION_STATUS.paused,
})
// A session with a change or an ending under way also carries statusBefore, the status it had
// until then.
add('北岭尾料螺纹钢竞卖', [lot('螺纹钢', 'Φ25×9m', '92.16', '2980.00')], {
  ...published(3 * DAY),
  status: AUCTION_STATUS.changing,
  statusBefore: AUCTION_STATUS.published,
})
add('北岭镀锌管竞卖', [lot('镀锌管', 'DN100×6m', '33.2', '4150.00')], {
  ...published(2 * DAY),
  status: AUCTION_STATUS.ending,
  statusBefore: AUCTION_STATUS.published,
})
add(
  '北岭定尺H型钢定向竞卖',
  [lot('H型钢', '300×300×12m', '87.6', '3260.00')],
  { status: AUCTION_STATUS.atAuctionCompany },
  0,
)
add('北岭冬储余料竞卖', [lot('螺纹钢', 'Φ16×12m', '54.8', '3010.00'), lot('线材', 'HPB300 Φ10', '21.5', '2990.00')])

authenticate(seller)
authorise(seller)
