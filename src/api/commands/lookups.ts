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
  | 'company_list_dropdown'
> {
  /** the users of the own company, or by their full phone number those of another one */
  user_page: {
    data: { mobile: string; numPerPage: number; currentPage: number } & ({ name: string; source: 0 } | { companyName: string; userStatus: 0 })
    answer: { list?: CompanyUser[] } | null
  }
  company_list: { data: { roleTypeList: number[] }; answer: { companyId: number; companyName: string }[] | null }
  /** the names of the breeds */
  query_breed_list: { data: { disabled: 1 }; answer: string[] | null }
  /** the warehouses of these kinds, or all */
  list_warehouse_option_list: { data: { warehouseTypeList: number[] }; answer: { id: number; name: string }[] | null }
  /** vehicle types, code to name */
  query_car_type: { data: object; answer: Record<string, string> }
  /** the users of the company, for filters */
  company_user_list: { data: object; answer: { id: number; name: string }[] }
}
