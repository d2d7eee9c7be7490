import { type Company, company } from './companies.ts'
import { later } from './later.ts'
import { isOpen, listings } from './listings.ts'
import { sendMessage } from './messages.ts'
import type { Order } from './orders.ts'
import { findPerson, type Person, staffOf } from './people.ts'

/** The user's company. Natural persons trade as a company of their own name. */
export const traderOf = (user: Person): Company =>
  (user.company ??= company(user.userName, '个人', user.cardNumber, ''))

/** Confirms an order for companies as whom nobody can log in. */
export function confirmUnlessAwaited(order: Order, judge: Company): void {
  if (staffOf(judge).length) return
  later(3000, () => {
    if (order.orderStatus === 2) order.orderStatus = 3
  })
}

// The only way to the page that orders a resource at once.
const offer = listings.find(listing => !listing.type && isOpen(listing))!
sendMessage(findPerson('13800000002')!, {
  msgType: '资源推荐',
  simpleContent: `${offer.owner.name}上架了${offer.terms.breed}${offer.terms.spec}，可立即购买。`,
  appJumpUrl: `/pages/market/ImmediateOrder?id=${offer.id}`,
  closed: () => (isOpen(offer) ? undefined : '该资源已下架'),
})
