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
  /** There has been a back since the front came. */
  let hadBack = false
  /** The new back came before the new front: it has replaced another one. */
  let isBackNew = false

  function takeBack({ issueDate = '', expiryDate = '' }: Partial<RecognisedText['back']> = {}): void {
    const form = data()
    hadBack ||= !!form.juridicalCardStartTime
    Object.assign(form, { juridicalCardStartTime: issueDate, juridicalCardEndTime: expiryDate })
    isBackNew = hadBack && !!issueDate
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
    if (!idCardNo) return
    if (holder && idCardNo !== holder) forgetHolder()
    hadBack = isBackNew = false
  }

  return { takeFront, takeBack }
}
