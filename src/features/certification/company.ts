import { asItCame } from '@/api/inForm'
import type { SysAttachment } from '@/api/records/attachment'
import type { CompanyCertification, CompanyRecord } from '@/api/records/certification'
import type { UserRecord } from '@/api/records/user'
import { type Attachments, useAttachments } from '@/composables/useAttachments'
import { COMPANY_TYPE_OPTIONS, CONFIRM_TYPE_OPTIONS, ROLE_TYPE_OPTIONS_ALL } from '@/config/appConfig'
import { omit } from '@/util/omit'
import { formatDateShow, getLabelName, getLabelValue, pickProperty } from '@/util/utils'
import { uuid } from '@/util/uuid'
import { dayText } from './dates'
import { type CertificateText, type IdCardPictures, type Picture, pictureId, storedPicture } from './pictures'

type Replaced = 'roleType' | 'type' | 'isLongTerm' | 'unitType' | 'entrustAttachments' | 'invoiceAttachments'

/**
 * A company's certification on its form: the record, but with codes in place of labels, and without dates that were
 * never set.
 */
export interface CompanyForm extends Omit<CompanyRecord, Replaced> {
  /** missing if the form doesn't know the role; the role then stays as it is */
  roleType?: number
  roleTypeName: string
  type: number | ''
  isLongTerm: number | ''
  unitType: string[]
  businessPic?: Picture
  idCardPic: IdCardPictures
  entrustAttachments: SysAttachment[]
  invoiceAttachments: Attachments
  entrustAttachmentName: string
  transportBusinessLicense: string
}

/** Pictures that no form asks for. The platform wants the path of a placeholder. */
const PLACEHOLDERS = {
  front: '../../static/icon/p-back.png',
  back: '../../static/icon/p-front.png',
  license: '../../static/icon/business-license.png',
}

/** The auctioneer's fields. They are sent for all companies. The `uid` is made once, because empty forms have to be equal. */
const BLANK_AUCTIONEER = {
  id: '',
  companyId: '',
  name: '',
  mobile: '',
  cardNumber: '',
  contactAddress: '',
  auctioneerLicenseId: '',
  cardStartTime: '',
  cardEndTime: '',
  idCardPic: [PLACEHOLDERS.front, PLACEHOLDERS.back],
  auctioneerLicense: PLACEHOLDERS.license,
  auctioneerLicenseLoading: false,
  uid: uuid(),
}

const DATES = [
  'establishmentTime',
  'businessStartTime',
  'businessEndTime',
  'juridicalCardStartTime',
  'juridicalCardEndTime',
  'operatorExpireTime',
] as const

/** An empty form, for a company without a record. */
const newCompany = (): CompanyForm => ({
  name: '',
  roleType: 0,
  roleTypeName: '一般纳税人',
  unitType: [],
  socialCreditCode: '',
  taxProv: '',
  address: '',
  registerArea: '',
  cityTax: '',
  capital: '',
  type: '',
  establishmentTime: '',
  isLongTerm: '',
  businessStartTime: '',
  businessEndTime: '',
  businessScope: '',
  companyReserveMobile: '',
  branchBankName: '',
  companyBankNo: '',
  branchBankNo: '',
  invoiceAddress: '',
  invoiceContacts: '',
  invoiceContactsMobile: '',
  invoiceEmail: '',
  juridicalPerson: '',
  juridicalTelephone: '',
  juridicalCardNumber: '',
  juridicalContactAddress: '',
  juridicalCardStartTime: '',
  juridicalCardEndTime: '',
  email: '',
  operatorExpireTime: '',
  taxRate: '',
  auctioneerDTO: [{ ...BLANK_AUCTIONEER }],
  idCardPic: {},
  entrustAttachments: [],
  entrustAttachmentName: '',
  invoiceAttachments: useAttachments(),
  transportBusinessLicense: PLACEHOLDERS.license,
})

const roleFields = (label = '') => ({
  roleType: pickProperty(ROLE_TYPE_OPTIONS_ALL, 'label', label, 'value'),
  roleTypeName: label,
})

/** `role` is that of a certified company whose record isn't there. */
export function companyForm(record?: CompanyRecord | null, role?: string): CompanyForm {
  if (!record?.name || record.roleType === '个人') return { ...newCompany(), ...(role && roleFields(role)) }
  return {
    ...newCompany(),
    ...record,
    ...Object.fromEntries(DATES.map(name => [name, formatDateShow(record[name])])),
    ...roleFields(record.roleType),
    type: getLabelValue(record.type ?? '', COMPANY_TYPE_OPTIONS),
    isLongTerm: getLabelValue(record.isLongTerm ?? '', CONFIRM_TYPE_OPTIONS),
    unitType: record.unitType ? record.unitType.split(',') : [],
    capital: record.capital || '',
    branchBankNo: record.sysCompanyBankInfoDTO?.branchBankNo ?? record.branchBankNo,
    businessPic: storedPicture(record.businessAttachments?.[0]),
    idCardPic: {
      front: storedPicture(record.juridicalCardFrontAttachment),
      back: storedPicture(record.juridicalCardBackAttachment),
    },
    entrustAttachments: record.entrustAttachments ?? [],
    entrustAttachmentName: record.entrustAttachments?.[0]?.name ?? '',
    invoiceAttachments: useAttachments({}, record.invoiceAttachments ?? []),
    transportBusinessLicense: record.transportBusinessLicenseAttach?.path || PLACEHOLDERS.license,
  }
}

/**
 * What the form shows of a record, with labels in place of codes: for the question whether a colleague has changed it.
 */
export function companyFacts(record?: CompanyRecord | null): object {
  const form: object = companyForm(record)
  const shown = Object.keys(newCompany())
  const facts = Object.entries(form).filter(([name]) => shown.includes(name))
  return { ...Object.fromEntries(facts), type: record?.type, isLongTerm: record?.isLongTerm }
}

/** The fields that a business licence fills. */
export const licenceFields = (licence: CertificateText) =>
  ({
    name: licence.name,
    socialCreditCode: licence.socialCreditCode,
    address: licence.address,
    establishmentTime: licence.establishmentTime,
    businessScope: licence.businessScope,
    businessStartTime: licence.businessStartTime,
    businessEndTime: licence.businessEndTime,
    capital: Number(licence.capital) < 0 ? undefined : licence.capital,
    type: licence.type,
    isLongTerm: licence.isLongTerm,
  }) satisfies Partial<CompanyForm>

/** The city maintenance and construction tax in per cent, by the kind of place of the registered address. */
export const CITY_TAX: Record<string, number> = { 市区: 7, '县城、镇': 5, '非市区、县城或镇': 1 }

/** Fields that are not sent: they are only for the screen, or belong to certificates that this form doesn't show. */
const NOT_SENT = [
  'idCardPic',
  'businessPic',
  'roleTypeName',
  'entrustAttachments',
  'invoiceAttachments',
  'auctionApprovalCert',
  'auctionApprovalCertId',
  'auctionApprovalCertStartTime',
  'auctionApprovalCertEndTime',
  'transportBusinessLicenseId',
  'transportBusinessStartTime',
  'transportBusinessEndTime',
  'businessTime',
  'reserveMobile',
  'subBranchBankName',
  'companyBankCode',
] as const

const percent = (rate?: number | '') => (rate ? `${rate}%` : '')

/** The data to send: the form with all other fields of the stored record. */
export function companyCertification(
  form: CompanyForm,
  { userName, mobile }: Partial<UserRecord>,
): CompanyCertification {
  const { province, city, subBranchBankName, companyBankCode } = form.sysCompanyBankInfoDTO ?? {}
  return {
    ...asItCame(omit(form, NOT_SENT)), // The others have a form of their own, however the record came.
    agree: true,
    capital: Number(form.capital),
    typeName: getLabelName(form.type, COMPANY_TYPE_OPTIONS),
    isLongTermName: getLabelName(form.isLongTerm, CONFIRM_TYPE_OPTIONS),
    cityTaxName: percent(form.cityTax),
    taxName: percent(form.taxRate),
    unitType: form.unitType.join(','),
    businessStartTime: dayText(form.businessStartTime),
    businessEndTime: dayText(form.businessEndTime),
    juridicalCardStartTime: dayText(form.juridicalCardStartTime),
    juridicalCardEndTime: dayText(form.juridicalCardEndTime),
    businessAttachmentIds: pictureId(form.businessPic),
    juridicalCardFrontAttachmentId: pictureId(form.idCardPic.front),
    juridicalCardBackAttachmentId: pictureId(form.idCardPic.back),
    entrustAttachmentIds: form.entrustAttachments.map(file => file.id).join(','),
    invoiceAttachs: form.invoiceAttachments.ids,
    sysCompanyBankInfoDTO: {
      ...(province && { province, city }),
      reserveMobile: mobile,
      subBranchBankName: subBranchBankName ?? '',
      companyBankCode: companyBankCode ?? '',
    },
    operator: userName,
    operatorMobile: mobile,
    smsid: '',
    verifyCode: '',
  }
}
