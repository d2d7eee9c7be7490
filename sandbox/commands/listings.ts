import type { ListingCommands } from '../../src/api/commands/listings.ts'
import type { Handlers } from '../contract.ts'

export const listings: Handlers<ListingCommands> = {}
