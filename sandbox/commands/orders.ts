import type { OrderCommands } from '../../src/api/commands/orders.ts'
import type { Handlers } from '../contract.ts'
import { proveTypeOf } from '../world/people.ts'

export const orders: Handlers<OrderCommands> = {
  get_user_info_prove_type: (_, user) => proveTypeOf(user),
}
