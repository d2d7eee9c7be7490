import type { CartGroup, CartLine, CartSubItem } from '@/api/records/cart'
import { saleOf } from './sale'

/** A line on the cart's screen. */
export type TickableLine = CartLine & { ticked: boolean }

export interface TickableGroup extends CartGroup {
  /** 0 none, 1 the whole group, 2 some of its lines */
  tick: 0 | 1 | 2
  item: TickableLine[]
}

/** No longer on offer: it can only be deleted. */
export const isFailed = ({ status }: CartLine): boolean => status !== 0

/** What is ordered unless the buyer says otherwise: what was put into the cart. */
const withSale = <Goods extends CartSubItem>(goods: Goods): Goods => goods.num && goods.addCartNum
  ? { ...goods, saleNum: goods.addCartNum, ...saleOf(goods, goods.addCartNum) }
  : { ...goods, saleNum: undefined, saleWeight: undefined, amount: 0 }

export const toTickable = (group: CartGroup): TickableGroup => ({
  ...group, tick: 0,
  item: group.item.map(line => ({
    ...withSale(line), ticked: false, shoppingCartSubItemVoList: (line.shoppingCartSubItemVoList ?? []).map(withSale),
  })),
})

/** What is wrong with the count of a line. Zero comes before the maximum, and that before the digits. */
export function countError({ saleNum, num }: Pick<CartLine, 'saleNum' | 'num'>): string | undefined {
  if (!num) return '已售罄，不能下单'
  if (saleNum === undefined) return
  if (Number(saleNum) === 0) return '数量不能为0'
  if (Number(saleNum) > num) return `最大数量不能超过${num}`
  if (!/^\d{0,6}$/.test(String(saleNum))) return '最多为6位正整数'
}

export function setCount(line: TickableLine, saleNum: TickableLine['saleNum']): void {
  Object.assign(line, { saleNum }, saleOf(line, saleNum))
}

const tickOf = ({ item }: TickableGroup) => item.every(({ ticked }) => ticked) ? 1 : item.some(({ ticked }) => ticked) ? 2 : 0

export function tickLine(group: TickableGroup, line: TickableLine): void {
  line.ticked = !line.ticked
  group.tick = tickOf(group)
}

export function tickGroup(group: TickableGroup): void {
  group.tick = group.tick === 1 ? 0 : 1
  for (const line of group.item) line.ticked = group.tick === 1 && !isFailed(line)
}

/** Puts the ticks and counts of older lines into the same lines that have been loaded again. */
export function restore(group: TickableGroup, older: TickableLine[]): void {
  for (const line of group.item) {
    const before = older.find(({ id }) => id === line.id)
    if (!before?.num || !line.num || isFailed(line)) continue
    line.ticked = before.ticked
    setCount(line, before.saleNum)
  }
  group.tick = tickOf(group)
}

/** Whether the lines can be one order. Groups don't matter. */
export const travelAlike = ([first, ...others]: CartLine[]): boolean => others.every(line =>
  line.deliveryCity === first.deliveryCity && line.transportMode === first.transportMode && line.deliveryType === first.deliveryType)

/** What the order confirmation is opened with. */
export const tickedGroups = (groups: TickableGroup[]): CartGroup[] => groups
  .map(group => ({ ...group, item: group.item.filter(({ ticked }) => ticked) }))
  .filter(({ item }) => item.length)
