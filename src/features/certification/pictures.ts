import type { SysAttachment } from '@/api/records/attachment'

/** A certificate's picture in its slot; one that was just taken is shown from the phone, by its `url`. */
export type Picture = SysAttachment & { url?: string }

/** Both sides of an identity card. */
export interface IdCardPictures {
  front?: Picture
  back?: Picture
}

/** A picture of a stored record, as its slot takes it. */
export const storedPicture = (attachment: SysAttachment | null | undefined): Picture | undefined =>
  attachment?.path ? attachment : undefined

/** A check of the slots for an identity card. */
export const isSideMissing = ({ idCardPic }: { idCardPic: IdCardPictures }): boolean =>
  !idCardPic.front || !idCardPic.back
