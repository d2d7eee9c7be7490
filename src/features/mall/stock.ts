import type { CartAddition, MallResource, StockEntry } from '@/api/commands/mall'
import { partOf } from '@/api/inForm'
import type { CartGroup } from '@/api/records/cart'
import { saleOf } from '@/features/buying/sale'
import { totalOf } from '@/util/bigNumberHelpers'
import { isInteger } from '@/util/pcValidate'

/** A resource as the mall lists it. */
export interface ListedResource extends MallResource {
  /** shared by all that is put into the cart together */
  uniqueId: string
  /** the price set of its price */
  priceSetId: CartAddition['priceSetId']
}

/** A resource with the count that the buyer has entered. */
export interface WantedResource extends ListedResource {
  addNum?: number | string
}

type Offered = Pick<MallResource, 'num' | 'numNull' | 'stockInfoList'>

/** The most pieces that can be ordered: the listed count, or all in stock if there is none. */
export const mostOf = ({ num, numNull, stockInfoList }: Offered): number =>
  numNull || num === undefined ? totalOf(stockInfoList ?? [], 'value') : num

export const isTooMany = (count: number | string | undefined, resource: Offered): boolean =>
  Number(count) > mostOf(resource)

/** The error in the entered count, if there is one. */
export function checkCount({ addNum, ...resource }: Offered & Pick<WantedResource, 'addNum'>): string | undefined {
  if (!isInteger(addNum)) return '请输入正整数'
  if (!Number(addNum)) return '数量需大于0'
  if (isTooMany(addNum, resource)) return '数量不能大于上架数量'
}

/** Divides a count among the stock entries, one after the other. The sum may be less, if the stock has less. */
export function takeFromStock(stock: readonly StockEntry[] = [], count: number): Pick<CartAddition, 'id' | 'addNum'>[] {
  const taken = []
  for (const { key, value } of stock) {
    if (!count) break
    const addNum = Math.min(count, value)
    taken.push({ id: key, addNum })
    count -= addNum
  }
  return taken
}

/** The message if the stock has less than the entered count. */
export const shortage = ({ breed, spec, addNum, numUnit }: WantedResource, taken: number): string =>
  taken < Number(addNum) ? `${breed}${spec}库存不足，最多可购${taken}${numUnit || '件'}` : ''

/** The data to put a resource into the cart. */
export function cartAdditions(wanted: WantedResource, type: CartAddition['type']): CartAddition[] {
  const { addNum, stockInfoList, curWeight, priceSetId, price, uniqueId } = wanted
  return takeFromStock(stockInfoList, Number(addNum)).map(part =>
    partOf(wanted, { ...part, curWeight, type, priceSetId, price, uniqueId }),
  )
}

/** A resource that was just put into the cart, for the page that confirms the order. */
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
