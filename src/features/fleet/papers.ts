import dayjs from 'dayjs'
import { fieldAsItCame } from '@/api/inForm'
import type { SysAttachment } from '@/api/records/attachment'
import type { PaperRecords } from '@/api/records/fleet'
import { type Attachments, useAttachments } from '@/composables/useAttachments'
import { platformNow } from '@/util/platformTime'

/**
 * The papers of a vehicle or a driver, with their names:
 *
 *     const papers = { carHeadPhoto: '车头照', drivingLicensePhoto: '行驶证' }
 *     const row = reactive({ vehicleNo, ...papersOf(papers, vehicle) }) // shown by `PaperFields`
 *     const sent = { ...row, ...paperIds(papers, row) }
 */
export type PaperLabels<Name extends string> = Readonly<Record<Name, string>>

/** The earliest expiry date that can be chosen. */
export const earliestExpiry = (): Date => dayjs(platformNow()).subtract(5, 'year').toDate()

/** The papers on a form, one picture in each field. */
export type Papers<Name extends string> = Record<Name, Attachments>

export const namesOf = <Name extends string>(papers: PaperLabels<Name>) => Object.keys(papers) as Name[]

const fieldsOf = <Name extends string, Value>(papers: PaperLabels<Name>, valueOf: (name: Name) => Value) =>
  Object.fromEntries(namesOf(papers).map(name => [name, valueOf(name)])) as Record<Name, Value>

/** The stored picture of a paper, as a list with one entry or none. */
export const storedPaper = <Name extends string>(record: PaperRecords<Name>, name: Name): SysAttachment[] => {
  const picture = record[`${name}Attach`]
  return picture ? [picture] : []
}

/** The fields for the papers of a stored record. Missing papers have empty fields. */
export const papersOf = <Name extends string>(
  papers: PaperLabels<Name>,
  record: PaperRecords<Name> = {},
): Papers<Name> => fieldsOf(papers, name => useAttachments({ maxCount: 1 }, storedPaper(record, name)))

/** The same pictures in new fields, for the copy of a row. */
export const copiedPapers = <Name extends string>(papers: PaperLabels<Name>, row: Papers<Name>): Papers<Name> =>
  fieldsOf(papers, name => useAttachments({ maxCount: 1 }, row[name].items))

/** The ids of the pictures as the platform has given them, to send them. */
export const paperIds = <Name extends string>(
  papers: PaperLabels<Name>,
  row: Papers<Name>,
): Record<Name, SysAttachment['id'] | ''> =>
  fieldsOf(papers, name => fieldAsItCame(row[name].items[0] ?? { id: '' }, 'id') ?? '')
