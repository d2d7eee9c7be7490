/*
 * Seeds auctions that are still to come, running or over, together with companies that bid in
 * them. No session here overrides the status, so they all are published, and how far each has got
 * shows only in its times, which are offsets from the moment of import. Lots are built first, with
 * their bids, and are then handed to addSession, which adds the general terms and appends the
 * session to the shared list. The order of the calls therefore decides the codes of both lots and
 * sessions.
 */
import { AUCTION_STATUS, type Bid, type Lot, type Session, sessions, SIGN_UP } from './auctions.ts'
import { DAY, HOUR, newId, now } from './basics.ts'
import { auctioneer, companies, company, type Company, works } from './companies.ts'
import { keepPicture } from './files.ts'
import { addPerson } from './people.ts'

/**
 * The first sessions for bidders, and two companies that bid against each other. Nothing else makes orders for them.
 */

const MANAGER = { password: 'Steel2026', registerProveType: 2, certified: true, role: '管理员' } as const

const pipeMaker = company('澄江钢管有限公司', '一般纳税人', '91320281MA1CJ0050D', '江苏省无锡市江阴市澄江中路50号')
const forge = company('磐石锻造有限公司', '一般纳税人', '91330200MA1PS0051F', '浙江省宁波市北仑区磐石路51号')
/** has earlier bids, so that its lists are not empty */
const dealer = company('东澜再生资源有限公司', '贸易商', '91310000MA1DL0052H', '上海市宝山区东澜路52号')
// The dealer gets no person below; it serves only as a party to sign-ups and bids.
companies.push(pipeMaker, forge, dealer)

addPerson({ ...MANAGER, mobile: '13800000050', userName: '江澄', company: pipeMaker, cardNumber: '320281198406125017' })
addPerson({ ...MANAGER, mobile: '13800000051', userName: '潘岩', company: forge, cardNumber: '330206198111035132' })

const yard = keepPicture('现场照片.svg')
const appraisal = keepPicture('评估报告.svg')

/**
 * Runs on across sessions, so that no two lots made here share a dishCode: the first is PP000001,
 * the next PP000002.
 */
let count = 0

/**
 * The estimate follows the start price, 2480 giving 2600, unless about brings its own, as for the
 * crane at 168,000. Since about is spread last, it can replace any default, including the empty
 * bids.
 */
function lot(breed: string, spec: string, weight: number, startPrice: number, about: Partial<Lot> = {}): Lot {
  const id = newId()
  return {
    id,
    dishCode: `PP${String(++count).padStart(6, '0')}`,
    breed,
    grandBreed: '废钢',
    spec,
    weight,
    weightUnit: '吨',
    taxRate: 13,
    dishType: 0,
    deliveryType: 0,
    deliveryCity: '安徽省马鞍山市雨山区',
    sellerMaterialName: '南屏一号库',
    deliveryDeadlineNote: '成交后7天内提清',
    startPrice,
    priceRange: 10,
    estimatePrice: startPrice + 120,
    estimateAttachment: appraisal,
    bids: [],
    subject: `<p>${breed}，规格${spec}，堆放于南屏一号库，按现状交付。</p><p>请在预展期间到现场看货，过磅以库区地磅为准。</p>`,
    ...about,
  }
}

/**
 * Expects the bids newest first, which means highest first. The first gets the time end and each
 * further one is seven minutes older: with 2640, 2620 and 2600, the last was made 14 minutes
 * before end.
 */
const bidsOf = (end: number, ...bids: [by: Company, price: number][]): Bid[] =>
  bids.map(([by, price], index) => ({ by, price, time: end - index * 7 * 60_000 }))

/**
 * Both times are offsets from now, negative for the past. Terms are merged separately after about,
 * so a caller changes single terms through the last parameter without losing the others.
 */
function addSession(
  auctionSessionName: string,
  [begin, end]: [begin: number, end: number],
  lots: Lot[],
  about: Partial<Session> = {},
  terms: Session['terms'] | object = {},
): Session {
  // The start also sets the publication, the preview and the end of sign-ups. A session that
  // begins in 5 hours closes its sign-ups in 4.5. The date in the code is the UTC day of this
  // time, and its number counts all sessions already in the list.
  const beginTime = now() + begin
  const session: Session = {
    id: newId(),
    code: `PM${new Date(beginTime).toISOString().slice(2, 10).replaceAll('-', '')}${String(sessions.length + 1).padStart(3, '0')}`,
    owner: works,
    auctionCompany: auctioneer,
    status: AUCTION_STATUS.published,
    publishTime: beginTime - 3 * DAY,
    beginTime,
    endTime: now() + end,
    realEndTime: now() + end,
    signUpEndTime: beginTime - HOUR / 2,
    delayPeriod: 1,
    isUntended: true,
    signUpDeposit: 0,
    lots,
    signUps: [],
    stars: new Set(),
    lookers: 0,
    ...about,
    terms: {
      auctionSessionName,
      isSpecify: 1,
      startAuctionEnrollNum: 1,
      publicityStartPrice: 0,
      publicityBidPrice: 0,
      publicityWinBidMemeber: 0,
      auctionContacts: '沈槐',
      auctionMobile: '13800000006',
      previewTimeBegin: beginTime - 2 * DAY,
      previewTimeEnd: beginTime - DAY,
      previewAddress: '安徽省马鞍山市雨山区南屏一号库',
      remind: '请提前到现场看货',
      sysAttachmentList: [yard],
      ...terms,
    },
  }
  sessions.push(session)
  return session
}

/** Sign-ups of companies that can bid. */
const approved = (): Session['signUps'] =>
  [pipeMaker, forge, dealer].map(by => ({
    id: newId(),
    by,
    time: now() - 2 * DAY,
    status: SIGN_UP.approved,
    deposit: 0,
    hasDeposit: 0,
  }))

/** Open for sign-ups: with a deposit, and without. */
addSession('南屏废钢边角料竞卖', [5 * HOUR, 8 * HOUR], [lot('重废', '≥6mm', 120, 2480)], { signUpDeposit: 5000 })
addSession(
  '南屏积压卷板尾料竞卖',
  [2 * DAY, 2 * DAY + 3 * HOUR],
  [lot('热轧卷板', '3.0×1250×C', 46.38, 2950), lot('冷轧卷板', '1.2×1250×C', 28.5, 3380)],
)

/** Running: several lots, one of them without a bid; and one whose prices and winner are hidden. */
addSession(
  '南屏剪切料专场',
  [-2 * HOUR, 4 * HOUR],
  [
    lot('剪切料', '≤800×400mm', 85.6, 2600, {
      bids: bidsOf(now() - HOUR, [dealer, 2640], [forge, 2620], [dealer, 2600]),
    }),
    lot('钢筋头', '≤500mm', 32.2, 2550),
    lot('报废行车', '50吨双梁', 78, 168_000, { dishType: 1, priceRange: 1000, estimatePrice: 182_000 }),
  ],
  { signUps: approved(), lookers: 12 },
)
// The three flags set to 1 override the zeros in the default terms, which hides start price, bids
// and winner.
addSession(
  '南屏模具钢保密竞卖',
  [-HOUR, DAY + 2 * HOUR],
  [lot('模具钢', 'Cr12MoV Φ80', 12.36, 8600, { priceRange: 50 })],
  { signUps: approved() },
  {
    publicityStartPrice: 1,
    publicityBidPrice: 1,
    publicityWinBidMemeber: 1,
  },
)

/** Over: with a deal, with a hidden one, and without any bid. */
addSession(
  '南屏轧辊竞卖',
  [-3 * DAY, -3 * DAY + 2 * HOUR],
  [
    lot('废轧辊', 'Φ650', 64.2, 3150, {
      bids: bidsOf(now() - 3 * DAY + HOUR, [pipeMaker, 3260], [forge, 3240], [dealer, 3200], [pipeMaker, 3160]),
    }),
  ],
  { signUps: approved(), lookers: 36 },
)
// The newest bid lies one hour after the start of a two-hour session, so both bids fall within its
// running time.
addSession(
  '南屏铜排保密竞卖',
  [-5 * DAY, -5 * DAY + 2 * HOUR],
  [
    lot('废铜排', '一级', 3.2, 61_000, {
      priceRange: 500,
      bids: bidsOf(now() - 5 * DAY + HOUR, [forge, 62_500], [pipeMaker, 62_000]),
    }),
  ],
  { signUps: approved() },
  { publicityStartPrice: 1, publicityBidPrice: 1, publicityWinBidMemeber: 1 },
)
addSession('南屏氧化铁皮竞卖', [-4 * DAY, -4 * DAY + 2 * HOUR], [lot('氧化铁皮', '含水≤5%', 210, 620)], {
  signUps: approved(),
})
