import type { OptionCommands } from '../../src/api/commands/options.ts'
import type { Handlers } from '../contract.ts'

export const options: Handlers<OptionCommands> = {}
