import type { Untyped } from '../commandModule'

/** Person and company certification and company services. */
export interface CertificationCommands extends Untyped<
  | 'personal_certify'
  | 'personal_detail'
  | 'approval_list'
  | 'certify_check'
  | 'company_certify'
  | 'company_detail'
  | 'company_detail_no_auth'
  | 'cancellation_company'
  | 'company_expire_message'
  | 'apply_company_erp'
  | 'open_bai_wang_apply'
  | 'company_certify_bank_open'
  | 'company_certify_bank_modify'
> {}
