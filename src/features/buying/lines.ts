import dayjs from 'dayjs'
import type { CartRequest, PricedLine } from '@/api/commands/mall'
import { partOf } from '@/api/inForm'
import type { CartGroup, CartLine, CartSubItem } from '@/api/records/cart'
import { bigMultipy, totalOf } from '@/util/bigNumberHelpers'
import { today } from '@/util/utils'

export const withToday = (line: CartLine): PricedLine => ({ ...line, itemDeliveryDate: today() })

/** The lines of all groups, before the platform has priced them. */
export const linesOf = (groups: CartGroup[]): PricedLine[] =>
  groups
    .flatMap(group => group.item)
    .map(line => withToday({ ...line, amount: bigMultipy(line.saleWeight, line.price, 2) }))

/** Sums up what the parts of a line weigh and cost: they are what is ordered, and each is rounded on its own. */
function withSums(line: CartLine): CartLine {
  const parts = line.shoppingCartSubItemVoList
  if (!parts?.length) return line
  return { ...line, saleWeight: totalOf(parts, 'saleWeight'), amount: totalOf(parts, 'amount') }
}

/**
 * The newly priced lines, with the delivery dates that the user has chosen. A line that the platform has left out stays in
 * the list, without a price.
 */
export function withDates(priced: readonly CartLine[], lines: readonly PricedLine[]): PricedLine[] {
  const leftOut = lines.filter(line => !priced.some(({ id }) => id === line.id))
  return [...priced.map(withSums), ...leftOut.map(line => ({ ...line, price: undefined, amount: 0 }))].map(line => ({
    ...line,
    itemDeliveryDate: lines.find(({ id }) => id === line.id)?.itemDeliveryDate ?? today(),
  }))
}

/** The price set that all lines share; 0 if they differ or have none. */
export function commonPriceSet(lines: CartLine[]): number {
  const [first] = lines
  return lines.every(line => line.priceSetId === first.priceSetId) ? first?.priceSetId || 0 : 0
}

/** The parts of a line, each from one place of the stock. A line without parts is its only part. */
function partsOf(line: CartLine): CartSubItem[] {
  const parts = line.shoppingCartSubItemVoList
  return parts?.length ? parts.filter(({ saleNum }) => Number(saleNum)) : [line]
}

/** Why a line can't be ordered as shown. */
export function faultOf(line: PricedLine): string | undefined {
  const parts = partsOf(line)
  if ([line, ...parts].some(({ price }) => !price)) return '暂无价格，不能下单'
  const available = totalOf(parts, 'saleNum')
  if (available !== Number(line.saleNum)) return `库存有变，现可下单${available}件`
}

/** The data to send for the order. */
export const cartRequests = (lines: readonly PricedLine[]): CartRequest[] =>
  lines.flatMap(line =>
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
