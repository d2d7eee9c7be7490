/*
 * Turns the status numbers into labelled options, and these into the filters and tabs of the
 * lists. The options are grouped by stage, so that both sides share the groups with equal labels
 * and differ only in the others. A tab takes the statuses it loads from its options, which keeps
 * the two in step unless a tab is built otherwise. Everything is worked out once, when the module
 * loads.
 */
import { type Option, options } from '@/config/option'

/** `status` of a quote and its waybill, which are one record. Shippers and providers have different labels for it. */

export const waybillStatus = {
  quoted: 1,
  created: 21,
  unsigned: 51,
  signing: 52,
  waitsForVehicles: 53,
  dispatched: 54,
  dispatchChanged: 55,
  underWay: 56,
  receiptsWait: 57,
  inBreach: 11,
  toSettle: 3,
  settled: 4,
  settlementChanged: 6,
  payable: 12,
  paid: 5,
  done: 10,
  broken: 19,
  void: 99,
  withdrawn: 97,
  refused: 9,
} as const

/**
 * `void` is a reserved word and can't name a variable, hence `ended`.
 */
const {
  quoted,
  created,
  unsigned,
  signing,
  waitsForVehicles,
  dispatched,
  dispatchChanged,
  underWay,
  receiptsWait,
  inBreach,
  toSettle,
  settled,
  settlementChanged,
  payable,
  paid,
  done,
  broken,
  void: ended,
  withdrawn,
  refused,
} = waybillStatus

/**
 * The order here is the order of the options in the filters; it doesn't follow the numbers.
 */
const beforePayment = options(
  ['待签署', unsigned],
  ['签署中', signing],
  ['待派车', waitsForVehicles],
  ['派车待确认', dispatched],
  ['违约执行中', inBreach],
  ['回单待上传', underWay],
  ['回单待确认', receiptsWait],
  ['派车变更中', dispatchChanged],
  ['待结算', toSettle],
  ['结算待确认', settled],
  ['结算变更待确认', settlementChanged],
)
const creation = options(['创建待确认', created])
const success = options(['交易成功', done])
const failures = options(['已违约', broken], ['已作废', ended])
const quoteFailures = options(['已撤销', withdrawn], ['已驳回', refused])

/**
 * The same two numbers seen from both sides: at 12 the shipper has to pay and the provider waits
 * for the money.
 */
const shipperPayment = options(['待付款', payable], ['待收票', paid])
const providerPayment = options(['待收款', payable], ['待开票', paid])

/**
 * Quoted (1), withdrawn (97) and refused (9) are missing here; only providers get options for
 * them.
 */
export const shipperStatuses = [...creation, ...beforePayment, ...shipperPayment, ...success, ...failures]
export const providerStatuses = [
  ...options(['报价待确认', quoted]),
  ...creation,
  ...beforePayment,
  ...providerPayment,
  ...success,
  ...failures,
  ...quoteFailures,
]

/** A tab of a list: the statuses that it loads, and those that its filter offers. */
export interface StatusTab {
  name: string
  /**
   * May be fewer than `tags`: the shipper's 全部 loads 15 statuses and offers 17.
   */
  statuses: readonly number[]
  tags: readonly Option[]
}

/** A tab with all its statuses ticked at first. */
const tab = (name: string, tags: readonly Option[]): StatusTab => ({
  name,
  statuses: tags.map(({ value }) => value),
  tags,
})
/** The tab "全部". Ended ones are not ticked at first. */
const all = (tags: readonly Option[], ended: readonly Option[]): StatusTab => ({
  ...tab('全部', tags),
  tags: [...tags, ...ended],
})

/**
 * Takes only statuses from `beforePayment`. For another, such as `payable`, `find` gives undefined
 * and `tab` would throw while the module loads.
 */
const steps = (...statuses: readonly number[]) =>
  statuses.map(status => beforePayment.find(({ value }) => value === status)!)

/**
 * `inBreach` stands in three of these tabs, so the tabs overlap and their counts can't simply be
 * added up.
 */
const onTheWay = [
  tab('待签署', steps(unsigned, signing)),
  tab('待派车', steps(waitsForVehicles, dispatched, inBreach)),
  tab('执行中', steps(underWay, receiptsWait, dispatchChanged, inBreach)),
  tab('待结算', steps(toSettle, settled, settlementChanged, inBreach)),
]

export const shipperTabs: readonly StatusTab[] = [
  all([...creation, ...beforePayment, ...shipperPayment, ...success], failures),
  tab('创建待确认', creation),
  ...onTheWay,
  tab('待收票', shipperPayment),
  tab('交易成功', success),
  tab('交易失败', failures),
]

/**
 * The tab 待确认 is written out by hand because it loads two statuses but offers no filter; `tab`
 * would give it tags.
 */
export const providerTabs: readonly StatusTab[] = [
  all(
    [...options(['待确认', quoted]), ...beforePayment, ...providerPayment, ...creation, ...success],
    [...failures, ...quoteFailures],
  ),
  { name: '待确认', statuses: [quoted, created], tags: [] },
  ...onTheWay,
  tab('待开票', providerPayment),
  tab('交易成功', success),
  tab('交易失败', [...failures, ...quoteFailures]),
]
