/*
 * Supplies the choices for forms: warehouses, goods, materials and price sets, all read straight
 * from the world data.
 */
import type { Commands } from '../../src/api/commandName.ts'
import type { Handlers } from '../contract.ts'
import { catalogue, priceSets } from '../world/goods.ts'
import { scrapBreeds } from '../world/listings.ts'
import { warehouses, warehousesOf } from '../world/warehouses.ts'

export const options = {
  // 0 asks for the warehouses of all companies.
  query_warehouse_address: ({ companyId } = {}, user) =>
    (companyId === 0 ? warehouses : warehousesOf(companyId ?? user.company?.id)).map(
      ({ id, name, location, address }) => ({ id, name, address: location + address }),
    ),
  query_goods_list: () => [
    ...catalogue.map(({ breed }) => ({ breed, grandBreed: '钢材' })),
    ...scrapBreeds.map(breed => ({ breed, grandBreed: '废钢' })),
  ],
  query_breed_goods_list: () => catalogue.map(row => row.breed),
  // The Set drops materials that several breeds share. Without a breed, the materials of the whole
  // catalogue are returned.
  query_material_goods_list: ({ breed }) => [
    ...new Set(catalogue.filter(row => !breed || row.breed === breed).flatMap(row => row.materials)),
  ],
  list_valid_price_set: () => priceSets.map(({ id, priceSetName }) => ({ id, priceSetName })),
} satisfies Handlers<Commands>
