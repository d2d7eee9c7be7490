import type { SettlementRow } from '@/api/records/settlement'
import type { Action } from '@/components/records'
import { orderSide, orderStatus, sourceEnum } from '@/config/orderTables'
import { openPage } from '@/shell/stack'

/** The buttons of a settlement in the lists of both sides. */

/** of `settleStatusOpts` */
const WAITS = 0
const CHANGE_WAITS = 3
export const VOID = 9

/** Opens the page of the user's side. */
export const look = (orderUserType: number): Action<SettlementRow> => ({
  text: '结算详情',
  run({ settlementApplyId: id }) {
    const centre = orderUserType === orderSide.seller ? 'sellerCenter' : 'buyerCenter'
    return openPage(`/pages/${centre}/settlementMange/detail`, { id, orderUserType })
  },
})

/** Opens the confirmation. That page finds out by the order's status whether it is a settlement or a change of one. */
export const confirm = (orderUserType: number): Action<SettlementRow> => ({
  text: '确认结算',
  next: true,
  shown: ({ settleStatus, lockStatus }) =>
    [WAITS, CHANGE_WAITS].includes(settleStatus) && lockStatus !== 1 && lockStatus !== 2,
  run: ({ orderId: id, settlementApplyId: settlementId, settleStatus }) =>
    openPage('/pages/sellerCenter/settlementMange/settleConfirm', {
      id,
      settlementId,
      orderUserType,
      backPath: '/pages/buyerCenter/settlementMange/index',
      orderStatus: settleStatus === CHANGE_WAITS ? orderStatus.settlementChangeWaits : orderStatus.settlementWaits,
    }),
})

/** Trap: a lock of 2 forbids the confirmation, but not the change. */
export const change = (orderUserType: number): Action<SettlementRow> => ({
  text: '修改结算',
  shown: ({ orderType, showUpdateSettle, lockStatus }) =>
    orderType !== sourceEnum.buyerCreate && showUpdateSettle === 'Y' && lockStatus !== 1,
  run: ({ settlementApplyId: id }) => openPage('/pages/market/UpdateOrderSettlement', { id, orderUserType }),
})
