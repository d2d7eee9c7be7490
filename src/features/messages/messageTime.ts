import dayjs from 'dayjs'
import type { TodoMessage } from '@/api/records/message'
import { showTime } from '@/util/utils'

/** When a message came, to the second; nothing where that is not known. */
export function messageTime({ updateTime }: Pick<TodoMessage, 'updateTime'>): string {
  const moment = dayjs(Number(updateTime) || updateTime || null)
  return moment.isValid() ? showTime(moment.toDate()) : ''
}
