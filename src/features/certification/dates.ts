import dayjs from 'dayjs'

/** A certificate's date: a text, which may be a word such as "长期". */
type DateText = string | null | undefined

/** The date as "YYYY-MM-DD", however it was read; words stay as they are. */
export function dayText(date: DateText): string {
  const day = dayjs(date || NaN)
  return day.isValid() ? day.format('YYYY-MM-DD') : date || ''
}

/** Whether a certificate's first day lies behind its last one. A word lies behind every day. */
export const isReversed = (start: DateText, end: DateText): boolean => !!start && !!end && dayText(start) > dayText(end)

/** Whether a card has run out: not yet on its last day, and never without one. */
export const isOverDay = (end: DateText): boolean => dayjs(end || NaN).isBefore(dayjs(), 'day')

/** Whether a business licence has run out. Unlike a card it is refused on its last day already. */
export const isLicenceOver = (end: DateText): boolean =>
  dayjs(end || NaN)
    .startOf('day')
    .isBefore(dayjs())
