/*
 * Covers the rules for putting off a signature, for telling who started or signs a record, and for
 * personal names. The current time is passed in, so the expected days are fixed.
 */
import { expect, test } from 'vitest'
import type { SigningRecord } from '@/api/records/signing'
import { timestampToString } from '@/util/utils'
import { isPersonalName } from './personalName'
import { delayDays, isSigner, isStarter } from './records'

/**
 * A text with a time but no zone is read as local time, as dayjs does in delayDays, so the days
 * are the same in every time zone.
 */
const at = (text: string) => new Date(text).getTime()

// The last day is the end of the month 11 months from now: 2027-01-15 gives 2027-12-31. A deadline
// beyond that leaves one day, because last is never before first.
test.each([
  ['no deadline', 0, '2027-01-16', '2027-12-31'],
  ['a deadline to come', at('2027-02-01T23:59:59'), '2027-02-02', '2027-12-31'],
  ['one at midnight', at('2027-02-01T00:00:00'), '2027-02-02', '2027-12-31'],
  ['one that is over', at('2027-01-02T23:59:59'), '2027-01-15', '2027-12-31'],
  ['one beyond the calendar', at('2028-03-01T23:59:59'), '2028-03-02', '2028-03-02'],
])('with %s it can be put off to these days', (_, signEndTime, first, last) => {
  const days = delayDays(signEndTime, at('2027-01-15T10:00:00'))
  expect([days.first, days.last].map(day => timestampToString(day))).toEqual([first, last])
})

const record = {
  senderId: 5,
  signFirstName: '何远',
  signFirstPhone: '13800000005',
  signSecondName: '陈立',
  signSecondContactModel: '13800000001',
} as SigningRecord

// The third user shares the second signer's name but not the phone number, so the name alone isn't
// enough.
test.each([
  [{ userId: 5, userName: '何远', mobile: '13800000005' }, true, true],
  [{ userId: 1, userName: '陈立', mobile: '13800000001' }, false, true],
  [{ userId: 2, userName: '陈立', mobile: '13800000002' }, false, false],
])('what %j has to do with a signature', (user, starter, signer) => {
  expect([isStarter(record, user), isSigner(record, user)]).toEqual([starter, signer])
})

test.each([
  ['王新', true],
  ['阿依古丽·买买提', true],
  ['王䶮', true],
  ['𬱖𬀩', true],
  ['王', false],
  ['Wang', false],
  ['阿依古丽·', false],
])('the personal name "%s"', (name, isOne) => {
  expect(isPersonalName(name)).toBe(isOne)
})
