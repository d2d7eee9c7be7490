import dayjs from 'dayjs'
import type { CartRequest, PricedLine } from '@/api/commands/mall'
import type { CartGroup, CartLine } from '@/api/records/cart'
import { bigMultipy } from '@/util/bigNumberHelpers'

const today = () => dayjs().format('YYYY-MM-DD')

export const withToday = (line: CartLine): PricedLine => ({ ...line, itemDeliveryDate: today() })

/** The lines of all groups, as they go to be priced for the first time. */
export const linesOf = (groups: CartGroup[]): PricedLine[] =>
  groups
    .flatMap(group => group.item)
    .map(line => withToday({ ...line, amount: bigMultipy(line.saleWeight, line.price, 2) }))

/** The lines as they have been priced anew, with the delivery dates that they have by now. */
export const withDates = (priced: CartLine[], lines: PricedLine[]): PricedLine[] =>
  priced.map(line => ({
    ...line,
    itemDeliveryDate: lines.find(({ id }) => id === line.id)?.itemDeliveryDate ?? today(),
  }))

/** The price set under which all lines were chosen, 0 when they differ or have none. */
export function commonPriceSet(lines: CartLine[]): number {
  const [first] = lines
  return lines.every(line => line.priceSetId === first.priceSetId) ? Number(first?.priceSetId) || 0 : 0
}

/** What is ordered: the cart entries of each line, or the line itself where it has no list of them. */
export const cartRequests = (lines: PricedLine[]): CartRequest[] =>
  lines.flatMap(line =>
    (line.shoppingCartSubItemVoList ?? [line]).map(
      ({ amount, id, saleNum, saleWeight, price, logisticsPrice, routePrice }) => ({
        companyId: 0,
        amount,
        id,
        num: saleNum,
        weight: saleWeight || 0,
        price,
        itemDeliveryDate: dayjs(line.itemDeliveryDate).valueOf(),
        logisticsPrice,
        routePrice,
      }),
    ),
  )
