import { options } from './option'

/** The roles of companies. They have a file of their own because the app loads it at its start. */
export const ROLE_TYPE_LABEL_MAP = {
  钢厂: 0,
  基地: 1,
  贸易商: 2,
  简易征收户: 4,
  物流供应商: 5,
  个体工商户: 6,
  拍卖企业: 7,
} as const

/** The roles that decide what a company may see. Trap: `appConfig` has a longer list with this name. */
export const ROLE_TYPE_OPTIONS_ALL = options(
  ['一般纳税人', 0],
  ['个人', 3],
  ['物流供应商', 5],
  ['个体工商户', 6],
  ['拍卖企业', 7],
)
