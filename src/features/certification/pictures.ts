import type { SysAttachment } from '@/api/records/attachment'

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

/** Whether one of the two pictures of an identity card is missing. */
export const isSideMissing = ({ idCardPic }: { idCardPic: IdCardPictures }): boolean =>
  !idCardPic.front || !idCardPic.back
