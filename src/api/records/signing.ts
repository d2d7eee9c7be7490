import type { SysAttachment } from './attachment'

/** A person or a company at the outside signing service. */
interface SigningAccount {
  accountId?: string
  /** set once the service has checked the identity */
  status?: number | boolean
}

export interface SigningAccounts {
  userSignVO?: (SigningAccount & { userName?: string; mobile?: string; userCardid?: string }) | null
  companySignVO?: (SigningAccount & { companyName?: string; taxCode?: string }) | null
}

export interface Seal {
  sealId: string
  sealName: string
  sealImageDownloadUrl: string
  sealCreateTime: number | null
  defaultSealFlag?: number | boolean
  /** set while it may be used */
  sealStatus?: number | boolean
}

/** The document to sign. */
interface ContractPdf {
  id?: SysAttachment['id']
  pdfName?: string
  pdfUrl?: string
}

/** The user who starts a signature, and the companies to choose from. */
export interface SenderInfo {
  senderId?: number
  senderName?: string
  userId?: number
  mobile?: string
  /** the company that this user signs for */
  ownCompanyName?: string
  sealType?: number
  list?: { companyId: number; companyName: string; accountId: string }[] | null
  /** who signs beside the sender's seal */
  contractUserName?: string
  contractUserMobile?: string
}

/** The other side of a contract. */
export interface CounterpartyInfo {
  /** 1 a company, 0 a person */
  signerType?: number
  signerName?: string
  userName?: string
  mobile?: string
  /** who signs beside a company's seal */
  contractUserName?: string
  contractMobile?: string
}

export interface Signer {
  /** 1 the sender, 2 the other side, 3 and 4 the persons who sign beside their companies' seals */
  type: 1 | 2 | 3 | 4
  signName: string
  /** phone number or e-mail address */
  signPhone: string
  signCompany: string
  /** 1 a company, 0 a person */
  signerType: number
}

export interface SigningRequest {
  templateId: number
  /** the number of the order, waybill or session that the contract is about */
  relationCode: string
  senderId: number | ''
  senderName: string
  userId: number | ''
  userPhone: string
  contractName: string
  companyId: number | ''
  companyName: string
  /** the company's account at the signing service */
  ownCompanyId: string
  ownCompanyName: string
  signType: 0 | 2
  sealType: number | ''
  signerType?: 0
  signUserDTOS: Signer[]
  pdf: ContractPdf
  signStartTime: null
  signEndTime: null
  signEndTimeString: ''
  ccObjectList: never[]
  fileList: never[]
  annexInfo: never[]
}

/** A signature that was started, and how far it is. */
export interface SigningRecord {
  id: number
  flowId: string
  status: number
  createTime: number
  relationCode: string
  templateName: string
  sender: string
  senderId: number
  ownCompanyName: string
  /** until when it can be signed; 0 is without limit */
  signEndTime: number
  signFirstName?: string
  signFirstPhone?: string
  signFirstCompany?: string
  signSecondName?: string
  signSecondContactModel?: string
  signSecondCompany?: string
}

export interface ContractSigner {
  signName: string
  signContractModel: string
}

/** A contract that is about to be signed. */
export interface ContractToSign {
  contractName: string
  templeteId: number
  buzId: string
  templeteType: number
  contractType: string
  pdf: ContractPdf
  /** the number of the order, waybill or session that it is about */
  relationCode: string
}

/** An action that the user is about to take on a signature that has been started. */
export interface SigningTask extends Pick<SigningRecord, 'id' | 'flowId' | 'sender' | 'templateName' | 'signEndTime'> {
  dialogType: 'delay' | 'urge' | 'revoke' | 'signUrl'
  /** the signers for whom a link can be made */
  dialogSignerOptions?: ContractSigner[]
}
