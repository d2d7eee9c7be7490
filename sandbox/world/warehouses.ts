/*
 * Holds the sandbox's warehouses in memory, each tied to the company that owns it. Four of them
 * are also exported by name, and these are the same objects as in the list, so a change to one
 * shows in both.
 */
import type { Warehouse as WarehouseRecord } from '../../src/api/records/warehouse.ts'
import { DAY, newId, now } from './basics.ts'
import { buyer, type Company, seller, works } from './companies.ts'
import { staffOf } from './people.ts'

export interface Warehouse extends WarehouseRecord {
  owner: Company
}

/** Where goods lie. */
export type Yard = Pick<Warehouse, 'name' | 'province' | 'city' | 'owner'>

type Place = [province: string, city: string, area: string, address: string]

/**
 * `location` joins the first three parts, such as 河北省唐山市丰润区, and leaves out the street address. An
 * owner without staff gives no `updateName`.
 */
const warehouse = (name: string, [province, city, area, address]: Place, owner: Company, openWrzs = 0): Warehouse => ({
  id: newId(),
  name,
  province,
  city,
  area,
  location: province + city + area,
  address,
  owner,
  openWrzs,
  createTime: now() - 200 * DAY,
  updateName: staffOf(owner)[0]?.userName,
})

export const tangshan = warehouse('唐山丰润库', ['河北省', '唐山市', '丰润区', '北岭大街6号'], seller)
export const nanjing = warehouse('南京龙潭库', ['江苏省', '南京市', '栖霞区', '龙潭港区2号仓'], seller)
export const maanshan = warehouse('马鞍山厂库', ['安徽省', '马鞍山市', '雨山区', '湖南西路1号'], works)
export const banqiao = warehouse('南京板桥库', ['江苏省', '南京市', '雨花台区', '板桥街道新亭路88号'], works)

/** The first warehouses and yards. */
export const warehouses = [
  tangshan,
  nanjing,
  maanshan,
  banqiao,
  warehouse('江宁一厂料场', ['江苏省', '南京市', '江宁区', '青禾路18号'], buyer, 1),
  warehouse('桥林堆场', ['江苏省', '南京市', '浦口区', '桥林街道步月路6号'], buyer),
]

/**
 * Without an id no owner matches, so the list is empty.
 */
export const warehousesOf = (companyId?: number): Warehouse[] =>
  warehouses.filter(({ owner }) => owner.id === companyId)

/** The place of a warehouse, as shown in the mall. */
export const cityOf = ({ province, city }: Yard): string => province + city
