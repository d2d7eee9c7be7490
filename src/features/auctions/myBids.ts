import type { MyLotQuery, MySessionQuery } from '@/api/commands/auctions'
import type { MyAuction } from '@/api/records/auction'
import { dayStarts, type FilterField, type RangeFormat, wholeDays } from '@/components/filterFields'
import { type Fact, fact, inOwnRow, money, strongest, strongestOfSteps, wide } from '@/components/records'
import { omit } from '@/util/omit'
import { getLabelName, showAmount, showTime, showWeight } from '@/util/utils'
import {
  AUCTION_COMPETION_STATUS_OPTION,
  AUCTION_RELEASE_STATUS_OPTION,
  AUCTION_SIGN_AUDIT_STATUS_OPTION,
  AUCTION_SIGN_STATUS_OPTION,
  type AUCTION_TABLIST_OPTION,
  SIGN_STATUS_OPTION_All,
  sessionCategoryList,
} from './bidderAuctionTables'
import { chosenDays, type Moment } from './chosenDays'
import { priceTypeFact } from './sessionFacts'

type Tab = (typeof AUCTION_TABLIST_OPTION)[number]

/** Two tabs list sessions, the others lots. */
export const listsLots = ({ name }: Tab): boolean => name !== 'first' && name !== 'five'

/**
 * At first every bid status is ticked, and the query has none. Frozen, so that a filter keeps this very list and not a
 * copy of it.
 */
const ANY_BID: readonly number[] = Object.freeze(AUCTION_RELEASE_STATUS_OPTION.map(({ value }) => value))

/** One filter for all tabs. Each tab shows only some of its fields. */
export const noFilter = () => ({
  auctionSessionName: '',
  auctionSessionCode: '',
  dishName: '',
  dishCode: '',
  resourceCompanyName: '',
  auctionCompanyName: '',
  beginTimeStart: '' as Moment,
  beginTimeEnd: '' as Moment,
  endTimeStart: '' as Moment,
  endTimeEnd: '' as Moment,
  winTimeStart: '' as Moment,
  winTimeEnd: '' as Moment,
  signUpStates: [] as readonly number[],
  bidStates: ANY_BID,
  isSignUp: '' as number | '',
  isBidPrice: '' as number | '',
})

export type MyBidsFilter = ReturnType<typeof noFilter>
type Field = FilterField<MyBidsFilter>

const text = (key: Extract<Field, { kind: 'text' }>['key'], name: string, maxlength = 20): Field => ({
  kind: 'text',
  key,
  label: `${name}：`,
  placeholder: `请输入${name}`,
  maxlength,
})

const code = text('auctionSessionCode', '场次编号')
const companies = [text('resourceCompanyName', '委托公司'), text('auctionCompanyName', '拍卖公司')]
const times = (as: RangeFormat): Field[] => [
  { kind: 'dates', from: 'beginTimeStart', to: 'beginTimeEnd', label: '开始时间：', as },
  { kind: 'dates', from: 'endTimeStart', to: 'endTimeEnd', label: '结束时间：', as },
]

const ofSessions = [text('auctionSessionName', '场次名称', 30), code, ...companies, ...times(dayStarts)]
const ofLots = [code, text('dishName', '拼盘名称'), text('dishCode', '拼盘编号'), ...companies, ...times(wholeDays)]

/** The filter's fields on each tab. */
export const fieldsOf: Record<Tab['name'], readonly Field[]> = {
  first: [
    ...ofSessions,
    {
      kind: 'tags',
      many: true,
      key: 'signUpStates',
      label: '报名审核状态：',
      options: AUCTION_SIGN_AUDIT_STATUS_OPTION,
    },
  ],
  second: [
    ...ofLots,
    { kind: 'tags', many: true, key: 'bidStates', label: '竞价状态：', options: AUCTION_RELEASE_STATUS_OPTION },
  ],
  third: [...ofLots, { kind: 'dates', from: 'winTimeStart', to: 'winTimeEnd', label: '中标时间：', as: wholeDays }],
  fourth: ofLots,
  five: [
    ...ofSessions,
    { kind: 'tags', key: 'isSignUp', label: '是否报名：', options: AUCTION_SIGN_STATUS_OPTION },
    { kind: 'tags', key: 'isBidPrice', label: '是否竞价：', options: AUCTION_COMPETION_STATUS_OPTION },
  ],
}

/** Drops the fields that this tab doesn't show. Otherwise they would hide rows without the user seeing why. */
function offered(filter: MyBidsFilter, { name }: Tab): MyBidsFilter {
  const keys = fieldsOf[name].flatMap(field => (field.kind === 'dates' ? [field.from, field.to] : [field.key]))
  return { ...noFilter(), ...Object.fromEntries(keys.map(key => [key, filter[key]])) }
}

export function sessionQuery(filter: MyBidsFilter, tab: Tab): MySessionQuery {
  const { signUpStates, ...asked } = omit(offered(filter, tab), [
    'dishName',
    'dishCode',
    'winTimeStart',
    'winTimeEnd',
    'bidStates',
  ])
  return {
    ...asked,
    ...chosenDays(asked),
    statusList: signUpStates,
    isSignUpName: getLabelName(asked.isSignUp, AUCTION_SIGN_STATUS_OPTION),
    isBidPriceName: getLabelName(asked.isBidPrice, AUCTION_COMPETION_STATUS_OPTION),
    orderCode: '',
    orderSellerCompanyName: '',
    orderBuyerCompanyName: '',
    orderTypeList: [],
  }
}

export function lotQuery(filter: MyBidsFilter, tab: Tab): MyLotQuery {
  const { bidStates, ...asked } = omit(offered(filter, tab), [
    'auctionSessionName',
    'signUpStates',
    'isSignUp',
    'isBidPrice',
  ])
  return { ...asked, statusList: bidStates === ANY_BID ? [] : bidStates, tab: tab.value.join(',') }
}

/** The facts below the session's code on every card: what is sold, when and by whom. */
export const termFacts = (row: MyAuction): Fact[] => [
  wide('场次名称：', row.auctionSessionName),
  wide('委托公司：', row.resourceCompanyName),
  wide('拍卖公司：', row.auctionCompanyName),
  wide('开始时间：', showTime(row.beginTime)),
  wide('结束时间：', showTime(row.endTime)),
  fact('场次类别：', getLabelName(row.isSpecify, sessionCategoryList)),
  fact('拼盘号：', row.dishCode),
  fact('品名：', row.breed),
  fact('规格：', row.spec),
  wide('发货地：', row.deliveryCity),
  fact('重量：', showWeight(row.weight), row.weightUnit),
  priceTypeFact(row),
]

/** A price of 0 means that there is none yet. */
const price = (label: string, value?: number): Fact =>
  value ? inOwnRow(money(label, showAmount(value))) : wide(label, '-')

/**
 * The prices, and the status of the company's bid. The strongest says whether it is let in, then the price to answer, and
 * at the end its own.
 */
export function standingFacts(row: MyAuction, { name }: Tab): Fact[] {
  const prices = [price('评估价(元)：', row.estimatePrice), price('起拍价(元)：', row.startPrice)]
  const offer = price('出价(元)：', row.offerPrice)
  const toAnswer = (...shown: Fact[]) => strongestOfSteps(/起拍价|当前价/, shown)
  if (name === 'five') return toAnswer(...prices)
  if (name === 'second') return toAnswer(...prices, offer, price('当前价：', row.curPrice))
  if (name !== 'first')
    return [...prices, strongest(offer), wide('中标时间：', showTime(row.winTime)), wide('竞拍订单号：', row.orderCode)]
  return [
    ...prices,
    strongest(fact('报名状态：', getLabelName(row.status, SIGN_STATUS_OPTION_All))),
    wide('审批意见：', row.approvalOpinion),
  ]
}
