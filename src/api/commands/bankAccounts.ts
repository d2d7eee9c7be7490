import type { Untyped } from '../commandModule'
import type { CompanyRecord } from '../records/certification'
import type { CustodyAccount } from '../records/custodyAccount'

export interface BankCodeRequest {
  transtype: number
  /** the phone that the bank has for the user */
  userphone?: string
  username?: string
  bankUserId?: string
  cardnbr?: string
  idnumber?: string
  bankcode?: string
}

/** Custody bank member accounts. */
export interface BankAccountCommands extends Untyped<
  | 'personal_certify_pre'
  | 'personal_certify_lf'
  | 'personal_bank_detail'
  | 'company_bank_detail'
  | 'check_company_certify_status'
  | 'query_lf_job_type'
  | 'query_lf_industry_type'
  | 'query_lf_industry_code'
  | 'query_lf_investment_type'
  | 'get_bank_card'
  | 'personal_bind_bank_card'
  | 'personal_un_bind_bank_card'
  | 'draw_cash_bank'
  | 'cancellation_company_lf'
> {
  /** The bank sends a code to the phone that it has for the user. `transtype` tells the bank what the code is for. */
  get_mobile_verification_code_lf: { data: BankCodeRequest; answer: { smsid?: string } | null }
  /** The user's account at the bank; the first knows the card, the second the amounts. */
  get_bank_account_info: { data: { platType: 1 }; answer: CustodyAccount | null }
  get_account_amount_bank: { data: { platType: 1 }; answer: CustodyAccount | null }
  get_bank_name_by_card_no_lf: { data: { bankCardNo: string }; answer: { bankName?: string; bank?: string } | null }
  /** Ends a person's certification and account at the bank, with the bank's code. */
  certify_cancel: { data: { smsid: string; verifyCode: string }; answer: unknown }
  /** a company's certification by the id of its record */
  certify_detail_no_auth: { data: { id: string }; answer: { companyInfoDetailVO?: CompanyRecord | null } | null }
  getBankList: { data: unknown[]; answer: { bankCode: string; bankName: string }[] | null }
}
