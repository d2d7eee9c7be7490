/*
 * Checks which buttons a session's row offers, given its status, the company's role and the
 * session's source. Each row filters the whole list of actions, so the expected text also fixes
 * their order and rules out extra buttons.
 */
import { expect, it } from 'vitest'
import type { SessionRow } from '@/api/records/auction'
import { isOffered, sessionActions } from './rowActions'

/**
 * While the role is undefined, the buttons are those of a seller.
 */
const [SELLER, AUCTION_COMPANY, UNKNOWN] = [false, true, undefined]
const [ENTRUSTED, OWN] = [0, 1]

// The source matters only to an auction company: in status 41 an entrusted session gives a seller
// 撤销提交, but an auction company 审核.
it.each<[status: number, isAuctionCompany: boolean | undefined, row: Partial<SessionRow>, actions: string]>([
  [0, SELLER, {}, '查看 场次提交 场次变更 删除场次'],
  [-1, SELLER, {}, '查看 场次提交 场次变更 删除场次'],
  [1, SELLER, {}, '查看 撤销提交'],
  [41, SELLER, { sessionSource: ENTRUSTED }, '查看 撤销提交'],
  [41, AUCTION_COMPANY, { sessionSource: ENTRUSTED }, '查看 审核'],
  [41, AUCTION_COMPANY, { sessionSource: OWN }, '查看 撤销提交'],
  [41, UNKNOWN, { sessionSource: ENTRUSTED }, '查看 撤销提交'],
  [21, SELLER, {}, '查看 撤销变更'],
  [31, SELLER, {}, '查看 撤销终止'],
  [31, AUCTION_COMPANY, { sessionSource: ENTRUSTED }, '查看'],
  [42, SELLER, {}, '查看 申请终止 发起签署'],
  [42, AUCTION_COMPANY, { sessionSource: ENTRUSTED }, '查看 发起签署'],
  [43, SELLER, {}, '查看 申请终止'],
  [22, SELLER, {}, '查看 申请终止'],
  [2, SELLER, {}, '查看 申请终止'],
  [3, SELLER, {}, '查看'],
  [9, SELLER, { showResubmit: 'Y' }, '查看 重新发起'],
  [9, SELLER, { showResubmit: 'N' }, '查看'],
  [10, SELLER, { showResubmit: 'Y' }, '查看'],
])('status %i, for an auction company: %s, %j', (status, isAuctionCompany, about, actions) => {
  const row: SessionRow = { id: 1, auctionSessionCode: '', auctionSessionName: '', status, ...about }
  expect(
    sessionActions
      .filter(action => isOffered(action, row, isAuctionCompany))
      .map(({ text }) => text)
      .join(' '),
  ).toBe(actions)
})
