/*
 * Builds the buttons for the rows of a waybill list as data: each entry has a text, usually a
 * condition on the row, and what a press does. Most conditions go by the row's status, so a button
 * appears only at its stage; paying goes by a flag on the row, and breach and payment confirmation
 * by both. Most presses open another page with ids from the row, while withdrawing sends a command
 * and gets `list`. The whole array passes through `unlocked`.
 */
import type { WaybillRow } from '@/api/records/freight'
import { tradeApi } from '@/api/tradeApi'
import type { Action } from '@/components/records'
import type { PagedListState } from '@/composables/usePagedList'
import { openPage } from '@/shell/stack'
import { closing, contractPage, hasStatus, MAY_BREACH, revokingBreach, unlocked, useRowStep } from './rowActions'
import { waybillStatus as at } from './status'

/**
 * The buttons of a shipper's waybills. Trap: the pages that confirm something take the quote's id, but those for
 * settlements take the waybill's.
 */
export const waybillActions = (list: PagedListState<WaybillRow>): Action<WaybillRow>[] =>
  unlocked([
    { text: '查看', run: ({ id, quoteCode }) => openPage('/pages/waybill/detail', { id, type: 1, quoteCode }) },
    {
      text: '发起违约',
      // The flag and the status must both agree. `at.inBreach` is allowed here in addition to the
      // statuses of `MAY_BREACH`.
      shown: row => row.showMountedBreach === 'Y' && hasStatus(row, ...MAY_BREACH, at.inBreach),
      grave: true,
      // The page receives the bill's code under the name `id`, or an empty string if the row has
      // none.
      run: ({ billCode = '' }) => openPage('/pages/sellerCenter/breach', { id: billCode, type: 'quote' }),
    },
    revokingBreach(list),
    closing(list, row => row.quoteId),
    {
      text: '上传合同',
      shown: row => hasStatus(row, at.unsigned),
      run: ({ id, quoteId }) => openPage('/pages/managementLogistics/contractUpload', { type: 'waybill', id, quoteId }),
    },
    {
      text: '签署合同',
      // The same condition as for uploading, so an unsigned waybill offers both buttons.
      shown: row => hasStatus(row, at.unsigned),
      next: true,
      run: ({ id, billCode }) => contractPage(id, billCode),
    },
    {
      text: '派车确认',
      shown: row => hasStatus(row, at.dispatched),
      next: true,
      run: ({ quoteId: id }) => openPage('/pages/myLogistics/carConfirm', { id }),
    },
    {
      text: '在途监控',
      shown: row => hasStatus(row, at.underWay),
      run: ({ id }) => openPage('/pages/onLineMonitor/selectMonitorCar', { id, backUrl: '/pages/waybill/index' }),
    },
    {
      text: '派车确认',
      // The text is the same as for `at.dispatched`, but this status needs another page, so the
      // two entries can't be merged.
      shown: row => hasStatus(row, at.dispatchChanged),
      next: true,
      run: ({ quoteId: id }) => openPage('/pages/waybill/quoteChangeConfirm', { id }),
    },
    {
      text: '回单确认',
      shown: row => hasStatus(row, at.receiptsWait),
      next: true,
      run: ({ quoteId: id }) => openPage('/pages/myLogistics/receiptConfirm', { id }),
    },
    {
      text: '结算确认',
      shown: row => hasStatus(row, at.settled),
      next: true,
      run: ({ id }) => openPage('/pages/waybill/settleConfirm', { id }),
    },
    {
      text: '结算确认',
      shown: row => hasStatus(row, at.settlementChanged),
      next: true,
      run: ({ id }) => openPage('/pages/waybill/settleUpdateConfirm', { id }),
    },
    {
      text: '付款',
      shown: row => row.showPayBtn === 'Y',
      next: true,
      // The page takes a list of codes, so the single bill is wrapped in an array.
      run: ({ billCode }) =>
        openPage('/pages/sellerCenter/shopManage/balancePay', {
          info: { resourceCodeList: [billCode] },
          from: 'waybill',
        }),
    },
    {
      text: '支付确认',
      // Unlike the payment button, the flag alone isn't enough here.
      shown: row => hasStatus(row, at.payable, at.paid) && row.showPayConfirm === 'Y',
      next: true,
      run: ({ id: orderId }) =>
        openPage('/pages/sellerCenter/shopManage/paymentConfirm', { info: { orderId }, from: 'waybill' }),
    },
    {
      text: '撤销',
      shown: row => hasStatus(row, at.created),
      grave: true,
      run: useRowStep(list, '是否确认撤销该运单?', ({ id: billId }) => tradeApi.revoke_bill({ billId }), '撤销成功'),
    },
  ])
