import type { Untyped } from '../commandModule'

/** Home content and messages. */
export interface HomeCommands extends Untyped<
  | 'query_ad'
  | 'article_list_web'
  | 'channel_list_web'
  | 'query_sum_order'
  | 'query_today_price_index'
  | 'query_quandix_price_index'
  | 'getIpArea'
  | 'count_un_read'
  | 'list_message'
  | 'read'
  | 'jump_check'
> {}
