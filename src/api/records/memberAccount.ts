import type { SysAttachment } from './attachment'
import type { Texts } from './texts'

/**
 * The places of a company's account, each a region by its names and a street: "magstreetProvince", "magstreetCity",
 * "magstreetArea".
 */
export type AccountPlace = 'address' | 'magstreet' | 'juridicalContactAddress' | 'opmagstreet'

/** Holds at least a quarter of the company. */
export interface Shareholder extends Texts<'shareholdername' | 'shareidnbr'> {
  id?: number | null
  /** "1" a person, with both sides of an identity card; "0" a company, with its licence */
  sharecardtype?: string
  /** in per cent */
  shareratio?: number | string
  cardFrontAttachment?: SysAttachment | null
  cardFrontAttachmentId?: SysAttachment['id'] | ''
  cardBackAttachment?: SysAttachment | null
  cardBackAttachmentId?: SysAttachment['id'] | ''
  businessAttachment?: SysAttachment | null
  businessAttachmentId?: SysAttachment['id'] | ''
}

/** The person behind a shareholder. */
export interface Beneficiary extends Texts<'benefname' | 'benefidnbr' | 'province' | 'city' | 'area' | 'benefstreet'> {
  id?: number | null
  /** the `shareidnbr` of the shareholder that it belongs to */
  shareHolderCardNo?: string
  cardFrontAttachment?: SysAttachment | null
  cardFrontAttachmentId?: SysAttachment['id'] | ''
  cardBackAttachment?: SysAttachment | null
  cardBackAttachmentId?: SysAttachment['id'] | ''
}

/**
 * A company's account at the custody bank. Before it is opened the record has what the platform knows of the company.
 */
export interface CompanyMemberAccount extends Texts<
  | 'name'
  | 'socialCreditCode'
  | AccountPlace
  | `${AccountPlace}${'Province' | 'City' | 'Area'}`
  | 'companyReserveMobile'
  | 'postcode'
  // the bank's classifications, by their codes; "1" is a yes
  | 'jyzuzhxs'
  | 'xwqybzhi'
  | 'tradetype'
  | 'industrycode'
  | 'teshjjlx'
  | 'xiaoshgm'
  | 'shangsbz'
  | 'duigkhlx'
  | 'juridicalPerson'
  | 'juridicalTelephone'
  | 'juridicalCardNumber'
  | 'juridicalCardStartTime'
  | 'juridicalCardEndTime'
  // the company's own bank account, with the names of the place where that bank is
  | 'companyBankNo'
  | 'branchBankName'
  | 'companyBankCode'
  | 'subBranchBankName'
  | 'branchBankNo'
  | 'province'
  | 'city'
  | 'reserveMobile'
  | 'businessStartTime'
  | 'businessEndTime'
  | 'establishmentTime'
  | 'businessScope'
  | 'email'
  | 'operator'
  | 'operatorMobile'
> {
  /** the company at the bank; empty without an account there */
  bankUserId?: string
  /** "个人" for a person's record, of which the company's screens show nothing */
  roleType?: string
  capital?: number | string
  shareholderslist?: Shareholder[] | null
  beneflist?: Beneficiary[] | null
  /** the first is the business licence */
  businessAttachments?: SysAttachment[] | null
  juridicalCardFrontAttachment?: SysAttachment | null
  juridicalCardBackAttachment?: SysAttachment | null
  transportBusinessLicenseAttach?: SysAttachment | null
  entrustAttachments?: SysAttachment[] | null
}

/** The bank's SMS code. Sent alone, it confirms the data that the platform already has. */
interface BankConfirmation {
  smsid: string
  verifyCode: string
}

/** The data to open or change a company's account: all fields, with the files by their ids. */
export interface CompanyMemberAccountRequest extends BankConfirmation, CompanyMemberAccount {
  agree?: true
  businessAttachmentIds?: SysAttachment['id'] | ''
  juridicalCardFrontAttachmentId?: SysAttachment['id'] | ''
  juridicalCardBackAttachmentId?: SysAttachment['id'] | ''
  /** joined by "," */
  entrustAttachmentIds?: string
  transportBusinessLicense?: SysAttachment['id'] | ''
  sysCompanyBankInfoDTO?: Texts<
    | 'companyBankNo'
    | 'branchBankName'
    | 'companyBankCode'
    | 'subBranchBankName'
    | 'branchBankNo'
    | 'province'
    | 'city'
    | 'reserveMobile'
  >
}
