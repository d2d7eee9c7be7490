import dayjs from 'dayjs'
import { platformNow } from '@/util/platformTime'

/** A certificate's date: a text, which may be a word such as "长期". */
type DateText = string | null | undefined

/** The date as "YYYY-MM-DD", however it was read; words stay as they are. */
export function dayText(date: DateText): string {
  const day = dayjs(date || NaN)
  return day.isValid() ? day.format('YYYY-MM-DD') : date || ''
}

/** Whether a certificate ends before it begins. A word such as "长期" is later than any day. */
export const isReversed = (start: DateText, end: DateText): boolean => !!start && !!end && dayText(start) > dayText(end)

/** Whether an identity card has expired. It is still valid on its last day, and without a last day it never expires. */
export const isOverDay = (end: DateText): boolean => dayjs(end || NaN).isBefore(platformNow(), 'day')

/** Whether a business licence has expired. Trap: unlike an identity card, it already has on its last day. */
export const isLicenceOver = (end: DateText): boolean =>
  dayjs(end || NaN)
    .startOf('day')
    .isBefore(platformNow())
