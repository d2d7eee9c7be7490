import type { OrderRow } from '@/api/records/order'
import { type Fact, fact, money, strong, wide } from '@/components/records'
import { deliveryTypeOpts, transportModeOpts } from '@/config/appConfig'
import { sourceList } from '@/config/orderTables'
import { getLabelName, showAmount, showWeight } from '@/util/utils'

/** A count; undefined for 0, which here means that it is unknown or not done yet. */
const pieces = (number?: number) => number || undefined
const weight = (tons?: number) => (tons ? showWeight(tons) : undefined)

/** The facts about an order in the list. */
export const orderFacts = (order: OrderRow): Fact[] => [
  fact('提货方式：', getLabelName(order.deliveryType, deliveryTypeOpts)),
  fact('运输方式：', getLabelName(order.transportMode, transportModeOpts)),
  strong('订单数量：', pieces(order.orderSumNum)),
  strong('订单重量：', weight(order.orderWeight)),
  wide('收货地：', order.transportCity),
  wide('联系人：', order.buzMobile),
]

/** Further facts, shown when the order is unfolded. */
export const furtherFacts = (order: OrderRow): Fact[] => [
  strong('签收数量：', pieces(order.orderSignNum)),
  strong('签收重量：', weight(order.orderSignWeight)),
  strong('结算重量：', weight(order.orderSettleWeight)),
  money('总金额：', order.sumAmt ? showAmount(order.sumAmt) : undefined),
  fact('制单人：', order.buzUser),
  fact('销售渠道：', order.saleChannelName),
  fact('订单类型：', getLabelName(order.orderType, sourceList)),
]
