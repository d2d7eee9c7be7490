/** A delivery address of a company. */
export interface CompanyAddress {
  id: number
  province: string
  city: string
  /** the county */
  area: string
  /** the whole address, the regions included */
  address: string
  /** the address without its regions */
  simpleAddress?: string
  /** 1 for the company's default address, 0 for any other */
  defaultAddress: number
}

/** Whom a company names when goods are delivered or fetched. */
export interface CompanyContact {
  id: number
  name: string
  mobile: string
  /** epoch ms */
  createTime?: number
  /** the name of the user who added the contact */
  creator?: string
}
