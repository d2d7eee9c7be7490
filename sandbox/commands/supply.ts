/*
 * Lets a user search the listings, put goods in the cart and trade on another party's listing. A
 * listing whose type is truthy is a demand, which makes its owner the buyer; otherwise the owner
 * sells. Submitting checks the listing, the remaining weight and the amount first, and only then
 * carries the trade out, either at once or through owe once a bond is paid. The order is built
 * from the listing's terms together with the quantities and units in the form.
 */
import type { Commands } from '../../src/api/commandName.ts'
import type { PaymentResult } from '../../src/api/records/payment.ts'
import { type Handlers, need, refuse } from '../contract.ts'
import { add, allows, amountOf, findById, holds, pageOf } from '../world/basics.ts'
import { shopRecordOf } from '../world/booking.ts'
import { addToCart } from '../world/cart.ts'
import { owe } from '../world/custody.ts'
import { allGoods } from '../world/goods.ts'
import { findListing, isOpen, type Listing, listingRecordOf, listings, takeDeposit, trade } from '../world/listings.ts'
import { addOrder } from '../world/orders.ts'
import { guarantee } from '../world/papers.ts'
import type { Person } from '../world/people.ts'
import { agreementWith } from '../world/signing.ts'
import { confirmUnlessAwaited, traderOf } from '../world/supply.ts'

/**
 * Both the check before supply and the submit itself pass through here, so a listing closed in
 * between is still refused. Traders are compared rather than users, because a listing belongs to a
 * trader.
 */
function openTo(user: Person, id: number): Listing {
  const listing = findListing(id)
  if (!isOpen(listing)) throw refuse('该信息已下架')
  if (listing.owner === traderOf(user)) throw refuse('不能与本公司交易')
  return listing
}

const priceOf = ({ terms }: Listing): number => Number(terms.price)

export const supply = {
  hot_resource_list(query) {
    const { breedList, deliveryCityList, companyName, nameAndSpec, priceSort } = query
    const demands = listings.filter(
      listing =>
        listing.type &&
        isOpen(listing) &&
        allows(breedList, listing.terms.breed) &&
        (!deliveryCityList.length || deliveryCityList.some(city => holds(listing.terms.transportCity, city))) &&
        holds(listing.owner.name, companyName) &&
        holds(`${listing.terms.breed}${listing.terms.spec}`, nameAndSpec),
    )
    // Sorts the filtered copy, so the shared listings keep their order. '1' sorts upwards: for
    // prices 3900 and 4100 the result is -200 and 3900 comes first; any other non-empty value
    // reverses this.
    if (priceSort) demands.sort((a, b) => (priceSort === '1' ? 1 : -1) * (priceOf(a) - priceOf(b)))
    // The terms hold the tax rate as a percentage and this list sends a fraction, so 13 becomes
    // 0.13. The new value stands after the spread in order to replace the old one.
    return pageOf(
      demands.map(listing => ({ ...listingRecordOf(listing), taxRate: Number(listing.terms.taxRate) / 100 })),
      query,
    )
  },

  resource_detail({ id }) {
    // The id may belong to goods or to a listing; goods are tried first.
    const goods = allGoods.find(each => each.id === id)
    return goods ? shopRecordOf(goods) : listingRecordOf(findListing(id))
  },

  shopping_cart_add({ id }, user) {
    const goods = findById(allGoods, id, '该资源已下架')
    // Takes the first stock entry that still has pieces, and puts a single piece in the cart.
    const stock = goods.stock.find(({ num }) => num > 0)
    if (!goods.listed || !stock) throw refuse('该资源已售罄')
    addToCart({ owner: user, goods, stock, num: 1, priceSetId: '', line: `resource-${id}`, atOnce: false })
  },

  check_reverse_invoice({ companyId, taxRate }, user) {
    // Catches a rate passed as a fraction: 13 goes through, 0.13 throws.
    if (Number(taxRate) < 1) throw new Error('税率须为百分数')
    return agreementWith(companyId, user)
  },

  check_immediate_supply({ id, taxRate }, user) {
    need({ taxRate }, 'taxRate')
    openTo(user, id)
  },

  resource_submit(form, user) {
    const listing = openTo(user, form.id)
    const { terms, type, owner } = listing
    const [num, weight] = [Number(form.num), Number(form.weight)]
    // Weight already locked by other trades counts against the total. With 100 listed and 70
    // locked, 30 more is accepted and 31 refused; listings marked as unlimited skip the check.
    if (terms.weightUnit !== '不限量' && add(listing.lockWeight, weight) > listing.weight)
      throw refuse('重量超出剩余可交易量')
    const amount = amountOf(weight, priceOf(listing))
    // The amount is worked out from the listing's own price. The amount in the form serves only to
    // show that the user saw the same price.
    if (amount !== Number(form.amount)) throw refuse('价格已变动，请重新打开本页')
    // Holds everything that takes effect, so that it can run now or wait for the payment. Payer
    // and bond are passed only in the second case.
    const carryOut = (payer?: Person, bond?: PaymentResult) => {
      trade(listing, num, weight)
      const [buyer, seller] = type ? [owner, traderOf(user)] : [traderOf(user), owner]
      // The weight per piece is derived: 30 over 10 pieces gives 3, and with no pieces the whole
      // weight is used to avoid dividing by zero. The reverse invoice flag is added only when a
      // natural person supplies a demand; otherwise the spread adds nothing.
      const order = addOrder({
        buyer,
        seller,
        orderStatus: 2,
        orderType: type,
        buzUser: user.userName,
        buzMobile: user.mobile,
        deliveryType: terms.deliveryType,
        transportCity: form.transportCity,
        taxRate: Number(terms.taxRate),
        remark: terms.remark ?? '',
        numUnit: form.numUnit,
        weightUnit: form.currentWeightUnit,
        ...(type && user.registerProveType === 1 && { invoiceReverseFlag: 1 }),
        orderItemAOList: [
          {
            breed: terms.breed,
            spec: terms.spec,
            material: '',
            num,
            numUnit: form.numUnit,
            curWeight: num ? weight / num : weight,
            weight,
            weightUnit: form.currentWeightUnit,
            price: priceOf(listing),
            amount,
            sellerMaterialName: form.sellerMaterialName,
            itemDeliveryDate: Number(terms.deliveryEndTime),
          },
        ],
      })
      // Needs the finished order, so it comes after addOrder, and it is skipped when no bond was
      // paid.
      if (payer && bond) guarantee(order, type, bond, payer.userName)
      confirmUnlessAwaited(order, owner)
    }

    // If a bond is due, the trade takes effect only when it has been paid.
    const amt = takeDeposit() || listing.bond
    if (amt) owe(listing.resourceCode, carryOut)
    else carryOut()
    // The code is the same one given to owe, which ties the payment to the waiting trade. If no
    // amount is due, the order already exists at this point.
    return { amt, resourceCodeList: [listing.resourceCode] }
  },
} satisfies Handlers<Commands>
