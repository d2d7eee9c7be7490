import type { RowPage } from '../answer'
import type { AuditRecord, CompanyCertification, CompanyRecord, PersonCertification } from '../records/certification'
import type { CompanyMemberAccountRequest } from '../records/memberAccount'
import type { PersonAccount } from '../records/personAccount'

/** The user's own company, as every role may read it. */
export interface CompanyInfo {
  id: number
  name: string
  /** the company's role as a label: "物流供应商", "拍卖企业", ... */
  roleType: string
  /** opening state of the in-transit monitoring service; 2 is open */
  openXunTong?: number
  /** VAT in per cent */
  taxRate?: number
  /** the company at the custody bank; empty without an account there */
  bankUserId?: string | null
  sysCompanyBankInfoDTO?: { companyBankCode?: string } | null
}

/** A company's application to be certified for the ERP, with the code that its applicant got by SMS. */
export interface ErpApplication {
  /** the company's record */
  id?: number | string
  name?: string
  toBeCompanyName?: string
  /** taken from the page's query as it is */
  toBeAuthCode?: string
  applyUserId?: number
  applyUserName?: string
  applyPhone?: string
  code: string
  type: 9
}

/** Person and company certification and company services. */
export interface CertificationCommands {
  /** with how far the person is at the custody bank */
  personal_detail: { answer: PersonAccount | null }
  personal_certify: { data: PersonCertification; answer: unknown }
  /** the user's own company */
  company_detail: { data: object; answer: CompanyRecord | null }
  company_certify: { data: CompanyCertification; answer: unknown }
  /** what the user has applied for, in the order to show */
  approval_list: { data: { numPerPage: number; currentPage: number }; answer: RowPage<AuditRecord> | null }
  company_detail_no_auth: { data: object; answer: CompanyInfo }
  /** ends the company's membership, with the SMS code that was sent to its representative */
  cancellation_company: { data: { verifyCode: string; userId?: number; businessId: '' }; answer: unknown }
  apply_company_erp: { data: ErpApplication; answer: unknown }
  /** invoicing by the outside service: 1 forward, 2 reverse, 3 both */
  open_bai_wang_apply: { data: { baiWangInvoiceType: 1 | 2 | 3 }; answer: unknown }
  /** whether the company may be certified or changed now, and its record where there is one */
  certify_check: { data: { name: string; platType: 1 }; answer: { result: boolean; id?: number } | null }
  /** Opens a company's account at the custody bank, or changes it. */
  company_certify_bank_open: { data: CompanyMemberAccountRequest; answer: unknown }
  company_certify_bank_modify: { data: CompanyMemberAccountRequest; answer: unknown }
  /** `type` names a certificate that runs out in `day` days, or did so `expireDay` days ago */
  company_expire_message: { data: object; answer: { type: string; day?: number; expireDay?: number } | null }
}
