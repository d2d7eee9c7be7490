import type { Untyped } from '../commandModule'

/** Lookups for pickers. */
export interface LookupCommands extends Untyped<
  | 'query_breed_list'
  | 'query_car_type'
  | 'company_list'
  | 'company_list_dropdown'
  | 'user_page'
  | 'company_user_list'
  | 'list_warehouse_option_list'
> {}
