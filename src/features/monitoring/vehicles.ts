/*
 * Turns a vehicle's monitoring data into labelled facts, works out which sides can still be added,
 * and checks the planned times of a trip. The choices and the display both draw on
 * `xunTongWatchTypes`, so labels and values agree.
 */
import type { WatchedVehicle } from '@/api/records/monitoring'
import { type Fact, fact, wide } from '@/components/records'
import type { Check } from '@/composables/useForm'
import { vehicleColours, xunTongWatchTypes } from '@/config/appConfig'
import { type Option, options } from '@/config/option'
import { getLabelName } from '@/util/utils'

export const subscriptionYears = options(['1年', 1], ['2年', 2], ['3年', 3], ['4年', 4], ['5年', 5])

export const plateColourFact = ({ vehicleColor }: { vehicleColor?: string }): Fact =>
  fact('车牌颜色：', getLabelName(vehicleColor, vehicleColours))

export const watchFacts = (vehicle: WatchedVehicle): Fact[] => [
  plateColourFact(vehicle),
  fact('在途监控：', vehicle.xunTongWatch),
  wide('已监控账户：', getLabelName(vehicle.xunTongWatchType, xunTongWatchTypes)),
]

/**
 * Taken by position: reordering `xunTongWatchTypes` would silently swap the sides below.
 */
const [NOBODY, SHIPPER, PROVIDER, BOTH] = xunTongWatchTypes.map(({ value }) => value)

export const isWatchedByBoth = ({ xunTongWatchType }: WatchedVehicle): boolean => xunTongWatchType === BOTH

/** The sides for which the monitoring of a vehicle can still be ordered. Each side can also order it for the other. */
export function getWatchType(watching?: number): readonly Option[] {
  // With the shipper watching, only the provider is left, and the reverse. Nobody or undefined
  // falls through to all three.
  const added = watching === SHIPPER ? [PROVIDER] : watching === PROVIDER ? [SHIPPER] : [SHIPPER, PROVIDER, BOTH]
  return xunTongWatchTypes.filter(({ value }) => value !== NOBODY && added.includes(value))
}

/**
 * The times are compared as text, which follows time only while both have the same zero-padded
 * format, year first.
 */
interface PlannedTrip {
  planStartTime: string
  planArriveTime: string
}

/** Whether a trip arrives before it starts. Both times are optional. */
const isReversed = ({ planStartTime, planArriveTime }: PlannedTrip) =>
  !!planStartTime && !!planArriveTime && planStartTime > planArriveTime

/**
 * One rule under both fields, so that each can show a message worded from its own side.
 */
export const tripChecks: readonly Check<PlannedTrip>[] = [
  ['planStartTime', '计划出发时间不能大于计划到达时间', isReversed],
  ['planArriveTime', '计划到达时间时间不能小于计划出发时间', isReversed],
]
