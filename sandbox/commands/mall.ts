/*
 * Runs the mall from the list of offers through the cart to the submitted orders. A cart entry
 * ties a user to one goods item and one of its stock places, and entries added with the same
 * uniqueId are shown as one line. Prices depend on the price set and, before submission, also on
 * the destination, so the client first has the lines priced and then submits those prices to be
 * checked again. Submitting takes the pieces from stock, empties the ordered entries from the cart
 * and creates one order for each seller.
 */
import type { Commands } from '../../src/api/commandName.ts'
import type { CartRequest, MallResource } from '../../src/api/commands/mall.ts'
import type { CartLine, CartSubItem } from '../../src/api/records/cart.ts'
import { type Handlers, need, refuse, Reply } from '../contract.ts'
import { findAddresses, findContacts } from '../world/addresses.ts'
import { allows, amountOf, findById, pageOf, total, weightOf } from '../world/basics.ts'
import { addToCart, type CartEntry, cartOf, removeFromCart } from '../world/cart.ts'
import { allGoods, freightOf, type Goods, piecesOf, priceOf, priceSets } from '../world/goods.ts'
import { addOrder, type OrderItem } from '../world/orders.ts'
import { companyOf, type Person } from '../world/people.ts'
import { cityOf } from '../world/warehouses.ts'

/** Groups rows with the same key, in the order of the first row of each group. */
function groupBy<Row>(rows: Row[], key: (row: Row) => unknown): Row[][] {
  // A Map keeps its keys in order of insertion and compares objects by identity. A key made of
  // several values must therefore be joined into a string, while one shared object can serve as it
  // is.
  const groups = new Map<unknown, Row[]>()
  // Setting an existing key again leaves its place in the Map unchanged, which keeps the groups in
  // order of their first row.
  for (const row of rows) groups.set(key(row), [...(groups.get(key(row)) ?? []), row])
  return [...groups.values()]
}

/**
 * The fields that offers, cart lines and order items have in common. Callers spread this first and
 * add their own fields after it.
 */
const about = ({
  breed,
  material,
  spec,
  factory,
  remark,
  curWeight,
  deliveryType,
  transportMode,
  isRailway,
  warehouse,
}: Goods) => ({
  breed,
  material,
  spec,
  factory,
  remark,
  curWeight,
  deliveryType,
  transportMode,
  isRailway,
  deliveryCity: cityOf(warehouse),
})

/**
 * The keys in stockInfoList are stock ids, and shopping_cart_add_v2 expects such an id, not one of
 * the goods. The number shown includes the kept pieces, which the filter in resource_mail_list
 * does not count.
 */
const toResource = (goods: Goods, priceSetId?: number): MallResource => ({
  ...about(goods),
  warehouse: goods.warehouse.name,
  num: piecesOf(goods) + goods.kept,
  numUnit: '件',
  price: priceOf(goods, priceSetId),
  stockInfoList: goods.stock.map(({ id, num }) => ({ key: id, value: num })),
})

/**
 * The amount comes from the total weight and not from the number of pieces, so the price is per
 * unit of weight.
 */
function sale({ curWeight }: Goods, num: number, price: number) {
  const weight = weightOf(num, curWeight)
  return { weight, amount: amountOf(weight, price) }
}

/**
 * Here num is what the stock place holds and addCartNum is what the user put in the cart.
 */
const toSubItem = ({ id, num, stock, goods, priceSetId }: CartEntry): CartSubItem => ({
  id,
  num: stock.num,
  addCartNum: num,
  addCartWeight: weightOf(num, goods.curWeight),
  curWeight: goods.curWeight,
  price: priceOf(goods, priceSetId),
})

/**
 * Expects entries of one line, which share their goods and price set. The first entry therefore
 * supplies these and the id of the line, while the numbers are totals over all entries.
 */
function toLine(entries: CartEntry[]): CartLine {
  const [{ id, goods, priceSetId }] = entries
  const num = total(entries, 'num')
  return {
    ...about(goods),
    id,
    status: goods.listed ? 0 : 1,
    sellerMaterialName: goods.warehouse.name,
    num: total(
      entries.map(({ stock }) => stock),
      'num',
    ),
    addCartNum: num,
    addCartWeight: weightOf(num, goods.curWeight),
    price: priceOf(goods, priceSetId),
    priceSetId,
    shoppingCartSubItemVoList: entries.map(toSubItem),
  }
}

const linesOf = (user: Person): CartEntry[][] =>
  groupBy(
    cartOf(user).filter(entry => !entry.atOnce),
    entry => entry.line,
  )

/** Finds an entry of the cart. Refuses if it has been ordered or deleted meanwhile. */
const entryOf = (user: Person, id: number | undefined): CartEntry =>
  findById(cartOf(user), id, '商品已下单或已不在购物车中，请勿重复提交')

/** Prices a line, and divides its pieces among the places of the stock. */
function priceLine(line: CartLine, user: Person, priceSetId: number, place: string): CartLine {
  // The pieces still to be placed. A missing saleNum counts as 0, which prices the line without
  // taking any pieces.
  let rest = Number(line.saleNum ?? 0)
  const parts = (line.shoppingCartSubItemVoList ?? []).map(part => {
    const { goods, stock } = entryOf(user, part.id)
    // Fills the stock places in order. With 12 pieces wanted and places holding 8 and 10, the
    // first gives 8 and the second gives the remaining 4.
    const saleNum = Math.min(rest, stock.num)
    rest -= saleNum
    const price = priceOf(goods, priceSetId, place)
    const { weight: saleWeight, amount } = sale(goods, saleNum, price)
    return { ...part, price, saleNum, saleWeight, amount, logisticsPrice: freightOf(goods, place), routePrice: 0 }
  })
  // Anything left over means that all the places together hold too few pieces.
  if (rest) throw refuse(`${line.breed}${line.spec}库存不足`)
  return {
    ...line,
    price: parts[0].price,
    saleWeight: total(parts, 'saleWeight'),
    amount: total(parts, 'amount'),
    shoppingCartSubItemVoList: parts,
  }
}

/**
 * Weight and amount are computed again from the goods, with the requested number and price. The
 * submit handler has compared that price with the current one beforehand.
 */
const toOrderItem = ({ request, entry: { goods } }: { request: CartRequest; entry: CartEntry }): OrderItem => ({
  ...about(goods),
  ...sale(goods, Number(request.num), Number(request.price)),
  num: Number(request.num),
  numUnit: '件',
  weightUnit: '吨',
  price: Number(request.price),
  sellerMaterialName: goods.warehouse.name,
  itemDeliveryDate: request.itemDeliveryDate,
})

export const mall = {
  resource_mail_list(query) {
    need(query, 'status')
    // Goods without available pieces are left out even while they are listed. The name search runs
    // over breed, material and spec joined without spaces, so a search text can span two of them.
    const offers = allGoods.filter(
      goods =>
        goods.listed &&
        piecesOf(goods) &&
        allows(query.breedList, goods.breed) &&
        allows(query.materialList, goods.material) &&
        allows(query.warehouseList, goods.warehouse.name) &&
        query.deliveryTypeList.includes(goods.deliveryType) &&
        goods.warehouse.owner.name.includes(query.companyName) &&
        `${goods.breed}${goods.material}${goods.spec}`.includes(query.nameAndSpec ?? ''),
    )
    return pageOf(
      offers.map(goods => toResource(goods, query.priceSetId)),
      query,
    )
  },

  // Counts lines, not entries or pieces, and leaves out entries bought at once.
  shopping_cart_num: (_, user) => linesOf(user).length,

  shopping_cart_add_v2(additions, user) {
    const added = additions.map(addition => {
      need(addition, 'id', 'addNum', 'uniqueId')
      // The id names a stock place, so the goods are found through the place that they contain.
      const goods = allGoods.find(({ stock }) => stock.some(({ id }) => id === addition.id))
      const stock = goods?.stock.find(({ id }) => id === addition.id)
      if (!goods || !stock || stock.num < addition.addNum) throw refuse('库存不足，请刷新后重试')
      // An entry with atOnce set stays out of the cart list and its count, but entryOf still finds
      // it for pricing and submission.
      const { id } = addToCart({
        owner: user,
        goods,
        stock,
        num: addition.addNum,
        priceSetId: addition.priceSetId,
        line: addition.uniqueId,
        atOnce: addition.type === 1,
      })
      return { resourceId: stock.id, cartItemId: id }
    })
    return new Reply(added, { mess: '加入购物车成功' })
  },

  // One group for each seller.
  shopping_cart_list: (_, user) =>
    groupBy(linesOf(user), ([{ goods }]) =>
      [goods.warehouse.owner.id, goods.deliveryType, goods.transportMode, cityOf(goods.warehouse)].join(),
    ).map(lines => {
      const item = lines.map(toLine)
      // These three values are part of the grouping key, so the first line speaks for the whole
      // group. A seller with two delivery types gets two groups.
      const [{ deliveryType, transportMode, deliveryCity }] = item
      return { deliveryType, transportMode, deliveryCity, item }
    }),

  // Ids that are not in the user's own cart are ignored.
  shopping_cart_delete: (ids, user) => removeFromCart(cartOf(user).filter(({ id }) => ids.includes(id))),

  compute_price_before_submit: ({ itemList, priceSetId, transportCity }, user) => ({
    itemList: itemList.map(line => priceLine(line, user, priceSetId, transportCity)),
  }),

  shopping_cart_submit(form, user) {
    need(form, 'transportCity', 'contacts', 'contactsMobile', 'priceSetId')
    const buyer = companyOf(user)
    // Every entry is looked up before anything changes, so one that is gone refuses the whole
    // submission.
    const wanted = form.cartReqList.map(request => ({ request, entry: entryOf(user, request.id) }))
    for (const {
      request,
      entry: { goods, stock },
    } of wanted) {
      // Number turns an empty or non-numeric value into 0 or NaN, and both are refused here along
      // with numbers above the stock.
      if (!Number(request.num) || Number(request.num) > stock.num) throw refuse(`${goods.breed}${goods.spec}库存不足`)
      // A strict comparison, so the client must send the price unchanged, for the same price set
      // and destination that it was computed with.
      if (request.price !== priceOf(goods, form.priceSetId, form.transportCity)) throw refuse('价格已变动，请重新计价')
    }
    // Stock is reduced only after the loop above has accepted every request, so a refusal there
    // leaves stock and cart untouched.
    for (const { request, entry } of wanted) entry.stock.num -= Number(request.num)
    // Once the entries are gone, a repeated submission is refused by entryOf. The orders below can
    // still be built, because wanted keeps its own references to the entries.
    removeFromCart(wanted.map(({ entry }) => entry))

    const { transportCity, remark, priceSetId, deliveryTemplateId, contacts, contactsMobile, transportDemandMessage } =
      form
    // The key is the owner object itself, so goods from several warehouses of one company end up
    // in one order.
    for (const ofSeller of groupBy(wanted, ({ entry }) => entry.goods.warehouse.owner)) {
      const [
        {
          entry: {
            goods: { warehouse, deliveryType, transportMode },
          },
        },
      ] = ofSeller
      addOrder({
        buyer,
        seller: warehouse.owner,
        orderStatus: 3,
        buzUser: user.userName,
        buzMobile: user.mobile,
        deliveryType,
        transportMode,
        transportCity,
        contacts,
        contactsMobile,
        transportDemandMessage,
        remark,
        priceSetId,
        deliveryTemplateId,
        priceSetName: findById(priceSets, priceSetId).priceSetName,
        orderItemAOList: ofSeller.map(toOrderItem),
      })
    }
    return new Reply(null, { mess: '订单提交成功' })
  },

  company_address_select_list: ({ address }, user) => findAddresses(user, address),
  company_contac_select_list: ({ nameAndMobileLike }, user) => findContacts(user, nameAndMobileLike),
} satisfies Handlers<Commands>
