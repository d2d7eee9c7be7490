import type { Article } from '../records/article'

/** The part of the company's money that one user may spend. Amounts are yuan. */
export interface AccountSplit {
  assignUserName?: string
  splitRemark?: string
  assignAmount?: number
  usedAmount?: number
  availableBalance?: number
}

export interface CompanyAccount {
  companyName?: string
  /** the sales channel */
  channelName?: string
  /** epoch ms */
  lastSplitTime?: number
  splitRecordList?: AccountSplit[]
}

/** Company users, account information, cancellation and logout. */
export interface CompanyUserCommands {
  /** Adds a user to the company. The user agrees by passing on the code from the SMS. */
  user_add: { data: { code: string; mobile: string; role: string; type: 4 }; answer: unknown }
  update_user_dept_role_web: { data: { userId: number; role: string }; answer: unknown }
  user_delete: { data: { mobile: string }; answer: unknown }
  /** The company has one main account: afterwards everybody concerned has to log in again. */
  user_set_main: { data: { id: number }; answer: unknown }
  /** the names of the roles that a user may be given */
  get_eac_web_role: { data: object; answer: string[] | null }
  /** the company's balance in yuan */
  get_fund_balance_from_bao_sight: { data: object; answer: number }
  company_account_detail_by_company_id: { data: { companyId?: number }; answer: CompanyAccount | null }
  /** Ends the own account, with an SMS code of the platform. */
  person_cancel: { data: { verifyCode: string }; answer: unknown }
  /** the text that a channel holds: 22 user agreement, 23 privacy policy */
  query_article_channel_detail: { data: { channelId: number }; answer: Article | null }
  update_logout_status: { data: { userId: number | '' }; answer: unknown }
}
