import dayjs from 'dayjs'
import { accountApi } from '@/api/accountApi'
import type { Answer } from '@/api/answer'
import { partOf } from '@/api/inForm'
import { orderFlowApi } from '@/api/orderFlowApi'
import type { PaidOrder, SentFile, SentMoney } from '@/api/records/payment'
import { orderSide } from '@/config/orderTables'

/** An order with the amounts of the user's side, in yuan. */
export interface Account extends PaidOrder {
  orderId: number | string
  orderCode: string
  amounts: Record<'due' | 'moved' | 'open', [label: string, amount?: number]>
  /** The most that can be entered. None for a seller, who may have received too much. */
  max?: number
}

export interface PaymentEntry extends SentMoney {
  /** local, as "YYYY-MM-DD HH:mm:ss" */
  receiveTime: string
  attachments: SentFile[]
}

/** The differences between the three forms: paid, received, refunded. */
export interface PaymentWay {
  title: string
  /** the noun in the form's texts */
  word: '付款' | '退款'
  /** the verb in the form's texts */
  act: '付款' | '收款' | '退款'
  accountLabel: string
  filesLabel: string
  load: () => Promise<Answer<Account | null>>
  send: (entry: PaymentEntry, account: Account) => Promise<Answer>
}

/** For a buyer, who has paid, or a seller, who has received a payment. */
export function paying(orderId: string, side: number): PaymentWay {
  const isSeller = side === orderSide.seller
  return {
    title: isSeller ? '卖家收款' : '买家付款',
    word: '付款',
    act: isSeller ? '收款' : '付款',
    accountLabel: '收款账户：',
    filesLabel: '上传凭证：',
    async load() {
      const answer = await orderFlowApi.order_pay({ orderId })
      const { data: order } = answer
      return {
        ...answer,
        data: order && {
          ...order,
          orderId,
          amounts: isSeller
            ? {
                due: ['应收款金额：', order.receivableAmount],
                moved: ['已收款金额：', order.receivedAmount],
                open: ['待收款金额：', order.waitReceiveAmount],
              }
            : {
                due: ['应付款金额：', order.payAmount],
                moved: ['已付款金额：', order.paidAmount],
                open: ['待付款金额：', order.waitPayAmount],
              },
          max: isSeller ? undefined : (order.waitPayAmount ?? 0),
        },
      }
    },
    send: ({ attachments: _, receiveTime, ...entry }) =>
      orderFlowApi.save_order_receive({ ...entry, receiveTime: dayjs(receiveTime).toDate(), orderId }),
  }
}

export const refunding = (orderCode: string, side: number): PaymentWay => ({
  title: side === orderSide.seller ? '卖家退款' : '买家退款',
  word: '退款',
  act: '退款',
  accountLabel: '退款账户：',
  filesLabel: '上传退款凭证：',
  async load() {
    const answer = await accountApi.get_order_refund_pay_info({ relationCode: orderCode })
    const { data: order } = answer
    return {
      ...answer,
      data: order && {
        ...order,
        orderCode: order.relationCode,
        max: order.refundAmount ?? 0,
        amounts: {
          due: ['应收款金额：', order.orderAmount],
          moved: ['已收款金额：', order.receiveAmount],
          open: ['待退款金额：', order.refundAmount],
        },
      },
    }
  },
  send: (entry, order) => accountApi.save_order_refund(partOf(order, { ...entry, orderId: order.orderId })),
})
