import dayjs from 'dayjs'
import type { TodoMessage } from '@/api/records/message'
import { showTime } from '@/util/utils'

/** The time of a message, to the second; empty if it is unknown. */
export function messageTime({ updateTime }: Pick<TodoMessage, 'updateTime'>): string {
  const moment = dayjs(Number(updateTime) || updateTime || null)
  return moment.isValid() ? showTime(moment.toDate()) : ''
}
