import { expect, test } from 'vitest'
import { storage } from '@/device/storage'
import { bringUserInForm, currentUser, isLoggedIn } from './session'

test.each([
  ['abc', '{"userId":7}', true],
  ['', '{"userId":7}', false],
  ['abc', '', false],
  ['abc', '{"userId":', false],
  ['abc', '{}', false],
])('with the token "%s" and the record "%s" somebody is logged in: %s', (token, record, is) => {
  storage.set('token', token)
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
  expect(currentUser()).toEqual({ ...names, userId: 1, proveType: 2, taxRate: 13 })
})
