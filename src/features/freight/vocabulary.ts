import { options } from '@/config/option'
import type { Numeric } from '@/util/bigNumberHelpers'

/** What the codes of demands and waybills stand for. */

/** How far a demand is. */
export const freightDemandStatus = options(['待发布', 0], ['待报价', 1], ['报价待确认', 2], ['已报价', 3], ['已失效', 99])

/** Whose weighbridge counts: `settleType`. */
export const freightSettleMethods = options(['以发货磅单', 0], ['以收货磅单', 1], ['发货磅单、以收货磅单最小值', 2], ['以收货磅单（含扣渣）', 3])

/** `businessType` */
export const freightModes = options(['撮合物流', 0], ['料原物流', 1])

/** Trap: `isSpecify` 0 is a directed demand. */
export const directedList = options(['是', 0], ['否', 1])

/** `competeType`; a lump sum pays for the whole weight. */
export const LUMP_SUM = 1
export const isLumpSum = ({ competeType }: { competeType?: Numeric }): boolean => Number(competeType) === LUMP_SUM

/** Records say nothing of it where goods go by rail. */
export const transportText = (transportType?: number): string => ['汽运', '水运'][transportType ?? -1] ?? '铁路'

/** Trap: what has been agreed on has three colours, and the third is called otherwise than in `vehicleColours`, which forms and lists show. */
export const plateColour = (code: Numeric): string => ['蓝色', '黄色', '蓝绿色'][Number(code) - 1] ?? ''
