import type { Untyped } from '../commandModule'

/** The user's own company, as every role may read it. */
export interface CompanyInfo {
  id: number
  name: string
  /** the company's role as a label: "物流供应商", "拍卖企业", ... */
  roleType: string
  /** opening state of the in-transit monitoring service; 2 is open */
  openXunTong?: number | string
}

/** Person and company certification and company services. */
export interface CertificationCommands extends Untyped<
  | 'personal_certify'
  | 'personal_detail'
  | 'approval_list'
  | 'company_certify'
  | 'company_detail'
  | 'cancellation_company'
  | 'apply_company_erp'
  | 'open_bai_wang_apply'
  | 'company_certify_bank_open'
  | 'company_certify_bank_modify'
> {
  company_detail_no_auth: { data: object; answer: CompanyInfo }
  /** whether the company may be certified or changed now, and its record where there is one */
  certify_check: { data: { name: string; platType: 1 }; answer: { result: boolean; id?: number } | null }
  /** `type` names a certificate that runs out in `day` days, or did so `expireDay` days ago */
  company_expire_message: { data: object; answer: { type: string; day?: number; expireDay?: number } | null }
}
