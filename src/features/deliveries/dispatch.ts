import type { DispatchPlan } from '@/api/commands/dispatch'
import type { Capacity, DispatchItem, DispatchVehicle } from '@/api/records/dispatch'
import type { Choice } from '@/components/filterFields'
import type { Check } from '@/composables/useForm'
import { vehicleColours } from '@/config/appConfig'
import { fieldChecks, isDecimal, isNumber } from '@/util/pcValidate'
import { getLabelName } from '@/util/utils'
import { canBeSome, type Stock, weightText } from './pieces'

/** A line of a pick-up, with the amounts that one vehicle fetches, as typed. */
export type LineToDispatch = DispatchPlan['deliveryDispatchItemSaveVOList'][number] & {
  dispatchNum: string
  dispatchWeight: string
}

/** The lines for the form. They propose to fetch everything that is left. */
export const linesToDispatch = (items: readonly DispatchItem[] | null | undefined): LineToDispatch[] =>
  (items ?? []).map(item => ({
    ...item,
    deliveryItemId: item.id,
    dispatchNum: String(item.toDispatchNum ?? ''),
    dispatchWeight: weightText(item.toDispatchWeight),
  }))

export const leftOf = ({ toDispatchNum, toDispatchWeight, curWeight }: DispatchItem): Stock => ({
  num: toDispatchNum,
  weight: toDispatchWeight,
  perPiece: curWeight,
})

/** Whether something can be left that no other vehicle fetches. */
export const isOpen = (item: DispatchItem): boolean => canBeSome(leftOf(item))

const isTaken = ({ dispatchNum, dispatchWeight }: LineToDispatch): boolean =>
  Number(dispatchNum) !== 0 || Number(dispatchWeight) !== 0

/** The lines of which the vehicle fetches something. It may leave others to the next vehicle. */
export const linesTaken = (lines: readonly LineToDispatch[]): LineToDispatch[] => lines.filter(isTaken)

/** Whether nothing is left for another vehicle. */
export const isLast = (lines: readonly LineToDispatch[]): boolean =>
  lines.every(({ dispatchNum, toDispatchNum = 0, dispatchWeight, toDispatchWeight }) =>
    toDispatchNum > 0
      ? Number(dispatchNum) >= toDispatchNum
      : Number(dispatchWeight) >= Number(weightText(toDispatchWeight)),
  )

/** The checks of a line's amounts. Whether so much is left is checked by the platform. */
export function dispatchAmountChecks(line: LineToDispatch, lines: readonly LineToDispatch[]): Check<LineToDispatch>[] {
  if (!isOpen(line)) return []
  const staysBehind = () => !isTaken(line) && lines.some(isTaken)
  const isNone = (amount: string, left?: number) => Number(amount) === 0 && !!(left ?? !isTaken(line))
  return [
    ['dispatchNum', '请输入'],
    ...fieldChecks('dispatchNum', isNumber),
    ['dispatchNum', '不能为0', each => isNone(each.dispatchNum, each.toDispatchNum) && !staysBehind()],
    ['dispatchWeight', '请输入'],
    ['dispatchWeight', '请输入正数', ({ dispatchWeight }) => !isDecimal(dispatchWeight, 12, 12)],
    ['dispatchWeight', '不能为0', each => isNone(each.dispatchWeight, each.toDispatchWeight) && !staysBehind()],
  ]
}

/** The vehicles to choose from. If a plate appears twice, the driver's name is added. */
export const capacityOptions = (capacities: readonly Capacity[]): Choice[] =>
  capacities.map(({ id, vehicleNo, driverName }) => {
    const isAlone = capacities.filter(each => each.vehicleNo === vehicleNo).length === 1
    return { value: id, label: isAlone ? vehicleNo : `${vehicleNo}（${driverName ?? '-'}）` }
  })

/** The vehicle and its driver. Unknown fields are empty. */
export const vehicleOf = ({
  id,
  vehicleNo,
  vehicleColor,
  driverName,
  driverIdCard,
  driverMobile,
}: Capacity): DispatchVehicle => ({
  vehicleId: id,
  vehicleNo,
  vehicleColor: vehicleColor ?? '',
  vehicleColorStr: getLabelName(vehicleColor, vehicleColours),
  driver: driverName ?? '',
  idCard: driverIdCard ?? '',
  phone: driverMobile ?? '',
})

/** `deliveryStatus` 待审核, 待出库 and 待派车 of a pick-up: nothing has been loaded yet. */
export const UNLOADED: readonly number[] = [4, 6, 7]

/** For the question before a pick-up or its order ends: its trucks may be on the road. */
export const lostTrucks = (plates: string | undefined, step: '作废' | '关闭'): string =>
  plates ? `已派车${plates}，${step}后不能装货。` : ''
