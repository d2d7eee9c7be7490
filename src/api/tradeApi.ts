/*
 * Merges the command types of several areas of trade into one interface and creates a single
 * command module typed by it. The command groups come in through `import type`, so they shape what
 * callers may write and leave nothing at run time.
 */
import { commandModule } from './commandModule'
import type { AddressBookCommands } from './commands/addressBook'
import type { DispatchCommands } from './commands/dispatch'
import type { FleetCommands } from './commands/fleet'
import type { FreightCommands } from './commands/freight'
import type { FreightConfirmationCommands } from './commands/freightConfirmations'
import type { ListingCommands } from './commands/listings'
import type { LookupCommands } from './commands/lookups'
import type { MallCommands } from './commands/mall'
import type { OptionCommands } from './commands/options'
import type { OrderCommands } from './commands/orders'
import type { SettlementCommands } from './commands/settlements'
import type { ShipmentCommands } from './commands/shipments'
import type { ShopCommands } from './commands/shops'
import type { WaybillCommands } from './commands/waybills'

/**
 * `Pick` and `Omit` narrow groups of which only a part belongs here; a further command of such a
 * group must be named here first. If two groups gave one command incompatible types, this
 * declaration wouldn't compile.
 */
export interface TradeCommands
  extends
    ListingCommands,
    Pick<MallCommands, 'resource_detail'>,
    OrderCommands,
    ShipmentCommands,
    DispatchCommands,
    SettlementCommands,
    ShopCommands,
    Pick<FreightCommands, 'page_dlvy_vehicle_info' | 'query_dlvy_quote_detail' | 'query_dlvy_demand_detail'>,
    FleetCommands,
    FreightConfirmationCommands,
    Pick<WaybillCommands, 'query_dlvy_settle_detail'>,
    AddressBookCommands,
    Omit<LookupCommands, 'list_warehouse_option_list'>,
    Pick<OptionCommands, 'query_warehouse_address'> {}

export const tradeApi = commandModule<TradeCommands>()
