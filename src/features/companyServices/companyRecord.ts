import type { Auctioneer, CompanyRecord } from '@/api/records/certification'
import { COMPANY_TYPE_OPTIONS } from '@/config/appConfig'
import { isLicenceOver, isOverDay } from '@/features/certification/dates'
import { type IdCardPictures, type Picture, storedPicture } from '@/features/certification/pictures'
import { formatDateShow } from '@/util/utils'

/** Empties the dates that were never set. */
const withoutUnsetDates = <Stored extends object>(record: Stored): Stored => ({
  ...record, // also keeps how it came
  ...Object.fromEntries(
    Object.entries(record).map(([name, value]) => [name, typeof value === 'string' ? formatDateShow(value) : value]),
  ),
})

/** A company's record for its pages; empty if the record is a natural person's. */
export const companyOf = (record: CompanyRecord | null): CompanyRecord =>
  !record || record.roleType === '个人' ? {} : withoutUnsetDates(record)

/**
 * Whether the membership can be ended: it must be approved, and the bank must not be working on the company's account.
 */
export const canCancel = ({ approvalStatus, bankOpenStatus }: CompanyRecord): boolean =>
  approvalStatus === '审批通过' && bankOpenStatus !== 1 && bankOpenStatus !== 3

/** An auctioneer, with the pictures of the identity card and the certificate. */
interface AuctioneerDetail extends Auctioneer {
  idCardPic: IdCardPictures
  auctioneerLicense?: Picture
}

const auctioneerDetail = (auctioneer: Auctioneer): AuctioneerDetail => ({
  ...withoutUnsetDates(auctioneer),
  idCardPic: {
    front: storedPicture(auctioneer.cardFrontAttachment),
    back: storedPicture(auctioneer.cardBackAttachment),
  },
  auctioneerLicense: storedPicture(auctioneer.auctioneerLicenseAttachments?.[0]),
})

/** A company's certification for its page, with its pictures and with notes about expired licences. */
interface CertificationDetail extends Omit<CompanyRecord, 'auctioneerDTO'> {
  businessPic?: Picture
  transportBusinessLicense?: Picture
  auctionApprovalCert?: Picture
  idCardPic: IdCardPictures
  auctioneerDTO: AuctioneerDetail[]
  showErrorMsgFompany: boolean
  showErrorMsgFortransportBusinessTime: boolean
  showErrorMsgForauctionApprovalCertTime: boolean
}

export function certificationDetail(stored: CompanyRecord | null): CertificationDetail {
  const company = companyOf(stored)
  const { roleType, isLongTerm, auctioneerDTO } = company
  return {
    ...company,
    type: COMPANY_TYPE_OPTIONS.find(({ label }) => label === company.type)?.label,
    isLongTerm: roleType && (isLongTerm === '否' ? '否' : '是'),
    businessPic: storedPicture(company.businessAttachments?.[0]),
    transportBusinessLicense: storedPicture(company.transportBusinessLicenseAttach),
    auctionApprovalCert: storedPicture(company.auctionApprovalCertAttachments?.[0]),
    idCardPic: {
      front: storedPicture(company.juridicalCardFrontAttachment),
      back: storedPicture(company.juridicalCardBackAttachment),
    },
    auctioneerDTO: (auctioneerDTO?.length ? auctioneerDTO : [{}]).map(auctioneerDetail),
    showErrorMsgFompany: isLicenceOver(company.businessEndTime),
    showErrorMsgFortransportBusinessTime: isOverDay(company.transportBusinessEndTime),
    showErrorMsgForauctionApprovalCertTime: isOverDay(company.auctionApprovalCertEndTime),
  }
}
