/*
 * Builds one API for the order flow out of several command groups, so that its callers need a
 * single module. The interface exists only for type checking; `commandModule` makes the object.
 */
import { commandModule } from './commandModule'
import type { LookupCommands } from './commands/lookups'
import type { MallCommands } from './commands/mall'
import type { OptionCommands } from './commands/options'
import type { OrderCommands } from './commands/orders'
import type { OrderSettlingCommands } from './commands/orderSettling'
import type { OwnOrderCommands } from './commands/ownOrders'
import type { PickUpCommands } from './commands/pickUps'
import type { ShipmentCommands } from './commands/shipments'

/**
 * `Pick` admits just the named commands, so another one from those groups must be added here
 * before it type-checks on `orderFlowApi`.
 */
export interface OrderFlowCommands
  extends
    OwnOrderCommands,
    Pick<LookupCommands, 'query_breed_list' | 'list_warehouse_option_list'>,
    Pick<OptionCommands, 'query_material_goods_list'>,
    Pick<MallCommands, 'company_address_select_list' | 'company_contac_select_list'>,
    PickUpCommands,
    Pick<OrderCommands, 'query_sys_attach_detail'>,
    Pick<ShipmentCommands, 'query_transport_detail_admin'>,
    OrderSettlingCommands {}

export const orderFlowApi = commandModule<OrderFlowCommands>()
