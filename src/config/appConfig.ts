import type { Bank } from './banks'
import { checkable, type CheckableOption, nameOption, type Option, options } from './option'
import { bankList } from './shared'

/**
 * Option lists for pickers, filters and labels in all trade areas. Trap: `hostConfig` and `orderTables` have similar
 * lists with other labels for the same codes, on purpose. Don't exchange one for another.
 */

/** Read-only. To tick rows in a filter, take a copy: `checkable(deliveryTypeOpts)`. */
type Checklist = readonly Readonly<CheckableOption>[]

// Orders and deliveries

export { sourceList } from './orderTables'

export const deliveryTypeOpts: Checklist = checkable(options(['自提', 0], ['代运', 1]))

export const transportModeOpts: Checklist = checkable(options(['汽运', 0], ['水运', 1], ['铁运', 2]))

/** The statuses of pick-up and delivery bills. There is no 1. */
export const deliveryStatusOpts: Checklist = checkable(
  options(['待签收', 0], ['已签收', 2], ['已作废', 3], ['待审核', 4], ['已驳回', 5], ['待出库', 6], ['待派车', 7]),
)

export const confirmDeliveryMethodOpts = options(['手动签收', 3])

export const deliveryRequirementOpts = options(['同一炉批号', 1], ['盖雨布', 2])

/** The settlement status of a transfer of goods rights. */
export const settleSubStatusList = options(['待结算', 0], ['部分结算', 1], ['已结算', 2])

/** Yes and no, coded the other way round than in `CONFIRM_TYPE_OPTIONS`. */
export const ironMarkOpts = options(['否', 0], ['是', 1])

export const countUnits: readonly Option<string>[] = ['件', '张', '支', '卷', '个', '堆', '车'].map(nameOption)
export const weightUnits: readonly Option<string>[] = ['吨', '克', '千克', '辆', '台'].map(nameOption)

/** Means of an offline payment or refund. */
export const orderPayType = options(['现金', '现金'], ['网银', '网银'])

// Vehicles and freight

/** All plate colours; `orderTables` has the three of an order's own vehicles. */
export const vehicleColours = options(
  ['蓝色', '1'],
  ['黄色', '2'],
  ['黄绿色', '3'],
  ['白色', '4'],
  ['黑色', '5'],
  ['绿色', '6'],
  ['其他', '7'],
)

/** The vehicle classes of a driver's licence. */
export const carTypeList: readonly Option<string>[] = [
  'A1',
  'A2',
  'A3',
  'B1',
  'B2',
  'C1',
  'C2',
  'C3',
  'C4',
  'D',
  'E',
  'F',
  'M',
  'N',
  'P',
].map(nameOption)

/** Each numeral is one character, not Latin letters. */
export const emissionStandardList: readonly Option<string>[] = ['Ⅰ', 'Ⅱ', 'Ⅲ', 'Ⅳ', 'Ⅴ', 'Ⅵ'].map(nameOption)

export const energyTypeList = options(['柴油', 0], ['汽油', 1], ['电', 2], ['天然气', 3])

export const vehicleTypeList = options(['平板', 1], ['厢式', 2], ['高栏', 3])

/** A copy of the body types, for a filter to tick. */
export const getVehicleTypeList = (checked = false): CheckableOption[] => checkable(vehicleTypeList, checked)

/** How freight is priced. */
export const competeTypeList = options(['按单价', 0], ['按一口价', 1])

/** How a directly created waybill is priced, and a lot of an auction. */
export const biddingModeList = options(['按单价', 0], ['按总价', 1])

/** Which side has ordered the monitoring of a waybill's vehicle. */
export const xunTongWatchTypes = options(['未监控', 0], ['需求方', 1], ['物流方', 2], ['需求方&物流方', 3])

// Companies

/** The kinds of general taxpayers ("一般纳税人"). */
export const ROLE_TYPE_OPTIONS = options(['钢厂', 0], ['基地', 1], ['贸易商', 2], ['简易征收户', 4])

/** The roles that companies are certified with. The list of this name in `hostConfig` decides what they may see. */
export const ROLE_TYPE_OPTIONS_ALL = options(
  ['一般纳税人', 0],
  ['基地', 1],
  ['贸易商', 2],
  ['简易征收户', 4],
  ['物流供应商', 5],
  ['个体工商户', 6],
  ['拍卖企业', 7],
)

export { ROLE_TYPE_LABEL_MAP } from './roles'

export const COMPANY_TYPE_OPTIONS = options(
  ['国有企业', 0],
  ['国有控股企业', 1],
  ['外资企业', 2],
  ['合资企业', 3],
  ['私营企业', 4],
  ['个人', 5],
  ['其他', 6],
  ['其他股份有限公司(上市)', 7],
)

export const CONFIRM_TYPE_OPTIONS = options(['是', 0], ['否', 1])

export const UNIT_TYPE_LIST: readonly { value: string; name: string }[] = [
  { value: '1', name: '协议户' },
  { value: '2', name: '工程户' },
  { value: '3', name: '散户' },
  { value: '4', name: '副产品' },
  { value: '5', name: '仓储' },
  { value: '6', name: '物流' },
]

// Custody accounts

/** The kinds of transactions on an account. */
export const TRANSTYPE_LIST = options(
  ['全部', 0],
  ['个人充值', 1],
  ['网银充值', 3],
  ['个人提现', 4],
  ['企业提现', 5],
  ['线下充值', 18],
  ['诚信金冻结', 40],
  ['诚信金解冻', 41],
  ['履约金冻结', 42],
  ['履约金支付', 43],
  ['尾款冻结', 44],
  ['尾款支付', 45],
  ['违约金支付', 47],
  ['履约金解冻', 48],
  ['手续费', 49],
  ['尾款解冻', 60],
  ['退款支付', 61],
  ['个人提现冻结', 62],
  ['个人提现解冻', 63],
  ['企业提现冻结', 64],
  ['企业提现解冻', 65],
)

/** The kind of special economic zone that a company is in. */
export const teshjjlxTypes = options(
  ['一般贸易区', '00'],
  ['保税区', '01'],
  ['出口加工区', '02'],
  ['保税物流中心B型', '03'],
  ['保税物流园区', '04'],
  ['钻石交易所', '05'],
  ['保税港区', '06'],
  ['综合保税区', '07'],
  ['跨境工业园区', '08'],
  ['保税物流中心A型', '09'],
  ['出口监管仓库', '10'],
  ['进口保税仓库', '11'],
  ['自由贸易试验区（特殊监管区）', '12'],
  ['自由贸易试验区（非特殊监管区）', '60'],
  ['其他', '99'],
)

/** A company's yearly sales. */
export const xiaoshgmTypes = options(
  ['100万元以下', '1'],
  ['100(含)-1000万元', '2'],
  ['1000(含)-10000万元', '3'],
  ['10000万元及以上', '4'],
)

/** The bank's classes of company customers. */
export const duigkhlxTypes = options(
  ['企业法人', '1'],
  ['非法人企业', '2'],
  ['机关', '3'],
  ['实行预算管理事业单位', '4'],
  ['非预算管理事业单位', '5'],
  ['团级以上军队及分散执勤的支队', '6'],
  ['团级以上武警部队及分散执勤的支队', '7'],
  ['社会团体', '8'],
  ['宗教组织', '9'],
  ['民办非企业组织', '10'],
  ['外地常设机构', '11'],
  ['外国驻华机构', '12'],
  ['有字号的个体工商户', '13'],
  ['无字号的个体工商户', '14'],
  ['居民委员会、村民委员会、社区委员会', '15'],
  ['单位设立的独立核算的附属机构', '16'],
  ['其他组织', '17'],
  ['境外组织', '20'],
)

export { settleMethodsDefault } from './banks'

/** The banks that the store has loaded, the built-in ones first. Empty before that. */
export const settleMethods = (): readonly Bank[] => bankList.value
