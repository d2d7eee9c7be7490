/*
 * Presents the goods of the stock as offers of their shops and lists the carrier's routes.
 * `shopRecordOf` prefers the stored listing with the goods' id and otherwise builds one from the
 * goods and their warehouse; both ways end in `listingRecordOf`, so the rows have the same shape.
 * `offersOf` filters the goods themselves, and `routes` is built once when the module loads.
 */
import type { Listing as ListingRecord } from '../../src/api/records/listing.ts'
import { add, DAY, now } from './basics.ts'
import { carrier } from './companies.ts'
import { allGoods, type Goods, piecesOf } from './goods.ts'
import { dayText, listingRecordOf, listings } from './listings.ts'
import { cityOf } from './warehouses.ts'

/** Goods as a row of their shop's list. */
export function shopRecordOf(goods: Goods): ListingRecord {
  const { id, breed, material, spec, warehouse, curWeight, listPrice, deliveryType, remark } = goods
  const { name, owner } = warehouse
  const listing = listings.find(each => each.id === id)
  // Stock of 3 and 2 pieces at a `curWeight` of 1.5 gives 4.5 + 3 = 7.5, which also serves as the
  // largest trade weight.
  const weight = add(...goods.stock.map(({ num }) => num * curWeight))
  return listingRecordOf(
    listing ?? {
      id,
      type: 0,
      resourceCode: `ZY${id}`,
      owner,
      startTime: dayText(now() - 3 * DAY),
      endTime: dayText(now() + 30 * DAY),
      published: true,
      deposit: 0,
      bond: 0,
      num: piecesOf(goods),
      weight,
      attachments: '',
      lockNum: 0,
      lockWeight: 0,
      terms: {
        breed,
        spec: `${material} ${spec}`,
        remark,
        sellerMaterialName: name,
        deliveryCity: cityOf(warehouse),
        numUnit: '件',
        weightUnit: '吨',
        minTradeWeightUnit: '吨',
        minTradeWeight: curWeight,
        maxTradeWeight: weight,
        price: listPrice,
        deliveryType,
        taxRate: owner.taxRate,
        deliveryEndTime: now() + 35 * DAY,
        transportEndTime: now() + 38 * DAY,
      },
    },
  )
}

/**
 * Part of a name is enough, and an empty `companyName` matches every owner. Goods without pieces
 * drop out because a count of 0 is falsy.
 */
export const offersOf = (companyName: string): Goods[] =>
  allGoods.filter(goods => goods.listed && piecesOf(goods) && goods.warehouse.owner.name.includes(companyName))

type Place = [province: string, city: string, county: string]
const WUHAN: Place = ['湖北省', '武汉市', '青山区']
const NANJING: Place = ['江苏省', '南京市', '江宁区']
const TANGSHAN: Place = ['河北省', '唐山市', '丰润区']

/**
 * Without `dlvyPrice` the route has no price, as with the last one below. The nine priced by index
 * go from 126.5 down to 118.5.
 */
const route = (
  [startProvince, startCity, startCounty]: Place,
  [endProvince, endCity, endCounty]: Place,
  dlvyPrice?: number,
) => ({ startProvince, startCity, startCounty, endProvince, endCity, endCounty, dlvyPrice })

/** The routes of the logistics provider. */
export const routes = [
  ...Array.from({ length: 9 }, (_, index) => route(WUHAN, NANJING, 126.5 - index)),
  route(TANGSHAN, NANJING, 168),
  route(TANGSHAN, WUHAN, 172.5),
  route(NANJING, TANGSHAN),
].map(driven => ({ ...driven, provider: carrier }))
