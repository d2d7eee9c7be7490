import type { RecognisedText } from '@/api/upload'
import type { RegionNames } from '@/components/regionChoice'
import type { IdCardPictures } from './pictures'

/** The fields about a company's legal representative. */
export interface Juridical {
  idCardPic: IdCardPictures
  juridicalPerson?: string
  juridicalCardNumber?: string
  juridicalCardStartTime?: string
  juridicalCardEndTime?: string
  juridicalTelephone?: string
  juridicalContactAddress?: string
  /** only on the form for the bank */
  juridicalContactAddressRegion?: RegionNames
}

/**
 * Takes over what was read from the two sides of the identity card. Without a text the picture was removed. With the card
 * of another person, everything about the one before goes.
 */
export function useJuridicalCard(data: () => Juridical) {
  /** whose card it was, also while there is none */
  let holder = ''
  /** The new back came before the new front. */
  let isBackNew = false

  function takeBack({ issueDate = '', expiryDate = '' }: Partial<RecognisedText['back']> = {}): void {
    Object.assign(data(), { juridicalCardStartTime: issueDate, juridicalCardEndTime: expiryDate })
    isBackNew = !!(issueDate || expiryDate)
  }

  function forgetHolder(): void {
    const form = data()
    Object.assign(form, { juridicalTelephone: '', juridicalContactAddress: '' })
    if (form.juridicalContactAddressRegion) form.juridicalContactAddressRegion = []
    if (isBackNew) return
    form.idCardPic.back = undefined
    takeBack()
  }

  function takeFront({ name = '', idCardNo = '' }: Partial<RecognisedText['front']> = {}): void {
    const form = data()
    holder = form.juridicalCardNumber || holder
    Object.assign(form, { juridicalPerson: name, juridicalCardNumber: idCardNo })
    if (holder && idCardNo && idCardNo !== holder) forgetHolder()
  }

  return { takeFront, takeBack }
}
