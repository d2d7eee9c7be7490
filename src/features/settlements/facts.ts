import type { SettledLine } from '@/api/records/settlement'
import { type Fact, fact, goodsFacts, inOwnRow, money, wide } from '@/components/records'
import { bigMultipy } from '@/util/bigNumberHelpers'
import { type RowsWith, totalOrSums } from '@/util/sumsByUnit'
import { showAmount, showWeight, timestampToString, toFixed } from '@/util/utils'

/** All deductions from the amount that are not 0. */
function deductionsOf(line: SettledLine, unit: string): Fact[] {
  const yuan: [label: string, amount?: number][] = [
    ['超尺扣罚金额：', line.oveForfeit],
    ['厚度扣罚金额：', line.thiForfeit],
    ['密闭器扣罚金额：', line.obtForfeit],
    ['其他扣罚金额：', line.othForfeit],
    ['代扣税额合计：', line.totalTaxPaid],
  ]
  return [
    ...(line.cinderWeight ? [wide('扣渣：', showWeight(line.cinderWeight), unit)] : []),
    ...yuan.filter(([, amount]) => amount).map(([label, amount]) => wide(label, showAmount(amount), '元')),
  ]
}

/**
 * Facts about a settled line for the buyer, in two blocks: the amounts from order to settlement, then the costs. Count
 * and weight of each step must share a row, so all other facts get whole rows.
 */
export function settledLineFacts(line: SettledLine): [steps: Fact[], costs: Fact[]] {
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
    ...deductionsOf(line, unit),
    inOwnRow(money('结算金额(元)：', showAmount(line.settleAmount), '元')),
    ...(line.settlementPayment ? [inOwnRow(money('结算货款金额：', showAmount(line.settlementPayment), '元'))] : []),
    wide('交货日期：', timestampToString(line.itemDeliveryDate)),
    wide('备注：', line.remark),
  ]
  return [steps, costs]
}

/** The total weight of settled lines. */
export const weightFact = (
  label: string,
  weight: string,
  unit: string | undefined,
  lines: RowsWith<'settleWeight'>,
): Fact => ({ label, ...totalOrSums(weight, unit, lines, 'settleWeight', 'weightUnit', showWeight) })
