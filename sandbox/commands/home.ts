/*
 * Answers the start page and the message centre. Places, advertisements, channels, articles and
 * prices come from fixed data, while messages belong to the user. Reading a message changes its
 * `readerStatus`, which the unread count and the list filter both use.
 */
import type { Commands } from '../../src/api/commandName.ts'
import { type Handlers, need } from '../contract.ts'
import { findById, pageOf } from '../world/basics.ts'
import { messagesOf } from '../world/messages.ts'
import { anhuiPrices, channels, contractPrices, jiangsuPrices, news, promotions } from '../world/news.ts'
import type { Person } from '../world/people.ts'

const countUnread = (user: Person): number => messagesOf(user).filter(message => message.readerStatus === 0).length

export const home = {
  getIpArea: () => ({ province: '江苏省', city: '南京市' }),
  query_ad: () =>
    promotions.map(({ name, title }) => {
      const address = `http://sandbox/platform/promotions/${name}`
      return { picUrl: `${address}/picture.svg`, link: `${address}/index`, picName: title }
    }),
  channel_list_web: () => channels,
  article_list_web(query) {
    need(query, 'channelId')
    // Without a search key the empty text is used, which every title contains, so the whole
    // channel is listed.
    const found = news.filter(each => each.channelId === query.channelId && each.title.includes(query.searchKey ?? ''))
    return {
      data: pageOf(
        found.map(({ id, title, publishTime }) => ({ id, title, publishTime })),
        query,
      ).list,
    }
  },
  query_article_detail: ({ id }) => news.find(each => each.id === id) ?? null,
  query_today_price_index: () => ({ todayPriceItems: contractPrices }),
  query_quandix_price_index: () => ({ ahList: anhuiPrices, jsList: jiangsuPrices }),

  count_un_read: (_, user) => countUnread(user),
  list_message(query, user) {
    need(query, 'readType')
    // 2 lists all messages; another value must equal the message's `readerStatus`, where 0 is
    // unread and 1 is read.
    return pageOf(
      messagesOf(user).filter(({ readerStatus }) => query.readType === 2 || query.readType === readerStatus),
      query,
    )
  },
  read({ msgId }, user) {
    // An id of -1 marks all the user's messages. An id that isn't among them changes nothing, and
    // the count is still returned.
    for (const message of messagesOf(user)) if (msgId === -1 || msgId === message.id) message.readerStatus = 1
    return countUnread(user)
  },
  jump_check({ msgId }, user) {
    // `closed` is evaluated at the moment of the click. A message without it, or one whose check
    // returns undefined, gives 1 and may be opened; a text gives 0 and is shown as the reason.
    const desc = findById(messagesOf(user), msgId, '消息不存在').closed?.()
    return { checkResult: desc ? 0 : 1, desc }
  },
} satisfies Handlers<Commands>
