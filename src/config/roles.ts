import { options } from './option'

/** What a company is. The app asks for it at its start, so that nothing else stands here. */
export const ROLE_TYPE_LABEL_MAP = {
  钢厂: 0,
  基地: 1,
  贸易商: 2,
  简易征收户: 4,
  物流供应商: 5,
  个体工商户: 6,
  拍卖企业: 7,
} as const

/** The roles that decide what a company may see. The certification forms have a longer list in `appConfig`. */
export const ROLE_TYPE_OPTIONS_ALL = options(
  ['一般纳税人', 0],
  ['个人', 3],
  ['物流供应商', 5],
  ['个体工商户', 6],
  ['拍卖企业', 7],
)
