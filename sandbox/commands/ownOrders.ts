import type { OwnOrderCommands } from '../../src/api/commands/ownOrders.ts'
import type { Handlers } from '../contract.ts'

export const ownOrders: Handlers<OwnOrderCommands> = {}
