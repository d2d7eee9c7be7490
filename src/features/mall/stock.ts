import type { CartAddition, MallResource, StockEntry } from '@/api/commands/mall'
import type { CartGroup } from '@/api/records/cart'
import { saleOf } from '@/features/buying/sale'
import { totalOf } from '@/util/bigNumberHelpers'
import { isInteger } from '@/util/pcValidate'

/** A resource as the mall lists it. */
export interface ListedResource extends MallResource {
  /** marks what is put into the cart together */
  uniqueId: string
  /** the price set that its price comes from */
  priceSetId: CartAddition['priceSetId']
}

/** A resource with the count that the buyer has entered. */
export interface WantedResource extends ListedResource {
  addNum?: number | string
}

type Offered = Pick<MallResource, 'num' | 'numNull' | 'stockInfoList'>

/** How many pieces one may want: without a listed count as many as lie in stock. */
export const mostOf = ({ num, numNull, stockInfoList }: Offered): number =>
  numNull || num === null ? totalOf(stockInfoList ?? [], 'value') : num

export const isTooMany = (count: number | string | undefined, resource: Offered): boolean =>
  Number(count) > mostOf(resource)

/** What is wrong with the wanted count. */
export function checkCount({ addNum, ...resource }: Offered & Pick<WantedResource, 'addNum'>): string | undefined {
  if (!isInteger(addNum)) return '请输入正整数'
  if (!Number(addNum)) return '数量需大于0'
  if (isTooMany(addNum, resource)) return '数量不能大于上架数量'
}

/** Takes a count from one stock entry after the other. What they don't hold is not taken. */
export function takeFromStock(
  stock: StockEntry[] | null | undefined,
  count: number,
): Pick<CartAddition, 'id' | 'addNum'>[] {
  const taken = []
  for (const { key, value } of stock ?? []) {
    if (!count) break
    const addNum = Math.min(count, value)
    taken.push({ id: key, addNum })
    count -= addNum
  }
  return taken
}

/** Tells how many can be had when the stock doesn't hold what is wanted. */
export const shortage = ({ breed, spec, addNum, numUnit }: WantedResource, taken: number): string =>
  taken < Number(addNum) ? `${breed}${spec}库存不足，最多可购${taken}${numUnit || '件'}` : ''

/** What the cart is sent for a resource. */
export const cartAdditions = (
  { addNum, stockInfoList, curWeight, priceSetId, price, uniqueId }: WantedResource,
  type: CartAddition['type'],
): CartAddition[] =>
  takeFromStock(stockInfoList, Number(addNum)).map(part => ({ ...part, curWeight, type, priceSetId, price, uniqueId }))

/** What the order confirmation needs of a resource whose pieces have just become cart entries. */
export function orderGroups(
  wanted: WantedResource,
  additions: CartAddition[],
  cartEntries: { resourceId: number; cartItemId: number }[],
): CartGroup[] {
  const { transportMode, deliveryType, deliveryCity, warehouse: sellerMaterialName } = wanted
  const saleNum = totalOf(additions, 'addNum')
  const line = { ...wanted, sellerMaterialName }
  return [
    {
      transportMode,
      deliveryType,
      deliveryCity,
      item: [
        {
          ...line,
          ...saleOf(wanted, saleNum),
          saleNum,
          id: cartEntries[0]?.cartItemId,
          shoppingCartSubItemVoList: additions.map(({ id, addNum }) => ({
            ...line,
            ...saleOf(wanted, addNum),
            addNum,
            saleNum: addNum,
            id: cartEntries.find(({ resourceId }) => resourceId === id)?.cartItemId,
          })),
        },
      ],
    },
  ]
}
