import type { Untyped } from '../commandModule'
import type {
  AuditRecord, CompanyCertification, CompanyRecord, PersonCertification, PersonRecord,
} from '../records/certification'

/** The user's own company, as every role may read it. */
export interface CompanyInfo {
  id: number
  name: string
  /** the company's role as a label: "物流供应商", "拍卖企业", ... */
  roleType: string
  /** opening state of the in-transit monitoring service; 2 is open */
  openXunTong?: number | string
  /** VAT in per cent */
  taxRate?: number | string
}

/** Person and company certification and company services. */
export interface CertificationCommands extends Untyped<
  | 'cancellation_company'
  | 'apply_company_erp'
  | 'open_bai_wang_apply'
  | 'company_certify_bank_open'
  | 'company_certify_bank_modify'
> {
  personal_detail: { answer: PersonRecord | null }
  personal_certify: { data: PersonCertification; answer: unknown }
  /** the user's own company */
  company_detail: { data: object; answer: CompanyRecord | null }
  company_certify: { data: CompanyCertification; answer: unknown }
  /** what the user has applied for, in the order to show */
  approval_list: { data: { numPerPage: number; currentPage: number }; answer: { list?: AuditRecord[] | null } | null }
  company_detail_no_auth: { data: object; answer: CompanyInfo }
  /** whether the company may be certified or changed now, and its record where there is one */
  certify_check: { data: { name: string; platType: 1 }; answer: { result: boolean; id?: number } | null }
  /** `type` names a certificate that runs out in `day` days, or did so `expireDay` days ago */
  company_expire_message: { data: object; answer: { type: string; day?: number; expireDay?: number } | null }
}
