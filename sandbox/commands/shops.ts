import type { ShopCommands } from '../../src/api/commands/shops.ts'
import type { Handlers } from '../contract.ts'

export const shops: Handlers<ShopCommands> = {}
