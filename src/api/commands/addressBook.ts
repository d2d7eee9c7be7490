import type { RowPage } from '../answer'
import type { CompanyAddress, CompanyContact } from '../records/addressBook'

/** The filter of the addresses. Nothing fills the last two, which the platform wants all the same. */
export interface AddressFilter {
  addressLike?: string
  /** `defaultAddress` of the rows to show, 1 before 0; empty for all */
  defaultAddressList: number[]
  statusList: []
  driverLike: ''
}

/** Company delivery addresses and contacts. */
export interface AddressBookCommands {
  page_company_address: {
    data: AddressFilter & { pageSize: number; pageNo: number }
    answer: RowPage<CompanyAddress> | null
  }
  /** `area` is the county, `address` the whole address, `simpleAddress` what follows its regions. */
  save_company_address: {
    data: { province: string; city: string; area: string; address: string; simpleAddress: string; defaultAddress: 0 }
    answer: unknown
  }
  delete_company_address: { data: { id: number }; answer: unknown }
  set_default_company_address: { data: { id: number }; answer: unknown }
  /** The contacts have no filter: its fields are sent empty. */
  page_company_contact: {
    data: { name: ''; mobile: ''; id: ''; pageSize: number; pageNo: number }
    answer: RowPage<CompanyContact> | null
  }
  /** The answer's `mess` is for the user. */
  save_company_contact: { data: { name: string; mobile: string; companyId?: number | string }; answer: unknown }
  /** The answer's `mess` is for the user. */
  update_company_contact: { data: { name: string; mobile: string; id: number }; answer: unknown }
  delete_company_contact: { data: { id: number }; answer: unknown }
}
