import type { PaymentOrder } from '@/api/records/payment'

/**
 * The codes of what is paid for. Trap: a message of the platform can open a payment page with its own record, which may
 * have null in place of the list, or a single code.
 */
export const codesOf = (info?: PaymentOrder): (string | undefined)[] => [info?.resourceCodeList ?? []].flat()
