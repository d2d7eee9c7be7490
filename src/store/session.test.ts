import { expect, test } from 'vitest'
import { storage } from '@/device/storage'
import { isLoggedIn } from './session'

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
