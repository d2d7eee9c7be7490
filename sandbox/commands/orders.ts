import type { OrderCommands, OrderQuery } from '../../src/api/commands/orders.ts'
import type { OrderRow } from '../../src/api/records/order.ts'
import { type Handlers, need, refuse } from '../contract.ts'
import { DAY, pageOf, total } from '../world/basics.ts'
import { files } from '../world/files.ts'
import '../world/firstOrders.ts'
import { findOrder, type Order, ordersOf, writeLog } from '../world/orders.ts'
import { type Person, proveTypeOf } from '../world/people.ts'

function search(query: OrderQuery, user: Person): Order[] {
  const { orderUserType, orderCode, beginTime, endTime, orderStatusList, buzUserLike, deliveryTypeList, transportModeList } = query
  const isChosen = (list: number[], value: number) => !list.length || list.includes(value)
  return ordersOf(user, orderUserType).filter(order => order.orderCode.includes(orderCode)
    && order.createTime >= beginTime && order.createTime < endTime + DAY
    && orderStatusList.includes(order.orderStatus) && (order.buzUser ?? '').includes(buzUserLike)
    && isChosen(deliveryTypeList, order.deliveryType) && isChosen(transportModeList, order.transportMode))
}

function rowOf(order: Order, user: Person): OrderRow {
  const flag = (allowed: boolean) => allowed ? 'Y' : 'N'
  const isBuyer = order.buyer === user.company
  const signed = order.deliveries.flatMap(({ deliveryStatus, orderDeliveryItemList }) => deliveryStatus === 2 ? orderDeliveryItemList : [])
  const { orderId, orderCode, orderStatus, orderType, lockStatus, deliveryType, transportMode, sumAmt } = order
  return {
    orderId, orderCode, orderStatus, orderType, lockStatus, deliveryType, transportMode, sumAmt,
    orderSumNum: order.sumNum, orderWeight: order.weight, orderSignNum: total(signed, 'num'), orderSignWeight: total(signed, 'weight'),
    orderSettleWeight: total(order.settlements, 'weight'), transportCity: order.transportCity, buzUser: order.buzUser,
    buzMobile: order.buzMobile, saleChannelName: order.saleChannelName,
    showDelivery: flag(isBuyer), showDeliveryCompute: flag(isBuyer), showClose: flag(isOpen(order)),
  }
}

/** Nothing has been shipped yet. */
const isOpen = ({ orderStatus, lockStatus }: Order): boolean => [3, 32, 33].includes(orderStatus) && !lockStatus

export function closeOrder({ id }: { id: number }, user: Person): void {
  const order = findOrder(user, id)
  if (!isOpen(order)) throw refuse('订单当前状态不可关闭')
  order.orderStatus = 99
  writeLog(order, user.userName, '关闭订单')
}

export const orders: Handlers<OrderCommands> = {
  page_order(query, user) {
    need(query, 'pageNo', 'pageSize', 'beginTime', 'endTime')
    const { list, isLastPage } = pageOf(search(query, user), query.pageNo, query.pageSize)
    return { list: list.map(order => rowOf(order, user)), isLastPage }
  },
  query_sum_Info(query, user) {
    const found = search(query, user)
    return { sumOrderNum: total(found, 'sumNum'), sumOrderWeight: total(found, 'weight') }
  },
  query_order_detail: ({ orderId }, user) => ({ orderAO: findOrder(user, orderId) }),

  confirm_order({ id, status }, user) {
    const order = findOrder(user, id)
    if (order.orderStatus !== 2) throw refuse('订单已处理，请勿重复操作')
    order.orderStatus = status === '通过' ? 3 : 99
    writeLog(order, user.userName, '订单确认', status)
    return { column1: order.orderCode, column2: order.bond }
  },
  order_finish_delivery({ id }, user) {
    const order = findOrder(user, id)
    if (![3, 31].includes(order.orderStatus) || order.lockStatus) throw refuse('订单当前状态不可提货完成')
    order.orderStatus = 4
    writeLog(order, user.userName, '提货完成')
  },
  close_wait_sign_order: closeOrder,

  query_delivery_detail({ orderId }, user) {
    const { sumNum, weight, deliveries } = findOrder(user, orderId)
    const goods = deliveries.flatMap(({ orderDeliveryItemList }) => orderDeliveryItemList)
    return {
      orderNum: sumNum, orderWeight: weight, applyNum: total(goods, 'deliveryNum'), applyWeight: total(goods, 'deliveryWeight'),
      outStockNum: total(goods, 'outStockNum'), outStockWeight: total(goods, 'outStockWeight'), signNum: total(goods, 'num'),
      signWeight: total(goods, 'weight'), numUnit: '件', weightUnit: '吨', orderDeliveryList: deliveries,
    }
  },
  query_settlement_detail({ orderId }, user) {
    const { settlements } = findOrder(user, orderId)
    return {
      orderSettleWeight: total(settlements, 'weight'), orderSettleAmount: total(settlements, 'amount'), weightUnit: '吨',
      orderSettleAOList: settlements,
    }
  },
  query_vehicle_info: ({ orderId }, user) => findOrder(user, orderId).vehicles,
  order_change: ({ orderId }, user) => ({ orderChangeItemVOList: findOrder(user, orderId).changes }),
  query_sys_record_log_detail: ({ orderCode }, user) => {
    const order = [...ordersOf(user, 0), ...ordersOf(user, 1)].find(each => each.orderCode === orderCode)
    return { sysRecordLogList: order?.log }
  },

  query_sys_attach_detail: ({ orderId }, user) => findOrder(user, orderId).files,
  order_upload_files({ id, attachmentIds }, user) {
    const order = findOrder(user, id)
    const added = attachmentIds.split(',').map((fileId) => {
      const file = files.get(Number(fileId))
      if (!file) throw refuse('附件不存在')
      return { id: file.id, name: file.name, path: file.path }
    })
    order.files = { ...order.files, orderAttachList: [...order.files.orderAttachList ?? [], added] }
    writeLog(order, user.userName, '上传附件')
  },
  remove_order_files({ id, attachmentId }, user) {
    const order = findOrder(user, id)
    const left = order.files.orderAttachList?.map(group => group.filter(file => file.id !== attachmentId))
    order.files = { ...order.files, orderAttachList: left?.filter(group => group.length) }
    writeLog(order, user.userName, '删除附件')
  },

  get_user_info_prove_type: (_, user) => proveTypeOf(user),
}
