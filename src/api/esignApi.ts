/*
 * Binds the command types of signing to one `commandModule` object.
 */
import { commandModule } from './commandModule'
import type { SigningCommands } from './commands/signing'

export const esignApi = commandModule<SigningCommands>()
