import type { SettledLine } from '@/api/records/settlement'
import { type Fact, fact, goodsFacts, money, strong, wide } from '@/components/records'
import { showAmount, showWeight, timestampToString, toFixed } from '@/util/utils'

/** A settled line as the buyer reads it: from what was ordered to what it is settled at. */
export function settledFacts(line: SettledLine): Fact[] {
  const { numUnit } = line
  const unit = line.weightUnit || '吨'
  const amounts = (step: string, num?: number, weight?: number) => [
    fact(`${step}数量：`, num, numUnit),
    fact(`${step}重量：`, showWeight(weight), unit),
  ]
  return [
    ...goodsFacts(line),
    fact('仓库：', line.warehouseName),
    fact('单量：', showWeight(line.perWeight), unit),
    ...amounts('', line.applyNum, line.applyWeight),
    fact('单价：', toFixed(line.orderItemPrice), `元/${unit}`),
    fact('金额：', toFixed(line.orderItemAmount), '元'),
    ...amounts('发货', line.outStockNum, line.outStockWeight),
    ...amounts('验收', line.num, line.weight),
    ...amounts('待结算', line.waitSettleNum, line.waitSettleWeight),
    strong('结算数量：', line.settleNum, numUnit),
    strong('结算重量：', showWeight(line.settleWeight), unit),
    money('结算单价：', showAmount(line.settlePrice), `元/${unit}`),
    money('结算金额(元)：', showAmount(line.settleAmount), '元'),
    wide('交货日期：', timestampToString(line.itemDeliveryDate)),
    wide('备注：', line.remark),
  ]
}
