import type { FreightSettlementRow, FreightTerms } from '@/api/records/freight'
import { type Fact, fact, money, wide } from '@/components/records'
import { isEmpty } from '@/util/isEmpty'
import { toFixed } from '@/util/utils'
import { figure } from './facts'
import { agreedSum } from './settleRows'
import { plateColour } from './vocabulary'

/** Facts about the settlement of a vehicle. */

const driverFacts = (row: FreightSettlementRow, phoneLabel: string): Fact[] => [
  fact('车牌号：', row.vehicleNo),
  fact('车牌颜色：', plateColour(row.vehicleColour)),
  fact('司机姓名：', row.driver),
  fact(phoneLabel, row.phone),
  wide('司机身份证号：', row.cardNumber),
  fact('运输重量(吨)：', figure(row.settleWeight, 4)),
]

/** The agreed lump sum, if there is one, above the sums that are compared with it: `write` is how they are written. */
export const lumpSumFacts = (terms: FreightTerms, write: (sum: number) => string): Fact[] => {
  const sum = agreedSum(terms)
  return sum ? [fact('约定一口价：', write(sum), '元')] : []
}

const feeFact = ({ depositFare }: FreightSettlementRow): Fact => fact('押车费(元)：', toFixed(depositFare))

export const settledVehicleFacts = (row: FreightSettlementRow, phoneLabel = '联系方式：'): Fact[] => [
  ...driverFacts(row, phoneLabel),
  fact('运输单价(元/吨)：', figure(row.settlePrice)),
  fact('金额(元)：', figure(row.settleAmount)),
  feeFact(row),
  fact('结算单价(元/吨)：', figure(row.settleTotalPrice)),
  money('结算金额(元)：', figure(row.settleTotalAmount)),
]

/**
 * Whether to show the waiting fees of a change, before and after it. The amounts don't include them, and they may be
 * all that has changed.
 */
export const haveFees = (...rows: (FreightSettlementRow | null | undefined)[]): boolean =>
  rows.some(row => !isEmpty(row?.depositFare))

/** Facts about a vehicle before or after a change. The pages have different labels for price and amount. */
export const changedFacts = (
  row: FreightSettlementRow,
  hasFee: boolean,
  phoneLabel: string,
  price: string,
  amount: string,
): Fact[] => [
  ...driverFacts(row, phoneLabel),
  fact(price, figure(row.settlePrice)),
  fact(amount, figure(row.settleAmount)),
  ...(hasFee ? [feeFact(row)] : []),
]
