/*
 * Puts a token and a user record into the phone's storage and asks the session functions about
 * them. No login is run: they read the storage again at every call. Only `isNaturalPerson` is
 * handed its user, so its cases leave the storage alone.
 */
import { expect, test } from 'vitest'
import { storage } from '@/device/storage'
import { bringUserInForm, currentUser, isLoggedIn, isNaturalPerson } from './session'

test.each([
  ['abc', '{"userId":7}', true],
  ['', '{"userId":7}', false],
  ['abc', '', false],
  ['abc', '{"userId":', false],
  ['abc', '{"mobile":"13800000001"}', true],
])('with the token "%s" and the record "%s" somebody is logged in: %s', (token, record, is) => {
  storage.set('token', token)
  // Set as raw text, so that a record can also be empty or cut off.
  storage.set('userInfo', record)
  expect(isLoggedIn()).toBe(is)
})

test('a user whom an older version has stored with texts for numbers has the same rights after the update', () => {
  const names = { mobile: '13800000001', bankUserId: '007' }
  storage.set('token', 't')
  storage.setRecord('userInfo', {
    ...names,
    userId: '1',
    registerProveType: '',
    proveType: '2',
    taxRate: '13',
    companyName: null,
  })
  bringUserInForm()
  // `bankUserId` isn't among the numbers, so "007" keeps its zeros.
  expect(currentUser()).toEqual({ ...names, userId: 1, proveType: 2, taxRate: 13 })
})

test.each([
  ['a natural person', { registerProveType: 1, proveType: 1 }, true],
  ['one who is certified for a company by now', { registerProveType: 1, proveType: 2 }, false],
  ['one whom a company has taken in and let go', { registerProveType: 3, proveType: 1, bankUserId: 'LF1' }, true],
  ['an employee who waits for his company', { registerProveType: 3, proveType: 1 }, false],
])('%s trades as a person: %o %s', (_, user, is) => {
  // A `proveType` of 2 decides before the registration counts. The last two cases differ only in
  // `bankUserId`.
  expect(isNaturalPerson(user)).toBe(is)
})
