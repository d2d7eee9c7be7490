import { newId } from './basics.ts'
import { allGoods, type Goods, piecesOf, priceSets } from './goods.ts'
import { findPerson, type Person } from './people.ts'

/** An entry of the cart: pieces from one place of the stock. */
export interface CartEntry {
  id: number
  owner: Person
  goods: Goods
  stock: Goods['stock'][number]
  num: number
  priceSetId: number | ''
  /** entries with the same value are one line of the cart */
  line: string
  /** ordered at once, so the cart doesn't show it */
  atOnce: boolean
}

let entries: CartEntry[] = []

export const cartOf = (user: Person): CartEntry[] => entries.filter(({ owner }) => owner === user)

export function addToCart(about: Omit<CartEntry, 'id'>): CartEntry {
  const { atOnce, line, stock } = about
  const known = atOnce ? undefined : cartOf(about.owner).find(entry => entry.line === line && entry.stock === stock)
  if (known) {
    known.num += about.num
    return known
  }
  const entry = { id: newId(), ...about }
  entries.push(entry)
  return entry
}

export function removeFromCart(gone: CartEntry[]): void {
  entries = entries.filter(entry => !gone.includes(entry))
}

// One of them is sold out, the other no longer on offer.
const owner = findPerson('13800000001')!
for (const goods of allGoods.filter(each => !each.listed || !piecesOf(each))) {
  addToCart({
    owner,
    goods,
    stock: goods.stock[0],
    num: 2,
    priceSetId: priceSets[0].id,
    line: goods.spec,
    atOnce: false,
  })
}
