import type { SysAttachment } from '../../src/api/records/attachment.ts'
import type { DeliveryVehicle } from '../../src/api/records/delivery.ts'
import type { Capacity as CapacityRecord } from '../../src/api/records/dispatch.ts'
import { refuse } from '../contract.ts'
import { add, DAY, HOUR, newId, now, total } from './basics.ts'
import { buyer, works } from './companies.ts'
import { dealsOf, writeLog } from './deals.ts'
import { later } from './later.ts'
import { findOrder, type Order, type OrderItem } from './orders.ts'
import type { Person } from './people.ts'
import { PICK_UP_STATUS, type PickUp, type PickUpLine, shipUnlessAwaited } from './pickUps.ts'

/** The buyer's own vehicles. Goods that changed owner are always fetched with them. */

export interface Capacity extends Omit<CapacityRecord, 'companyId' | 'creator'> {
  by: Person
}

export const capacities: Capacity[] = []

export const APPROVAL = { waits: -1, disabled: 0, enabled: 1, refused: 99 } as const

/** Adds a vehicle, which the platform approves after a moment. */
export function register(
  about: Pick<Capacity, 'vehicleNo' | 'vehicleColor' | 'driverName' | 'driverMobile' | 'driverIdCard'>,
  by: Person,
): void {
  const capacity: Capacity = { ...about, by, id: newId(), createTime: now(), status: APPROVAL.waits }
  capacities.unshift(capacity)
  later(3000, () => {
    if (capacity.status === APPROVAL.waits) capacity.status = APPROVAL.enabled
  })
}

/** A transfer of goods from their former buyer. Pick-up is applied for as for an order, with the id of the transfer. */
export interface Transfer extends Order {
  transhipmentCode: string
  fromOwnerName: string
  applyTime: number
  /** 0 waits for registration, 1 registered, 3 void */
  registration: number
  /** for each line, in the order of the lines */
  settled: { num: number; weight: number }[]
}

export const transfers: Transfer[] = []

/** The order itself is between the works and the former owner; the goods are of the day before. */
export function transfer(
  goods: OrderItem[],
  about: Pick<Transfer, 'registration' | 'fromOwnerName' | 'buzUser' | 'buzMobile'> & Partial<Transfer>,
): Transfer {
  const applyTime = now() - DAY - transfers.length * HOUR
  const number = String(transfers.length + 1).padStart(3, '0')
  const day = new Date(applyTime).toISOString().slice(0, 10).replaceAll('-', '')
  const made: Transfer = {
    orderId: newId(),
    transhipmentCode: `ZH${day}${number}`,
    orderCode: `XS${day}900${number}`,
    orderType: 0,
    orderStatus: 3,
    deliveryType: 0,
    transportMode: 0,
    createTime: applyTime,
    applyTime,
    taxRate: 13,
    saleChannelName: '翠岚汇商城',
    buyer,
    seller: works,
    transportCity: `${buyer.address} 3号门`,
    originAddress: works.address,
    sumNum: total(goods, 'num'),
    weight: total(goods, 'weight'),
    sumAmt: total(goods, 'amount'),
    bond: 0,
    files: {},
    log: [],
    orderItemAOList: goods.map(item => ({ ...item, id: newId() })),
    settled: [],
    ...about,
  }
  transfers.push(made)
  return made
}

export const isTransfer = (order: Order): order is Transfer => 'transhipmentCode' in order

/** The order or transfer for which pick-up is applied for. */
export const findGoods = (user: Person, id: unknown): Order =>
  dealsOf(transfers, user).find(({ orderId }) => orderId === Number(id)) ?? findOrder(user, id)

/** A vehicle that was sent for a part of a pick-up. */
export interface Plan {
  id: number
  dispatchCode: string
  pickUp: PickUp
  vehicle: DeliveryVehicle
  lines: { line: PickUpLine; num: number; weight: number }[]
  receipts: SysAttachment[]
  applyTime: number
  by: Person
}

export const plans: Plan[] = []

export const plansOf = (pickUp: PickUp): Plan[] => plans.filter(plan => plan.pickUp === pickUp)

/** The amounts of a line for which no vehicle was sent yet. */
export function leftOf(pickUp: PickUp, line: PickUpLine): { num: number; weight: number } {
  const sent = plansOf(pickUp)
    .flatMap(({ lines }) => lines)
    .filter(each => each.line === line)
  return { num: add(line.num, -total(sent, 'num')), weight: add(line.weight, -total(sent, 'weight')) }
}

/** The lines of which something is left. A rest needs both count and weight, because rounding may leave a kilogram. */
export const linesLeft = (pickUp: PickUp): PickUpLine[] =>
  pickUp.lines.filter(line => {
    const { num, weight } = leftOf(pickUp, line)
    return num > 0 && weight > 0
  })

/** Sends a vehicle. After the last one the yard starts loading. */
export function send(pickUp: PickUp, vehicle: DeliveryVehicle, lines: Plan['lines'], by: Person): Plan {
  if (pickUp.status !== PICK_UP_STATUS.waitsForVehicles) throw refuse('该提货单已派车完成或已作废')
  for (const { line, num, weight } of lines) {
    const left = leftOf(pickUp, line)
    if (num > left.num || weight > left.weight) throw refuse(`${line.item.breed}${line.item.spec}超出待派车数量或重量`)
  }
  const number = String(plansOf(pickUp).length + 1).padStart(2, '0')
  const plan: Plan = {
    id: newId(),
    dispatchCode: `PC${pickUp.deliveryNo.slice(2)}${number}`,
    pickUp,
    vehicle,
    lines,
    receipts: [],
    applyTime: now(),
    by,
  }
  plans.unshift(plan)
  writeLog(pickUp, by.userName, '派车')
  if (!linesLeft(pickUp).length) {
    Object.assign(pickUp, {
      status: PICK_UP_STATUS.waitsForShipping,
      vehicles: plansOf(pickUp)
        .map(each => each.vehicle)
        .reverse(),
    })
    shipUnlessAwaited(pickUp)
  }
  return plan
}

/** Stores the receipts of a plan, which are also shown with the signed goods. */
export function keepReceipts(plan: Plan, receipts: SysAttachment[]): void {
  plan.receipts = receipts
  plan.pickUp.receipts = plansOf(plan.pickUp).flatMap(each => each.receipts)
}
