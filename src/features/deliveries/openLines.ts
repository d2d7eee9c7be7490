import type { OpenLine, OpenOrder } from '@/api/records/delivery'
import { toFixed } from '@/util/utils'

/** A line of an order on a form that asks for a part of it. Amounts are held as typed. */
export interface LineToTake extends OpenLine {
  currentNum: string
  currentWeight: string
  isChecked: boolean
}

/** The lines with something open, each proposed whole. Nothing is chosen yet. */
export const linesToTake = (order: OpenOrder | null | undefined, places: number): LineToTake[] =>
  (order?.orderDeliveryApplyItemVOS ?? []).map(line => ({
    ...line,
    currentNum: line.waitApplyNum ? String(line.waitApplyNum) : '',
    currentWeight: line.waitApplyWeight ? toFixed(line.waitApplyWeight, places) : '',
    isChecked: false,
  }))

export const chosenOf = <Line extends LineToTake>(lines: readonly Line[]): Line[] => lines.filter(({ isChecked }) => isChecked)
