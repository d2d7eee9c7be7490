import type { AccountPlace, CompanyMemberAccount, CompanyMemberAccountRequest } from '@/api/records/memberAccount'
import type { UserRecord } from '@/api/records/user'
import type { RegionNames } from '@/components/regionChoice'
import { type Option, options } from '@/config/option'
import { licenceFields } from '@/features/certification/company'
import { dayText } from '@/features/certification/dates'
import {
  type CertificateText,
  type IdCardPictures,
  type Picture,
  pictureId,
  storedPicture,
} from '@/features/certification/pictures'
import { withoutRegion } from '@/util/address'
import { omit } from '@/util/omit'
import { formatDateShow, getLabelName } from '@/util/utils'
import {
  type BeneficiaryRow,
  beneficiaryRow,
  regionOf,
  sentBeneficiary,
  sentShareholder,
  type ShareholderRow,
  shareholderRow,
} from './owners'

/** The bank's classifications of a company. */
export type Classification =
  'jyzuzhxs' | 'xwqybzhi' | 'tradetype' | 'industrycode' | 'teshjjlx' | 'xiaoshgm' | 'shangsbz' | 'duigkhlx'
const CLASSIFICATIONS: Classification[] = [
  'jyzuzhxs',
  'xwqybzhi',
  'tradetype',
  'industrycode',
  'teshjjlx',
  'xiaoshgm',
  'shangsbz',
  'duigkhlx',
]

export const YES_NO = options(['是', '1'], ['否', '0'])

/** The options of each classification. */
export type ClassificationLists = Record<Classification, { options: readonly Option<string>[] }>

/**
 * A company's account on its form: the record, with rows for shareholders and beneficiaries unless the form is short.
 */
export interface CompanyAccountForm extends CompanyMemberAccount, Record<`${AccountPlace}Region`, RegionNames> {
  agreed: boolean
  businessPic?: Picture
  idCardPic: IdCardPictures
  /** province and city of the company's own bank */
  branchBankAdress: RegionNames
  shareholders?: ShareholderRow[]
  beneficiaries?: BeneficiaryRow[]
  code: string
}

const PLACES: AccountPlace[] = ['address', 'magstreet', 'juridicalContactAddress', 'opmagstreet']
const REGIONS = PLACES.map(place => `${place}Region` as const)

/** The code for a classification. For a yes the platform may send any number but 0. */
function codeOf(record: CompanyMemberAccount, name: Classification): string {
  const code = record[name] ?? ''
  return code && code !== '0' && (name === 'xwqybzhi' || name === 'shangsbz') ? '1' : code
}

/** Fills the form from the stored record; a person's record leaves it empty. `short` leaves out 行业类别 and the owners. */
export function companyAccountForm(stored: CompanyMemberAccount, { short = false } = {}): CompanyAccountForm {
  const record = stored.roleType === '个人' ? {} : stored
  const codes = CLASSIFICATIONS.map(name => [name, codeOf(record, name)])
  const regions = PLACES.map(place => [
    `${place}Region`,
    regionOf(record[`${place}Province`], record[`${place}City`], record[`${place}Area`]),
  ])
  return {
    ...record,
    ...(Object.fromEntries(codes) as Record<Classification, string>),
    ...(Object.fromEntries(regions) as Record<(typeof REGIONS)[number], RegionNames>),
    agreed: false,
    juridicalCardStartTime: formatDateShow(record.juridicalCardStartTime),
    juridicalCardEndTime: formatDateShow(record.juridicalCardEndTime),
    businessPic: storedPicture(record.businessAttachments?.[0]),
    idCardPic: {
      front: storedPicture(record.juridicalCardFrontAttachment),
      back: storedPicture(record.juridicalCardBackAttachment),
    },
    branchBankAdress: record.province ? regionOf(record.province, record.city) : [],
    ...(!short && {
      shareholders: (record.shareholderslist?.length ? record.shareholderslist : [{}]).map(shareholderRow),
      beneficiaries: (record.beneflist?.length ? record.beneflist : [{}]).map(beneficiaryRow),
    }),
    code: '',
  }
}

/**
 * The fields that a business licence fills. Unlike a certification, the account doesn't take the company type from it. But
 * that goes, too, when the licence is taken away.
 */
export const licenceTexts = (licence: CertificateText) => ({
  ...licenceFields(licence),
  businessStartTime: dayText(licence.businessStartTime),
  businessEndTime: dayText(licence.businessEndTime),
  type: undefined,
  isLongTerm: undefined,
})

/** Fields that are not sent, or are sent under another name. */
const NOT_SENT = [
  'agreed',
  'businessPic',
  'idCardPic',
  ...REGIONS,
  'branchBankAdress',
  'shareholders',
  'beneficiaries',
  'code',
  'entrustAttachments',
  'transportBusinessLicenseId',
  'businessTime',
  'branchBankName',
  'branchBankNo',
  'companyBankNo',
  'subBranchBankName',
  'companyBankCode',
  'reserveMobile',
] as const

/** Fields that the platform expects for every company. */
const BLANKS = { taxRate: '', roleTypeName: '', isLongTerm: '', type: '' }

export const nameOf = (form: CompanyAccountForm, name: Classification, lists: ClassificationLists): string =>
  getLabelName(form[name], lists[name].options)

/**
 * The form with labels in place of the bank's codes: for the question whether a colleague has changed the account.
 */
export const accountFacts = (form: CompanyAccountForm, lists: ClassificationLists): object => ({
  ...form,
  ...Object.fromEntries(CLASSIFICATIONS.map(name => [name, nameOf(form, name, lists) || form[name]])),
})

/** The data to send, to open or to change the account. `smsid` belongs to the bank's SMS code. */
export function companyAccountRequest(
  form: CompanyAccountForm,
  {
    lists,
    smsid,
    user: { userName, mobile },
  }: { lists: ClassificationLists; smsid: string; user: Partial<UserRecord> },
): CompanyMemberAccountRequest {
  // The short form doesn't load the list of 行业类别, so it sends back the stored text.
  const stored: Partial<Record<string, unknown>> = { ...form }
  const names = CLASSIFICATIONS.map(name => [
    `${name}Name`,
    lists[name].options.length ? nameOf(form, name, lists) : (stored[`${name}Name`] ?? ''),
  ])
  const places = PLACES.flatMap(place => {
    const region = form[`${place}Region`]
    return [
      ...['Province', 'City', 'Area'].map((level, index) => [place + level, region[index] ?? '']),
      [`${place}Name`, region.join('')],
      // The certification's address has the region, too.
      [place, withoutRegion(region, form[place] ?? '') || form[place]],
    ]
  })
  const {
    companyBankNo = '',
    branchBankName = '',
    companyBankCode = '',
    subBranchBankName = '',
    branchBankNo = '',
  } = form
  const [province, city] = form.branchBankAdress
  return {
    ...BLANKS,
    ...omit(form, NOT_SENT),
    ...Object.fromEntries([...names, ...places]),
    agree: true,
    branchBankCode: companyBankCode,
    businessAttachmentIds: pictureId(form.businessPic),
    juridicalCardFrontAttachmentId: pictureId(form.idCardPic.front),
    juridicalCardBackAttachmentId: pictureId(form.idCardPic.back),
    entrustAttachmentIds: (form.entrustAttachments ?? []).map(({ id }) => id).join(','),
    entrustAttachmentName: form.entrustAttachments?.[0]?.name ?? '',
    transportBusinessLicense: pictureId(form.transportBusinessLicenseAttach ?? undefined),
    sysCompanyBankInfoDTO: {
      companyBankNo,
      branchBankName,
      companyBankCode,
      subBranchBankName,
      branchBankNo,
      province: province ?? '',
      city: city ?? '',
      reserveMobile: mobile,
    },
    ...(form.shareholders && { shareholderslist: form.shareholders.map(sentShareholder) }),
    ...(form.beneficiaries && { beneflist: form.beneficiaries.map(sentBeneficiary) }),
    operator: userName,
    operatorMobile: mobile,
    smsid,
    verifyCode: form.code,
  }
}
