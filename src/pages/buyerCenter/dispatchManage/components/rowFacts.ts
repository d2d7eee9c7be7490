/*
 * Turns a dispatch row into a list of labelled facts, one list for pick-ups that wait for vehicles
 * and one for dispatch plans. Both include the same facts about the way, where codes are replaced
 * by the labels of their option lists.
 */
import type { DispatchPlanRow, PickUpToDispatch } from '@/api/records/dispatch'
import { type Fact, fact, strongestOfSteps, wide } from '@/components/records'
import { deliveryTypeOpts, transportModeOpts, vehicleColours } from '@/config/appConfig'
import { sourceList } from '@/config/orderTables'
import { amounts } from '@/features/deliveries/detail'
import { getLabelName, showTime } from '@/util/utils'

const wayFacts = (row: PickUpToDispatch | DispatchPlanRow): Fact[] => [
  wide('发货地：', row.originAddress),
  wide('收货地：', row.targetAddress),
  fact('提货方式：', getLabelName(row.deliveryType, deliveryTypeOpts)),
  fact('运输方式：', getLabelName(row.transportMode, transportModeOpts)),
  fact('订单类型：', getLabelName(row.orderType, sourceList)),
  fact('制单人：', row.creator),
]

/**
 * Of the three pairs of amounts only the last, what is still to be dispatched, goes through
 * `strongestOfSteps`.
 */
export const pickUpFacts = (row: PickUpToDispatch): Fact[] => [
  wide('销售单号：', row.orderCode),
  ...wayFacts(row),
  ...amounts('申请', row.deliveryNum, row.deliveryWeight, row),
  ...amounts('已派车', row.dispatchedNum, row.dispatchedWeight, row),
  ...strongestOfSteps(/重量/, amounts('待派车', row.toDispatchNum, row.toDispatchWeight, row)),
  wide('申请时间：', showTime(row.applyTime)),
]

/**
 * Here the whole list goes through `strongestOfSteps`, so it gets the amounts of both steps, 派车
 * and 发货, together.
 */
export const planFacts = (row: DispatchPlanRow): Fact[] =>
  strongestOfSteps(/重量/, [
    ...wayFacts(row),
    fact('车牌号：', row.vehicleNo),
    fact('车牌颜色：', getLabelName(row.vehicleColor, vehicleColours)),
    ...amounts('派车', row.dispatchedNum, row.dispatchedWeight, row),
    ...amounts('发货', row.outStockNum, row.outStockWeight, row),
    wide('申请时间：', showTime(row.applyTime)),
  ])
