import type { OptionCommands } from '../../src/api/commands/options.ts'
import type { Handlers } from '../contract.ts'
import { catalogue, priceSets, warehouses, yards } from '../world/goods.ts'

export const options: Handlers<OptionCommands> = {
  // 0 asks for all that goods are sold from.
  query_warehouse_address: ({ companyId } = {}, user) =>
    companyId === 0 ? warehouses : yards.filter(({ owner }) => owner.id === (companyId ?? user.company?.id)),
  query_breed_goods_list: () => catalogue.map(row => row.breed),
  query_material_goods_list: ({ breed }) =>
    [...new Set(catalogue.filter(row => !breed || row.breed === breed).flatMap(row => row.materials))],
  list_valid_price_set: () => priceSets.map(({ id, priceSetName }) => ({ id, priceSetName })),
}
