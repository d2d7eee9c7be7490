import { timestampToString } from '@/util/utils'

/** epoch ms, or empty */
export type Moment = number | ''

const daysOf = (...range: Moment[]): string[] => range.filter(Boolean).map(day => timestampToString(day))

/** The chosen days of a filter as texts. Lists of sessions want them in addition to the times. */
export const chosenDays = ({
  beginTimeStart,
  beginTimeEnd,
  endTimeStart,
  endTimeEnd,
}: Record<'beginTimeStart' | 'beginTimeEnd' | 'endTimeStart' | 'endTimeEnd', Moment>) => ({
  startTime: daysOf(beginTimeStart, beginTimeEnd),
  endTime: daysOf(endTimeStart, endTimeEnd),
})
