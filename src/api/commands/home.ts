import type { RowPage } from '../answer'
import type { Untyped } from '../commandModule'
import type { TodoMessage } from '../records/message'

/** A picture that leads to an outside page. */
export interface Banner {
  picUrl: string
  /** the page's address */
  link?: string
  /** the page's title */
  picName?: string
}

export interface NewsRow {
  id: number
  title: string
  publishTime: string
}

export interface NewsChannel {
  id: number
  name: string
}

/** Prices on the home tab are texts, because they are shown with the places that they come with. */
export interface ContractPrice {
  breed: string
  basePrice: string
  rangePrice: string
}

export interface ProjectPrice {
  breed: string
  price: string
  diffPrice: string
}

/** Home content and messages. */
export interface HomeCommands extends Untyped<'query_sum_order'> {
  query_ad: { data: { siteId: number }; answer: Banner[] | null }
  /** `searchKey` is looked for in the titles */
  article_list_web: {
    data: { channelId: number; searchKey?: string; currentPage: number; numPerPage: number }
    answer: RowPage<NewsRow> | null
  }
  channel_list_web: { data: { channelId: number; pageNo: number; pageSize: number }; answer: NewsChannel[] | null }
  /** today's prices for customers with a contract */
  query_today_price_index: { data: object; answer: { todayPriceItems?: ContractPrice[] | null } | null }
  /** today's prices for building projects in Anhui and in Jiangsu */
  query_quandix_price_index: {
    data: object
    answer: { ahList?: ProjectPrice[] | null; jsList?: ProjectPrice[] | null } | null
  }
  getIpArea: { answer: { province: string; city: string } }
  /** how many messages are unread */
  count_un_read: { answer: number | null }
  /** `readType`: 0 unread, 1 read, 2 all */
  list_message: {
    data: { readType: 0 | 1 | 2; pageSize: number; pageNo: number }
    answer: RowPage<TodoMessage> | null
  }
  /** marks one message as read, with -1 all of them; answers how many are still unread */
  read: { data: { msgId: number }; answer: number | null }
  /** whether a message's page can be opened: not if `checkResult` is 0, with the reason in `desc` */
  jump_check: { data: { msgId: number }; answer: { checkResult?: number; desc?: string } | null }
}
