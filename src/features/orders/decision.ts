import type { OrderCommands } from '@/api/commands/orders'

/** A decision on a new order. */
export interface OrderDecision {
  status: OrderCommands['confirm_order']['data']['status']
  /** the text of the button, after the name of the side that decides */
  name: string
  question: string
  done: string
}

export const CONFIRM: OrderDecision = {
  status: '通过',
  name: '订单确认',
  question: '是否确认该订单?',
  done: '订单确认成功',
}
export const REFUSE: OrderDecision = {
  status: '驳回',
  name: '订单拒绝',
  question: '是否拒绝该订单?',
  done: '订单已拒绝',
}

/** The bond to pay after a confirmation, for the payment page; `amt` is in fen. There is none after a refusal. */
export function bondDue(answer: OrderCommands['confirm_order']['answer'], decision: OrderDecision) {
  const { column1, column2 } = answer ?? {}
  return decision === CONFIRM && column2 ? { amt: column2, resourceCodeList: [column1] } : undefined
}
