import { expect, test, vi } from 'vitest'
import type { WaybillRow } from '@/api/records/freight'
import type { PagedListState } from '@/composables/usePagedList'
import { waybillActions } from './waybillActions'

// Sending needs a page around it.
vi.mock('@/composables/useSubmit', () => ({ useSubmit: () => ({}) }))

const breach = { showMountedBreach: 'Y', showRevokeBreach: 'Y' }

test.each<[Partial<WaybillRow>, string[]]>([
  [{ status: 21 }, ['撤销']],
  [{ status: 51, showPayBtn: 'Y' }, ['关闭订单', '上传合同', '签署合同', '付款']],
  [{ status: 51, lockStatus: 1, showPayBtn: 'Y' }, []],
  [{ status: 51, lockStatus: 2 }, ['关闭订单', '上传合同', '签署合同']],
  [{ status: 52, ...breach }, ['关闭订单']],
  [{ status: '56', ...breach }, ['发起违约', '在途监控']],
  [{ status: 11, ...breach }, ['发起违约', '撤销违约']],
  [{ status: 11, showMountedBreach: 'true' }, []],
  [{ status: 5, showPayConfirm: 'Y' }, ['支付确认']],
  [{ status: 7, showPayConfirm: 'Y', showPayBtn: 'Y' }, ['付款']],
])('a shipper with a waybill %o may do %j', (row, steps) => {
  const offered = waybillActions({} as PagedListState<WaybillRow>).filter(({ shown }) => shown?.({ id: 1, quoteId: 2, ...row } as WaybillRow) ?? true)
  expect(offered.map(({ text }) => text)).toEqual(['查看', ...steps])
})
