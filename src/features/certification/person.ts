/*
 * Turns a stored personal certification into a form, checks it and turns it back into the data to
 * send. Fields the form doesn't know travel along from the record, except those of the bank
 * account, which are dropped on sending.
 */
import type { PersonCertification, PersonRecord } from '@/api/records/certification'
import type { Check } from '@/composables/useForm'
import { omit } from '@/util/omit'
import { isIdCard } from '@/util/pcValidate'
import { formatDateShow } from '@/util/utils'
import { isOverDay, isReversed } from './dates'
import { type IdCardPictures, isSideMissing, pictureId, storedPicture } from './pictures'

/** A person's certification on its form. It keeps the other fields of the stored record. */
export interface PersonForm extends PersonRecord {
  idCardPic: IdCardPictures
}

/**
 * Without a record the three texts are empty. The record is spread after these defaults, so its
 * values win, but before the dates and pictures, which have to replace the stored form of them.
 */
export const personForm = (record?: PersonRecord | null): PersonForm => ({
  name: '',
  cardNumber: '',
  contactAddress: '',
  ...record,
  cardStartTime: formatDateShow(record?.cardStartTime) || undefined,
  cardEndTime: formatDateShow(record?.cardEndTime) || undefined,
  idCardPic: { front: storedPicture(record?.cardFrontAttachment), back: storedPicture(record?.cardBackAttachment) },
})

export const REVERSED_DATES = '失效日期需大于生效日期'

/**
 * The dates have no check for being filled in, and both date tests pass an empty end.
 */
export const personChecks: readonly Check<PersonForm>[] = [
  ['name', '姓名不能为空'],
  ['cardNumber', '身份证号不能为空'],
  ['cardNumber', '身份证号不正确', form => !isIdCard(form.cardNumber)],
  ['contactAddress', '联系地址不能为空'],
  ['idCardPic', '请上传身份证照片正反面', isSideMissing],
  ['cardStartTime', REVERSED_DATES, form => isReversed(form.cardStartTime, form.cardEndTime)],
  ['cardStartTime', '身份证已过期，请重新上传', form => isOverDay(form.cardEndTime)],
]

/** Fields for a person's bank account. A certification doesn't send them. */
export const BANK_FIELDS = ['bankCardNo', 'bankName', 'reserveMobile', 'bankCode', 'smsid', 'verifyCode'] as const

/**
 * Without a `mobile` the one from the record stays. The ids are set after the spread, so they
 * replace stored ones; a missing picture gives an empty id.
 */
export const personCertification = (form: PersonForm, mobile?: string): PersonCertification => ({
  ...omit(form, ['idCardPic', ...BANK_FIELDS]),
  ...(mobile && { mobile }),
  cardFrontAttachmentId: pictureId(form.idCardPic.front),
  cardBackAttachmentId: pictureId(form.idCardPic.back),
  cardFaceAttachmentId: '',
})
