import type { ApplicationItem } from '@/api/commands/pickUps'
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

export const chosenOf = <Line extends LineToTake>(lines: readonly Line[]): Line[] =>
  lines.filter(({ isChecked }) => isChecked)

/** What is taken of the chosen lines, as it is sent. */
export const itemsToTake = (lines: readonly LineToTake[], orderId: string, applyTime: Date): ApplicationItem[] =>
  chosenOf(lines).map(
    ({ id: orderItemId, amt, breed, spec, currentNum: num, currentWeight: weight, numUnit, weightUnit }) => ({
      amt: amt ?? 0,
      applyTime,
      breed,
      num,
      orderId,
      orderItemId,
      spec,
      weight,
      price: 0,
      numUnit,
      weightUnit,
    }),
  )
