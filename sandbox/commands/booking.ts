/*
 * Lets a user browse a company's offers and the freight routes, and record a direct sale to the
 * company behind a shop. The two searches filter shared world data and cut the result into pages,
 * though the offers come whole when the query names no page. In a sale the caller is the seller
 * and the shop's company the buyer. The checks come first and addOrder last, so a refused form
 * leaves no order behind.
 */
import type { Commands } from '../../src/api/commandName.ts'
import { type Handlers, need, refuse } from '../contract.ts'
import { amountOf, holds, pageOf } from '../world/basics.ts'
import { offersOf, routes, shopRecordOf } from '../world/booking.ts'
import { addOrder } from '../world/orders.ts'
import { settlersOf } from '../world/partners.ts'
import { findShop, shops } from '../world/shops.ts'
import { traderOf } from '../world/supply.ts'

export const booking = {
  resource_mall_list(query) {
    const offers = offersOf(query.companyName).map(shopRecordOf)
    // The presence of the currentPage key, not its value, decides between the whole list and the
    // filtered page.
    if (!('currentPage' in query)) return { data: offers }
    const { minPrice, maxPrice, breed, deliveryCityList } = query
    // Price bounds are inclusive and compared as numbers: 3500 passes with minPrice 3000 and
    // maxPrice 3500. An empty maxPrice leaves the upper end open. An empty city list fits every
    // offer, otherwise one matching city is enough.
    const wanted = offers.filter(
      ({ price, ...offer }) =>
        holds(offer.breed, breed) &&
        Number(price) >= Number(minPrice) &&
        (!maxPrice || Number(price) <= Number(maxPrice)) &&
        (!deliveryCityList.length || [...deliveryCityList].some(city => holds(offer.deliveryCity, city))),
    )
    return { data: pageOf(wanted, query).list }
  },

  font_dlvy_bill_line_page(query) {
    need(query, 'companyName', 'customerId')
    // The same six keys are read from the query and from the route, so both must use these names.
    // A key that is undefined in the query does not filter.
    const places = ['startProvince', 'startCity', 'startCounty', 'endProvince', 'endCity', 'endCounty'] as const
    return pageOf(
      routes.filter(
        route =>
          route.provider.id === query.customerId &&
          places.every(place => query[place] === undefined || query[place] === route[place]),
      ),
      query,
    )
  },

  check_appointment_supply({ taxRate }, user) {
    need({ taxRate }, 'taxRate')
    if (user.registerProveType === 1 && Number(taxRate) === 13) throw refuse('自然人不能按13%的税率供货')
  },

  list_simple_proxy_user: ({ companyId }) =>
    settlersOf(Number(companyId)).map(({ id, name }) => ({ companyId: id, companyName: name })),

  save_delivery_contract(form, user) {
    need(form, 'userId', 'userName', 'mobile', 'createTime', 'companyId', 'companyName', 'deliveryType', 'taxRate')
    // The form names a company, while findShop wants a shop id, so the shop is first looked up by
    // its company.
    const { company } = findShop(shops.find(shop => shop.company.id === Number(form.companyId))?.id)
    // Companies are compared as objects, which works only while users and shops share the same
    // company instances.
    if (company === user.company) throw refuse('不能与本公司交易')
    // Just the first item of the form becomes part of the order.
    const [goods] = form.itemList
    need(
      goods,
      'breed',
      'spec',
      'weight',
      'price',
      'amount',
      'sellerMaterialName',
      'deliveryCity',
      'buyerMaterialName',
      'transportCity',
    )
    const [num, weight, price] = [Number(goods.num), Number(goods.weight), Number(goods.price)]
    // The amount sent must equal exactly what amountOf makes of weight and price, so the app has
    // to round in the same way.
    if (amountOf(weight, price) !== Number(goods.amount)) throw new Error('销售金额不正确')
    // The order stores the rate times 100, so 0.13 becomes 13. curWeight is the weight of one
    // piece: 30 in 10 pieces gives 3. When num is zero or not a number, the whole weight is used
    // instead of dividing.
    addOrder({
      buyer: company,
      seller: traderOf(user),
      orderStatus: 3,
      orderType: 4,
      buzUser: user.userName,
      buzMobile: user.mobile,
      deliveryType: Number(form.deliveryType),
      originAddress: goods.deliveryCity,
      transportCity: goods.transportCity,
      contacts: form.userName,
      contactsMobile: form.mobile,
      taxRate: form.taxRate * 100,
      remark: form.remark ?? '',
      numUnit: goods.numUnit,
      weightUnit: goods.weightUnit,
      ...(user.registerProveType === 1 && { invoiceReverseFlag: 1 }),
      orderItemAOList: [
        {
          breed: goods.breed,
          spec: goods.spec,
          material: '',
          num,
          numUnit: goods.numUnit,
          curWeight: num ? weight / num : weight,
          weight,
          weightUnit: goods.weightUnit,
          price,
          amount: Number(goods.amount),
          sellerMaterialName: goods.sellerMaterialName,
          itemDeliveryDate: form.createTime,
        },
      ],
    })
  },
} satisfies Handlers<Commands>
