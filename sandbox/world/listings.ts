import dayjs from 'dayjs'
import type { ListingForm } from '../../src/api/commands/listings.ts'
import type { Listing as ListingRecord, ListingTerms } from '../../src/api/records/listing.ts'
import { add, DAY, findById, newId, now, weightOf } from './basics.ts'
import { buyer, type Company, company, seller, works } from './companies.ts'
import { filesOf, keepPicture } from './files.ts'
import { allGoods, type Goods } from './goods.ts'
import { contactOf } from './people.ts'

/** A resource or a purchase demand. `recordOf` makes the answer from it. */
export interface Listing {
  id: number
  /** 0 a resource, 1 a purchase demand */
  type: 0 | 1
  resourceCode: string
  owner: Company
  /** YYYY-MM-DD */
  startTime: string
  endTime: string
  published: boolean
  /** fen that are due before it is published */
  deposit: number
  /** the bond in fen for those who answer it */
  bond: number
  terms: Omit<ListingTerms, 'num' | 'weight'>
  /** pieces; null where they are not counted */
  num: number | null
  weight: number
  /** ids of its pictures */
  attachments: string
  /** what has been traded of it */
  lockNum: number
  lockWeight: number
}

export const listings: Listing[] = []

/** Breeds of scrap, which the catalogue of goods doesn't have. */
export const scrapBreeds = [
  '重型折旧废钢',
  '中型折旧废钢',
  '小型折旧废钢',
  '轻薄料折旧废钢',
  '折旧废钢打包块',
  '折旧废钢破碎料',
  '涂镀折旧废钢',
]

export const dayText = (time = now()): string => dayjs(time).format('YYYY-MM-DD')

export const findListing = (id: unknown): Listing => findById(listings, id, '该资源已被删除')

export const isExpired = ({ endTime }: Listing): boolean => endTime < dayText()

/** Whether others can see and answer it. */
export const isOpen = (listing: Listing): boolean => listing.published && !isExpired(listing)

let nextDeposit = 0

/** Sets the deposit in fen for the next listing that is saved, or for the next trade against one. */
export const askDeposit = ({ amt }: { amt: number }): void => {
  nextDeposit = amt
}

export function takeDeposit(): number {
  const deposit = nextDeposit
  nextDeposit = 0
  return deposit
}

/** Trades a part of a listing. */
export function trade(listing: Listing, num: number, weight: number): void {
  listing.lockNum = add(listing.lockNum, num)
  listing.lockWeight = add(listing.lockWeight, weight)
}

export function listingRecordOf(listing: Listing): ListingRecord {
  const { id, resourceCode, owner, startTime, endTime, published, terms, num, weight, lockNum, lockWeight } = listing
  const { userName: contacts, mobile: phone } = contactOf(owner)
  return {
    ...terms,
    id,
    resourceCode,
    startTime: dayjs(startTime).valueOf(),
    endTime: dayjs(endTime).valueOf(),
    num: num ?? undefined,
    weight,
    lockNum,
    lockWeight,
    numNull: num === null,
    status: published ? 1 : 0,
    disabled: isExpired(listing) ? 1 : 0,
    deliveryTypeStr: ['自提', '代运'][terms.deliveryType],
    attachments: filesOf(listing.attachments),
    companyId: owner.id,
    companyName: owner.name,
    contacts,
    phone,
    shopId: owner.shopId,
    content: `<p>${terms.breed}，${terms.spec}。</p><p>以现场验货为准。</p>`,
  }
}

type Item = ListingForm['item'][number]

/** Takes over the fields that the owner can set. All others in the form, such as the status, are ignored. */
function accept(
  listing: Listing,
  { startTime, endTime }: Pick<ListingForm, 'startTime' | 'endTime'>,
  item: Item,
): void {
  const timeOf = (day: Item['deliveryEndTime']) => dayjs(day).valueOf()
  Object.assign(listing, {
    startTime,
    endTime,
    num: item.num === '' ? null : Number(item.num),
    weight: Number(item.weight),
    attachments: item.attachments,
    terms: {
      breed: item.breed,
      spec: item.spec,
      remark: item.remark,
      baseCinderRetention: item.baseCinderRetention,
      unqualifiedMaterialType: item.unqualifiedMaterialType,
      buyerMaterialName: item.buyerMaterialName,
      transportCity: item.transportCity,
      sellerMaterialName: item.sellerMaterialName,
      deliveryCity: item.deliveryCity,
      numUnit: item.numUnit,
      weightUnit: item.weightUnit,
      minTradeWeightUnit: item.minTradeWeightUnit || item.weightUnit,
      minTradeWeight: Number(item.minTradeWeight),
      maxTradeWeight: Number(item.maxTradeWeight),
      price: Number(item.price),
      deliveryType: item.deliveryType,
      taxRate: Number(item.taxRate),
      deliveryEndTime: timeOf(item.deliveryEndTime),
      transportEndTime: timeOf(item.transportEndTime),
    } satisfies Listing['terms'],
  })
  // A listing that begins today is published at once, or when its deposit has been paid.
  if (startTime === dayText()) publish(listing)
}

/** Offers a resource in the mall, which sells pieces. Goods that are not counted are one piece. */
function offerInMall(listing: Listing): Goods {
  const pieces = () => listing.num || 1
  const pieceWeight = () => weightOf(1, listing.weight / pieces())
  return {
    id: listing.id,
    material: '',
    factory: '',
    kept: 0,
    transportMode: 0,
    isRailway: 0,
    get breed() {
      return listing.terms.breed
    },
    get spec() {
      return listing.terms.spec
    },
    get remark() {
      return listing.terms.remark ?? ''
    },
    get deliveryType() {
      return listing.terms.deliveryType
    },
    get listPrice() {
      return Number(listing.terms.price)
    },
    get listed() {
      return isOpen(listing) && listings.includes(listing)
    },
    get curWeight() {
      return pieceWeight()
    },
    get warehouse() {
      const { sellerMaterialName: name = '', deliveryCity: city = '' } = listing.terms
      return { name, province: '', city, owner: listing.owner }
    },
    stock: [
      {
        id: newId(),
        get num() {
          return pieces() - listing.lockNum
        },
        set num(left) {
          trade(listing, this.num - left, weightOf(this.num - left, pieceWeight()))
        },
      },
    ],
  }
}

/** Publishes a listing, if its deposit has been paid. */
export function publish(listing: Listing): void {
  if (listing.deposit) return
  listing.published = true
  if (listing.type === 0 && isOpen(listing) && !allGoods.some(({ id }) => id === listing.id))
    allGoods.push(offerInMall(listing))
}

export function addListing(owner: Company, head: Omit<ListingForm, 'item'>, item: Item): Listing {
  const id = newId()
  const listing = {
    id,
    type: head.type,
    resourceCode: `${head.type ? 'QG' : 'ZY'}${dayText().replaceAll('-', '')}${id}`,
    owner,
    published: false,
    deposit: takeDeposit(),
    bond: 0,
    lockNum: 0,
    lockWeight: 0,
  } as Listing
  accept(listing, head, item)
  listings.unshift(listing)
  return listing
}

export const changeListing = (listing: Listing, form: ListingForm): void => accept(listing, form, form.item[0])

// The listings that the sandbox begins with

/** Two more that want scrap, in the places where it is traded. */
export const mill = company('滦岭钢铁有限公司', '钢厂', '91130200MA1LL0007K', '河北省唐山市滦州市滦岭路1号')
export const foundry = company('石门炉料有限公司', '一般纳税人', '91130100MA1SM0008H', '河北省石家庄市藁城区石门街27号')

const picture = String(keepPicture('实物.svg').id)
const day = (offset: number) => dayText(now() + offset * DAY)

type Seed = Partial<Item> &
  Pick<Item, 'breed' | 'spec' | 'weight' | 'price'> & {
    /** days from today */
    from?: number
    to?: number
  }

function seed(type: 0 | 1, owner: Company, { from = -3, to = 30, ...about }: Seed): Listing {
  const yard = type
    ? { buyerMaterialName: `${owner.name.slice(0, 2)}料场`, transportCity: owner.address }
    : { sellerMaterialName: `${owner.name.slice(0, 2)}料场`, deliveryCity: owner.address }
  const listing = addListing(
    owner,
    { type, startTime: day(from), endTime: day(to) },
    {
      num: '',
      numUnit: '件',
      weightUnit: '吨',
      minTradeWeight: '1',
      maxTradeWeight: about.weight,
      deliveryType: 1,
      deliveryEndTime: day(to + 5),
      transportEndTime: day(to + 8),
      taxRate: String(owner.taxRate),
      attachments: picture,
      ...yard,
      ...about,
    },
  )
  if (from <= 0) publish(listing)
  return listing
}

const UNLIMITED = {
  numUnit: '不限量',
  num: '0',
  weightUnit: '不限量',
  weight: '0',
  minTradeWeightUnit: '吨',
  maxTradeWeight: '500',
}

// Purchase demands
seed(1, buyer, { breed: '中厚板', spec: '16×2200×8000', weight: '80', price: '3620', from: -40, to: -10 })
seed(1, buyer, { breed: '折旧废钢破碎料', spec: '堆比重≥1.0', price: '2480', from: -60, to: -30, ...UNLIMITED })
seed(1, buyer, { breed: 'H型钢', spec: '400×200×8×13', weight: '60', num: '76', price: '3650', from: 5 })
seed(1, mill, {
  breed: '重型折旧废钢',
  spec: '厚度≥6mm，单件≤1.5吨',
  price: '2710',
  baseCinderRetention: '2%',
  unqualifiedMaterialType: '密闭容器、合金钢',
  ...UNLIMITED,
})
seed(1, mill, { breed: '中型折旧废钢', spec: '厚度4–6mm', weight: '300', price: '2590', baseCinderRetention: '3%' })
seed(1, foundry, {
  breed: '折旧废钢打包块',
  spec: '400×400×600',
  weight: '120',
  num: '400',
  numUnit: '个',
  price: '2360',
  deliveryType: 0,
})
seed(1, works, { breed: '涂镀折旧废钢', spec: '镀锌边角料', weight: '45.5', price: '2150' }).bond = 50_000
trade(
  seed(1, buyer, { breed: '重型折旧废钢', spec: '厚度≥8mm', weight: '100', price: '2680', baseCinderRetention: '2%' }),
  0,
  12.5,
)

// Resources
seed(0, seller, {
  breed: 'H型钢',
  spec: '250×125×6×9×12m',
  weight: '53.28',
  num: '150',
  price: '3590',
  from: -45,
  to: -15,
})
seed(0, seller, {
  breed: '中厚板',
  spec: '30×2200×9000',
  weight: '46.6',
  num: '10',
  numUnit: '张',
  price: '3720',
  from: 7,
}).deposit = 80_000
seed(0, seller, { breed: '热轧卷板', spec: '3.0×1250×C', weight: '126', num: '6', numUnit: '卷', price: '3380' })
