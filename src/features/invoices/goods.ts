import type { CheckedGoods, InvoicedGoods } from '@/api/records/invoice'
import { type Fact, fact, money, wide } from '@/components/records'
import { sourceEnum } from '@/config/orderTables'
import { formatWeight, sumFormat } from '@/util/utils'

/** Settled goods, on the pages for invoices. */
export interface GoodsCard {
  summary: string
  /** the settled amount in yuan */
  amount?: number
  facts: Fact[]
}

/** The place of the goods. Its label depends on the kind of order. */
const placeOf = (orderType: number, city?: string): Fact =>
  wide(orderType === sourceEnum.hangOut ? '发货地：' : '交货地：', city)

const settledAt = (weight?: number, weightUnit?: string, price?: number, amount?: number): Fact[] => [
  fact('结算重量：', formatWeight(weight), weightUnit),
  money('结算单价（元）：', sumFormat(price)),
  money('结算金额：', sumFormat(amount)),
]

/** Facts about the goods for the form. The place is shown only when invoices are changed. */
export const goodsToInvoice = (goods: readonly InvoicedGoods[] | null | undefined, orderType?: number): GoodsCard[] =>
  (goods ?? []).map(line => ({
    summary: [line.breed, line.spec].join(' '),
    amount: line.settleAmount,
    facts: [
      fact('品名：', line.breed),
      fact('规格：', line.spec),
      ...(orderType === undefined ? [] : [placeOf(orderType, line.deliveryCity)]),
      fact('基础扣渣：', line.baseCinderRetention),
      fact('不合格料型：', line.unqualifiedMaterialType),
      fact('签收数量：', line.signNum, line.signNumUnit),
      fact('签收重量：', formatWeight(line.signWeight), line.signWeightUnit),
      ...settledAt(line.settleWeight, line.weightUnit, line.settlePrice, line.settleAmount),
    ],
  }))

export const goodsToCheck = (goods: readonly CheckedGoods[] | null | undefined, orderType: number): GoodsCard[] =>
  (goods ?? []).map(line => ({
    summary: [line.breed, line.spec].join(' '),
    amount: line.amount,
    facts: [
      fact('品名：', line.breed),
      fact('规格：', line.spec),
      placeOf(orderType, line.deliveryCity),
      fact('签收数量：', line.transportNum, line.numUnit),
      fact('签收重量：', formatWeight(line.transportWeight), line.weightUnit),
      ...settledAt(line.weight, line.weightUnit, line.price, line.amount),
    ],
  }))
