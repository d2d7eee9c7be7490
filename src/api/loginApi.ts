/*
 * Builds the login API, typed by the login commands alone.
 */
import { commandModule } from './commandModule'
import type { LoginCommands } from './commands/login'

export const loginApi = commandModule<LoginCommands>()
