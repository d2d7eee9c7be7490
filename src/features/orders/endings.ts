import type { DeliverySummary } from '@/api/commands/orders'
import type { OrderRow } from '@/api/records/order'
import { lostTrucks, UNLOADED } from '@/features/deliveries/dispatch'
import { restOf } from '@/features/deliveries/rest'
import { showWeight } from '@/util/utils'

/** The questions before an order ends, with what that costs. */

/** "3件", or "12.000吨" where nobody has counted the goods */
const amountText = (num: number | undefined, weight: number | undefined): string =>
  num ? `${num}件` : `${showWeight(weight)}吨`

/** What can't be fetched any more once the buyer has ended the pick-up; empty if nothing is left. */
export function lostByFinishing(order: OrderRow): string {
  const { orderSumNum: num, orderWeight: weight, orderSignNum: doneNum, orderSignWeight: doneWeight } = order
  const rest = restOf({ num, weight, doneNum, doneWeight })
  if (!rest.num && !rest.weight) return ''
  const left = amountText(rest.num, rest.weight)
  if (!doneNum && !doneWeight) return `还没有签收任何物资，${left}不能再提货。`
  const [done, all] = rest.num
    ? [amountText(doneNum, 0), amountText(num, 0)]
    : [doneWeight, weight].map(w => amountText(0, w))
  return `已签收${done}，共${all}。其余${left}不能再提货。`
}

/** What is on its way to the buyer; empty if everything that has left the yard is signed for. */
export function onItsWay({ outStockNum, outStockWeight, signNum, signWeight }: Partial<DeliverySummary>): string {
  const rest = restOf({ num: outStockNum, weight: outStockWeight, doneNum: signNum, doneWeight: signWeight })
  return rest.num || rest.weight ? `已发货的${amountText(rest.num, rest.weight)}尚未签收。` : ''
}

/**
 * What nobody can settle any more once an order is closed, or else which trucks come for nothing; empty if nothing was
 * delivered or is about to be.
 */
export function lostByClosing(order: Partial<DeliverySummary>): string {
  const { outStockNum, outStockWeight, signNum, signWeight, orderDeliveryList } = order
  const [num, weight] = [outStockNum || signNum, outStockWeight || signWeight]
  if (num || weight) return `已发货${amountText(num, weight)}，关闭后交易失败，不能再结算。`
  const waiting = (orderDeliveryList ?? []).filter(({ deliveryStatus }) => UNLOADED.includes(deliveryStatus))
  const plates = waiting.flatMap(({ vehicleNo }) => vehicleNo || []).join('、')
  return lostTrucks(plates, '关闭') || (waiting.length ? '已申请提货，关闭后不能装货。' : '')
}
