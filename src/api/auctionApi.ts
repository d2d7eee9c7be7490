/*
 * Builds the auction functions, each of which sends the command of its own name.
 */
import { commandModule } from './commandModule'
import type { AuctionCommands } from './commands/auctions'

export const auctionApi = commandModule<AuctionCommands>()
