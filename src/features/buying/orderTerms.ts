import { rememberUser } from '@/store/session'
import { omit } from '@/util/omit'

/** What an order says besides its goods. */
interface OrderTerms {
  transportCity: string
  contacts: string
  contactsMobile: string
  priceSetId: number
  deliveryTemplateId: number | ''
  confirmDeliveryType: number | ''
  transportDemandMessage: string
  remark: string
}

/**
 * The terms of an order that isn't placed yet: its buyer has left it only to change the count of its goods. `priceSet` is
 * the one that these shared.
 */
let left: { isMine: () => boolean; terms: Partial<OrderTerms>; priceSet: number } | undefined
export function leaveTerms(terms: Partial<OrderTerms>, priceSet: number): void {
  left = { isMine: rememberUser(), terms, priceSet }
}

/** Goods that come with another price set than before have got it from the buyer meanwhile, so it counts. */
export function termsLeft(priceSet: number): Partial<OrderTerms> {
  if (!left?.isMine()) return {}
  return left.priceSet && left.priceSet !== priceSet ? omit(left.terms, ['priceSetId']) : left.terms
}
