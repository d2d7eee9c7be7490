import type { Untyped } from '../commandModule'

/** Custody bank member accounts. */
export interface BankAccountCommands extends Untyped<
  | 'get_bank_name_by_card_no_lf'
  | 'personal_certify_pre'
  | 'personal_certify_lf'
  | 'get_mobile_verification_code_lf'
  | 'personal_bank_detail'
  | 'company_bank_detail'
  | 'check_company_certify_status'
  | 'certify_detail_no_auth'
  | 'query_lf_job_type'
  | 'query_lf_industry_type'
  | 'query_lf_industry_code'
  | 'query_lf_investment_type'
  | 'get_bank_account_info'
  | 'get_account_amount_bank'
  | 'get_bank_card'
  | 'personal_bind_bank_card'
  | 'personal_un_bind_bank_card'
  | 'draw_cash_bank'
  | 'certify_cancel'
  | 'cancellation_company_lf'
> {
  getBankList: { data: unknown[]; answer: { bankCode: string; bankName: string }[] | null }
}
