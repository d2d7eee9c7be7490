/*
 * Checks which notice the days of a certificate lead to: expired days win over days left, and day
 * 0 still counts as valid.
 */
import { expect, test } from 'vitest'
import { expiryNotice } from './expiryNotice'

test.each([
  [{ expireDay: 3, day: 5 }, '到期提示：营业执照已过期3天，请及时上传新证件'],
  [{ expireDay: 0, day: 0 }, '到期提示：营业执照有效期还剩0天，请及时上传新证件'],
  [{ expireDay: 0, day: -1 }, ''],
  [{ expireDay: null, day: null }, ''],
  [{}, ''],
])('a certificate with %j', (expiry, notice) => {
  expect(expiryNotice({ type: '营业执照', ...expiry })).toBe(notice)
})
