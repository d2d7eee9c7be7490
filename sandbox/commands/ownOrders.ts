import type { OwnOrderCommands } from '../../src/api/commands/ownOrders.ts'
import type { Handlers } from '../contract.ts'
import { closeOrder } from './orders.ts'

export const ownOrders: Handlers<OwnOrderCommands> = {
  close_order: closeOrder,
}
