import type { Untyped } from '../commandModule'
import type { TodoMessage } from '../records/message'

/** Home content and messages. */
export interface HomeCommands extends Untyped<
  | 'query_ad'
  | 'article_list_web'
  | 'channel_list_web'
  | 'query_sum_order'
  | 'query_today_price_index'
  | 'query_quandix_price_index'
> {
  getIpArea: { answer: { province: string; city: string } }
  /** how many messages are unread */
  count_un_read: { answer: number | null }
  /** `readType`: 0 unread, 1 read, 2 all */
  list_message: { data: { readType: 0 | 1 | 2; pageSize: number; pageNo: number }; answer: { list: TodoMessage[] } | null }
  /** marks one message as read, with -1 all of them; answers how many are still unread */
  read: { data: { msgId: number }; answer: number | null }
  /** whether a message's page may be opened: not when `checkResult` is 0, `desc` says why */
  jump_check: { data: { msgId: number }; answer: { checkResult?: number | string; desc?: string } | null }
}
