import type { DispatchPlan } from '@/api/commands/dispatch'
import type { Capacity, DispatchItem, DispatchVehicle } from '@/api/records/dispatch'
import type { Check } from '@/composables/useForm'
import { vehicleColours } from '@/config/appConfig'
import { bigMinus, bigMultipy, type Numeric } from '@/util/bigNumberHelpers'
import { isDecimal } from '@/util/pcValidate'
import { getLabelName, toFixed } from '@/util/utils'

/** A line of a pick-up with what one vehicle fetches of it, as typed. */
export type LineToDispatch = DispatchPlan['deliveryDispatchItemSaveVOList'][number] & {
  dispatchNum: string
  dispatchWeight: string
}

/** Rounded, but never up to more than is left: the form's own proposal would be refused. */
function weightText(weight: Numeric, left: Numeric): string {
  const rounded = toFixed(weight, 3)
  const isTooMuch = bigMinus(rounded, left) > 0 && bigMinus(weight, left) <= 0
  return isTooMuch ? toFixed(bigMinus(rounded, 0.001), 3) : rounded
}

/** Proposes to fetch all that is left. */
export const linesToDispatch = (items: readonly DispatchItem[] | null | undefined): LineToDispatch[] =>
  (items ?? []).map(item => ({
    ...item,
    deliveryItemId: item.id,
    dispatchNum: String(item.toDispatchNum ?? ''),
    dispatchWeight: weightText(item.toDispatchWeight, item.toDispatchWeight),
  }))

/** What so many pieces weigh. What can't be worked out is 0, which the checks refuse. */
export const weightOfPieces = ({ dispatchNum, curWeight, toDispatchWeight }: LineToDispatch): string =>
  weightText(bigMultipy(dispatchNum, curWeight), toDispatchWeight)

/** Whether there is as much left is for the platform to say. */
export const amountChecks: readonly Check<LineToDispatch>[] = (['dispatchNum', 'dispatchWeight'] as const).flatMap(
  (field): Check<LineToDispatch>[] => [
    [field, '请输入'],
    [field, '不能为0', line => Number(line[field]) === 0],
    [field, '请输入正数', line => !isDecimal(line[field], 12, 12)],
  ],
)

/** The vehicle and its driver; what isn't known of them is empty. */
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
