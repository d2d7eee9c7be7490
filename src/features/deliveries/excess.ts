import type { Numeric } from '@/util/bigNumberHelpers'
import { showWeight } from '@/util/utils'

interface Weighed {
  breed: string
  spec: string
  weightUnit?: string
  weight: Numeric
  /** the weight on the bill */
  billed?: number
}

/** Scales and weight tables differ by a few per cent. More than 10 per cent is probably a typing error. */
export const CLEARLY = 1.1

/** A warning for the question before goods are shipped or signed for. Without it a typing error may pass both sides. */
export const excessNotice = (step: '发货' | '签收', lines: readonly Weighed[]): string =>
  lines
    .filter(({ weight, billed }) => !!billed && Number(weight) > billed * CLEARLY)
    .map(({ breed, spec, weight, billed, weightUnit: unit = '吨' }) => {
      const goods = [breed, spec].join(' ')
      return `${goods}${step}${showWeight(weight)}${unit}，远超提单${showWeight(billed)}${unit}。`
    })
    .join('')
