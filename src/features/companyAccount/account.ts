import type { AccountPlace, CompanyMemberAccount, CompanyMemberAccountRequest } from '@/api/records/memberAccount'
import type { UserRecord } from '@/api/records/user'
import type { RecognisedText } from '@/api/upload'
import type { RegionNames } from '@/components/regionChoice'
import { type Option, options } from '@/config/option'
import { licenceFields } from '@/features/certification/company'
import { dayText } from '@/features/certification/dates'
import { type IdCardPictures, type Picture, storedPicture } from '@/features/certification/pictures'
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

/** What the bank sorts a company by. */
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

/** The lists that each is chosen from. */
export type ClassificationLists = Record<Classification, { options: readonly Option<string>[] }>

/**
 * The company's account as its form holds it: the record, with rows for its owners unless the form leaves them alone.
 */
export interface AccountForm extends CompanyMemberAccount, Record<`${AccountPlace}Region`, RegionNames> {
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

/** The platform may send a code as a number, and any other than 0 for a yes. */
function codeOf(record: CompanyMemberAccount, name: Classification): string {
  const code = String(record[name] ?? '')
  return code && code !== '0' && (name === 'xwqybzhi' || name === 'shangsbz') ? '1' : code
}

/** A person's record shows nothing of itself. `short` is the form without 行业类别, shareholders and beneficiaries. */
export function accountForm(stored: CompanyMemberAccount, { short = false } = {}): AccountForm {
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
 * What is read from a business licence, or nothing when it has been taken away. Unlike a certification the account
 * doesn't take the kind of company from it.
 */
export function licenceTexts(licence?: RecognisedText['license']): Partial<AccountForm> {
  if (!licence) return licenceFields() as Partial<AccountForm>
  const { businessStartTime, businessEndTime, ...texts } = omit(licenceFields(licence), ['type', 'isLongTerm'])
  return { ...texts, businessStartTime: dayText(businessStartTime), businessEndTime: dayText(businessEndTime) }
}

/** What only the screen needs, and what is sent in another place. */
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

/** The platform expects them of every company. */
const BLANKS = { taxRate: '', roleTypeName: '', isLongTerm: '', type: '' }

export const nameOf = (form: AccountForm, name: Classification, lists: ClassificationLists): string =>
  getLabelName(form[name], lists[name].options)

/** The whole account, to open it or to change it. `smsid` belongs to the bank's code. */
export function accountRequest(
  form: AccountForm,
  {
    lists,
    smsid,
    user: { userName, mobile },
  }: { lists: ClassificationLists; smsid: string; user: Partial<UserRecord> },
): CompanyMemberAccountRequest {
  // The short form shows no 行业类别 and has no list of them: the stored word goes back.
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
    businessAttachmentIds: form.businessPic?.id ?? '',
    juridicalCardFrontAttachmentId: form.idCardPic.front?.id ?? '',
    juridicalCardBackAttachmentId: form.idCardPic.back?.id ?? '',
    entrustAttachmentIds: (form.entrustAttachments ?? []).map(({ id }) => id).join(','),
    entrustAttachmentName: form.entrustAttachments?.[0]?.name ?? '',
    transportBusinessLicense: form.transportBusinessLicenseAttach?.id ?? '',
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
