import { type CheckableOption, type Option, options } from './option'

/** Codes, labels and tabs that the order pages share. */

/** `orderUserType`: whether the user is the order's buyer or its seller. */
export const orderSide = { buyer: 0, seller: 1 } as const

/** `orderStatus` of an order. Users only see the names of the groups in `orderStatusList`. */
export const orderStatus = {
  withdrawable: 1,
  waitsForConfirmation: 2,
  inForce: 3,
  /** buyers' lists that ask for orders in force also ask for these */
  partlyPickedUp: 31,
  waitsForContract: 32,
  waitsForSignature: 33,
  pickedUp: 4,
  settlementWaits: 41,
  settlementChangeWaits: 42,
  waitsForInvoice: 5,
  invoiceWaits: 6,
  /** nothing may be signed for or shipped */
  inBreach: 7,
  paymentDue: 8,
  done: 10,
  failed: 99,
} as const

/** `orderType` of an order: how it was made. */
export const sourceEnum = {
  /** a listed resource */
  hangOut: 0,
  /** a purchase demand */
  askToBuy: 1,
  buyerCreate: 2,
  sellerCreate: 3,
  bookingDelivery: 4,
  auctionOrder: 5,
  buyerAuctionOrder: 6,
  logisticsDemand: 10,
} as const

export const sourceList = options(
  ['现货订单', sourceEnum.hangOut],
  ['自建订单', sourceEnum.buyerCreate],
  ['自建订单', sourceEnum.sellerCreate],
)

/** Each label stands for several status codes. */
export const orderStatusList: readonly Option<readonly number[]>[] = [
  {
    label: '执行中',
    value: [
      orderStatus.inForce,
      orderStatus.pickedUp,
      orderStatus.partlyPickedUp,
      orderStatus.settlementWaits,
      orderStatus.settlementChangeWaits,
    ],
  },
  { label: '待开票', value: [orderStatus.waitsForInvoice] },
  { label: '交易成功', value: [orderStatus.done] },
  { label: '交易失败', value: [orderStatus.failed] },
]

/** "全部" leaves failed orders out. */
const isFailed = ({ value }: Option<readonly number[]>) => value.includes(orderStatus.failed)

export const settleStatusOpts = options(['结算待确认', 0], ['已结算确认', 1], ['变更待确认', 3], ['已作废', 9])

/** The plate colours that the order's vehicle card offers; `appConfig` has them all. */
export const vehicleColours = options(['蓝色', '1'], ['黄色', '2'], ['黄绿色', '3'])

export interface OrderTab {
  name: string
  value: number[]
}

/** The tabs of the order list, alike for buyer and seller. */
export function getTabList(_orderUserType?: number): OrderTab[] {
  return [
    { name: '全部', value: orderStatusList.filter(group => !isFailed(group)).flatMap(({ value }) => value) },
    ...orderStatusList.map(({ label, value }) => ({ name: label, value: [...value] })),
  ]
}

/** The status chips in the filter of the order list; only the tab "全部" has any. */
export function getStatusList(_orderUserType?: number, tabName?: string): CheckableOption<readonly number[]>[] {
  return tabName === '全部' ? orderStatusList.map(group => ({ ...group, checked: !isFailed(group) })) : []
}

/** The tabs of the order detail; `tabIndex` names the card that a tab shows. */
export function getDetailTabList(orderUserType: number = orderSide.buyer): { name: string; tabIndex: number }[] {
  return [
    { name: '基本信息', tabIndex: 0 },
    { name: orderUserType === orderSide.seller ? '发货信息' : '签收信息', tabIndex: 1 },
    { name: orderUserType === orderSide.seller ? '收款信息' : '付款信息', tabIndex: 2 },
    { name: '结算信息', tabIndex: 3 },
    { name: '发票信息', tabIndex: 4 },
    { name: '附件信息', tabIndex: 5 },
    { name: '物流信息', tabIndex: 6 },
    { name: '变更记录', tabIndex: 7 },
    { name: '操作日志', tabIndex: 8 },
  ]
}
