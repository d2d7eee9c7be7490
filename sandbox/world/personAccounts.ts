import type { PersonAccount, PersonAccountRequest } from '../../src/api/records/personAccount.ts'
import { bankOfCard } from './banks.ts'
import { newId } from './basics.ts'
import { certifyPerson, personRecordOf } from './certifications.ts'
import { filesOf } from './files.ts'
import type { Person } from './people.ts'

/** The persons' data at the custody bank. `bankUserId` of a person says whether there is an account. */
const profiles = new Map<Person, PersonAccount>()

/** Persons who have passed the bank's check. */
const welcome = new Set<Person>()

/** The data of persons who have an account from the start. */
const earlier: PersonAccount = {
  job: '40000',
  province: '河南省',
  city: '郑州市',
  area: '金水区',
  contactAddress: '花园路1号',
  industrycategory: 'F',
  industrycode: 'F51',
  workunit: '建国物资回收站',
  workaddress: '河南省郑州市金水区花园路1号',
  worktelephone: '13800000009',
  zipcode: '450000',
  mailbox: 'jianguo@example.com',
}

export const letIn = (person: Person): unknown => welcome.add(person)

/** The status of a person at the bank, with the account's data if there is one. */
function standingOf(person: Person): PersonAccount {
  const { bankUserId, bankCardNo, reserveMobile } = person
  if (!bankUserId) return { bankUserId, isLfUpdate: 0, preOpenStatus: welcome.has(person) ? 2 : 0 }
  const { bankName = profiles.get(person)?.bankName, bank: bankCode } = bankOfCard(bankCardNo) ?? {}
  return {
    bankUserId,
    bankCardNo,
    bankName: bankCardNo && bankName,
    bankCode,
    reserveMobile,
    isLfUpdate: 1,
    preOpenStatus: 2,
  }
}

export function personDetailOf(person: Person): PersonAccount | null {
  const record = personRecordOf(person)
  return record && { ...record, ...standingOf(person) }
}

/** The same with the person's own data. */
export function personAccountOf(person: Person): PersonAccount | null {
  const record = personRecordOf(person)
  return record && { ...record, ...(person.bankUserId && (profiles.get(person) ?? earlier)), ...standingOf(person) }
}

export function keepPersonAccount(person: Person, request: PersonAccountRequest): void {
  const [[cardFrontAttachment], [cardBackAttachment], [cardFaceAttachment]] = [
    request.cardFrontAttachmentId,
    request.cardBackAttachmentId,
    request.cardFaceAttachmentId,
  ].map(filesOf)
  certifyPerson(person, request, true)
  const { bankCardNo = '', reserveMobile = '' } = request
  Object.assign(person, { bankUserId: person.bankUserId || `LF${newId()}`, bankCardNo, reserveMobile })
  profiles.set(person, { ...request, cardFrontAttachment, cardBackAttachment, cardFaceAttachment })
}

/** Ends a person's account and certification. */
export function cancelPerson(person: Person): void {
  Object.assign(person, { certified: false, bankUserId: '', bankCardNo: '', reserveMobile: '' })
  profiles.delete(person)
  welcome.delete(person)
}
