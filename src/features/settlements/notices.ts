import type { SettledLine } from '@/api/records/settlement'
import { isCounted } from '@/features/deliveries/ship'
import type { Numeric } from '@/util/bigNumberHelpers'
import { farPriceNotice } from '@/util/farPrice'
import { showWeight } from '@/util/utils'
import { lineBefore } from './facts'

interface SettledGoods {
  breed: string
  spec: string
  unit?: string
  weight: Numeric
  /** what was signed for */
  signed?: number
  price: Numeric
  /** the price before */
  agreed?: Numeric
}

/**
 * For the question before both sides settle: more than was signed for, or a price that must be a typing error. What the
 * scales say doesn't count any more, so there is no tolerance.
 */
export const settlementNotice = (lines: readonly SettledGoods[]): string =>
  lines
    .map(({ breed, spec, unit = '吨', weight, signed, price, agreed }) => {
      const goods = [breed, spec].join(' ')
      const [settled, came] = [showWeight(weight), showWeight(signed)]
      const isMore = !!signed && Number(weight) > signed && settled !== came
      const excess = isMore ? `${goods}结算${settled}${unit}，超过签收${came}${unit}。` : ''
      return excess + farPriceNotice(`${excess ? '' : goods}单价`, price, agreed)
    })
    .join('')

/** The weight that was signed for, or the number of machines that nobody has weighed. */
export const signedOf = ({ weight, num, weightUnit }: { weight?: number; num?: number; weightUnit?: string }) =>
  weight || (isCounted({ weightUnit }) ? num : undefined)

/**
 * The same for the buyer, who sees a settlement or its change, and should have withheld taxes. `before` are the lines
 * before the change.
 */
export const askedOfBuyer = (lines: readonly SettledLine[] = [], before: readonly SettledLine[] = []): string =>
  settlementNotice(
    lines.map((line, index) => ({
      ...line,
      unit: line.settleWeightUnit || line.weightUnit,
      weight: line.settleWeight,
      signed: signedOf(line),
      price: line.settlePrice,
      agreed: lineBefore(line, index, before)?.settlePrice ?? line.orderItemPrice,
    })),
  ) +
  lines
    .filter(({ totalTaxPaid, unTotalTaxPaid }) => unTotalTaxPaid && !totalTaxPaid)
    .map(({ breed, spec }) => `${breed} ${spec}未代扣税款。`)
    .join('')
