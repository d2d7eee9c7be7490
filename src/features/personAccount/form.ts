import type { PersonCertification } from '@/api/records/certification'
import type { PersonAccount, PersonAccountRequest } from '@/api/records/personAccount'
import type { Check } from '@/composables/useForm'
import {
  personCertification,
  personChecks,
  type PersonForm,
  personForm,
  REVERSED_DATES,
} from '@/features/certification/person'
import { type Picture, pictureId, storedPicture } from '@/features/certification/pictures'
import { accountCodeChecks, type BankCard, bankCardChecks } from '@/features/custody/bankCard'
import { withoutRegion } from '@/util/address'
import { omit } from '@/util/omit'
import { isEmail, wideMobileReg } from '@/util/pcValidate'

/** A person's account at the custody bank on its forms. It keeps the other fields of the stored record. */
export interface PersonAccountForm
  extends Omit<PersonForm, keyof BankCard>, Omit<PersonAccount, keyof PersonForm | keyof BankCard>, BankCard {
  facePic?: Picture
  /** the bank's SMS code */
  code: string
  agreed: boolean
}

const joined = ({ province, city, area }: PersonAccount): string => [province, city, area].join('')

export const personAccountForm = (record: PersonAccount | null | undefined, agreed: boolean): PersonAccountForm => ({
  ...personForm(record),
  bankCardNo: record?.bankCardNo ?? '',
  bankName: record?.bankName ?? '',
  bankCode: record?.bankCode ?? '',
  reserveMobile: record?.reserveMobile ?? '',
  address: joined(record ?? {}),
  facePic: storedPicture(record?.cardFaceAttachment),
  code: '',
  agreed,
})

/**
 * Whether the person has an account already. Then card and phone can't be changed here, and the bank's code is for a
 * change.
 */
export const hasAccount = ({ isLfUpdate }: Pick<PersonAccount, 'isLfUpdate'>): boolean => isLfUpdate === 1

const profileChecks: readonly Check<PersonAccountForm>[] = [
  ['worktelephone', '单位电话不能为空'],
  ['worktelephone', '单位电话格式不正确', form => !wideMobileReg.test(form.worktelephone!)],
  ['job', '职业不能为空'],
  ['address', '所在地区不能为空'],
  ['industrycategoryName', '行业类别不能为空'],
  ['industrycodeName', '所属行业不能为空'],
  ['workunit', '工作单位不能为空'],
  ['workaddress', '单位地址不能为空'],
  ['zipcode', '邮编不能为空'],
  ['zipcode', '邮编格式不正确', form => !/^\d{6}$/.test(form.zipcode!)],
  ['mailbox', '邮箱不能为空'],
  ['mailbox', '邮箱格式不正确', form => !isEmail(form.mailbox)],
  ...accountCodeChecks,
]

const agreement: Check<PersonAccountForm> = ['agreed', '请先阅读并同意协议内容!', form => !form.agreed]

/**
 * The checks of the first step, the identity. The identity number of an existing account can't change. The address has its
 * field in the second step.
 */
export const identityChecks = (storedNumber?: string): Check<PersonAccountForm>[] => [
  ['cardNumber', '不支持变更身份证信息!', form => hasAccount(form) && form.cardNumber !== storedNumber],
  ...personChecks.filter(([field, text]) => field !== 'contactAddress' && text !== REVERSED_DATES),
]

const accountChecks = [...bankCardChecks, ...profileChecks]

export const openingChecks: readonly Check<PersonAccountForm>[] = [agreement, ...personChecks, ...accountChecks]

/** The checks for a change, which also needs a picture of the user's face. */
export function changeChecks(isAccount: boolean): Check<PersonAccountForm>[] {
  const pictures = personChecks.findIndex(([field]) => field === 'idCardPic')
  return [
    agreement,
    ...personChecks.slice(0, pictures),
    ['facePic', '请上传人脸照片'],
    ...personChecks.slice(pictures),
    ...(isAccount ? accountChecks : []),
  ]
}

/** The form's fields for the certification, without those for the account. */
export const certificationOf = (form: PersonAccountForm, mobile?: string): PersonCertification => ({
  ...omit(personCertification(form, mobile), ['facePic', 'code', 'agreed']),
  cardFaceAttachmentId: pictureId(form.facePic),
})

export function personAccountRequest(
  form: PersonAccountForm,
  mobile?: string,
): PersonAccountRequest & { verifyCode: string } {
  const { bankCardNo, bankName, bankCode, reserveMobile, code, province, city, area, contactAddress = '' } = form
  return {
    ...certificationOf(form, mobile),
    // That of the certification has the region, which the bank gets apart.
    contactAddress: withoutRegion([province, city, area], contactAddress) || contactAddress,
    bankCardNo,
    bankName,
    bankCode,
    reserveMobile,
    verifyCode: code,
  }
}
