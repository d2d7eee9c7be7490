import type { SysAttachment } from '../../src/api/records/attachment.ts'
import type { DeliveryVehicle } from '../../src/api/records/delivery.ts'
import { found, refuse } from '../contract.ts'
import { add, findById, HOUR, newId, now, total } from './basics.ts'
import { type Company, seller } from './companies.ts'
import { type Deal, dealsOf, writeLog } from './deals.ts'
import { later } from './later.ts'
import type { Item, Order } from './orders.ts'
import type { Person } from './people.ts'

/**
 * A pick-up: the buyer applies for it, the seller ships the goods, and the buyer signs for them. All lists and pages
 * use these records.
 */
export interface PickUp extends Deal {
  id: number
  /** Trap: the list of goods to sign for uses this id, not `id` */
  signForId: number
  deliveryNo: string
  order: Order
  applyTime: number
  /** who applied */
  buzUser: string
  buzMobile: string
  /** of `deliveryStatusOpts`, as for the buyer */
  status: number
  lines: PickUpLine[]
  vehicles: DeliveryVehicle[]
  files: SysAttachment[]
  /** the signed receipts */
  receipts: SysAttachment[]
  remark: string
  shipTime?: number
  signTime?: number
}

/** Goods of one line of the order: applied for, shipped, signed for. */
export interface PickUpLine {
  id: number
  item: Item
  num: number
  weight: number
  deliverNum: number
  deliverWeight: number
  tareWeight: number
  grossWeight: number
  signNum: number
  signWeight: number
}

export const PICK_UP_STATUS = {
  waitsForSignature: 0,
  signed: 2,
  void: 3,
  waitsForShipping: 6,
  waitsForVehicles: 7,
} as const

export const pickUps: PickUp[] = []

export const pickUpsOf = (order: Order): PickUp[] => pickUps.filter(pickUp => pickUp.order === order)

export const findPickUp = (user: Person, id: unknown): PickUp => findById(dealsOf(pickUps, user), id, '提货单不存在')

export const findSignFor = (user: Person, id: unknown): PickUp =>
  found(
    dealsOf(pickUps, user).find(({ signForId }) => signForId === Number(id)),
    '签收单不存在',
  )

const isAlive = ({ status }: PickUp) => status !== PICK_UP_STATUS.void

/** The amounts of an order's line for which nobody has applied yet. */
export function openOf(order: Order, item: Item): { num: number; weight: number } {
  const taken = pickUps
    .filter(pickUp => pickUp.order === order && isAlive(pickUp))
    .flatMap(({ lines }) => lines)
    .filter(line => line.item === item)
  return { num: add(item.num, -total(taken, 'num')), weight: add(item.weight, -total(taken, 'weight')) }
}

type Wanted = Pick<PickUpLine, 'item' | 'num' | 'weight'>

let count = 0

export function applyForPickUp(
  order: Order,
  wanted: Wanted[],
  by: Pick<Person, 'userName' | 'mobile'>,
  about: Partial<Pick<PickUp, 'files' | 'vehicles' | 'status' | 'applyTime'>> = {},
): PickUp {
  for (const { item, num, weight } of wanted) {
    const open = openOf(order, item)
    if (num > open.num || weight > open.weight) throw refuse(`${item.breed}${item.spec}超出待申请数量`)
  }
  const { buyer, seller, log } = order
  const pickUp: PickUp = {
    id: newId(),
    signForId: newId(),
    deliveryNo: `TH${order.orderCode.slice(2)}${String(++count).padStart(2, '0')}`,
    order,
    buyer,
    seller,
    log,
    applyTime: now(),
    buzUser: by.userName,
    buzMobile: by.mobile,
    status: PICK_UP_STATUS.waitsForShipping,
    vehicles: [],
    files: [],
    receipts: [],
    remark: '',
    lines: wanted.map(each => ({
      id: newId(),
      deliverNum: 0,
      deliverWeight: 0,
      tareWeight: 0,
      grossWeight: 0,
      signNum: 0,
      signWeight: 0,
      ...each,
    })),
    ...about,
  }
  pickUps.unshift(pickUp)
  writeLog(order, by.userName, '申请提货')
  if (pickUp.status === PICK_UP_STATUS.waitsForShipping) shipUnlessAwaited(pickUp)
  return pickUp
}

/** Whether the seller ships by hand. For sellers as whom nobody can log in, the sandbox ships. */
const isAwaited = (company: Company) => company === seller

export function shipUnlessAwaited(pickUp: PickUp): void {
  if (isAwaited(pickUp.seller)) return
  later(3000, () => {
    if (pickUp.status === PICK_UP_STATUS.waitsForShipping) ship(pickUp)
  })
}

export function cancelPickUp(pickUp: PickUp, by: string): void {
  if (![PICK_UP_STATUS.waitsForShipping, PICK_UP_STATUS.waitsForVehicles].includes(pickUp.status as 6))
    throw refuse('提货单当前状态不可作废')
  pickUp.status = PICK_UP_STATUS.void
  writeLog(pickUp, by, '作废提货申请')
}

/** Ships the goods, by default all that was applied for. */
export function ship(
  pickUp: PickUp,
  shipped: Partial<PickUpLine>[] = [],
  vehicles: DeliveryVehicle[] = pickUp.vehicles,
  by = '仓库',
): void {
  for (const line of pickUp.lines) {
    const {
      deliverNum = line.num,
      deliverWeight = line.weight,
      tareWeight = 0,
      grossWeight = 0,
    } = shipped.find(({ id }) => id === line.id) ?? {}
    Object.assign(line, { deliverNum, deliverWeight, tareWeight, grossWeight })
  }
  pickUp.vehicles = vehicles.length
    ? vehicles
    : [
        {
          vehicleNo: '冀B5T382',
          vehicleColour: '2',
          driver: '马宏',
          phone: '13900003821',
          idCard: '130203198502147019',
          startAddress: startOf(pickUp),
          endAddress: pickUp.order.transportCity,
          startTime: now(),
          endTime: now() + 5 * HOUR,
        },
      ]
  writeLog(pickUp, by, pickUp.shipTime ? '修改发货' : '提单发货')
  Object.assign(pickUp, { status: PICK_UP_STATUS.waitsForSignature, shipTime: now() })
}

export const startOf = ({ order }: PickUp): string =>
  order.originAddress ?? order.orderItemAOList[0].sellerMaterialName ?? ''

interface Signed {
  id: number
  num: number
  weight: number
}

/**
 * Signs for goods. That ends the pick-up, even if some are missing. It can be corrected until the goods are settled.
 */
export function signFor(pickUp: PickUp, signed: Signed[], remark: string, by: string): void {
  for (const { id, num, weight } of signed) {
    const line = findById(pickUp.lines, id)
    const wasCounted = line.deliverNum || !line.deliverWeight
    if ((wasCounted && num > line.deliverNum) || weight > line.deliverWeight) throw refuse('签收数量不能大于发货数量')
    Object.assign(line, { signNum: num, signWeight: weight })
  }
  writeLog(pickUp, by, pickUp.signTime ? '签收修改' : '订单签收')
  pickUp.signTime ??= now()
  Object.assign(pickUp, { status: PICK_UP_STATUS.signed, remark })
}

/** Makes a pick-up that is complete from the start. */
export function carryOutPickUp(
  order: Order,
  by: Pick<Person, 'userName' | 'mobile'>,
  receipts: SysAttachment[] = [],
): PickUp {
  const pickUp = applyForPickUp(
    order,
    order.orderItemAOList.map(item => ({ item, num: item.num, weight: item.weight })),
    by,
  )
  ship(pickUp)
  signFor(
    pickUp,
    pickUp.lines.map(({ id, deliverNum: num, deliverWeight: weight }) => ({ id, num, weight })),
    '',
    by.userName,
  )
  pickUp.receipts = receipts
  return pickUp
}
