import type { RowPage } from '../answer'
import type { Untyped } from '../commandModule'
import type { SysAttachment } from '../records/attachment'
import type {
  ContractSigner,
  CounterpartyInfo,
  Seal,
  SenderInfo,
  SigningAccounts,
  SigningRecord,
  SigningRequest,
} from '../records/signing'

/** The person or company whose identity the signing service has to check. */
export interface Authentication {
  name: string
  mobile: string
  companyName: string
  companyId: number
  /** to renew an authorisation that has run out */
  reAuth?: 'Y'
}

/** Empty fields are not sent. */
export interface SigningRecordQuery {
  /** 1 only those that the user has started, 0 all of the company */
  tab: 0 | 1
  pageNum: number
  pageSize: number
  senderCompanyId?: number
  senderCompany?: string
  /** "YYYY-MM-DD"; `launchDateArray` repeats both */
  beginTime?: string
  endTime?: string
  launchDateArray?: [string, string]
  relationCode?: string
  sender?: string
  signer?: string
  templateName?: string
  signerCompany?: string
  status?: number
}

/** An action on a signature that has been started. Each one fills only its own fields. */
export interface SigningStep {
  id: number
  flowId: string
  templateName: string
  sender: string
  revokeReason: string
  /** "YYYY-MM-DD" */
  delayDate: string
  /** the last second of that day */
  signFlowExpireTime: number | null
  /** the signer whose link is wanted */
  contactModel: string
}

type Outside = string | null

/**
 * The outside signing service. The app reaches it only through the platform, which returns an address if the user has
 * to do something there.
 */
export interface SigningCommands extends Untyped<
  | 'auth_org'
  | 'auth_user'
  | 'combo_list'
  | 'combo_order_place_url'
  | 'combo_order_url'
  | 'e_sign_info_batch_down_load'
  | 'e_sign_info_get_info'
  | 'e_sign_info_sign_relaunch'
  | 'e_sign_info_signer'
  | 'sign_manage_config_template_type'
  | 'sign_manage_delete'
  | 'sign_manage_insert'
  | 'sign_manage_list'
  | 'sign_manage_update'
  | 'user_authentication'
> {
  auth_base_info: { answer: SigningAccounts | null }
  /** which authorisations have run out */
  auth_info: { answer: { orgExpire?: boolean; psnExpire?: boolean } | null }
  /** Trap: `psnId` is the account's id, for a company too. */
  auth_sign_user_pic_url: { data: { psnId: string }; answer: { data?: Seal[] | null } | null }
  auth_sign_company_pic_url: { data: { psnId: string }; answer: { data?: Seal[] | null } | null }
  /** refuses if the user has no right to authenticate a person (1) or a company (2) */
  person_company_certify_check: { data: { proveType: 1 | 2 }; answer: unknown }
  auth_user_url: { data: Authentication; answer: Outside }
  auth_org_url: { data: Authentication; answer: Outside }

  preview_detail_4mobile: {
    data: { buzId: string; templeteType: number }
    answer: { image?: Pick<SysAttachment, 'path'>[] | null; pdf?: SysAttachment[] | null } | null
  }
  start_sign_button_permission: { data: { templeteType: number; ownCompanyId?: number }; answer: boolean | null }
  /** refuses while the contract can't be signed */
  e_sign_check: { data: { buzId: string; type: string }; answer: unknown }

  e_sign_info_use_info: {
    data: { templateType: number; ownCompanyId?: number; buzId: string }
    answer: SenderInfo | null
  }
  e_sign_info_signer_contract: {
    data: { buzId: string; type: string; templateType: number }
    answer: CounterpartyInfo | null
  }
  /** how many signatures the company has left */
  e_sign_info_orders_Remaining: { data: { orgId: string }; answer: number | null }
  e_sign_info_start_sign: { data: SigningRequest; answer: unknown }

  sign_info_list: { data: SigningRecordQuery; answer: RowPage<SigningRecord> | null }
  e_sign_info_preview_url: { data: { id: number }; answer: Outside }
  e_sign_info_down_load_url: { data: { id: number }; answer: Outside }
  e_sign_info_get_sign_contract: { data: { id: number }; answer: ContractSigner[] | null }
  e_sign_info_delay: { data: SigningStep; answer: unknown }
  e_sign_info_revoke: { data: SigningStep; answer: unknown }
  e_sign_info_urge: { data: SigningStep; answer: unknown }
  e_sign_info_sign_url: { data: SigningStep; answer: Outside }
}
