import { options } from '@/config/option'
import { getLabelName } from '@/util/utils'

/** The codes of demands and waybills, with their labels. */

/** `status` of a demand. */
export const freightDemandStatus = options(
  ['待发布', 0],
  ['待报价', 1],
  ['报价待确认', 2],
  ['已报价', 3],
  ['已失效', 99],
)

/** `settleType`: whose weighbridge counts. */
export const freightSettleMethods = options(
  ['以发货磅单', 0],
  ['以收货磅单', 1],
  ['发货磅单、以收货磅单最小值', 2],
  ['以收货磅单（含扣渣）', 3],
)

/** `businessType` */
export const freightModes = options(['撮合物流', 0], ['料原物流', 1])

/** Trap: `isSpecify` 0 is a directed demand, for its members only, as `CONFIRM_TYPE_OPTIONS` has it. */
export const isDirected = ({ isSpecify }: { isSpecify?: number }): boolean => isSpecify === 0

/** `competeType` 1: a lump sum pays for the whole weight. */
export const isLumpSum = ({ competeType }: { competeType?: number | '' }): boolean => competeType === 1

/** The name of a `transportType`. Pages of records leave it empty for goods by rail. */
export const transportText = (transportType?: number): string => ['汽运', '水运'][transportType ?? -1] ?? '铁路'

/**
 * Trap: pages of agreed waybills know only three plate colours, and have another name for the third than
 * `vehicleColours`, which forms and lists use.
 */
const plateColours = options(['蓝色', '1'], ['黄色', '2'], ['蓝绿色', '3'])
export const plateColour = (code?: string): string => getLabelName(code, plateColours)
