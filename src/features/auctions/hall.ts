import dayjs from 'dayjs'
import { options } from '@/config/option'
import { platformNow } from '@/util/platformTime'
import { sessionStatus } from './status'

const { waits, runs, paused, failed, dealt } = sessionStatus

/** The statuses of sessions in the hall, for its filter. */
export const hallStatuses = options(
  ['待开始', waits],
  ['进行中', runs],
  ['已结束', dealt],
  ['已流拍', failed],
  ['暂停中', paused],
)

const ANY_DAY = -1

/** The filter for the beginning of a session: today, or within the next days. */
export const beginDays = options(['全部', ANY_DAY], ['今天', 0], ['未来3天', 3], ['未来一周', 7])

/** From the first to the last moment of these days, in epoch ms; empty for any day. */
export function rangeFor(days: number): [first: number | '', last: number | ''] {
  const now = dayjs(platformNow())
  return days === ANY_DAY ? ['', ''] : [now.startOf('day').valueOf(), now.add(days, 'day').endOf('day').valueOf()]
}

/** When a session begins: "01月02日  09:30开始". Of another year it names that, too. */
export function beginText(time: number): string {
  const isThisYear = dayjs(time).isSame(platformNow(), 'year')
  return dayjs(time).format(`${isThisYear ? '' : 'YYYY年'}MM月DD日  HH:mm开始`)
}

/** The filter of the hall when it opens. */
export const firstChoice = () => ({ statusList: [waits, runs] as number[], beginTimeStatus: ANY_DAY })
