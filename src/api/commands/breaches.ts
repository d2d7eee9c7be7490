import type { Untyped } from '../commandModule'

/** Order breaches. */
export interface BreachCommands extends Untyped<
  | 'mounted_order_breach'
  | 'revoke_order_breach'
> {}
