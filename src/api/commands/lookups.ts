import type { RowPage } from '../answer'
import type { CompanyWithContact } from '../records/partner'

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

/** Whom to call at another company. */
export type Contact = Pick<CompanyUser, 'id' | 'name' | 'mobile'>

/** A company that was found by its name, with its representative. */
export interface CompanyFound {
  companyId: number
  companyName: string
  address?: string
  businessScope?: string
  operator?: string
  operatorId?: number
  operatorMobile?: string
}

/** Lookups for pickers. */
export interface LookupCommands {
  /** the companies of a role, or of several, whose name holds the text */
  company_list_dropdown: {
    data: { nameExact: string; exact: 1 } & ({ roleType: number } | { roleTypeList: number[] })
    answer: CompanyFound[] | null
  }
  /** the users of the own company, or those of another one: all, or by their full phone number */
  user_page: {
    data: { numPerPage: number; currentPage: number } & (
      { name: string; mobile: string; source: 0 } | { companyName: string; userStatus: 0; mobile?: string }
    )
    answer: RowPage<CompanyUser> | null
  }
  /** the companies of these roles, or those of a tax rate in per cent that have a user with this phone number */
  company_list: {
    data: { roleTypeList: number[] } | { mobile: string; taxRate: 3 | 13 }
    answer: CompanyWithContact[] | null
  }
  /** the names of the breeds */
  query_breed_list: { data: { disabled: 1 }; answer: string[] | null }
  /** the warehouses of these kinds, or all */
  list_warehouse_option_list: { data: { warehouseTypeList: number[] }; answer: { id: number; name: string }[] | null }
  /** vehicle types, code to name */
  query_car_type: { data: object; answer: Record<string, string> }
  /** the users of the company, for filters */
  company_user_list: { data: object; answer: { id: number; name: string }[] }
}
