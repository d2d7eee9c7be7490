/*
 * Builds the buttons for a shipper's list of demands, each with the statuses at which it is shown.
 * Some open a page at once, while publishing and revoking ask first and are given the list. Their
 * handlers are made while the buttons are built, not on a press, so call `demandActions` where a
 * page is being set up.
 */
import { portalApi } from '@/api/portalApi'
import type { DlvyDemand } from '@/api/records/freight'
import type { Action } from '@/components/records'
import type { PagedListState } from '@/composables/usePagedList'
import { useSubmit } from '@/composables/useSubmit'
import { isDue } from '@/features/payments/isDue'
import { openPage } from '@/shell/stack'
import { demandStatus } from './demandFacts'
import { hasStatus, useRowStep } from './rowActions'

const { draft, open, quoted } = demandStatus

/** The buttons of a shipper's demands. */
export const demandActions = (list: PagedListState<DlvyDemand>): Action<DlvyDemand>[] => [
  { text: '查看', run: ({ id }) => openPage('/pages/myLogistics/detail', { id }) },
  {
    text: '发布',
    shown: row => hasStatus(row, draft),
    next: true,
    run: useSubmit({
      question: '是否确认发布该物流需求?',
      send: ({ id }: DlvyDemand) => portalApi.publish_dlvy_demand_apply({ id }),
      done: '物流需求发布成功!',
      // Publishing may leave a payment due. Then the answer's data goes along to the payment page,
      // otherwise this gives false and no page.
      due: ({ data }) =>
        isDue(data) && {
          page: 'pages/sellerCenter/shopManage/goodsCreditpayment',
          query: { info: data, from: 'logisticsRequestIndex' },
        },
      list,
    }),
  },
  {
    text: '修改',
    shown: row => hasStatus(row, draft, open),
    run: ({ id }) => openPage('/pages/myLogistics/add', { id }),
  },
  {
    text: '撤销',
    shown: row => hasStatus(row, draft, open),
    grave: true,
    run: useRowStep(
      list,
      '是否确认撤销该物流需求?',
      ({ id }) => portalApi.revoke_dlvy_demand_apply({ id }),
      '需求单作废成功！',
    ),
  },
  {
    text: '确认',
    shown: row => hasStatus(row, quoted),
    next: true,
    run: ({ id }) => openPage('/pages/myLogistics/confirm', { id }),
  },
]
