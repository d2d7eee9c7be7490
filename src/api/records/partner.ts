/**
 * The link between a company that pays the simple levy of 3 % and a general taxpayer, at 13 %, that buys from it. Each
 * of them sees the other one.
 */
export interface Partnership {
  id: number
  /** The trader: name, role, address, credit code, and whom to call there. */
  companyProxyName?: string
  roleType?: number
  address?: string
  socialCreditCode?: string
  proxyUserName?: string
  proxyUserPhone?: string
  /** The same of the general taxpayer. */
  companyName?: string
  userRoleType?: number
  userAddress?: string
  userSocialCreditCode?: string
  userName?: string
  userPhone?: string
  /** 0 while it is in force */
  status: number
}

/** A company with one of its users, found by the user's phone number. A choice from a list has only the name. */
export interface CompanyWithContact {
  companyId: number
  companyName: string
  socialCreditCode?: string
  address?: string
  roleType?: number
  userId?: number
  userName?: string
  mobile?: string
}
