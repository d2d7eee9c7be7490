import type { SettlementRow } from '@/api/records/freight'
import type { Check } from '@/composables/useForm'
import { vehicleColours } from '@/config/appConfig'
import { isDecimal } from '@/util/pcValidate'
import { optionOf, toFixed } from '@/util/utils'
import { type Figures, priceLeft, withTotals } from './arithmetic'

/** One vehicle in the form that settles a waybill. It goes back with every field that the platform gave it. */
export interface RowToSettle extends Omit<SettlementRow, keyof Figures>, Figures {
  vehicleColourName: string
  keyId: string
}

/** A first settlement begins at the contract's price. Figures that the platform has left out are worked out. */
export function rowToSettle(row: SettlementRow, index: number, isFirst: boolean): RowToSettle {
  const known: Figures = {
    settleWeight: isFirst && !Number(row.settleWeight) ? '' : toFixed(row.settleWeight, 4),
    settlePrice: toFixed(isFirst ? row.quotePrice : row.settlePrice),
    settleAmount: toFixed(row.settleAmount),
    depositFare: String(row.depositFare ?? ''),
    settleTotalAmount: 0,
  }
  const reckoned = Number(row.settleAmount) ? withTotals(known) : priceLeft(known)
  return {
    ...row,
    ...reckoned,
    settleTotalAmount: Number(row.settleTotalAmount) || reckoned.settleTotalAmount,
    settleTotalPrice: row.settleTotalPrice || reckoned.settleTotalPrice,
    vehicleColourName: optionOf(row.vehicleColour, vehicleColours)?.label ?? '',
    keyId: `${Date.now()}${index}`,
  }
}

/** Both sides are asked before they settle at another price than the contract's. A missing one is another. */
export const isAtContractPrice = ({
  quotePrice,
  settlePrice,
}: Pick<SettlementRow, 'quotePrice' | 'settlePrice'>): boolean =>
  !!Number(quotePrice) && Number(quotePrice) === Number(settlePrice)

export const OTHER_PRICE = '结算单价、合同单价不一致，是否确定继续提交?'

const isZero = (figure: string): boolean => Number(figure) === 0
const hasLeadingZero = (figure: string): boolean => /^0[^.]/.test(figure)

export const settlementChecks: readonly Check<RowToSettle>[] = [
  ['vehicleNo', '请输入车牌号'],
  ['vehicleColour', '请选择车牌颜色'],
  ['driver', '请输入司机姓名'],
  ['settleWeight', '请输入运输重量 '],
  ['settleWeight', '重量请保留6位正整数,4位小数', row => !isDecimal(row.settleWeight, 6, 4)],
  ['settleWeight', '重量不能为0', row => isZero(row.settleWeight)],
  ['settleWeight', '请输入正确的数字格式', row => hasLeadingZero(row.settleWeight)],
  ['settlePrice', '请输入运输单价'],
  ['settlePrice', '单价请保留3位正整数,2位小数', row => !isDecimal(row.settlePrice, 3, 2)],
  ['settlePrice', '单价不能为0', row => isZero(row.settlePrice)],
  ['settlePrice', '请输入正确的数字格式', row => hasLeadingZero(row.settlePrice)],
  ['settleAmount', '请输入金额'],
  [
    'settleAmount',
    '金额请保留7位正整数,2位小数',
    row => !isDecimal(row.settleAmount, 7, 2) || isZero(row.settleAmount),
  ],
  ['depositFare', '押车费请保留5位正整数,2位小数或0', row => !isDecimal(row.depositFare, 5, 2)],
]
