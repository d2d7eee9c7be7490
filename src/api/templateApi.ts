/*
 * Creates one command module, with its commands typed by `TemplateCommands`.
 */
import { commandModule } from './commandModule'
import type { TemplateCommands } from './commands/templates'

export const templateApi = commandModule<TemplateCommands>()
