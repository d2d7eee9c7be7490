/*
 * Converts stored shareholders and beneficiaries into rows that a form can edit, checks those
 * rows, and converts them back into what is sent. On the way in, absent values become empty texts
 * and attachments become pictures; on the way out, pictures are reduced to their ids. A
 * beneficiary is tied to a shareholder by identity number and not by row id, so correcting that
 * number breaks the tie until the shareholder is chosen again.
 */
import { partOf } from '@/api/inForm'
import type { SysAttachment } from '@/api/records/attachment'
import type { Beneficiary, Shareholder } from '@/api/records/memberAccount'
import type { RegionNames } from '@/components/regionChoice'
import type { Check } from '@/composables/useForm'
import { type Option, options } from '@/config/option'
import {
  type IdCardPictures,
  isSideMissing,
  type Picture,
  pictureId,
  storedPicture,
} from '@/features/certification/pictures'
import { withoutRegion } from '@/util/address'

/** Rows for the shareholders and beneficiaries of a company. */

interface Row {
  /**
   * Null for a row that has no stored record yet.
   */
  id: number | null
  idCardPic: IdCardPictures
}

export interface ShareholderRow
  extends Row, Required<Pick<Shareholder, 'shareholdername' | 'shareidnbr' | 'shareratio' | 'sharecardtype'>> {
  /** only for a company; after a change of the type the row keeps it, but doesn't send it */
  licence?: Picture
}

export interface BeneficiaryRow
  extends Row, Required<Pick<Beneficiary, 'benefname' | 'benefidnbr' | 'benefstreet' | 'shareHolderCardNo'>> {
  /**
   * Stands for the separate province, city and area of the stored record, in that order.
   * sentBeneficiary splits it by position, so the order must be kept.
   */
  region: RegionNames
}

export const SHAREHOLDER_TYPES = options(['个人', '1'], ['企业', '0'])
/**
 * Whatever isn't '1' counts as a company here, even the empty type of a new row. The check for a
 * missing type must therefore precede the one for pictures.
 */
export const isPerson = ({ sharecardtype }: Pick<ShareholderRow, 'sharecardtype'>): boolean => sharecardtype === '1'

/** The names of a region; an empty list if there are none, so that the field counts as empty. */
export const regionOf = (...names: RegionNames): RegionNames => (names.some(Boolean) ? names : [])

type StoredPicture = Parameters<typeof storedPicture>[0]

/** A stored picture with the id that the row has for it. */
function pictureOf(attachment: StoredPicture, id?: SysAttachment['id'] | ''): Picture | undefined {
  const picture = storedPicture(attachment)
  // The id in the row wins over the picture's own. An empty or absent one falls back to the
  // picture's, and without a picture the result is undefined.
  return picture && { ...picture, id: id || picture.id }
}

const idCardOf = (row: Shareholder | Beneficiary): IdCardPictures => ({
  front: pictureOf(row.cardFrontAttachment, row.cardFrontAttachmentId),
  back: pictureOf(row.cardBackAttachment, row.cardBackAttachmentId),
})

/**
 * Called without a record, it gives a blank row. A stored share of 0 stays 0, because ?? replaces
 * null and undefined but not zero.
 */
export const shareholderRow = (stored: Shareholder = {}): ShareholderRow =>
  partOf(stored, {
    id: stored.id ?? null,
    sharecardtype: stored.sharecardtype ?? '',
    shareholdername: stored.shareholdername ?? '',
    shareidnbr: stored.shareidnbr ?? '',
    shareratio: stored.shareratio ?? '',
    idCardPic: idCardOf(stored),
    licence: pictureOf(stored.businessAttachment, stored.businessAttachmentId),
  })

export const beneficiaryRow = (stored: Beneficiary = {}): BeneficiaryRow =>
  partOf(stored, {
    id: stored.id ?? null,
    benefname: stored.benefname ?? '',
    benefidnbr: stored.benefidnbr ?? '',
    shareHolderCardNo: stored.shareHolderCardNo ?? '',
    region: regionOf(stored.province, stored.city, stored.area),
    benefstreet: stored.benefstreet ?? '',
    idCardPic: idCardOf(stored),
  })

/** The shareholders to whom a beneficiary can belong. Those without an identity number can't be chosen yet. */
export const shareholderOptions = (shareholders: readonly ShareholderRow[]): Option<string>[] =>
  shareholders
    .filter(({ shareholdername, shareidnbr }) => shareholdername && shareidnbr)
    .map(({ shareholdername, shareidnbr }) => ({ label: shareholdername, value: shareidnbr }))

/**
 * Built for each row, as the type decides whether the card or the licence is required. The check
 * for an empty share comes before the limits, since Number('') is 0 and would be reported as less
 * than 25. Shares of exactly 25 and 100 pass.
 */
export const shareholderChecks = (row: ShareholderRow): Check<ShareholderRow>[] => [
  ['sharecardtype', '股东类型不能为空'],
  isPerson(row) ? ['idCardPic', '请上传股东身份证照片正反面', isSideMissing] : ['licence', '请上传股东营业执照'],
  ['shareholdername', '股东名称不能为空'],
  ['shareidnbr', '股东证件证件号码不能为空'],
  ['shareratio', '持股比例不能为空'],
  ['shareratio', '持股比例不得小于25%', ({ shareratio }) => Number(shareratio) < 25],
  ['shareratio', '持股比例不得大于100%', ({ shareratio }) => Number(shareratio) > 100],
]

/** The shareholder of a beneficiary counts as missing if it is no longer in the list. */
export const beneficiaryChecks = (shareholders: readonly ShareholderRow[]): Check<BeneficiaryRow>[] => [
  ['idCardPic', '请上传受益人身份证照片正反面', isSideMissing],
  ['benefname', '受益人名称不能为空'],
  ['benefidnbr', '受益人证件号码不能为空'],
  [
    'shareHolderCardNo',
    '隶属股东不能为空',
    ({ shareHolderCardNo }) => !shareholderOptions(shareholders).some(({ value }) => value === shareHolderCardNo),
  ],
  ['region', '受益人所属地区不能为空'],
  ['benefstreet', '受益人详细地址不能为空'],
]

const idCardIds = ({ idCardPic: { front, back } }: Row) => ({
  cardFrontAttachmentId: pictureId(front),
  cardBackAttachmentId: pictureId(back),
})

export function sentShareholder(row: ShareholderRow): Shareholder {
  const { id, sharecardtype, shareholdername, shareidnbr, shareratio, licence } = row
  // The pictures of the current type alone are sent. A row changed from company to individual
  // still holds its licence, but sends the card ids.
  const pictures = isPerson(row) ? idCardIds(row) : { businessAttachmentId: pictureId(licence) }
  return partOf(row, { id, sharecardtype, shareholdername, shareidnbr, shareratio, ...pictures })
}

export function sentBeneficiary(row: BeneficiaryRow): Beneficiary {
  const { id, shareHolderCardNo, benefname, benefidnbr, region } = row
  // Null or undefined names become empty texts, but an empty region leaves all three undefined.
  const [province, city, area] = region.map(name => name ?? '')
  // If nothing is left of the street once the region is taken out, it is sent as it was entered.
  const benefstreet = withoutRegion(region, row.benefstreet) || row.benefstreet
  const texts = { shareHolderCardNo, benefname, benefidnbr, province, city, area, benefstreet }
  return partOf(row, { id, ...texts, ...idCardIds(row) })
}
