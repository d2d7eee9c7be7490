import type { CartGroup, CartLine, CartSubItem } from '@/api/records/cart'
import { saleOf } from './sale'

/** A line on the cart's screen. */
export type TickableLine = CartLine & { ticked: boolean }

export interface TickableGroup extends CartGroup {
  item: TickableLine[]
}

/** No longer on offer: it can only be deleted. */
export const isFailed = ({ status }: CartLine): boolean => status !== 0

/** Neither failed nor sold out. */
export const canBeOrdered = (line: CartLine): boolean => !isFailed(line) && !!line.num

/** What is ordered unless the buyer says otherwise: what was put into the cart. */
const withSale = <Goods extends CartSubItem>(goods: Goods): Goods =>
  goods.num && goods.addCartNum
    ? { ...goods, saleNum: goods.addCartNum, ...saleOf(goods, goods.addCartNum) }
    : { ...goods, saleNum: undefined, saleWeight: undefined, amount: 0 }

export function setCount(line: TickableLine, saleNum: TickableLine['saleNum']): void {
  Object.assign(line, { saleNum }, saleOf(line, saleNum))
}

/**
 * A group as it has been loaded. Ticks and typed counts are those of the same lines before, unless they can't be
 * ordered any more.
 */
export const toTickable = (group: CartGroup, before: TickableLine[] = []): TickableGroup => ({
  ...group,
  item: group.item.map(loaded => {
    const line = {
      ...withSale(loaded),
      ticked: false,
      shoppingCartSubItemVoList: (loaded.shoppingCartSubItemVoList ?? []).map(withSale),
    }
    const old = before.find(({ id }) => id === line.id)
    if (!old || !canBeOrdered(old) || !canBeOrdered(line)) return line
    line.ticked = old.ticked
    if (old.saleNum !== old.addCartNum) setCount(line, old.saleNum)
    return line
  }),
})

/** What is wrong with the count of a line. Zero comes before the maximum, and that before the digits. */
export function countError({ saleNum, num }: Pick<CartLine, 'saleNum' | 'num'>): string | undefined {
  if (!num) return '已售罄，不能下单'
  if (Number(saleNum ?? 0) === 0) return '数量不能为0'
  if (Number(saleNum) > num) return `最大数量不能超过${num}`
  if (!/^\d{0,6}$/.test(String(saleNum))) return '最多为6位正整数'
}

/** Whether all of a group that can be ordered is ticked, or some of its lines. */
export function tickOf({ item }: TickableGroup): 'all' | 'some' | undefined {
  const orderable = item.filter(canBeOrdered)
  if (orderable.length && orderable.every(({ ticked }) => ticked)) return 'all'
  return item.some(({ ticked }) => ticked) ? 'some' : undefined
}

export function tickGroup(group: TickableGroup): void {
  const wanted = tickOf(group) !== 'all'
  for (const line of group.item) line.ticked = wanted && canBeOrdered(line)
}

/** Whether the lines can be one order. Groups don't matter. */
export const travelAlike = ([first, ...others]: CartLine[]): boolean =>
  others.every(
    line =>
      line.deliveryCity === first.deliveryCity &&
      line.transportMode === first.transportMode &&
      line.deliveryType === first.deliveryType,
  )

/** What the order confirmation is opened with. */
export const tickedGroups = (groups: readonly TickableGroup[]): CartGroup[] =>
  groups.map(group => ({ ...group, item: group.item.filter(({ ticked }) => ticked) })).filter(({ item }) => item.length)
