/*
 * Builds a settlement row for each state and joins the texts of the buttons whose `shown` accepts
 * it. Both buttons are asked every time, so a row also proves that the other one stays hidden.
 */
import { expect, it } from 'vitest'
import type { SettlementRow } from '@/api/records/settlement'
import { change, confirm } from './rowActions'

const row = (about: Partial<SettlementRow>): SettlementRow => ({
  settlementApplyId: 1,
  orderId: 2,
  orderCode: '',
  settlementNo: '',
  settleStatus: 1,
  orderType: 0,
  showUpdateSettle: 'Y',
  ...about,
})

// A lock of 2 hides the confirmation of a waiting settlement but leaves the change of a confirmed
// one; a lock of 1 hides the change too.
it.each<[what: string, row: Partial<SettlementRow>, actions: string]>([
  ['a new one', { settleStatus: 0, showUpdateSettle: 'N' }, '确认结算'],
  ['a changed one', { settleStatus: 3, showUpdateSettle: 'N' }, '确认结算'],
  ['one that waits in a locked order', { settleStatus: 0, lockStatus: 2, showUpdateSettle: 'N' }, ''],
  ['a confirmed one', {}, '修改结算'],
  ['a confirmed one in an order locked by 2', { lockStatus: 2 }, '修改结算'],
  ['a confirmed one in an order locked by 1', { lockStatus: 1 }, ''],
  ['one of an order that the buyer made', { orderType: 2 }, ''],
  ['a void one', { settleStatus: 9, showUpdateSettle: undefined }, ''],
])('%s offers: %3$s', (_, about, actions) =>
  expect(
    [confirm(0), change(1)]
      .filter(({ shown }) => shown!(row(about)))
      .map(({ text }) => text)
      .join(),
  ).toBe(actions),
)
