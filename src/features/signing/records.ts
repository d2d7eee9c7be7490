import dayjs from 'dayjs'
import type { SigningRecord } from '@/api/records/signing'
import type { UserRecord } from '@/api/records/user'
import { options } from '@/config/option'
import { platformNow } from '@/util/platformTime'

export const SIGNING = 0
export const SIGNED = 1
export const statusOptions = options(
  ['签署中', SIGNING],
  ['已完成', SIGNED],
  ['已撤销', 2],
  ['已过期', 3],
  ['已拒签', 4],
)

type User = Partial<Pick<UserRecord, 'userId' | 'userName' | 'mobile'>>

export const isStarter = ({ senderId }: SigningRecord, { userId }: User): boolean => senderId === userId

/** Whether the user is a signer: name and phone number must be the same. */
export const isSigner = (record: SigningRecord, { userName, mobile }: User): boolean =>
  (record.signFirstPhone === mobile && record.signFirstName === userName) ||
  (record.signSecondContactModel === mobile && record.signSecondName === userName)

/**
 * The days to which a signature can be delayed: after its deadline, or after today if it has none or that has passed,
 * and within 12 months from the current one.
 */
export function delayDays(signEndTime: number, now = platformNow()): { first: Date; last: Date } {
  const next = dayjs(signEndTime || now)
    .startOf('day')
    .add(1, 'day')
  const first = Math.max(next.valueOf(), dayjs(now).startOf('day').valueOf())
  // If the deadline is later than that, only the day after it can be chosen.
  const last = Math.max(first, dayjs(now).add(11, 'month').endOf('month').valueOf())
  return { first: new Date(first), last: new Date(last) }
}
