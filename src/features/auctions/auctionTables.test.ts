/*
 * Pins what the auction tables show to bidders and sellers: the labels of codes, the tabs, the
 * columns with their order, and the text in a cell. Both sides have lists of the same name that
 * word the same code differently, so a case also names its side. The groups in
 * `AUCTION_TABLIST_OPTION_ENUM` choose the columns of a tab, and the tests find columns by their
 * label.
 */
import { expect, test } from 'vitest'
import { getLabelName } from '@/util/utils'
import * as bidder from './bidderAuctionTables'
import type { Column } from './columns'
import * as seller from './sellerAuctionTables'

// Code 0 is 待发布 to a bidder but 待提交 to a seller, and 99 has a label only for the seller, so one
// side's list can't stand in for the other's.
test.each([
  ['bidder', 'AUCTION_TABLIST_OPTION_All', 0, '待发布'],
  ['seller', 'AUCTION_TABLIST_OPTION_All', 0, '待提交'],
  ['bidder', 'AUCTION_TABLIST_OPTION_All', 22, '待发布'],
  ['seller', 'AUCTION_TABLIST_OPTION_All', 22, '待发布'],
  ...[41, 42, 43, 5, 99, 8].map(code => ['bidder', 'AUCTION_TABLIST_OPTION_All', code, ''] as const),
  ['seller', 'AUCTION_TABLIST_OPTION_All', 99, '已终止'],
  ['seller', 'AUCTION_TABLIST_OPTION_All', 8, ''],
  ['bidder', 'AUCTION_RELEASE_STATUS_OPTION', 1, '淘汰'],
  ['seller', 'AUCTION_RELEASE_STATUS_OPTION', 1, '待平台审核'],
  ['bidder', 'AUCTION_RELEASE_STATUS_OPTION_ALL', 3, '竞价成功'],
  ['bidder', 'AUCTION_COMPETION_BUYER_STATUS_OPTION', 1, '竞价成功'],
  ['bidder', 'SIGN_STATUS_OPTION_All', -1, '等待保证金缴纳成功'],
  ['bidder', 'SESSION_CATEGORY_OPTION', 0, '是'],
  ['seller', 'PRICE_TYPE_OPTIONS', 1, '按总价'],
  ['seller', 'DELIVERY_TYPE_OPTIONS', 1, '代运'],
] as const)("in the %s's %s, %i reads %j", (side, list, code, label) => {
  const lists = (side === 'bidder' ? bidder : seller) as unknown as Record<string, Parameters<typeof getLabelName>[1]>
  // A list that was renamed fails here, before an expected empty label could hide that it is gone.
  expect(lists[list]).toBeDefined()
  expect(getLabelName(code, lists[list])).toBe(label)
})

test('the tabs keep the very lists of their groups, though two have equal ones', () => {
  const bids = bidder.AUCTION_TABLIST_OPTION_ENUM
  // `===` compares lists by identity, so a copy with the same codes would give -1, and one list
  // shared by two tabs would give the index of the first.
  expect(bidder.AUCTION_TABLIST_OPTION.findIndex(({ value }) => value === bids.underWay)).toBe(1)
  for (const group of Object.values(seller.AUCTION_TABLIST_OPTION_ENUM))
    expect(seller.AUCTION_TABLIST_OPTION.filter(({ value }) => value === group)).toHaveLength(1)
})

const { awaitRelease, isOver } = seller.AUCTION_TABLIST_OPTION_ENUM
const { alreadyRegistered, isMind, underWay, iswon } = bidder.AUCTION_TABLIST_OPTION_ENUM

test.each<[string, Column[], string]>([
  [
    'drafts of an auction company',
    seller.getAuctionListColumns(2, awaitRelease),
    '场次编号 场次名称 委托公司 开始时间 结束时间 场次类别 状态',
  ],
  [
    'sessions that an auction company has held',
    seller.getAuctionListColumns(2, isOver),
    '场次编号 场次名称 委托公司 开始时间 结束时间 发布时间 场次类别 场次来源 状态',
  ],
  [
    "another seller's",
    seller.getAuctionListColumns(1, isOver),
    '场次编号 场次名称 拍卖公司 开始时间 结束时间 发布时间 场次类别 状态',
  ],
  [
    'lots to decide on',
    seller.getAuditColumns(),
    '序号 拼盘号 拼盘名称 品名 规格 开票税率 料场名称 发货地 重量 报盘方式 提货方式 起拍价(元) 加价幅度(元) 备注',
  ],
  [
    'sign-ups to decide on',
    seller.getSignUpInfoAuditColumns(),
    ' 序号 会员名称 公司地址 联系人 联系方式 报名时间 经营范围 保证金(元) 保证金状态',
  ],
  [
    'sign-ups',
    seller.getSignUpInfoColumns(),
    '序号 会员名称 公司地址 联系人 联系方式 经营范围 保证金(元) 保证金状态 是否中标 中标拼盘号 中标订单号 状态',
  ],
])('a table of %s has the columns %s', (_, columns, labels) => {
  const shown = columns.filter(({ hidden }) => !hidden)
  // The order counts too. A column with an empty label still adds its space, so a space at the
  // start of an expected text matters.
  expect(shown.map(({ label }) => label).join(' ')).toBe(labels)
})

test.each([
  [bidder.getAuctionListColumns(alreadyRegistered), '报名状态', true],
  [bidder.getAuctionListColumns(isMind), '报名状态', false],
  [bidder.getAuctionListColumns2(underWay), '当前价', true],
  [bidder.getAuctionListColumns2(underWay), '竞拍订单号', false],
  [bidder.getAuctionListColumns2(iswon), '当前价', false],
  [bidder.getAuctionListColumns2(iswon), '竞拍订单号', true],
])("a bidder's tab shows only what counts there (%#)", (columns, label, isShown) => {
  // A column may be left out or be there with `hidden` set; both count as not shown.
  expect(columns.some(column => column.label === label && !column.hidden)).toBe(isShown)
})

/**
 * A missing column or formatter gives undefined, which then fails the comparison instead of
 * throwing while the cases are built. Without `value`, it stands for a record that lacks the
 * field.
 */
const written = (columns: Column[], label: string, value?: string | number) =>
  columns.find(column => column.label === label)?.formatter?.(value)

// '' and undefined become a dash, but 0 is a real code and must read 委托, so a formatter can't
// simply test for a falsy value.
test.each([
  [written(seller.getAuctionListColumns(2, isOver), '委托公司', ''), '-'],
  [written(seller.getAuctionListColumns(2, isOver), '发布时间'), '-'],
  [written(seller.getAuctionListColumns(2, isOver), '场次来源', 0), '委托'],
  [written(seller.getSignUpInfoColumns(), '是否中标', 2), '是'],
  [written(seller.getSignUpInfoColumns(), '是否中标', 1), '否'],
  [written(bidder.getAuctionListColumns2(iswon), '竞价状态', 3), '竞价成功'],
  [written(bidder.getAuctionListColumns2(iswon), '报盘方式', 1), '按总价'],
  [written(bidder.getAuctionListOfferPriceColumns(), '状态', ''), '-'],
])('a column writes its values: %j', (text, expected) => {
  expect(text).toBe(expected)
})
