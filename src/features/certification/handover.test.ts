/*
 * Checks that the notice masks both numbers and stays empty for an unchanged or unknown earlier
 * phone.
 */
import { expect, test } from 'vitest'
import { handoverNotice } from './handover'

test.each([
  ['13800000001', '13800000018', '预留手机号将由138****0001变更为138****0018。'],
  ['13800000001', '13800000001', ''],
  [undefined, '13800000018', ''],
])('from %s to %s', (before, mobile, notice) => expect(handoverNotice('预留手机号', before, { mobile })).toBe(notice))
