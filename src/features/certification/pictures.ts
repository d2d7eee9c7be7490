import { fieldAsItCame } from '@/api/inForm'
import type { SysAttachment } from '@/api/records/attachment'
import type { RecognisedText } from '@/api/upload'
import { filled } from '@/util/filled'

/** The picture of a certificate. A new one has a `url` on the phone, from which it is shown. */
export type Picture = SysAttachment & { url?: string }

/** Both sides of an identity card. */
export interface IdCardPictures {
  front?: Picture
  back?: Picture
}

/** The picture of a stored record, for a `CertificateSlot`. */
export const storedPicture = (attachment: SysAttachment | null | undefined): Picture | undefined =>
  attachment?.path ? attachment : undefined

/** The picture's id as the platform has given it. Send this one, because commands have other names for it. */
export const pictureId = (picture?: Picture): Picture['id'] | '' => (picture ? fieldAsItCame(picture, 'id') : '')

/** What can be read from any certificate. */
export type CertificateText = Partial<RecognisedText['front'] & RecognisedText['back'] & RecognisedText['license']>

/**
 * Has a picture fill fields of a form. What can't be read from it stays as it was typed. Taking the picture away empties
 * all of them:
 *
 *     <CertificateSlot
 *       v-model="row.licence"
 *       kind="businessAttachment"
 *       v-bind="filling(row, ({ name, socialCreditCode }) => ({ holder: name, number: socialCreditCode }))"
 *     />
 */
export const filling = <Form extends object>(form: Form, fieldsOf: (text: CertificateText) => Partial<Form>) => ({
  onRecognised(text: CertificateText): void {
    Object.assign(form, filled(fieldsOf(text)))
  },
  onEmptied(): void {
    for (const field in fieldsOf({})) Object.assign(form, { [field]: '' })
  },
})

/** Whether one of the two pictures of an identity card is missing. */
export const isSideMissing = ({ idCardPic }: { idCardPic: IdCardPictures }): boolean =>
  !idCardPic.front || !idCardPic.back
