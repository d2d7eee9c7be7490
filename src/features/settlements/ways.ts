/*
 * Gives one settlement form two sets of behaviour: settling an order for the first time, and
 * changing a settlement that exists. Each way loads a draft in the same shape from its own
 * endpoint, prepares the numbers of its lines, sends the result and leaves the page. The texts and
 * switches next to these steps carry the remaining differences.
 */
import type { Answer } from '@/api/answer'
import { orderFlowApi } from '@/api/orderFlowApi'
import type { SysAttachment } from '@/api/records/attachment'
import type { SentSettlement, SettledOrder } from '@/api/records/settlement'
import { goBack, returnTo } from '@/shell/stack'
import type { NumberOptions } from '@/util/directive'
import { platformNow } from '@/util/platformTime'
import { type Line, type Terms, withTaxes } from './arithmetic'
import { type FormLine, sentLine, settledLine, waitingLine } from './formLines'

/** The first content of a form. */
export interface SettlementDraft {
  order: SettledOrder
  invoiceReverseFlag?: number
  /** when the order was made, or settled */
  time?: number
  /**
   * Both ways turn their own records into this shape, so whoever shows the lines needn't know
   * which endpoint they came from.
   */
  lines: FormLine[]
  files?: SysAttachment[] | null
}

/** The differences between settling an order and changing a settlement. */
export interface SettlementWay {
  heading: string
  question: string
  done: string
  lost: string
  /** lines that belong together can be merged */
  merges?: boolean
  /** also for a total price, a new amount changes the price for a ton */
  alwaysPrices?: boolean
  amountFilter?: NumberOptions
  /**
   * `data` is null when the answer has no order; the other fields of the answer are kept.
   */
  load: (isMerge: 0 | 1) => Promise<Answer<SettlementDraft | null>>
  /** calculates the numbers that a line starts with */
  prepare: <Loaded extends Line>(line: Loaded, terms: Terms) => Loaded
  /**
   * `order` is the loaded one. A change takes the order's id from it, as it was opened with the
   * settlement's id alone.
   */
  send: (settlement: SentSettlement, lines: FormLine[], order: SettledOrder, isMerge: 0 | 1) => Promise<Answer>
  leave: (orderUserType: number) => unknown
}

export const settling = (orderId: string, invoiceReverseFlag: number): SettlementWay => ({
  heading: '待结算物资明细',
  question: '是否确认订单结算？',
  done: '订单结算成功',
  lost: '结算可能已经提交。请先到结算列表核对，以免重复结算。',
  merges: true,
  async load(isMerge) {
    // Merged lines come from an endpoint of their own, so switching the merge needs a new load.
    // `waitingLine` gets the same flag.
    const answer = await (isMerge ? orderFlowApi.query_wait_settle_merge : orderFlowApi.query_wait_settle)({
      orderId,
    })
    const { data: order } = answer
    return {
      ...answer,
      data: order && {
        order,
        invoiceReverseFlag,
        time: order.createTime,
        lines: (order.transportItemList ?? []).map((line, index) => waitingLine(line, index, isMerge)),
      },
    }
  },
  prepare: withTaxes,
  send(settlement, lines, _, isMerge) {
    // Not when the form was opened: that may have been last month.
    const settleTime = platformNow()
    // The spread comes first, so the fields below it win over those of the same name in
    // `settlement`. All lines share the one time read above, and their dates can't differ from
    // `settleTime`.
    return orderFlowApi.settlement_order({
      ...settlement,
      orderId,
      settleTime,
      isMerge,
      itemDTOS: lines.map(line => ({ ...sentLine(line), settleDate: settleTime })),
    })
  },
  leave: orderUserType => returnTo('/pages/sellerCenter/orderManage/index', { tabIndex: 0, orderUserType }),
})

export const changingSettlement = (settlementApplyId: string): SettlementWay => ({
  heading: '结算物资明细',
  question: '是否确认修改本次勾选结算明细？',
  done: '订单结算修改成功',
  lost: '修改可能已经提交。请先到结算列表核对，以免重复修改。',
  alwaysPrices: true,
  amountFilter: { int: 11, decimals: 2, max: 99999999999.99 },
  // Takes no `isMerge`, since this way doesn't set `merges`.
  async load() {
    const answer = await orderFlowApi.query_settle_detail_update({ settlementApplyId })
    const { data: order } = answer
    return {
      ...answer,
      data: order && {
        order,
        invoiceReverseFlag: order.invoiceReverseFlag,
        time: order.settleTime,
        files: order.sysAttachmentList,
        lines: (order.settleDetailVOList ?? []).map(settledLine),
      },
    }
  },
  // The stored numbers stay as they were settled; calculating them again could alter a line that
  // nobody touched.
  prepare: line => line,
  send: (settlement, lines, { orderId }) =>
    orderFlowApi.update_settlement({
      ...settlement,
      orderId,
      settleTime: new Date(platformNow()),
      itemDTOS: lines.map(sentLine),
    }),
  leave: () => goBack(),
})
