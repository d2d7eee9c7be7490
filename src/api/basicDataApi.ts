/*
 * Builds the functions for articles and settings, two of which send the same command.
 */
import { commandModule } from './commandModule'
import type { BasicDataCommands } from './commands/basicData'

export const basicDataApi = commandModule<BasicDataCommands>({
  sale_over_booking_global_config: 'get_psOrSale_create_order_config',
})
