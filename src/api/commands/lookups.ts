import type { Untyped } from '../commandModule'

export interface CompanyUser {
  id: number
  name: string
  mobile: string
  roleName?: string
  /** when the user joined the company, as text */
  companyProveTime?: string
  /** Trap: 0 is the company's main account, 1 any other. */
  isMain: number
  /** "启用" for a user who may log in */
  userStatus?: string
}

/** Lookups for pickers. */
export interface LookupCommands extends Untyped<
  | 'query_breed_list'
  | 'company_list'
  | 'company_list_dropdown'
  | 'list_warehouse_option_list'
> {
  /** the users of a company */
  user_page: {
    data: { name: string; mobile: string; source: 0; numPerPage: number; currentPage: number }
    answer: { list?: CompanyUser[] } | null
  }
  /** vehicle types, code to name */
  query_car_type: { data: object; answer: Record<string, string> }
  /** the users of the company, for filters */
  company_user_list: { data: object; answer: { id: number; name: string }[] }
}
