import dayjs from 'dayjs'
import { accountApi } from '@/api/accountApi'
import type { Answer } from '@/api/answer'
import { partOf } from '@/api/inForm'
import { orderFlowApi } from '@/api/orderFlowApi'
import type { PaidOrder, SentFile, SentMoney } from '@/api/records/payment'
import { orderSide } from '@/config/orderTables'

/** An order with the amounts of the user's side, in yuan. */
export interface Account extends PaidOrder {
  orderId?: number
  orderCode: string
  due?: number
  moved?: number
  open?: number
}

export interface PaymentEntry extends SentMoney {
  /** local, as "YYYY-MM-DD HH:mm:ss" */
  receiveTime: string
  attachments: SentFile[]
}

/** The differences between the three forms: paid, received, refunded. */
export interface PaymentWay {
  /** Left out if only the loaded order has it: without it nothing can be entered. */
  orderId?: string
  title: string
  /** the noun in the form's texts */
  word: '付款' | '退款'
  /** the verb in the form's texts */
  act: '付款' | '收款' | '退款'
  /** the labels of the amounts `due` and `moved` */
  amountLabels: [due: string, moved: string]
  accountLabel: string
  filesLabel: string
  load: () => Promise<Answer<Account | null>>
  /** `account` is missing if it could not be loaded */
  send: (entry: PaymentEntry, account?: Account) => Promise<Answer>
}

/** For a buyer, who has paid, or a seller, who has received a payment. */
export function paying(orderId: string, side: number): PaymentWay {
  const isSeller = side === orderSide.seller
  return {
    orderId,
    title: isSeller ? '卖家收款' : '买家付款',
    word: '付款',
    act: isSeller ? '收款' : '付款',
    amountLabels: isSeller ? ['应收款金额：', '已收款金额：'] : ['应付款金额：', '已付款金额：'],
    accountLabel: '收款账户：',
    filesLabel: '上传凭证：',
    async load() {
      const answer = await orderFlowApi.order_pay({ orderId })
      const { data: order } = answer
      return {
        ...answer,
        data: order && {
          ...order,
          ...(isSeller
            ? { due: order.receivableAmount, moved: order.receivedAmount, open: order.waitReceiveAmount }
            : { due: order.payAmount, moved: order.paidAmount, open: order.waitPayAmount }),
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
  amountLabels: ['应收款金额：', '已收款金额：'],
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
        due: order.orderAmount,
        moved: order.receiveAmount,
        open: order.refundAmount,
      },
    }
  },
  send: (entry, order) => accountApi.save_order_refund(partOf(order, { ...entry, orderId: order?.orderId ?? '' })),
})
