import type { Untyped } from '../commandModule'

/** A breach that one side reports. The spelling is the platform's. */
export interface Breach {
  breachReson: string
  /** of `breachTypes` */
  breachType: number
  attachIds: string
}

/** Order breaches. */
export interface BreachCommands extends Untyped<'revoke_order_breach'> {
  mounted_order_breach: { data: Breach & { orderId: number | string }; answer: unknown }
}
