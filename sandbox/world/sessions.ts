/*
 * Keeps the logins in memory and builds the user record that a login returns. openSession stores
 * the person under a new token, userOf finds the person by it, and endSessions drops it. The map
 * holds the Person object itself, so later changes to it show in the next record.
 */
import { randomUUID } from 'node:crypto'
import type { UserRecord } from '../../src/api/records/user.ts'
import { holderOf } from './custody.ts'
import { type Person, proveTypeOf } from './people.ts'

const sessions = new Map<string, Person>()

export const userOf = (token = ''): Person | undefined => sessions.get(token)

/** Starts a session. Returns the answer to a login. */
export function openSession(person: Person): UserRecord {
  const token = randomUUID()
  sessions.set(token, person)
  return { token, ...userRecordOf(person) }
}

export function userRecordOf(person: Person): Omit<UserRecord, 'token'> {
  const { company } = person
  const proveType = proveTypeOf(person)
  // proveType is the index: a certified manager of a certified company has 2, which gives 企业认证.
  const certification = ['未认证', '个人认证', '企业认证'][proveType]
  return {
    userId: person.userId,
    mobile: person.mobile,
    userName: person.userName,
    name: person.userName,
    registerProveType: person.registerProveType,
    proveType,
    proveTypeStr: certification,
    businessPermission: certification,
    customerId: company?.id,
    companyName: company?.name,
    shopId: company?.shopId,
    bankUserId: holderOf(person).bankUserId,
    cardNumber: person.cardNumber,
    bankCardNo: person.bankCardNo,
    reserveMobile: person.reserveMobile,
    taxRate: company?.taxRate,
    portraitUrl: person.portraitUrl,
  }
}

/**
 * Each login adds a token and leaves older ones valid, so the loop goes on after the first match.
 */
export function endSessions(of: Person): void {
  for (const [token, person] of sessions) if (person === of) sessions.delete(token)
}
