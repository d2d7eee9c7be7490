import type { PersonCertification, PersonRecord } from './certification'
import type { Texts } from './texts'

/** The data that the custody bank wants about a person, in addition to the certification. */
interface PersonProfile extends Texts<
  // the bank's codes, each with what it means
  | 'job'
  | 'jobName'
  | 'industrycategory'
  | 'industrycategoryName'
  | 'industrycode'
  | 'industrycodeName'
  // the names of the region where the person lives; `contactAddress` has the rest of the address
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

/** A person's certification, with the account at the custody bank if there is one. */
export interface PersonAccount extends PersonRecord, PersonProfile {
  bankUserId?: string | null
  /** the bank's check of the person: 0 or 9 not started, 1 running, 2 accepted, 3 refused */
  preOpenStatus?: number | null
  /** 1 when there is an account, which is changed then */
  isLfUpdate?: number | null
  bankCardNo?: string
  bankCode?: string
  reserveMobile?: string
  cardFaceAttachment?: PersonRecord['cardFrontAttachment']
  sysCompanyBankInfoDTO?: { companyBankCode?: string } | null
}

/** The data to open or change a person's account: all fields, with the pictures by their ids. */
export interface PersonAccountRequest extends PersonAccount, Omit<PersonCertification, keyof PersonRecord> {}
