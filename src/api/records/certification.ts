import type { SysAttachment } from './attachment'
import type { Texts } from './texts'

/**
 * A person's certification. Dates are texts as the recognition has read them: "2020-05-06", or "长期" for a card
 * that never runs out.
 */
export interface PersonRecord extends Texts<
  'name' | 'cardNumber' | 'cardStartTime' | 'cardEndTime' | 'contactAddress'
> {
  id?: number
  cardFrontAttachment?: SysAttachment | null
  cardBackAttachment?: SysAttachment | null
  /** set when there is a certification already, which is changed then */
  isUpdate?: number | boolean
  /** the bank of the person's card, by its name */
  bankName?: string
}

/** The data to certify a person: the record, with the pictures by their ids. */
export interface PersonCertification extends PersonRecord {
  mobile?: string
  cardFrontAttachmentId: SysAttachment['id'] | ''
  cardBackAttachmentId: SysAttachment['id'] | ''
  cardFaceAttachmentId: SysAttachment['id'] | ''
}

/** The fields that a company's record and its application share. Dates are texts: "2018-04-12". */
interface CompanyData extends Texts<
  | 'name'
  | 'socialCreditCode'
  | 'taxProv'
  | 'address'
  | 'establishmentTime'
  | 'businessStartTime'
  | 'businessEndTime'
  | 'businessScope'
  | 'companyReserveMobile'
  | 'branchBankName'
  | 'branchBankNo'
  | 'companyBankNo'
  | 'invoiceAddress'
  | 'invoiceContacts'
  | 'invoiceContactsMobile'
  | 'invoiceEmail'
  | 'juridicalPerson'
  | 'juridicalTelephone'
  | 'juridicalCardNumber'
  | 'juridicalContactAddress'
  | 'juridicalCardStartTime'
  | 'juridicalCardEndTime'
  | 'email'
  | 'operatorExpireTime'
> {
  id?: number
  /** in which kind of place the registered address lies, as a label */
  registerArea?: string
  /** city maintenance and construction tax in per cent */
  cityTax?: number | ''
  /** VAT in per cent */
  taxRate?: number | ''
  /** in 万元 */
  capital?: number | string
  auctioneerDTO?: Auctioneer[] | null
}

/** The person who may hold a company's auctions. */
export interface Auctioneer extends Texts<
  'name' | 'mobile' | 'cardNumber' | 'contactAddress' | 'cardStartTime' | 'cardEndTime'
> {
  cardFrontAttachment?: SysAttachment | null
  cardBackAttachment?: SysAttachment | null
  auctioneerLicenseAttachments?: SysAttachment[] | null
}

/**
 * A company's certification as the platform keeps it, `companyInfoDetailVO` of other answers. Role, type and
 * long-term licence come as labels, a date that was never set as "1970-01-01".
 */
export interface CompanyRecord
  extends
    CompanyData,
    Texts<
      // how the platform sells to the company, in words
      | 'unitTypeStr'
      | 'saleChannelName'
      | 'priceSetNames'
      // a logistics provider's and an auction company's further licence
      | 'transportBusinessStartTime'
      | 'transportBusinessEndTime'
      | 'auctionApprovalCertStartTime'
      | 'auctionApprovalCertEndTime'
    > {
  /** "审批通过" once approved */
  approvalStatus?: string
  /** how far the company's account at the custody bank is: 2 open, 1 while it is being opened, 3 while it is being changed */
  bankOpenStatus?: number
  /** the company at the custody bank */
  bankUserId?: string
  /** the phone number of the company's representative */
  operatorMobile?: string
  /** "个人" for a person's record, of which the company's screens show nothing */
  roleType?: string
  type?: string
  /** "是" for a licence that never runs out */
  isLongTerm?: string
  /** codes joined by "," */
  unitType?: string
  sysCompanyBankInfoDTO?: Texts<
    'province' | 'city' | 'branchBankNo' | 'companyBankCode' | 'subBranchBankName' | 'reserveMobile'
  > | null
  businessAttachments?: SysAttachment[] | null
  juridicalCardFrontAttachment?: SysAttachment | null
  juridicalCardBackAttachment?: SysAttachment | null
  entrustAttachments?: SysAttachment[] | null
  invoiceAttachments?: SysAttachment[] | null
  transportBusinessLicenseAttach?: SysAttachment | null
  auctionApprovalCertAttachments?: SysAttachment[] | null
}

/** The data to certify a company: with codes in place of the record's labels, and files by their ids. */
export interface CompanyCertification
  extends
    CompanyData,
    Texts<
      'typeName' | 'isLongTermName' | 'cityTaxName' | 'taxName' | 'entrustAttachmentName' | 'transportBusinessLicense'
    > {
  agree: true
  capital: number
  roleType?: number
  type: number | ''
  isLongTerm: number | ''
  unitType: string
  businessAttachmentIds: SysAttachment['id'] | ''
  juridicalCardFrontAttachmentId: SysAttachment['id'] | ''
  juridicalCardBackAttachmentId: SysAttachment['id'] | ''
  entrustAttachmentIds: string
  invoiceAttachs: string
  sysCompanyBankInfoDTO: Texts<'reserveMobile' | 'province' | 'city' | 'companyBankCode' | 'subBranchBankName'>
  /** the company's representative */
  operator?: string
  operatorMobile?: string
  smsid: string
  verifyCode: string
}

/** An application with what has become of it. */
export interface AuditRecord {
  /** what is to be certified: "企业认证" */
  authType: string
  /** "审批通过" when approved */
  approvalStatus: string
  /** the day, and after a blank the time */
  proveStartTime?: string
  approvalOpinion?: string
  /** the state again as a number: 2 refused */
  summaryInfo?: { creator?: string; approvalStatus?: number }
}
