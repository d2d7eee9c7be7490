import type { OrderCommands } from '@/api/commands/orders'

/** What the other side of a new order can do with it. */
export interface Decision {
  status: OrderCommands['confirm_order']['data']['status']
  /** stands on its button, behind the side that decides */
  name: string
  question: string
  done: string
}

export const CONFIRM: Decision = { status: '通过', name: '订单确认', question: '是否确认该订单?', done: '订单确认成功' }
export const REFUSE: Decision = { status: '驳回', name: '订单拒绝', question: '是否拒绝该订单?', done: '订单已拒绝' }

/**
 * The bond that a confirmation makes due, as the payment page takes it; `amt` is in fen. A refusal never costs
 * anything.
 */
export function bondDue(answer: OrderCommands['confirm_order']['answer'], decision: Decision) {
  const { column1, column2 } = answer ?? {}
  return decision === CONFIRM && Number(column2) > 0 ? { amt: column2, resourceCodeList: [column1] } : undefined
}
