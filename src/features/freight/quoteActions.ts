/*
 * Builds the buttons for a provider's quotes, most of them shown by the row's status and some by
 * flags in the row. A button either opens a page or runs a command through `useRowStep`, which
 * gets the list, a question, the command and the text for success. Those steps are made when
 * `quoteActions` is called, not when a button is tapped. The two withdrawing helpers build the
 * buttons that take back a step.
 */
import type { Answer } from '@/api/answer'
import { portalApi } from '@/api/portalApi'
import type { QuoteRow } from '@/api/records/freight'
import type { Action } from '@/components/records'
import type { PagedListState } from '@/composables/usePagedList'
import { openPage } from '@/shell/stack'
import { closing, contractPage, hasStatus, MAY_BREACH, revokingBreach, unlocked, useRowStep } from './rowActions'
import { waybillStatus as at } from './status'

/**
 * The buttons of a provider's quotes. Trap: most commands take the quote's id, but those for contracts and settlements
 * take the waybill's.
 */
export const quoteActions = (list: PagedListState<QuoteRow>): Action<QuoteRow>[] => {
  /** Withdraws a step that the shipper has not decided on yet. */
  const withdrawing = (
    status: number,
    question: string,
    send: (row: QuoteRow) => Promise<Answer<unknown>>,
    done: string,
  ): Action<QuoteRow> => ({
    text: '撤回',
    shown: row => hasStatus(row, status),
    grave: true,
    run: useRowStep(list, question, send, done),
  })
  // `name` fills both texts: "派车" gives "是否确认撤销该派车?" and "派车作废成功!". The withdrawal of a changed
  // dispatch calls `withdrawing` itself, as its texts have another form.
  const withdrawingStep = (status: number, name: string, send: (row: QuoteRow) => Promise<Answer<unknown>>) =>
    withdrawing(status, `是否确认撤销该${name}?`, send, `${name}作废成功!`)

  return unlocked([
    { text: '查看', run: ({ id, quoteCode }) => openPage('/pages/waybill/detail', { id, type: 2, quoteCode }) },
    {
      text: '发起违约',
      // The flag and the status must both allow it.
      shown: row => row.showMountedBreach === 'Y' && hasStatus(row, ...MAY_BREACH),
      grave: true,
      // Here `id` carries the waybill's code, not a numeric id.
      run: ({ billCode = '' }) => openPage('/pages/sellerCenter/breach', { id: billCode, type: 'quote' }),
    },
    revokingBreach(list),
    {
      text: '撤销',
      shown: row => hasStatus(row, at.quoted),
      grave: true,
      run: useRowStep(
        list,
        '是否确认撤销该报价单?',
        ({ id: quoteId }) => portalApi.revoke_dlvy_quote({ quoteId }),
        '报价单作废成功！',
      ),
    },
    closing(list, ({ id }) => id),
    {
      text: '上传合同',
      // Shares its status with signing, so both are offered together, but this page takes the
      // quote's id and signing the waybill's.
      shown: row => hasStatus(row, at.unsigned),
      run: ({ id }) => openPage('/pages/managementLogistics/contractUpload', { type: 'quotation', id, quoteId: id }),
    },
    {
      text: '签署合同',
      shown: row => hasStatus(row, at.unsigned),
      next: true,
      // The `!` checks nothing at run time: it relies on an unsigned row having a `billId`.
      run: ({ billId, billCode }) => contractPage(billId!, billCode),
    },
    {
      text: '派车',
      shown: row => hasStatus(row, at.waitsForVehicles),
      next: true,
      run: ({ id }) => openPage('/pages/managementLogistics/logisticsInfoSubmit', { id }),
    },
    withdrawingStep(at.dispatched, '派车', ({ id }) => portalApi.revoke_dlvy_quote_car({ id })),
    withdrawing(
      at.dispatchChanged,
      '是否确认撤销变更该派车?',
      ({ id }) => portalApi.revoke_dlvy_quote_update({ id }),
      '派车变更撤销成功!',
    ),
    {
      text: '回单上传',
      shown: row => hasStatus(row, at.underWay),
      next: true,
      run: ({ id }) => openPage('/pages/managementLogistics/receiptUpload', { id }),
    },
    {
      text: '在途监控',
      shown: row => hasStatus(row, at.underWay),
      // Takes the waybill's id, unlike the other two buttons of this status, and passes the page
      // to go back to.
      run: ({ billId }) =>
        openPage('/pages/onLineMonitor/selectMonitorCar', {
          id: billId!,
          backUrl: '/pages/myLogistics/quotationIndex',
        }),
    },
    {
      text: '派车变更',
      shown: row => hasStatus(row, at.underWay),
      run: ({ id }) => openPage('/pages/managementLogistics/quote', { id, type: 1 }),
    },
    withdrawingStep(at.receiptsWait, '回单', ({ id }) => portalApi.revoke_dlvy_receipt_info({ id })),
    {
      text: '发起结算',
      shown: row => hasStatus(row, at.toSettle),
      next: true,
      // The same page serves the change of a settlement further down: `type` 0 starts one, 1
      // changes it.
      run: ({ id }) => openPage('/pages/waybill/settle', { id, type: 0 }),
    },
    withdrawingStep(at.settled, '结算', ({ billId }) => portalApi.settle_dlvy_bill_revoke({ billId: billId! })),
    withdrawingStep(at.settlementChanged, '结算变更', ({ billId }) =>
      portalApi.settle_dlvy_bill_update_revoke({ billId: billId! }),
    ),
    {
      text: '开票',
      // A row without an `invoiceType` passes too; only 1 hides the button.
      shown: row => hasStatus(row, at.paid) && row.invoiceType !== 1,
      next: true,
      run: ({ id, quoteCode }) => openPage('/pages/myLogistics/quotationTicket', { id, quoteCode }),
    },
    {
      text: '修改发票',
      // The flag alone decides, whatever the status.
      shown: row => row.showEditInvoice === 'Y',
      run: ({ id, quoteCode }) => openPage('/pages/myLogistics/quotationTicketModify', { id, quoteCode }),
    },
    {
      text: '结算变更',
      run: ({ id }) => openPage('/pages/waybill/settle', { id, type: 1 }),
      // A settlement can be changed until something is invoiced or paid. Missing amounts count as
      // 0, so they don't hide the button, but an `invoiceAmount` of 0.01 does. This flag is the
      // number 1, where others are "Y".
      shown: row =>
        hasStatus(row, at.paid) &&
        (row.invoiceAmount ?? 0) <= 0 &&
        (row.payAmount ?? 0) <= 0 &&
        row.showSettleUpdate === 1,
    },
    {
      text: '确认',
      shown: row => row.showConfirmBill === 'Y',
      next: true,
      run: ({ id }) => openPage('/pages/waybill/confirm', { id, type: 'audit' }),
    },
  ])
}
