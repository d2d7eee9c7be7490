import type { CompanyRecord } from '../records/certification'
import type { BoundCard, CustodyAccount } from '../records/custodyAccount'
import type { CompanyMemberAccount } from '../records/memberAccount'
import type { BankOrder } from '../records/payment'
import type { PersonAccount, PersonAccountRequest } from '../records/personAccount'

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

/** Names by their codes. */
export type BankList = Record<string, string>

/** Custody bank member accounts. */
export interface BankAccountCommands {
  /** Makes the bank send an SMS code to the phone number that it has. `transtype` is the code's purpose. */
  get_mobile_verification_code_lf: { data: BankCodeRequest; answer: { smsid?: string } | null }
  /** The user's account at the bank; the first knows the card, the second the amounts. */
  get_bank_account_info: { data: { platType: 1 }; answer: CustodyAccount | null }
  get_account_amount_bank: { data: { platType: 1 }; answer: CustodyAccount | null }
  /** the whole number of the bound card, for the platform's own code */
  get_bank_card: { data: { mobile: string; checkCode: string; type: -1 }; answer: BoundCard | null }
  /** binds a card to a person's account or removes it, with the bank's SMS code */
  personal_bind_bank_card: {
    data: {
      verifyCode: string
      smsid: string
      reserveMobile: string
      bankCardNo: string
      bankName: string
      bankCode: string
    }
    answer: unknown
  }
  personal_un_bind_bank_card: { data: { verifyCode: string; smsid: string; reserveMobile: string }; answer: unknown }
  /** Moves money to the bound card. The amount is in fen; the answer is the number of the bank's order. */
  draw_cash_bank: {
    data: { amount: number; smsid: string; verifyCode: string; platType: 1 }
    answer: BankOrder['orderId'] | null
  }
  get_bank_name_by_card_no_lf: { data: { bankCardNo: string }; answer: { bankName?: string; bank?: string } | null }
  /** Ends a person's certification and account at the bank, with the bank's code. */
  certify_cancel: { data: { smsid: string; verifyCode: string }; answer: unknown }
  /** The same for a company, whose certification stays. */
  cancellation_company_lf: { data: { smsid: string; verifyCode: string }; answer: unknown }
  /** A person's account at the bank, with the certification. */
  personal_bank_detail: { answer: PersonAccount | null }
  /** The bank checks a person first, before the form asks for the rest. */
  personal_certify_pre: { data: PersonAccountRequest; answer: unknown }
  /** Opens a person's account, or changes it. */
  personal_certify_lf: { data: PersonAccountRequest & { smsid: string; verifyCode: string }; answer: unknown }
  /** A company's account at the bank; without one what the platform knows of the company. */
  company_bank_detail: { data: object; answer: CompanyMemberAccount | null }
  /** 1 when the company has an account, which is changed then */
  check_company_certify_status: { data: { socialCreditCode: string }; answer: number | null }
  /** The bank's lists: what its codes mean. */
  query_lf_job_type: { answer: BankList | null }
  query_lf_industry_type: { answer: BankList | null }
  /** the industries of one type, or of all */
  query_lf_industry_code: { data?: { codeLike?: string }; answer: BankList | null }
  query_lf_investment_type: { answer: BankList | null }
  /** a company's certification by the id of its record */
  certify_detail_no_auth: { data: { id: string }; answer: { companyInfoDetailVO?: CompanyRecord | null } | null }
  getBankList: { data: unknown[]; answer: { bankCode: string; bankName: string }[] | null }
}
