import type { Untyped } from '../commandModule'

/** Lookups for pickers. */
export interface LookupCommands extends Untyped<
  | 'query_breed_list'
  | 'company_list'
  | 'company_list_dropdown'
  | 'user_page'
  | 'list_warehouse_option_list'
> {
  /** vehicle types, code to name */
  query_car_type: { data: object; answer: Record<string, string> }
  /** the users of the company, for filters */
  company_user_list: { data: object; answer: { id: number; name: string }[] }
}
