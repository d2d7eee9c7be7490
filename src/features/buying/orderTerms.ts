import { rememberUser } from '@/store/session'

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

/** The terms of an order that isn't placed yet: its buyer has left it only to change the count of its goods. */
let left: { isMine: () => boolean; terms: Partial<OrderTerms> } | undefined
export const termsLeft = (): Partial<OrderTerms> => (left?.isMine() ? left.terms : {})
export function leaveTerms(terms: Partial<OrderTerms>): void {
  left = { isMine: rememberUser(), terms }
}
