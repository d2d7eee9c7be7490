import type { Listing as ListingRecord } from '../../src/api/records/listing.ts'
import { add, DAY, now } from './basics.ts'
import { buyer, carrier, type Company, company, recycler } from './companies.ts'
import { allGoods, type Goods, piecesOf } from './goods.ts'
import { dayText, foundry, listings, recordOf } from './listings.ts'
import { addPerson } from './people.ts'

/** Goods as their shop lists them. The mall also sells some that were never listed one by one. */
export function shopRecordOf(goods: Goods): ListingRecord {
  const { id, breed, material, spec, warehouse: { name, city, owner }, curWeight, listPrice, deliveryType, remark } = goods
  const listing = listings.find(each => each.id === id)
  const weight = add(...goods.stock.map(({ num }) => num * curWeight))
  return recordOf(listing ?? {
    id, type: 0, resourceCode: `ZY${id}`, owner, startTime: dayText(now() - 3 * DAY), endTime: dayText(now() + 30 * DAY), published: true, deposit: 0,
    bond: 0, num: piecesOf(goods), weight, attachments: '', lockNum: 0, lockWeight: 0, terms: {
      breed, spec: `${material} ${spec}`, remark, sellerMaterialName: name, deliveryCity: city, numUnit: '件', weightUnit: '吨', minTradeWeightUnit: '吨',
      minTradeWeight: curWeight, maxTradeWeight: weight, price: listPrice, deliveryType, taxRate: owner.taxRate, deliveryEndTime: now() + 35 * DAY,
      transportEndTime: now() + 38 * DAY,
    },
  })
}

export const offersOf = (companyName: string): Goods[] =>
  allGoods.filter(goods => goods.listed && piecesOf(goods) && goods.warehouse.owner.name.includes(companyName))

/** Settles by the simple levy for natural persons, whoever they sell to. */
export const settler = company('汇顺再生资源服务有限公司', '一般纳税人', '91320115MA1HS0041W', '江苏省南京市江宁区汇顺路5号')
addPerson({
  mobile: '13800000041', password: '', registerProveType: 2, certified: true, role: '管理员', userName: '苏颖', company: settler, cardNumber: '320115198712064023',
})

/** Whom companies let settle for their suppliers. With the second an agreement is always being signed. */
export const settlersOf = (buyerId: number): Company[] => [buyer, recycler].some(({ id }) => id === buyerId) ? [settler, foundry] : []

type Place = [province: string, city: string, county: string]
const WUHAN: Place = ['湖北省', '武汉市', '青山区']
const NANJING: Place = ['江苏省', '南京市', '江宁区']
const TANGSHAN: Place = ['河北省', '唐山市', '丰润区']

const route = ([startProvince, startCity, startCounty]: Place, [endProvince, endCity, endCounty]: Place, dlvyPrice?: number) =>
  ({ startProvince, startCity, startCounty, endProvince, endCity, endCounty, dlvyPrice })

/** What the logistics provider has driven. */
export const routes = [
  ...Array.from({ length: 9 }, (_, index) => route(WUHAN, NANJING, 126.5 - index)),
  route(TANGSHAN, NANJING, 168), route(TANGSHAN, WUHAN, 172.5), route(NANJING, TANGSHAN),
].map(driven => ({ ...driven, provider: carrier }))
