/*
 * Runs sequences of card pictures against a stored form and compares the fields left afterwards.
 * The order of the calls is what is tested: it decides whether the back belongs to the old or the
 * new holder.
 */
import { expect, test } from 'vitest'
import { type Juridical, useJuridicalCard } from './juridicalCard'

/**
 * Built anew for each case, because the functions under test write into the object they get.
 */
const stored = (): Juridical => ({
  idCardPic: { front: { id: 1, path: '/1.png' }, back: { id: 2, path: '/2.png' } },
  juridicalPerson: '王新',
  juridicalCardNumber: '340102199704305310',
  juridicalCardStartTime: '2020-05-06',
  juridicalCardEndTime: '2040-05-06',
  juridicalTelephone: '13800000001',
  juridicalContactAddress: '长江东路20号',
  juridicalContactAddressRegion: ['安徽省', '合肥市', '瑶海区'],
})
const other = { name: '沈钧', idCardNo: '340104197806124518' }
const gone = { juridicalTelephone: '', juridicalContactAddress: '', juridicalContactAddressRegion: [] }
const otherBack = { issueDate: '2022-01-01', expiryDate: '2042-01-01' }

test.each<[string, (card: ReturnType<typeof useJuridicalCard>) => void, Partial<Juridical>]>([
  [
    'the same card again leaves all as it was',
    ({ takeFront }) => {
      // Removing the front empties the number, but the holder is remembered, so the same number
      // read again clears nothing.
      takeFront()
      takeFront({ name: '王新', idCardNo: '340102199704305310' })
    },
    stored(),
  ],
  [
    'another person has another phone, address and validity',
    ({ takeFront }) => {
      takeFront()
      takeFront(other)
    },
    { ...gone, juridicalPerson: '沈钧', juridicalCardStartTime: '', idCardPic: { front: stored().idCardPic.front } },
  ],
  [
    'the new back may come first',
    ({ takeFront, takeBack }) => {
      // The stored start date marks this back as a replacement, so the change of person keeps it.
      takeBack(otherBack)
      takeFront(other)
    },
    { ...gone, juridicalCardStartTime: '2022-01-01', idCardPic: stored().idCardPic },
  ],
  [
    'the back of the one before goes, also if both sides have just come',
    ({ takeFront, takeBack }) => {
      takeBack(otherBack)
      takeFront(other)
      // The front before this one used up that mark, so now the back and its dates go.
      takeFront({ name: '王新', idCardNo: '340102199704305310' })
    },
    { ...gone, juridicalPerson: '王新', juridicalCardStartTime: '' },
  ],
])('%s', (_, change, expected) => {
  const data = stored()
  change(useJuridicalCard(() => data))
  expect(data).toMatchObject(expected)
})
