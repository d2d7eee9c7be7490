import type { CartGroup, CartLine, CartSubItem } from '@/api/records/cart'
import { currentUser } from '@/store/session'
import { omit } from '@/util/omit'
import { countReg } from '@/util/pcValidate'
import { saleOf } from './sale'

/** A line of the cart, which can be ticked. */
export type TickableLine = CartLine & { ticked: boolean }

export interface TickableGroup extends CartGroup {
  item: TickableLine[]
}

/** Whether the goods are no longer on offer. Such a line can only be deleted. */
export const isFailed = ({ status }: CartLine): boolean => status !== 0

/** Why there is nothing to order of a line. */
export function obstacleOf(line: Pick<CartLine, 'status' | 'num'>): string | undefined {
  if (line.status !== 0) return '已失效'
  if (!line.num) return '已售罄'
}

export const canBeOrdered = (line: CartLine): boolean => !obstacleOf(line)

/**
 * Divides a count among the places of the stock: first the pieces that were put into the cart from each, then its
 * others.
 */
function spread(parts: readonly CartSubItem[], count: number): CartSubItem[] {
  const taken = parts.map(() => 0)
  const take = (limitOf: (part: CartSubItem) => number) => {
    for (const [at, part] of parts.entries()) {
      const more = Math.max(0, Math.min(count, limitOf(part) - taken[at]))
      taken[at] += more
      count -= more
    }
  }
  take(({ num, addCartNum }) => Math.min(num ?? 0, addCartNum ?? 0))
  take(({ num }) => num ?? 0)
  return parts.map((part, at) => ({ ...part, saleNum: taken[at], ...saleOf(part, taken[at]) }))
}

const putFirst = <Each>(all: readonly Each[], isFirst: (each: Each) => boolean): Each[] =>
  [true, false].flatMap(wanted => all.filter(each => isFirst(each) === wanted))

/** The groups and the lines in each, first those that can be ordered. */
export const orderableFirst = (groups: readonly CartGroup[]): CartGroup[] =>
  putFirst(
    groups.map(group => ({ ...group, item: putFirst(group.item, canBeOrdered) })),
    ({ item }) => item.some(canBeOrdered),
  )

/** Sets the count of a line, and divides it among its parts, which are what is ordered. */
export function setCount(line: TickableLine, saleNum: TickableLine['saleNum']): void {
  Object.assign(line, { saleNum }, saleOf(line, saleNum))
  const parts = line.shoppingCartSubItemVoList
  if (parts) line.shoppingCartSubItemVoList = spread(parts, Number(saleNum) || 0)
}

/** The lines as this user has left them. He may only have gone to the mall for something more. */
let left: { by?: number; lines: readonly TickableLine[] } = { lines: [] }
const linesLeft = () => (left.by === currentUser().userId ? left.lines : [])
/** Whoever leaves before the cart has loaded leaves it as it was. */
export function leaveCart(lines: readonly TickableLine[]): void {
  if (lines.length) left = { by: currentUser().userId, lines }
}

/**
 * Makes a group that was loaded tickable. Lines that were there before keep their tick and their typed count, unless
 * they can't be ordered any more, or more of these goods was put into the cart.
 */
export const toTickable = (group: CartGroup, before = linesLeft()): TickableGroup => ({
  ...group,
  item: group.item.map(loaded => {
    const line: TickableLine = { ...loaded, ticked: false }
    // The count that was put into the cart, until the buyer changes it.
    setCount(line, (loaded.num && loaded.addCartNum) || undefined)
    const old = before.find(({ id }) => id === line.id)
    if (!old || !canBeOrdered(old) || !canBeOrdered(line)) return line
    line.ticked = old.ticked
    if (old.saleNum !== old.addCartNum && old.addCartNum === line.addCartNum) setCount(line, old.saleNum)
    return line
  }),
})

/** What is wrong with the count of a line. One that is sold out has none, and the platform decides. */
export function countError({ num, saleNum }: Pick<CartLine, 'num' | 'saleNum'>): string | undefined {
  if (!num) return
  if (Number(saleNum ?? 0) === 0) return '数量不能为0'
  if (Number(saleNum) > num) return `最大数量不能超过${num}`
  if (!countReg.test(String(saleNum))) return '最多为6位正整数'
}

/** Whether all lines of a group that can be ordered are ticked, or only some. */
export function tickOf({ item }: TickableGroup): 'all' | 'some' | undefined {
  const orderable = item.filter(canBeOrdered)
  if (orderable.length && orderable.every(({ ticked }) => ticked)) return 'all'
  return item.some(({ ticked }) => ticked) ? 'some' : undefined
}

export function tickGroup(group: TickableGroup): void {
  const wanted = tickOf(group) !== 'all'
  for (const line of group.item) line.ticked = wanted && canBeOrdered(line)
}

/** Whether the lines can be ordered together, also from several groups. */
export const travelAlike = ([first, ...others]: CartLine[]): boolean =>
  others.every(
    line =>
      line.deliveryCity === first.deliveryCity &&
      line.transportMode === first.transportMode &&
      line.deliveryType === first.deliveryType,
  )

/** The ticked lines, for the page that confirms the order. */
export const tickedGroups = (groups: readonly TickableGroup[]): CartGroup[] =>
  groups
    .map(group => ({
      ...group,
      item: group.item.filter(({ ticked }) => ticked).map(line => omit(line, ['ticked'])),
    }))
    .filter(({ item }) => item.length)
