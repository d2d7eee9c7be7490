import type { Untyped } from '../commandModule'

/** Option lists. */
export interface OptionCommands extends Untyped<
  | 'query_goods_list'
  | 'query_warehouse_address'
  | 'query_breed_goods_list'
  | 'query_material_goods_list'
  | 'list_valid_price_set'
> {}
