/*
 * Checks which buttons a row offers to a shipper and to a provider, depending on its status, lock
 * and flags. The action lists are built once per case with an empty list state, and only `shown`
 * and `text` are read; no button is run. Since useSubmit is called while an action is being built,
 * it has to be replaced for the lists to be created at all.
 */
import { expect, test, vi } from 'vitest'
import type { FreightRow, QuoteRow, WaybillRow } from '@/api/records/freight'
import type { Action } from '@/components/records'
import type { PagedListState } from '@/composables/usePagedList'
import { quoteActions } from './quoteActions'
import { waybillActions } from './waybillActions'

// Sending needs a page around it.
vi.mock('@/composables/useSubmit', () => ({ useSubmit: () => ({}) }))

/**
 * An action without `shown` counts as visible. The order of the texts is kept, so the expectations
 * also fix the order of the buttons.
 */
const offered = <Row extends FreightRow>(
  actions: (list: PagedListState<Row>) => Action<Row>[],
  row: Partial<Row>,
): string[] =>
  actions({} as PagedListState<Row>)
    .filter(({ shown }) => shown?.({ id: 1, ...row } as Row) ?? true)
    .map(({ text }) => text)

/**
 * With both flags set, the status decides: at 52 neither breach button appears, at 56 only the one
 * for reporting.
 */
const breach = { showMountedBreach: 'Y', showRevokeBreach: 'Y' }

// Lock status 1 leaves only 查看, while 2 hides nothing. A flag counts only as 'Y', so 'true' shows
// no button.
test.each<[Partial<WaybillRow>, string[]]>([
  [{ status: 21 }, ['撤销']],
  [{ status: 51, showPayBtn: 'Y' }, ['关闭订单', '上传合同', '签署合同', '付款']],
  [{ status: 51, lockStatus: 1, showPayBtn: 'Y' }, []],
  [{ status: 51, lockStatus: 2 }, ['关闭订单', '上传合同', '签署合同']],
  [{ status: 52, ...breach }, ['关闭订单']],
  [{ status: 56, ...breach }, ['发起违约', '在途监控']],
  [{ status: 11, ...breach }, ['发起违约', '撤销违约']],
  [{ status: 11, showMountedBreach: 'true' }, []],
  [{ status: 5, showPayConfirm: 'Y' }, ['支付确认']],
  [{ status: 7, showPayConfirm: 'Y', showPayBtn: 'Y' }, ['付款']],
])('a shipper with a waybill %o may do %j', (row, steps) =>
  expect(offered(waybillActions, row)).toEqual(['查看', ...steps]),
)

/**
 * Amounts of 0 still allow a change of the settlement, and so do missing ones; a payment of 0.01
 * ends that.
 */
const unpaid = { invoiceAmount: 0, payAmount: 0, showSettleUpdate: 1 }

test.each<[Partial<QuoteRow>, string[]]>([
  [{ status: 1 }, ['撤销']],
  [{ status: 21, showConfirmBill: 'Y' }, ['确认']],
  [{ status: 51 }, ['关闭订单', '上传合同', '签署合同']],
  [{ status: 52 }, ['关闭订单']],
  [{ status: 53, lockStatus: 1, ...breach }, []],
  [{ status: 54 }, ['撤回']],
  [{ status: 55 }, ['撤回']],
  [{ status: 56, ...breach }, ['发起违约', '回单上传', '在途监控', '派车变更']],
  [{ status: 57 }, ['撤回']],
  [{ status: 11, ...breach }, ['撤销违约']],
  [{ status: 3 }, ['发起结算']],
  [{ status: 4 }, ['撤回']],
  [{ status: 6 }, ['撤回']],
  [{ status: 12, ...unpaid }, []],
  [{ status: 5, ...unpaid }, ['开票', '结算变更']],
  [{ status: 5, ...unpaid, invoiceType: 1 }, ['结算变更']],
  [{ status: 5, ...unpaid, payAmount: 0.01 }, ['开票']],
  [{ status: 5, showSettleUpdate: 1 }, ['开票', '结算变更']],
  [{ status: 10, showEditInvoice: 'Y' }, ['修改发票']],
])('a provider with a quote %o may do %j', (row, steps) =>
  expect(offered(quoteActions, row)).toEqual(['查看', ...steps]),
)
