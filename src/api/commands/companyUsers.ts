import type { Untyped } from '../commandModule'

/** Company users, account information, cancellation and logout. */
export interface CompanyUserCommands extends Untyped<
  | 'user_add'
  | 'update_user_dept_role_web'
  | 'user_delete'
  | 'user_set_main'
  | 'get_eac_web_role'
  | 'get_fund_balance_from_bao_sight'
  | 'company_account_detail_by_company_id'
> {
  /** Ends the own account, with an SMS code of the platform. */
  person_cancel: { data: { verifyCode: string }; answer: unknown }
  query_article_channel_detail: {
    data: { channelId: number }
    answer: { title?: string; articleContent?: { content?: string } } | null
  }
  update_logout_status: { data: { userId?: number | string }; answer: unknown }
}
