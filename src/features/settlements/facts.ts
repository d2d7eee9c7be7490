import type { SettledLine } from '@/api/records/settlement'
import { type Fact, fact, goodsFacts, inOwnRow, markChanges, money, wide } from '@/components/records'
import { bigMultipy } from '@/util/bigNumberHelpers'
import { type RowsWith, totalOrSums } from '@/util/sumsByUnit'
import { showAmount, showWeight, timestampToString, toFixed } from '@/util/utils'

const DEDUCTIONS = [
  ['超尺扣罚金额：', 'oveForfeit'],
  ['厚度扣罚金额：', 'thiForfeit'],
  ['密闭器扣罚金额：', 'obtForfeit'],
  ['其他扣罚金额：', 'othForfeit'],
] as const

/**
 * Facts about a settled line for the buyer, in two blocks: the amounts from order to settlement, then the costs. Count
 * and weight of each step must share a row, so all other facts get whole rows.
 *
 * `other` is the line before or after a change. What only one of them has gets a row in both.
 */
export function settledLineFacts(line: SettledLine, other?: SettledLine): [steps: Fact[], costs: Fact[]] {
  const ifAny = (key: keyof SettledLine, shown: Fact): Fact[] => (line[key] || other?.[key] ? [shown] : [])
  const { numUnit } = line
  const unit = line.weightUnit || '吨'
  const amounts = (step: string, num?: number, weight?: number) => [
    fact(`${step}数量：`, num, numUnit),
    fact(`${step}重量：`, showWeight(weight), unit),
  ]
  const { applyWeight, orderItemPrice, orderItemAmount } = line
  // The amount is that of the ordered goods, of which this may be a part.
  const isWhole = toFixed(bigMultipy(orderItemPrice, applyWeight)) === toFixed(orderItemAmount)
  const steps = [
    ...goodsFacts(line),
    wide('仓库：', line.warehouseName),
    wide('单量：', showWeight(line.perWeight), unit),
    ...amounts('', line.applyNum, applyWeight),
    wide('单价：', toFixed(orderItemPrice), `元/${unit}`),
    wide(isWhole ? '金额：' : '订单金额：', toFixed(orderItemAmount), '元'),
    ...amounts('发货', line.outStockNum, line.outStockWeight),
    ...amounts('验收', line.num, line.weight),
    ...amounts('待结算', line.waitSettleNum, line.waitSettleWeight),
    fact('结算数量：', line.settleNum, numUnit),
    fact('结算重量：', showWeight(line.settleWeight), unit),
  ]
  const costs = [
    inOwnRow(money('结算单价：', showAmount(line.settlePrice), `元/${unit}`)),
    ...ifAny('cinderWeight', wide('扣渣：', showWeight(line.cinderWeight), unit)),
    ...DEDUCTIONS.flatMap(([label, key]) => ifAny(key, wide(label, showAmount(line[key]), '元'))),
    // Only where taxes are withheld is there such a payment. That they are 0 is worth knowing, too.
    ...ifAny('settlementPayment', wide('代扣税额合计：', showAmount(line.totalTaxPaid), '元')),
    inOwnRow(money('结算金额(元)：', showAmount(line.settleAmount), '元')),
    ...ifAny('settlementPayment', inOwnRow(money('结算货款金额：', showAmount(line.settlementPayment), '元'))),
    wide('交货日期：', timestampToString(line.itemDeliveryDate)),
    wide('备注：', line.remark),
  ]
  return [steps, costs]
}

/**
 * The line before a change. A new version may have new ids, or none: then the lines of a pick-up are those at the same
 * places.
 */
export function lineBefore(line: SettledLine, index: number, before: readonly SettledLine[]): SettledLine | undefined {
  const isSame = (old?: SettledLine) =>
    old?.deliveryNo === line.deliveryNo && old?.transportItemId === line.transportItemId
  return isSame(before[index]) ? before[index] : before.find(isSame)
}

/** The same for a line after a change, of which `before` are the lines before it: what has changed is marked. */
export function changedLineFacts(line: SettledLine, index: number, before: readonly SettledLine[]): Fact[][] {
  const old = lineBefore(line, index, before)
  const earlier = old ? settledLineFacts(old, line) : []
  return settledLineFacts(line, old).map((facts, block) => markChanges(earlier[block] ?? [], facts))
}

/** The total weight of settled lines. */
export const weightFact = (
  label: string,
  weight: string,
  unit: string | undefined,
  lines: RowsWith<'settleWeight'>,
): Fact => ({ label, ...totalOrSums(weight, unit, lines, 'settleWeight', 'weightUnit', showWeight) })
