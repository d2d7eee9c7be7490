import type { PersonCertification, PersonRecord } from './certification'
import type { Texts } from './texts'

/** What the custody bank wants to know of a person, beside his certification. */
interface PersonProfile extends Texts<
  // the bank's codes, each with what it means
  | 'job'
  | 'jobName'
  | 'industrycategory'
  | 'industrycategoryName'
  | 'industrycode'
  | 'industrycodeName'
  // where he lives, by the names of the region; `contactAddress` goes on from there
  | 'province'
  | 'city'
  | 'area'
  | 'address'
  | 'workunit'
  | 'workaddress'
  | 'worktelephone'
  | 'zipcode'
  | 'mailbox'
> {}

/** A person's certification with his account at the custody bank, as far as there is one. */
export interface PersonAccount extends PersonRecord, PersonProfile {
  bankUserId?: string | null
  /** 0 or 9 the bank has not looked at him yet, 1 it does, 2 he may open an account, 3 it has refused */
  preOpenStatus?: number | string | null
  /** 1 when there is an account, which is changed then */
  isLfUpdate?: number | string | null
  bankCardNo?: string
  bankCode?: string
  reserveMobile?: string
  cardFaceAttachment?: PersonRecord['cardFrontAttachment']
  sysCompanyBankInfoDTO?: { companyBankCode?: string } | null
}

/** What a person sends to open or change his account: everything again, with the pictures by their ids. */
export interface PersonAccountRequest extends PersonAccount, Omit<PersonCertification, keyof PersonRecord> {}
