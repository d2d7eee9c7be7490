import { checkable, type CheckableOption, options } from './option'
import { sourceList } from './orderTables'

export const breachTypes = options(
  ['未按合同约定付款', 0],
  ['未按合同约定发货', 1],
  ['提供虚假信息', 2],
  ['违反平台操作规定和法律法规', 3],
  ['其他', 4],
)

export const deductionTypes = options(['超尺扣罚', 1], ['厚度扣罚', 2], ['密封器扣罚', 3])

/** Freight says "铁路" where `transportModeOpts` says "铁运". */
export const transportTypeModeList = options(['水运', 1], ['汽运', 0], ['铁路', 2])

export { ROLE_TYPE_OPTIONS_ALL } from './roles'

/** A copy of the order sources, for a filter to tick. */
export const getSourceList = (checked = false): CheckableOption[] => checkable(sourceList, checked)

const signOffStatuses = ['待签收', '部分签收', '已签收', '已作废', '待确认']
const pickUpStatuses = ['待提货', '部分提货', '提货完成', '已作废', '待确认']

/** The pick-up statuses, for a filter to tick. Buyers (the number 0) and sellers have different labels. */
export const getPickUpStatusList = (orderUserType: number | string = 0, checked = false): CheckableOption[] =>
  (orderUserType === 0 ? signOffStatuses : pickUpStatuses).map((label, value) => ({ label, value, checked }))
