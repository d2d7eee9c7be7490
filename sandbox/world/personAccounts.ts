import type { PersonAccount, PersonAccountRequest } from '../../src/api/records/personAccount.ts'
import { bankOfCard } from './banks.ts'
import { newId } from './basics.ts'
import { certifyPerson, personRecordOf } from './certifications.ts'
import { filesOf } from './files.ts'
import type { Person } from './people.ts'

/**
 * What natural persons have told the custody bank. Whether one has an account there stands with the person, as his card
 * does.
 */
const profiles = new Map<Person, PersonAccount>()

/** Whom the bank has looked at and would give an account. */
const welcome = new Set<Person>()

/** Of those who had their accounts before the sandbox started. */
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

/** How far a person is at the bank, and with an account what it is opened with. */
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

/** The same with all that the owner of an account has told the bank. */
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

/** With the account goes the certification. */
export function cancelPerson(person: Person): void {
  Object.assign(person, { certified: false, bankUserId: '', bankCardNo: '', reserveMobile: '' })
  profiles.delete(person)
  welcome.delete(person)
}
