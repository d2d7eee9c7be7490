import type { ApplicationItem } from '@/api/commands/pickUps'
import { partOf } from '@/api/inForm'
import type { OpenLine, OpenOrder } from '@/api/records/delivery'
import { byGoods } from '@/util/byGoods'
import { sumsOf } from './detail'
import { type Stock, weightText } from './pieces'

/** A line of an order, on a form where the user takes a part of it. Amounts are texts, as typed. */
export interface LineToTake extends OpenLine {
  currentNum: string
  currentWeight: string
  isChecked: boolean
}

export const openStock = ({ waitApplyNum, waitApplyWeight, curWeight }: OpenLine): Stock => ({
  num: waitApplyNum,
  weight: waitApplyWeight,
  perPiece: curWeight,
})

/** The amounts that are still open, to compare them. */
export const openAmounts = ({ orderDeliveryApplyItemVOS: lines }: OpenOrder) =>
  byGoods(lines, line => sumsOf([line], 'waitApplyNum', 'waitApplyWeight'))

/** Whether it can have a count. A rest may have a weight but no pieces. */
export const hasPieces = ({ waitApplyNum, waitApplyWeight }: OpenLine): boolean =>
  waitApplyNum !== 0 || !waitApplyWeight

/** All the weight that is open, as text; 0 where pieces are left whose weight is gone. */
export const weightLeft = ({ waitApplyNum, waitApplyWeight }: OpenLine, places: number): string =>
  waitApplyWeight ? weightText(waitApplyWeight, places) : waitApplyWeight === 0 && waitApplyNum !== 0 ? '0' : ''

/** The lines of an order, each with all that is open of it. Nothing is chosen yet. */
export const linesToTake = (order: OpenOrder | null | undefined, places: number): LineToTake[] =>
  (order?.orderDeliveryApplyItemVOS ?? []).map(line => ({
    ...line,
    currentNum: line.waitApplyNum ? String(line.waitApplyNum) : '',
    currentWeight: weightLeft(line, places),
    isChecked: false,
  }))

/** Whether the user has typed other amounts than all that is open. */
export const isRetyped = ({ currentNum, currentWeight, ...line }: LineToTake, places: number): boolean =>
  Number(currentNum) !== (line.waitApplyNum || 0) || Number(currentWeight) !== Number(weightLeft(line, places))

export const chosenOf = <Line extends LineToTake>(lines: readonly Line[]): Line[] =>
  lines.filter(({ isChecked }) => isChecked)

/** The chosen lines, as they are sent. */
export const itemsToTake = (lines: readonly LineToTake[], orderId: string, applyTime: Date): ApplicationItem[] =>
  chosenOf(lines).map(line => {
    const { id: orderItemId, amt = 0, breed, spec, currentNum: num, currentWeight: weight, numUnit, weightUnit } = line
    const goods = { amt, breed, spec, num, weight, price: 0, numUnit, weightUnit } as const
    return partOf(line, { ...goods, orderItemId, orderId, applyTime })
  })
