/*
 * Keeps the sandbox's shops, and the requests that companies have to decide, in two arrays in
 * memory. A request carries its effect as a closure in `approve`, so asking to follow a shop or to
 * get a deposit back changes neither until judgeRequest accepts it. Whether a company follows a
 * shop is worked out on each read, from the shop's followers and the open requests. The seeds at
 * the end run on import, and their order matters: the shops have to exist before the followers are
 * added.
 */
import type { FreightPrice, ReceiptPrice, ShopFlow, ShopInfo, ShopProfile } from '../../src/api/records/shops.ts'
import { refuse } from '../contract.ts'
import { svg } from '../pictures.ts'
import { DAY, findById, HOUR, newId, now } from './basics.ts'
import { auctioneer, buyer, carrier, companies, type Company, recycler, seller, works } from './companies.ts'
import { accountAt, free, freezeIn, type Holder, holderOf, nameOf } from './custody.ts'
import { filesOf, keepPicture } from './files.ts'
import { foundry, mill } from './listings.ts'
import { sendMessage, tellCompany } from './messages.ts'
import { contactOf, type Person, staffOf } from './people.ts'

/** The shop of a company. Its tax rates are in the company's record, because settlements need them too. */
export interface Shop extends ShopProfile {
  id: number
  company: Company
  /** the ids of its picture and of its QR code */
  attachmentIds: string
  qrAttachmentIds: string
  attentionOption: number
  /** its followers, with the time since when */
  followers: Map<Holder, number>
  receiptPrices: ReceiptPrice[]
  freightPrices: FreightPrice[]
}

export const shops: Shop[] = []

/**
 * `about` is spread last, so a seed can replace any default, even the contact taken from the
 * company's staff. The map and the arrays are made anew on each call, so that no two shops share
 * followers or prices.
 */
function addShop(company: Company, about: Partial<Shop> = {}): Shop {
  const { userName: contacts, mobile: phone } = contactOf(company)
  const shop: Shop = {
    id: company.shopId,
    company,
    contacts,
    phone,
    attachmentIds: '',
    qrAttachmentIds: '',
    attentionOption: 0,
    followers: new Map(),
    receiptPrices: [],
    freightPrices: [],
    ...about,
  }
  shops.push(shop)
  return shop
}

export const findShop = (id: unknown): Shop => findById(shops, id, '店铺不存在')

/** A request that somebody in a company has to approve, or has decided. */
export interface ShopRequest extends ShopFlow {
  /**
   * Compared by identity, so it has to be the very object that the shop holds.
   */
  judge: Company
  /** the user who has made it */
  applicant?: Person
  /**
   * Runs only on acceptance. A request without it just gets its new status.
   */
  approve?: () => void
}

export const flows: ShopRequest[] = []

/**
 * Fills in the id, the time and the open status 0, but `flow` is spread over them, so seeds can
 * backdate a request or add one already decided. The returned object is the one in the list, so a
 * later change of its status is seen by all readers.
 */
function addFlow(flow: Omit<ShopRequest, 'id' | 'createTime' | 'auditStatus'> & Partial<ShopRequest>): ShopRequest {
  const added = { id: newId(), createTime: now(), auditStatus: 0, ...flow }
  flows.unshift(added)
  return added
}

const FOLLOW = 0

/** Whether the user's company follows the shop. */
export function attentionOf(shop: Shop, user: Person): '已关注' | '未关注' | '关注审核中' {
  const holder = holderOf(user)
  if (shop.followers.has(holder)) return '已关注'
  // Only an open request counts. After a refusal (status 2) the shop shows as 未关注 again. Seeded
  // requests can lack an applicant, hence the check before holderOf.
  const waits = flows.some(
    ({ auditType, auditStatus, judge, applicant }) =>
      auditType === FOLLOW && !auditStatus && judge === shop.company && applicant && holderOf(applicant) === holder,
  )
  return waits ? '关注审核中' : '未关注'
}

export function askToFollow(shop: Shop, user: Person): void {
  const { company } = shop
  const name = nameOf(holderOf(user))
  const flow = addFlow({
    auditType: FOLLOW,
    judge: company,
    applicant: user,
    // The time is read when the request is approved, so following starts then and not when it was
    // asked for.
    approve: () => shop.followers.set(holderOf(user), now()),
    content: JSON.stringify({ flowCompanyName: name, applyUser: user.userName, applyUserMobile: user.mobile }),
  })
  tellCompany(company, {
    msgType: '店铺关注',
    simpleContent: `${name}申请关注贵公司的店铺，请审核。`,
    appJumpUrl: '/pages/Home/auditStarShop',
    // Reads the status anew on each call: undefined while it is 0, the text once it is 1 or 2.
    closed: () => (flow.auditStatus ? '该申请已处理' : undefined),
  })
}

/**
 * Decides a request: 1 accepts it and runs its effect, 2 refuses it and leaves everything else as
 * it was.
 */
export function judgeRequest(flow: ShopRequest, auditStatus: 1 | 2): void {
  flow.auditStatus = auditStatus
  if (auditStatus === 1) flow.approve?.()
  const {
    applicant,
    judge: { name, shopId, roleType },
  } = flow
  // Only requests to follow are answered with a message. A request for a deposit has an applicant
  // too, but ends silently.
  if (applicant && flow.auditType === FOLLOW) {
    sendMessage(applicant, {
      msgType: '店铺关注',
      simpleContent: `您对${name}的关注申请${auditStatus === 1 ? '已通过' : '被驳回'}。`,
      appJumpUrl: `/pages/sellerCenter/shopManage/${roleType === '物流供应商' ? 'logisticsDetail' : 'detail'}?id=${shopId}&companyName=${name}`,
    })
  }
}

const DEPOSIT_BACK = 2

/** Asks to return the shop's deposit. Somebody in the company has to approve that. */
export function askForDeposit({ id, company }: Shop, applicant: Person): void {
  const account = accountAt(company)
  // Refuses both a company without an account and one whose deposit is 0.
  if (!account?.costShopDeposit) throw refuse('店铺诚信金未缴纳')
  addFlow({
    auditType: DEPOSIT_BACK,
    judge: company,
    applicant,
    flowCompanyName: company.name,
    approve() {
      // The amount is read at approval and has to be freed before the next line clears it. The key
      // matches the one used for freezing, because a shop's id is its company's shopId.
      free(account, 'bzjamount', account.costShopDeposit, `DP${id}`)
      account.costShopDeposit = 0
    },
  })
}

export function shopInfoOf(shop: Shop, user: Person): ShopInfo {
  const { id, company, introduction, mainBusiness, coverage, businessScope, contacts, phone, attentionOption } = shop
  // Counts open requests only, so the flag falls back to 0 once the request is decided, either
  // way.
  const isAskedBack = flows.some(
    ({ auditType, auditStatus, judge }) => auditType === DEPOSIT_BACK && !auditStatus && judge === company,
  )
  return {
    id,
    companyId: company.id,
    companyName: company.name,
    introduction,
    mainBusiness,
    coverage,
    businessScope,
    contacts,
    phone,
    attentionOption,
    attachment: filesOf(shop.attachmentIds)[0],
    qrAttachment: filesOf(shop.qrAttachmentIds)[0],
    attentionStatus: attentionOf(shop, user),
    taxRate: company.taxRate,
    isUnFreeDepose: isAskedBack ? 1 : 0,
    taxConfig: company.taxConfig,
  }
}

// The shops that the sandbox begins with

const corner = (x: number, y: number) => `M${x} ${y}h7v7h-7zm1 1v5h5v-5zm1 1h3v3h-3z`
/**
 * Drawn on a grid of 25 by 25. Each corner mark is three nested squares with sides of 7, 5 and 3,
 * and the even-odd rule leaves the middle one as a white ring. The marks at 16 end at 23, which
 * leaves the same margin of 2 as on the other side.
 */
const contactCode = svg(
  250,
  250,
  `<path fill="#fff" d="M0 0h25v25H0z"/>
  <path fill-rule="evenodd" d="${corner(2, 2)}${corner(16, 2)}${corner(2, 16)}
    M11 3h2v3h-2zm1 6h4v2h-2v3h-2zm6 2h4v2h-2v2h-2zm-8 6h3v3h-3zm6 0h2v2h4v3h-3v-2h-3z"/>`,
  '0 0 25 25',
)

const pictures = {
  attachmentIds: String(keepPicture('店铺图片.svg').id),
  qrAttachmentIds: String(keepPicture('联系二维码.svg', contactCode).id),
}

type PriceSeed = Pick<ReceiptPrice, 'breed' | 'spec' | 'taxRate'> & Partial<ReceiptPrice>

/**
 * Makes the part of a shop that lists its purchase prices, to be spread into addShop. A row wins
 * over the shared place and over delivery type 1, as the row for 4-8mm does with its 0.
 */
const buys = (
  company: Company,
  place: Pick<ReceiptPrice, 'buyerMaterialName' | 'transportCity'>,
  ...rows: PriceSeed[]
) => ({
  receiptPrices: rows.map((row): ReceiptPrice => ({
    id: newId(),
    companyId: company.id,
    deliveryType: 1,
    ...place,
    ...row,
  })),
})

/**
 * The same for freight prices. A row without a fifth entry has no remark.
 */
const drives = (
  ...rows: [startAddress: string, endAddress: string, carType: number, price: number, remark?: string][]
) => ({
  freightPrices: rows.map(([startAddress, endAddress, carType, price, remark]): FreightPrice => ({
    id: newId(),
    startAddress,
    endAddress,
    carType,
    price,
    remark,
  })),
})

const sellerShop = addShop(seller, {
  coverage: '河北、天津、江苏',
  businessScope: '螺纹钢、盘螺、H型钢',
  introduction: '北岭钢厂一级代理，唐山、南京两地现货，当日可提。',
})
const worksShop = addShop(works, { coverage: '华东', businessScope: '中厚板、热轧卷板' })
const millShop = addShop(mill, {
  businessScope: '废钢',
  attentionOption: 2,
  ...buys(
    mill,
    { buyerMaterialName: '滦岭一号料场', transportCity: '唐山滦州' },
    { breed: '重型折旧废钢', spec: '厚度≥6mm', taxRate: 13, minPrice: 2560 },
  ),
})
addShop(foundry, { coverage: '河北' })
addShop(buyer, {
  ...pictures,
  coverage: '江苏',
  businessScope: '钢结构',
  introduction: '承接厂房和桥梁钢结构。',
  mainBusiness: '钢结构制造，常年收购边角料',
  ...buys(
    buyer,
    { buyerMaterialName: '江宁一厂', transportCity: '南京江宁' },
    { breed: '重型折旧废钢', spec: '厚度≥8mm', taxRate: 1, minPrice: 1000, maxPrice: 1200 },
    { breed: '中型折旧废钢', spec: '4-8mm', taxRate: 3, minPrice: 2480.5, maxPrice: 2520, deliveryType: 0 },
    { breed: '轻薄料折旧废钢', spec: '1-3mm', taxRate: 13, maxPrice: 2100, remark: '不收镀锌料' },
  ),
})
/** buys scrap; followers need its approval */
addShop(recycler, {
  ...pictures,
  coverage: '江苏、安徽',
  businessScope: '废钢',
  introduction: '收购散户废钢，现场过磅，当天结算。',
  attentionOption: 1,
  ...buys(
    recycler,
    { buyerMaterialName: '浦口料场', transportCity: '南京浦口' },
    { breed: '轻薄料折旧废钢', spec: '1-3mm', taxRate: 1, minPrice: 1000.5, maxPrice: 1001 },
    { breed: '折旧废钢打包块', spec: '600×600mm', taxRate: 3, minPrice: 2300, maxPrice: 2350 },
  ),
})
addShop(auctioneer)
const carrierShop = addShop(carrier, {
  coverage: '长江沿线',
  introduction: '整车、拼车，回单两日到。',
  ...drives(
    ['湖北省-武汉市-青山区', '江苏省-南京市-江宁区', 5, 126.5, '满30吨起运'],
    ['河北省-唐山市-丰润区', '江苏省-南京市-江宁区', 2, 168],
  ),
})
// Gives a bare shop to each company that has none yet. It has to come after the calls above, or
// their companies would get two shops with the same id.
for (const company of companies) if (!shops.some(shop => shop.company === company)) addShop(company)

for (const [shop, days] of [
  [sellerShop, 96],
  [worksShop, 41],
  [millShop, 12],
  [carrierShop, 30],
] as const) {
  // Written straight into the map, so these follows need no request and send no message.
  shop.followers.set(buyer, now() - days * DAY)
}

// The deposit is paid in part.
freezeIn(accountAt(recycler), 'bzjamount', 20_000, `DP${recycler.shopId}`)
// Has to equal the sum frozen above, since approving a return frees exactly this amount.
accountAt(recycler)!.costShopDeposit = 20_000

const breach = {
  orderCode: 'XS20261204000017',
  breachCompanyName: seller.name,
  exeAmount: 12_500,
  breachReson: '逾期5天未交货',
}
const [applicant] = staffOf(seller)
// The three requests are added from oldest to newest (9 days, 2 days, 5 hours), because addFlow
// puts each one at the front. This one is refused from the start, without judgeRequest, so nobody
// is told.
addFlow({
  auditType: 3,
  judge: buyer,
  flowCompanyName: carrier.name,
  createTime: now() - 9 * DAY,
  auditStatus: 2,
  content: '',
})
addFlow({
  auditType: 1,
  judge: buyer,
  flowCompanyName: seller.name,
  createTime: now() - 2 * DAY,
  content: JSON.stringify({ ...breach, breachType: '逾期交货' }),
})
addFlow({
  auditType: FOLLOW,
  judge: buyer,
  applicant,
  createTime: now() - 5 * HOUR,
  // Looks the shop up when approved, as the buyer's shop is not kept in a constant.
  approve: () => shops.find(({ company }) => company === buyer)!.followers.set(seller, now()),
  content: JSON.stringify({
    flowCompanyName: seller.name,
    applyUser: applicant.userName,
    applyUserMobile: applicant.mobile,
  }),
})
