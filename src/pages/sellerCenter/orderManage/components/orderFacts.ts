import type { OrderRow } from '@/api/records/order'
import { type Fact, fact, money, strongest, wide } from '@/components/records'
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
  fact('订单数量：', pieces(order.orderSumNum), '件'),
  strongest(fact('订单重量：', weight(order.orderWeight), '吨')),
  wide('收货地：', order.transportCity),
  wide('联系人：', order.buzMobile),
]

/** Further facts, shown when the order is unfolded. */
export const furtherFacts = (order: OrderRow): Fact[] => [
  fact('签收数量：', pieces(order.orderSignNum), '件'),
  fact('签收重量：', weight(order.orderSignWeight), '吨'),
  fact('结算重量：', weight(order.orderSettleWeight), '吨'),
  money('总金额：', order.sumAmt ? showAmount(order.sumAmt) : undefined),
  fact('制单人：', order.buzUser),
  fact('销售渠道：', order.saleChannelName),
  fact('订单类型：', getLabelName(order.orderType, sourceList)),
]
