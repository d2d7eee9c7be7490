import dayjs from 'dayjs'
import type { CartRequest, PricedLine } from '@/api/commands/mall'
import { partOf } from '@/api/inForm'
import type { CartGroup, CartLine, CartSubItem } from '@/api/records/cart'
import { bigMultipy, totalOf } from '@/util/bigNumberHelpers'
import { isEmpty } from '@/util/isEmpty'
import { today } from '@/util/utils'

export const withToday = (line: CartLine): PricedLine => ({ ...line, itemDeliveryDate: today() })

/** The lines of all groups, before the platform has priced them. */
export const linesOf = (groups: CartGroup[]): PricedLine[] =>
  groups
    .flatMap(group => group.item)
    .map(line => withToday({ ...line, amount: bigMultipy(line.saleWeight, line.price, 2) }))

/** Sums up the parts of a line: they are what is ordered, and each is rounded on its own. */
function withSums(line: CartLine): CartLine {
  const parts = line.shoppingCartSubItemVoList ?? []
  const sumOf = <Field extends 'saleNum' | 'saleWeight' | 'amount'>(field: Field) =>
    parts.some(part => !isEmpty(part[field])) ? totalOf(parts, field) : line[field]
  return { ...line, saleNum: sumOf('saleNum'), saleWeight: sumOf('saleWeight'), amount: sumOf('amount') }
}

/** The priced lines, with the delivery dates that the user has chosen, unless these have passed meanwhile. */
export const withDates = (priced: readonly CartLine[], lines: readonly PricedLine[]): PricedLine[] =>
  priced.map((line, at) => {
    const isSame = ({ id }: CartLine) => id === line.id
    // First the line in the same place: several may have the same id, or none.
    const { itemDeliveryDate = '' } = lines.slice(at).find(isSame) ?? lines.find(isSame) ?? {}
    return { ...withSums(line), itemDeliveryDate: itemDeliveryDate > today() ? itemDeliveryDate : today() }
  })

/** The price set that all lines share; 0 if they differ or have none. */
export function commonPriceSet(lines: CartLine[]): number {
  const [first] = lines
  return lines.every(line => line.priceSetId === first.priceSetId) ? first?.priceSetId || 0 : 0
}

/** The parts of a line, each from one place of the stock. A line without parts is its only part. */
function partsOf(line: CartLine): CartSubItem[] {
  const parts = line.shoppingCartSubItemVoList
  return parts?.length ? parts : [line]
}

/** What a buyer who has chosen so many pieces should know before he orders: there are fewer or none, or no price. */
export function noticeOf(lines: readonly CartLine[], chosen: number): string {
  const count = totalOf(lines, 'saleNum')
  const missing = lines.map(({ breed, spec, saleNum, price }) => {
    if (!Number(saleNum)) return `${breed}${spec}下单数量为0。`
    return price ? '' : `${breed}${spec}暂无价格。`
  })
  return [count < chosen ? `库存有变，现可下单${count}件。` : '', ...missing].join('')
}

/** The data to send for the order: the parts that have pieces. If none has, the platform gets them all, and decides. */
export function cartRequests(lines: readonly PricedLine[]): CartRequest[] {
  const all = lines.flatMap((line): CartRequest[] =>
    partsOf(line).map(part =>
      partOf(part, {
        companyId: 0,
        amount: part.amount,
        id: part.id,
        num: part.saleNum,
        weight: part.saleWeight || 0,
        price: part.price,
        itemDeliveryDate: dayjs(line.itemDeliveryDate).valueOf(),
        logisticsPrice: part.logisticsPrice,
        routePrice: part.routePrice,
      }),
    ),
  )
  const taken = all.filter(({ num }) => Number(num) !== 0)
  return taken.length ? taken : all
}
