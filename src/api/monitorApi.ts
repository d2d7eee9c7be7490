/*
 * Builds the monitoring API, whose type adds a single freight command to the monitoring ones.
 */
import { commandModule } from './commandModule'
import type { FreightCommands } from './commands/freight'
import type { MonitoringCommands } from './commands/monitoring'

export interface MonitorCommands extends MonitoringCommands, Pick<FreightCommands, 'page_dlvy_vehicle_info'> {}

export const monitorApi = commandModule<MonitorCommands>()
