import { timestampToString } from '@/util/utils'

/** epoch ms, or empty */
export type Moment = number | ''

const daysOf = (...range: Moment[]): string[] => range.filter(Boolean).map(day => timestampToString(day))

/** The days between which a session begins and ends, once more as texts: lists of sessions are asked for with both. */
export const chosenDays = ({
  beginTimeStart,
  beginTimeEnd,
  endTimeStart,
  endTimeEnd,
}: Record<'beginTimeStart' | 'beginTimeEnd' | 'endTimeStart' | 'endTimeEnd', Moment>) => ({
  startTime: daysOf(beginTimeStart, beginTimeEnd),
  endTime: daysOf(endTimeStart, endTimeEnd),
})
